/*
 * Builds a popup with a fixed localized message and a single button that closes it. Nothing has to
 * be passed in, so spawning the prototype is enough to show it.
 */
namespace Hexbanner;

/// <summary>The message for unspecific errors.</summary>
public class UnknownErrorPopup : Popup
{
    [Template("Popups/UnknownErrorPopup")]
    private static UnknownErrorPopup Template() => Kit.Popup<UnknownErrorPopup>((it, at) =>
    {
        Kit.Panel(at, 0, 0, 540, 290);
        Kit.Emblem(at, "!", 145, "red");
        Kit.Label(at, Localization.GetMessage("UnknownErrorPopup.Text"), 0, 30, TextLook.Paper, size: 26, wrapWidth: 440);
        var close = Kit.Button(at, Localization.GetMessage("Common.Ok"), 0, -84, 210, 60, ButtonLook.Main);
        // With no other button here, cancelling has to lead to this one.
        close.TriggerOnCancel = true;
        close.Tap = it.CloseHandler;
    });

    [Example("unknown-error")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<UnknownErrorPopup>());
    }
}
