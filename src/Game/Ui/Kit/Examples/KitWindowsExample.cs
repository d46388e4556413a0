/*
 * Builds a small window for each value of WindowStyle, titled with the name of that value, so a
 * style added to the enum shows up here by itself.
 */
namespace Hexbanner;

/// <summary>All window themes side by side.</summary>
internal static class KitWindowsExample
{
    [Example("kit-windows")]
    private static void Show()
    {
        ExampleGround.Show();
        var at = new GameObject("windows").transform;
        at.gameObject.AddComponent<QvOpacityController>();
        var dresses = Enum.GetValues<WindowStyle>();
        for (var i = 0; i < dresses.Length; i++)
        {
            // Integer division picks the row: indexes 0 to 2 stand at x -340, 0 and 340 above,
            // while 3 and 4 stand at -170 and 170 below, centred under the gaps.
            var place = Kit.Group(at, dresses[i].ToString(), 340 * (i % 3 - 1) + i / 3 * 170, i < 3 ? 180 : -180);
            var window = Kit.Window(place, "KitExample.Title", dresses[i], width: 270, height: 300);
            window.title.text = dresses[i].ToString();
            var isNight = dresses[i] == WindowStyle.Night;
            Kit.Text(window.content, "KitExample.Damage", isNight ? TextLook.NightTitle : TextLook.PaperTitle, 28);
            Kit.Text(window.content, "KitExample.Dozen", isNight ? TextLook.Night : TextLook.Paper, 22, wrapWidth: 220);
            Kit.Button(window.actions, "KitExample.Hire", ButtonLook.Main);
        }
    }
}
