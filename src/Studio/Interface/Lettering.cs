using System.Collections.Concurrent;

namespace Hexbanner.Studio;

public enum Face { Title, Text, Bold }
public enum Align { Left, Centre, Right }

/// <summary>
/// Text in the two font families of the game. Each family consists of several subset files; the first one that contains the
/// letter is used.
/// </summary>
public static class Lettering
{
    private static readonly ConcurrentDictionary<Face, SKFont[]> Families = new();

    private static SKFont[] Family(Face face) => Families.GetOrAdd(face, f =>
    {
        var (family, weight) = f switch { Face.Title => ("yeseva-one", 400), Face.Text => ("ysabeau-office", 600), _ => ("ysabeau-office", 800) };
        return [.. FontMaker.Alphabets.Select(alphabet => new SKFont(FontMaker.Typeface(family, alphabet, weight)))];
    });

    private static IEnumerable<(string Text, SKTypeface Typeface)> Runs(string text, Face face)
    {
        var family = Family(face);
        SKTypeface For(char c) => (family.FirstOrDefault(f => f.ContainsGlyph(c)) ?? family[0]).Typeface;
        for (int from = 0, to; from < text.Length; from = to)
        {
            var typeface = For(text[from]);
            for (to = from + 1; to < text.Length && (text[to] == ' ' || For(text[to]) == typeface); to++)
            {
            }
            yield return (text[from..to], typeface);
        }
    }

    public static float Width(string text, float size, Face face) => Runs(text, face).Sum(run =>
    {
        using var font = new SKFont(run.Typeface, size);
        return font.MeasureText(run.Text);
    });

    /// <summary>Draws text with its baseline at y; an outline makes it readable on any background.</summary>
    public static void Draw(
        SKCanvas canvas, string text, float x, float y, float size, SKColor colour, Face face = Face.Text,
        Align align = Align.Centre, float outline = 0)
    {
        x -= Width(text, size, face) * (int)align / 2f;
        using var ink = Shading.Stroke(Colours.Ink, outline * 2);
        ink.Style = SKPaintStyle.StrokeAndFill;
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        foreach (var (run, typeface) in Runs(text, face))
        {
            using var font = new SKFont(typeface, size) { Subpixel = true, Edging = SKFontEdging.Antialias };
            if (outline > 0)
                canvas.DrawText(run, x, y + outline * .35f, SKTextAlign.Left, font, ink);
            canvas.DrawText(run, x, y, SKTextAlign.Left, font, paint);
            x += font.MeasureText(run);
        }
    }
}
