/*
 * Builds the loading popup as two overlapping groups, one for waiting and one for the result, each
 * with its own opacity so that Finish can cross-fade them. The cancel button belongs to the
 * waiting group. The examples show plain waiting, waiting that can be cancelled, and a result.
 */
namespace Hexbanner;

public partial class LoadingPopup
{
    [Template("Popups/LoadingPopup")]
    private static LoadingPopup Template() => Kit.Popup<LoadingPopup>((it, at) =>
    {
        it.openSound = "";
        Kit.Panel(at, 0, 0, 480, 300, night: true);
        var waiting = Kit.Group(at, "waiting");
        it._messageOpacity = Kit.Node(waiting);
        // The heights of the spinner and the label below must agree with SetCancelable(0), which
        // moves both.
        it._roller = Kit.Spinner(waiting, 0, 24, 110).transform;
        it._messageLabel = Kit.Label(waiting, "", 0, -79, TextLook.Night, size: 24);
        FitText.Add(it._messageLabel, 400);
        AddCancelButton(it, waiting);
        AddFinish(it, Kit.Group(at, "finish"));
    });

    private static void AddCancelButton(LoadingPopup it, Transform waiting)
    {
        var group = Kit.Group(waiting, "cancel", 0, -86);
        it._cancelButtonOpacity = Kit.Node(group);
        // Hidden and disabled matches the initial false of isCancellable. The setter ignores an
        // unchanged value, so it would not establish this state itself.
        it._cancelButtonOpacity.startOpacity = 0;
        it._cancelButton = Kit.Button(group, Localization.GetMessage("Common.Cancel"), 0, 0, 200, 56, ButtonLook.Plain);
        it._cancelButton.TriggerOnCancel = true;
        it._cancelButton.IsEnabled = false;
    }

    private static void AddFinish(LoadingPopup it, Transform finish)
    {
        // Starts transparent; Notify or Finish brings it up.
        it._finishOpacity = Kit.Node(finish);
        it._finishOpacity.startOpacity = 0;
        var message = Kit.Row(finish, gap: 24).At(0, 42);
        // The icon is a placeholder that Notify replaces.
        it._finishImage = Kit.Sprite(message, "tick", 0, 0);
        it._finishImage.startScale = new Vector2(1.3f);
        it._finishLabel = Kit.Label(message, "", 0, 0, TextLook.Night, size: 24, TextAnchor.MiddleLeft);
        it._finishButton = Kit.Button(finish, Localization.GetMessage("Common.Ok"), 0, -86, 200, 56, ButtonLook.Main);
        it._finishButton.TriggerOnCancel = true;
    }

    [Example("loading")]
    private static void Show()
    {
        ExampleGround.Show();
        Create(Localization.GetMessage("Common.Loading"), 0, 1);
    }

    [Example("loading-cancel")]
    private static void ShowCancel()
    {
        ExampleGround.Show();
        var popup = Create("Asking the oracle. She is finishing her soup.", 0, 1);
        // As long as the popup has not begun to appear, this puts the button in place without a
        // fade.
        popup.isCancellable = true;
        popup.onCancel = cancelled => cancelled.Close();
    }

    [Example("loading-finish")]
    private static void ShowFinish()
    {
        ExampleGround.Show();
        // Notify comes before the popup appears, so the result is what shows first, and with a
        // minimum time of 0 the button is armed soon after.
        Create("", 0, 0).Notify(Localization.GetMessage("ExchangeOrder.PaidAndOnItsWay"), "clock");
    }
}
