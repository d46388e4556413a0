/*
 * Draws a page with one line for each pair of font and sample text. Show goes through the Font
 * resources with AddText, then through the bitmap fonts with AddLabel. Both put their component on
 * an object from At, which makes it a child of the page at the given height.
 */
namespace Hexbanner;

/// <summary>All fonts of the game, as a reference.</summary>
internal static class FontsExample
{
    private const string Latin = "Quick Jäger fixed Ölberg's Złoty 1234567890 -120%!";
    private const string Cyrillic = "Съешь ещё этих мягких булок, да выпей чаю №1";

    [Example("fonts")]
    private static void Show()
    {
        new GameObject("camera").AddComponent<Camera>().background = Color.Hex("#7F9A5A");
        var page = new GameObject("fonts").transform;
        // Lowered by 55 before each line is added: five fonts with two samples give ten lines,
        // from 245 down to -250.
        var y = 300f;
        foreach (var face in (string[])["Title", "Text", "Bold"])
            foreach (var text in (string[])[Latin, Cyrillic])
                AddText(page, y -= 55, Resources.Load<Font>("Fonts/" + face)!, text);
        foreach (var font in (string[])["Battle", "BattleFill"])
            foreach (var text in (string[])[Latin, Cyrillic])
                AddLabel(page, y -= 55, Resources.Load<QvBitmapFont>("Fonts/" + font)!, text);
    }

    /// <summary>
    /// The centred anchor matters because At places each line at x = 0.
    /// </summary>
    private static void AddText(Transform page, float y, Font font, string text) =>
        At(page, y).AddComponent<TextMesh>(mesh =>
        {
            mesh.font = font;
            mesh.text = text;
            mesh.fontSize = 32;
            mesh.anchor = TextAnchor.MiddleCenter;
        });

    private static void AddLabel(Transform page, float y, QvBitmapFont font, string text) =>
        At(page, y).AddComponent<QvTextLabel>(label => (label.font, label.startText, label.startColor) = (font, text, Color.Hex("#FF7A5E")));

    private static GameObject At(Transform page, float y)
    {
        var line = new GameObject("line", page);
        line.transform.localPosition = new Vector3(0, y, 0);
        return line;
    }
}
