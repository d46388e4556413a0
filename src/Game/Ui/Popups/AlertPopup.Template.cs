/*
 * Builds the alert window with its emblem, message and single button, and shows a short and a long
 * example. The label starts empty; the popup wraps the message into it and then lets MessageWindow
 * fit the panel, so the sizes here are just the starting point.
 */
namespace Hexbanner;

public partial class AlertPopup
{
    [Template("Popups/AlertPopup")]
    private static AlertPopup Template() => Kit.Popup<AlertPopup>((it, at) =>
    {
        it.back = Kit.Panel(at, 0, 0, 540, 290);
        var emblem = Kit.Emblem(at, "!", 145);
        it._messageLabel = Kit.Label(at, "", 0, 0, TextLook.Paper, size: 26);
        var actions = Kit.Row(at).At(0, -84);
        it.okButton = Kit.Button(actions, "Common.Ok", ButtonLook.Main);
        // Cancelling counts as a tap on the only button, so it also runs a caller's custom action.
        it.okButton.TriggerOnCancel = true;
        it.window = new MessageWindow(it.back, it._messageLabel, [emblem.transform], [actions]);
    });

    [Example("alert")]
    private static void Show()
    {
        ExampleGround.Show();
        Create("The bridge is closed. The troll who keeps it has gone to visit his mother.");
    }

    [Example("alert-long")]
    private static void ShowLong()
    {
        ExampleGround.Show();
        // The line breaks of the literal become spaces, because the popup wraps the text itself.
        Create("""
            Your cook, your smith and your second-best archer have all asked for the same afternoon off.
            They say that it is a coincidence. The cook has packed a cake, the smith has packed a larger one, and the archer
            has painted a banner with the word <color=#B5392F>Surprise</color> on it.
            """.ReplaceLineEndings(" "));
    }
}
