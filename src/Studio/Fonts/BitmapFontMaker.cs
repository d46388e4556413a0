using System.Text;

namespace Hexbanner.Studio;

/// <summary>
/// Bitmap fonts for the floating numbers and texts of battles, in the text version of the BMFont format: "Battle" has an outline,
/// "BattleFill" has none, "BattleBold" is for small digits.
/// </summary>
public sealed class BitmapFontMaker : Maker
{
    private const float PixelsPerUnit = 1.5f, Size = 36 * PixelsPerUnit, Contour = 4 * PixelsPerUnit;
    private const int Width = 1024;

    /// <summary>Latin with diacritics, Cyrillic, and some symbols.</summary>
    private static readonly (char First, char Last)[] Letters =
        [(' ', '~'), ('\u00A0', 'ž'), ('Ѐ', 'џ'), ('–', '—'), ('‘', '„'), ('…', '…'), ('№', '№')];

    public override string[] Sources => ["Fonts", "Drawing", "Baking/Atlas.cs", "Interface/Lettering.cs"];

    public override IEnumerable<Action> Jobs(Output output) =>
    [
        () => Write(output, "Battle", Face.Title, Contour), () => Write(output, "BattleFill", Face.Title, 0),
        () => Write(output, "BattleBold", Face.Bold, 0)
    ];

    /// <param name="Area">What it covers around the pen, y downwards.</param>
    private sealed record Glyph(char Letter, SKRectI Area, float Advance);

    private static void Write(Output output, string name, Face face, float contour)
    {
        var (family, weight) = face == Face.Bold ? ("ysabeau-office", 800) : ("yeseva-one", 400);
        var fonts = FontMaker.Alphabets
            .Select(a => new SKFont(FontMaker.Typeface(family, a, weight), Size))
            .ToList();
        var glyphs = new List<Glyph>();
        foreach (var (first, last) in Letters)
            for (var letter = first; letter <= last; letter++)
                if (fonts.Find(f => f.ContainsGlyph(letter)) is { } font)
                    glyphs.Add(Measure(font, letter, contour));
        var atlas = new Atlas();
        foreach (var (letter, area, _) in glyphs)
            atlas.Add(area.Width, area.Height,
                canvas => Lettering.Draw(canvas,
                letter.ToString(), -area.Left, -area.Top, Size, SKColors.White, face, Align.Left, contour));
        using var picture = atlas.Draw(Width, out var places);
        output.WritePicture($"Fonts/{name}.png", picture);
        output.Write($"Fonts/{name}.fnt",
            Encoding.UTF8.GetBytes(Head(name, fonts[0].Metrics, picture, contour)
            + string.Concat(glyphs.Zip(places, (g, place) => Line(g, place, fonts[0].Metrics)))));
    }

    private static Glyph Measure(SKFont font, char letter, float contour)
    {
        var advance = font.MeasureText([font.GetGlyph(letter)], out var area);
        if (area.IsEmpty)
            return new(letter, SKRectI.Empty, advance);
        // The outline is shifted down slightly, and edges are antialiased.
        area.Inflate(contour + 1, contour * 1.35f + 1);
        return new(letter, SKRectI.Ceiling(area, outwards: true), advance + contour);
    }

    private static string Head(string name, SKFontMetrics metrics, SKBitmap picture, float contour) => $"""
        info face="{name}" size={Size} bold=0 italic=0 charset="" unicode=1 stretchH=100 smooth=1 aa=1 padding=0,0,0,0 spacing=2,2 outline={contour}
        common lineHeight={Round(metrics.Descent - metrics.Ascent)} base={Round(-metrics.Ascent)} scaleW={picture.Width} scaleH={picture.Height} pages=1 packed=0 alphaChnl=0 redChnl=0 greenChnl=0 blueChnl=0
        page id=0 file="{name}.png"

        """;

    private static string Line(Glyph glyph, SKRectI place, SKFontMetrics metrics) =>
        $"char id={(int)glyph.Letter} x={place.Left} y={place.Top} width={place.Width} height={place.Height} xoffset={glyph.Area.Left} yoffset={Round(-metrics.Ascent) + glyph.Area.Top} xadvance={Round(glyph.Advance)} page=0 chnl=15\n";

    private static int Round(float value) => (int)MathF.Round(value);
}
