/*
 * Counts down the time of the player's blessing, or tells what a blessing would do when there is
 * none. OnConfigure draws the first state, and EachFrame calls Refresh again, which changes icon
 * and text just when the number of whole seconds has changed. Describe is static and public, so
 * the same text can be had without opening the popup.
 */
namespace Hexbanner;

/// <summary>Shows the remaining time of the blessing, or what a blessing does.</summary>
public sealed class BlessingPopup : Popup
{
    public QvButtonBase exitButton;
    public QvSprite icon;
    public QvTextMesh comment;

    /// <summary>
    /// The seconds last drawn. -1 differs from a count of 0, so the first Refresh draws even when
    /// no time is left.
    /// </summary>
    private int shownSeconds = -1;

    private static BLessing blessing => Player.current.blessing;

    [Template("Popups/BlessingPopup")]
    private static BlessingPopup Template() => Kit.Popup<BlessingPopup>((it, at) =>
    {
        var window = Kit.Window(at, "BlessingPopup.Title", WindowStyle.Paper, 560, hasClose: false);
        it.icon = Kit.Icon(window.content, "blessing_gold_icon_light", 150, "Shop");
        it.comment = Kit.Text(window.content, "", TextLook.Paper, 25, wrapWidth: 440);
        it.exitButton = Kit.Button(window.actions, "Common.Ok", ButtonLook.Main);
        // The window has no close button, so this one also answers cancel.
        it.exitButton.TriggerOnCancel = true;
    });

    [Example("blessing")]
    private static void Show()
    {
        ExampleGround.Show();
        blessing.AddTime(300_000);
        Spawn(Prototype<BlessingPopup>());
    }

    [Example("blessing-none")]
    private static void ShowNone()
    {
        ExampleGround.Show();
        Spawn(Prototype<BlessingPopup>());
    }

    protected override void OnConfigure()
    {
        exitButton.Tap = CloseHandler;
        Refresh();
    }

    protected override void EachFrame() => Refresh();

    private void Refresh()
    {
        // Rounded up, so 0.4 seconds still count as 1. Describe rounds the same way, which keeps
        // the text in step with this check.
        var seconds = (int)MathF.Ceiling(blessing.time);
        if (seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        icon.Play(blessing.hasBlessing ? "blessing_gold_icon_light" : "blessing_silver_icon_dark");
        comment.text = Describe();
    }

    /// <summary>How long the blessing still lasts, or what it would do.</summary>
    public static string Describe() => blessing.hasBlessing
        ? Localization.GetMessageFormat("BlessingPopup.AvailableFor", Utilities.MakeTime((int)MathF.Ceiling(blessing.time)))
        : Localization.GetMessage("BlessingPopup.FastProgress");
}
