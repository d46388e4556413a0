/*
 * Builds the frame of the provider choice, without the provider buttons. Their number is known
 * only when the popup is configured, so the template stores two functions that create a button on
 * demand.
 */
namespace Hexbanner;

public partial class SelectRegTypePopup
{
    [Template("Popups/SelectRegTypePopup")]
    private static SelectRegTypePopup Template() => Kit.Popup<SelectRegTypePopup>((it, at) =>
    {
        Kit.Panel(at, 0, 0, 560, 440);
        it.title = Kit.Ribbon(at, "", 0, 220, maxWidth: 300);
        it._closeButton = Kit.CloseButton(at, 274, 212);
        it.center = Kit.Group(at, "providers", 0, -14);
        it._vkButton = parent => Provider(parent, ButtonLook.Info);
        it._appleWayButton = parent => Provider(parent, ButtonLook.Plain);
    });

    private static ProviderButton Provider(Transform parent, ButtonLook look)
    {
        const float Width = 400;
        var button = Kit.Button(parent, " ", 0, 0, Width, 72, look);
        var label = button.GetComponentInChildren<QvTextMesh>(true)!;
        // The logo stands 50 inside the button's left edge: 50 - 400 / 2 = -150 from the middle.
        // It has no picture until AddButton sets the provider's icon.
        var logo = Kit.Sprite(label.transform.parent!, "", 50 - Width / 2, 0, 0, "Duels2Popup");
        logo.startScale = new Vector2(1.1f);
        return new(button, label, logo);
    }

    [Example("select-provider")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<SelectRegTypePopup>());
    }
}
