/*
 * Shows a settings window in which the volume and the checkboxes react to taps. Template places
 * the widgets at fixed coordinates and keeps those that need behaviour in fields. Show loads that
 * template by name and instantiates it, and WhenCreated then attaches the tap handlers to the
 * instance. The volume is kept in a field and drawn by SetVolume, while a checkbox has no state
 * besides the opacity of its tick.
 */
namespace Hexbanner;

/// <summary>All widgets in one window, as a reference for writing popup templates.</summary>
internal sealed class KitExample : Component
{
    /// <summary>
    /// Sets both the number of step sprites and the highest volume. An eleventh step would be
    /// placed at x 258, under the plus button, whose left edge is at 254.
    /// </summary>
    private const int Steps = 10;

    private QvSpriteButton close;
    private QvSpriteButton less;
    private QvSpriteButton more;
    private QvSprite[] steps;
    private (QvButton button, QvSprite tick)[] options;
    private int volume = 6;

    [Template("Examples/Kit")]
    private static KitExample Template()
    {
        var root = new GameObject("KitExample");
        var at = root.transform;
        root.AddComponent<QvOpacityController>();
        root.AddComponent<TouchLayerArea>(it => it.FullScreen = true);
        return root.AddComponent<KitExample>(it =>
        {
            it.close = Kit.Window(at, "Settings", 760, 590);

            Kit.Sprite(at, "clock", -320, 210, size: 44);
            Kit.Label(at, "Music", -285, 210, TextLook.PaperBold, size: 26, TextAnchor.MiddleLeft);
            it.less = Kit.Button(at, "-", -118, 210, 56, 54, ButtonLook.Info, textSize: 38);
            it.more = Kit.Button(at, "+", 282, 210, 56, 54, ButtonLook.Info, textSize: 38);
            // The ten steps run from x -62 to 226, which leaves 56 between the outer steps and the
            // centres of the minus button at -118 and the plus button at 282.
            it.steps = [.. Enumerable.Range(0, Steps).Select(i => Kit.Sprite(at, "step_off", -62 + 32 * i, 210))];

            Kit.Label(at, "Name", -285, 140, TextLook.PaperBold, size: 26, TextAnchor.MiddleLeft);
            Kit.TextField(at, "Aldwin", 82, 140, 456, 20, "Who are you?");

            it.options =
            [
                Kit.CheckBox(at, "Full screen", -322, 70, isOn: true),
                Kit.CheckBox(at, "Shake the picture", 10, 70, isOn: true),
                Kit.CheckBox(at, "Bless in auto battle", -322, 18),
                Kit.CheckBox(at, "Tell me about duels", 10, 18, isOn: true),
            ];

            Kit.Inset(at, 0, -74, 660, 94);
            Kit.Slot(at, -276, -74, 76);
            Kit.Label(at, "Aldwin", -224, -56, TextLook.PaperTitle, size: 26, TextAnchor.MiddleLeft);
            Kit.Bar(at, "green", -134, -92, 180, 0.6f);
            Kit.MoneyPill(at, "coin", 60, -74, 130);
            Kit.Badge(Kit.Button(at, "Profile", 240, -74, 156, 56, ButtonLook.Info).transform, 72, 24, "3");

            Kit.Button(at, "Language", -254, -206, 158, 60, ButtonLook.Plain);
            Kit.Button(at, "Help", -85, -206, 158, 60, ButtonLook.Plain).IsEnabled = false;
            Kit.Button(at, "Credits", 85, -206, 158, 60, ButtonLook.Plain);
            Kit.Button(at, "Leave", 254, -206, 158, 60, ButtonLook.Danger);
        });
    }

    [Example("kit")]
    private static void Show()
    {
        ExampleGround.Show();
        Instantiate(Templates.Load<KitExample>("Examples/Kit")!);
    }

    protected override void WhenCreated()
    {
        close.Tap = _ => Destroy(gameObject);
        // The handlers read the volume when they are tapped, not when they are attached, so
        // repeated taps keep counting from the latest value.
        less.Tap = _ => SetVolume(volume - 1);
        more.Tap = _ => SetVolume(volume + 1);
        // One minus the opacity turns 1 into 0 and back. That works as a switch because CheckBox
        // starts each tick at exactly 0 or 1; a half-faded tick would get stuck between the two.
        foreach (var (button, tick) in options)
            button.Tap = _ => tick.opacity = 1 - tick.opacity;
        // The template creates the steps switched off, so the starting volume of 6 has to be drawn
        // once here.
        SetVolume(volume);
    }

    private void SetVolume(int value)
    {
        // Clamping here lets the buttons pass on their value unchecked: minus at 0 stays at 0, and
        // plus at 10 stays at 10.
        volume = Math.Clamp(value, 0, Steps);
        for (var i = 0; i < Steps; i++)
            steps[i].Play(i < volume ? "step_on" : "step_off");
    }
}
