/*
 * Builds a BitmapFont row by row. Each row becomes a Line, whose first token selects what to read
 * and whose key=value tokens supply the values; rows of other kinds, blank ones included, are
 * ignored. Scaling covers line heights, glyph metrics and kerning, but not the info row, the
 * texture size or the glyph bounds. Any exception goes to the caller, so a partly read font is
 * never returned.
 */
using System.Globalization;

namespace Hexbanner;

/// <summary>
/// Parses the text version of the BMFont format. All metrics can be scaled, and a letter spacing can be added. A missing or
/// malformed value is an error for the whole font.
/// </summary>
public static class BitmapFontLoader
{
    public static BitmapFont LoadFontFromText(string text, float xExtraSpace = 0, float scale = 1)
    {
        var font = new BitmapFont();
        // Sorted by id, so the order of the page rows doesn't matter. QvBitmapFont uses the
        // position in the resulting array as the page number, which equals the id only if ids run
        // from 0 without gaps.
        var pages = new SortedDictionary<int, BitmapFont.Page>();
        foreach (var row in text.Split('\n'))
        {
            // A carriage return left at the end would stick to the last value and make a number
            // there unreadable.
            var line = new Line(row.TrimEnd('\r'));
            switch (line.kind)
            {
                case "info":
                    ReadInfo(font, line);
                    break;
                case "common":
                    ReadCommon(font, line, scale);
                    break;
                case "page":
                    // A repeated id throws, as does a repeated character below.
                    pages.Add(line.Int("id"), new BitmapFont.Page(line.Int("id"), line.Text("file")));
                    break;
                case "char":
                    // The extra space is added before scaling and so is scaled too: an xadvance of
                    // 10 with 2 extra at scale 0.5 gives 6.
                    var character = ReadCharacter(line, xExtraSpace).ApplyScale(scale);
                    font.Characters.Add(character.Char, character);
                    break;
                case "kerning":
                    var kerning = ReadKerning(line).ApplyScale(scale);
                    // For a repeated pair the first amount stays.
                    font.Kernings.TryAdd(kerning, kerning.Amount);
                    break;
            }
        }
        font.Pages = [.. pages.Values];
        return font;
    }

    private static void ReadInfo(BitmapFont font, Line line)
    {
        font.FamilyName = line.Text("face");
        font.FontSize = line.Int("size");
        font.Bold = line.Bool("bold");
        font.Italic = line.Bool("italic");
        font.Charset = line.Text("charset");
        font.Unicode = line.Bool("unicode");
        font.StretchedHeight = line.Int("stretchH");
        font.Smoothed = line.Bool("smooth");
        font.SuperSampling = line.Int("aa");
        var padding = line.Ints("padding");
        // Needs at least four numbers, in the order top, right, bottom, left; with fewer, the
        // index throws.
        font.Padding = new(padding[0], padding[1], padding[2], padding[3]);
        var spacing = line.Ints("spacing");
        font.Spacing = new(spacing[0], spacing[1]);
        font.OutlineSize = line.Int("outline");
    }

    private static void ReadCommon(BitmapFont font, Line line, float scale)
    {
        font.LineHeight = line.Int("lineHeight") * scale;
        font.BaseHeight = line.Int("base") * scale;
        // Not scaled, to stay in the same texels as the glyph bounds.
        font.TextureSize = new IntVector2(line.Int("scaleW"), line.Int("scaleH"));
        font.Packed = line.Bool("packed");
        font.AlphaChannel = line.Int("alphaChnl");
        font.RedChannel = line.Int("redChnl");
        font.GreenChannel = line.Int("greenChnl");
        font.BlueChannel = line.Int("blueChnl");
    }

    private static BitmapFont.Kerning ReadKerning(Line line) =>
        new((char)line.Int("first"), (char)line.Int("second"), line.Int("amount"));

    private static BitmapFont.Character ReadCharacter(Line line, float xExtraSpace)
    {
        var bounds = new BitmapFont.GlyphBounds(line.Int("x"), line.Int("y"), line.Int("width"), line.Int("height"));
        return new BitmapFont.Character(
            (char)line.Int("id"), bounds,
            new Vector2(line.Int("xoffset"), line.Int("yoffset")), bounds.Width, bounds.Height,
            line.Int("xadvance") + xExtraSpace,
            line.Int("page"), line.Int("chnl"));
    }

    /// <summary>One line: its type and values; quoted values may contain spaces.</summary>
    private sealed class Line
    {
        /// <summary>
        /// Keys ignore case, but the kind of a row is matched exactly.
        /// </summary>
        private readonly Dictionary<string, string> values = new(StringComparer.OrdinalIgnoreCase);

        public Line(string row)
        {
            var tokens = Tokens(row).ToList();
            // A blank row has no tokens and gets the kind "", which no case matches.
            kind = tokens.FirstOrDefault("");
            foreach (var token in tokens.Skip(1))
            {
                // Splits at the first equals sign, so a value may contain more of them. Tokens
                // without one are dropped, and of repeated keys the first stays.
                var equals = token.IndexOf('=');
                if (equals >= 0)
                    values.TryAdd(token[..equals], Unquote(token[(equals + 1)..]));
            }
        }

        public string kind { get; }

        /// <summary>
        /// All typed getters go through here, so a missing key gives the same error for each.
        /// </summary>
        public string Text(string key) =>
            values.TryGetValue(key, out var value) ? value : throw new FormatException($"The font has a {kind} without {key}.");

        /// <summary>
        /// Accepts digits with an optional sign; "1.5", an empty value or spaces throw a
        /// FormatException.
        /// </summary>
        public int Int(string key) => int.Parse(Text(key), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);

        public bool Bool(string key) => Int(key) != 0;

        /// <summary>
        /// Trims each part because the number style allows no spaces, which a quoted list such as
        /// "1, 2" may have.
        /// </summary>
        public int[] Ints(string key) => Array.ConvertAll(
            Text(key).Split(','), part => int.Parse(part.Trim(), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture));

        private static IEnumerable<string> Tokens(string row)
        {
            var start = 0;
            var isQuoted = false;
            // Runs one step past the end, so that the end of the row closes the last token as a
            // space would. With "a  b" the second space finds an empty run, which isn't returned.
            // Quotes stay in the token, and an unclosed one extends it to the end of the row.
            for (var i = 0; i <= row.Length; i++)
            {
                if (i < row.Length && row[i] == '"')
                    isQuoted = !isQuoted;
                if (i < row.Length && (row[i] != ' ' || isQuoted))
                    continue;
                if (i > start)
                    yield return row[start..i];
                start = i + 1;
            }
        }

        /// <summary>
        /// The length test keeps a lone quote from counting as both the opening and the closing
        /// one, which would make the range invalid.
        /// </summary>
        private static string Unquote(string value) =>
            value.Length > 1 && value[0] == '"' && value[^1] == '"' ? value[1..^1] : value;
    }
}
