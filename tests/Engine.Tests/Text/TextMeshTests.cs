/*
 * Tests text layout with fonts from TestFont, whose round advances make each expected width a
 * short sum. Tests of TextMesh go through Label with a font size of 10, so an advance of 600 is 6
 * units; tests of TextLayout call Arrange directly and measure in ems, where it is 0.6. They read
 * the lines from the Line of each glyph, and a space at a break belongs to the line it ends.
 */
namespace Hexbanner.Engine.Tests.Text;

public class TextMeshTests : EngineTest
{
    private static TextMesh Label(string text, Action<TextMesh>? set = null) =>
        new GameObject("label").AddComponent<TextMesh>(label =>
        {
            label.font = TestFont.Latin;
            label.fontSize = 10;
            label.text = text;
            set?.Invoke(label);
        });

    /// <summary>
    /// "VA" is 6 + 6 = 12, and "AV" is 1 less for the kerning pair. In the last case the opening
    /// tag is taken out, while the seven characters of the unclosed end tag are drawn as question
    /// marks of 5 each.
    /// </summary>
    [Theory]
    [InlineData("", 0, 1)]
    [InlineData("VA", 12, 1)]
    [InlineData("AV", 11, 1)]
    [InlineData("A€", 11, 1)] // a question mark stands for what the font lacks
    [InlineData("AA\ni", 12, 2)]
    [InlineData("<color=#f00>A<b>i</b></color>A", 14, 1)]
    [InlineData("<color=red>A</color", 6 + 7 * 5, 1)] // what is no tag is text
    public void TheMeasuredSizeMatchesTheRenderedText(string text, float width, int lines)
    {
        var label = Label(text);
        Assert.Equal(width, label.width, 3);
        Assert.Equal(lines, label.lineCount);
    }

    [Fact]
    public void BoundsAreUpdatedImmediately()
    {
        var label = Label("A");
        // The negative scale mirrors the label, but its size stays positive: 6 * 2 = 12.
        label.transform.localScale = new Vector3(-2, 2, 1);
        Assert.Equal(12, label.bounds.size.X, 3);
        label.text = "AA";
        Assert.Equal(24, label.bounds.size.X, 3);
        label.characterSize = 0.5f;
        Assert.Equal(12, label.bounds.size.X, 3);
        label.anchor = TextAnchor.LowerRight;
        // Two letters at half size are 6 wide and reach left from the anchor; the scale of -2
        // turns that into 0 to 12, with the centre at 6.
        Assert.Equal(6, label.bounds.center.X, 3);
        Assert.Equal(0, label.bounds.min.Y, 3);
    }

    /// <summary>
    /// A space is 2.5, so "A A" is 14.5 and fits into 16. In the third case the long word starts on
    /// a new line and is cut into AA, AA and A; the last piece shares its line with the next word.
    /// </summary>
    [Theory]
    [InlineData("A A A", 16, 2, 14.5f)]
    [InlineData("AAAAA", 16, 3, 12)]
    [InlineData("i AAAAA A", 16, 4, 14.5f)]
    [InlineData("A\nA A", 100, 2, 14.5f)]
    public void LinesBreakBetweenWordsAndWithinOverlongWords(string text, float room, int lines, float width)
    {
        var label = Label(text, l => l.wrapWidth = room);
        Assert.Equal(lines, label.lineCount);
        Assert.Equal(width, label.width, 3);
    }

    /// <summary>
    /// Filling the first line would give widths of 31.5 and 6; three and two letters give 23 and
    /// 14.5 in as many lines.
    /// </summary>
    [Theory]
    [InlineData("A A A A A", 35, 2, 23)] // not four and one
    [InlineData("AAAAA A", 34, 2, 30)] // no word is split for it
    public void CentredLinesHaveSimilarLengths(string text, float room, int lines, float width)
    {
        var label = Label(text, l => (l.wrapWidth, l.alignment) = (room, TextAlignment.Center));
        Assert.Equal(lines, label.lineCount);
        Assert.Equal(width, label.width, 3);
    }

    /// <summary>
    /// Each character is 1 em wide, so the room is a count of characters. In the first case "AAA A"
    /// would fit into 5, but the single letter moves down to its noun. The rule yields when both
    /// don't fit on one line, or when it would cost another line.
    /// </summary>
    [Theory]
    [InlineData("AAA A AAA", 5, "AAA |A AAA")] // a preposition and its noun
    [InlineData("AAA «A AAA", 6, "AAA |«A AAA")]
    [InlineData("AAA 1 AAA", 5, "AAA |1 AAA")]
    [InlineData("AAA 11 111 AAA", 8, "AAA |11 111 |AAA")] // one number
    [InlineData("AAAA AAA 1", 8, "AAAA |AAA 1")]
    [InlineData("AAAA A AA — A", 8, "AAAA |A AA — A")] // the dash stays with both
    [InlineData("A AAAA AAAA", 5, "A |AAAA |AAAA")] // longer than a line
    [InlineData("AAA A AA AA", 6, "AAA A |AA AA")] // would need a third line
    public void ShortWordsAndNumbersStayWithTheirNouns(string text, float room, string expected)
    {
        var font = Font.FromFiles("words", TestFont.File(('A', 1000), ('1', 1000), (' ', 1000), ('—', 1000), ('«', 1000)));
        var layout = new TextLayout();
        layout.Arrange(text, font, false, true, room, TextAlignment.Left);
        var lines = layout.glyphs.ToArray().GroupBy(glyph => glyph.Line, glyph => glyph.Glyph.Character);
        Assert.Equal(expected, string.Join('|', lines.Select(line => string.Concat(line))));
    }

    [Fact]
    public void NoLineBeginsWithADash()
    {
        var font = Font.FromFiles("dash", TestFont.File(('A', 1000), (' ', 1000), ('—', 1000)));
        var layout = new TextLayout();
        // Filling the first line with "AA AA" would leave the dash to begin the second.
        layout.Arrange("AA AA — A", font, false, true, 6.5f, TextAlignment.Left);
        var lines = layout.glyphs.ToArray().GroupBy(glyph => glyph.Line, glyph => glyph.Glyph.Character);
        Assert.Equal(["AA ", "AA — A"], lines.Select(line => string.Concat(line)));
    }

    [Fact]
    public void EachCentredParagraphIsBalancedByItself()
    {
        var layout = new TextLayout();
        layout.Arrange("A A A A A\nAAAAAi", TestFont.Latin, false, true, 3.5f, TextAlignment.Center);
        var letters = layout.glyphs.ToArray().Where(glyph => glyph.Glyph.Character != ' ');
        Assert.Equal([3, 2, 6], letters.CountBy(glyph => glyph.Line).Select(line => line.Value));
    }

    [Fact]
    public void LinesAreAlignedWithinTheBlock()
    {
        var layout = new TextLayout();
        // A room of 0 means no wrapping. The block is as wide as "AA", 1.2, so the "i" of 0.2
        // starts at 1.
        layout.Arrange("AA\ni", TestFont.Latin, false, true, 0, TextAlignment.Right);
        Assert.Equal([0, 0.6f, 1], layout.glyphs.ToArray().Select(glyph => MathF.Round(glyph.X, 3)));
    }

    [Fact]
    public void NestedColourTagsRestoreTheOuterColour()
    {
        var layout = new TextLayout();
        layout.Arrange("i<color=#f00>i<color=#00ff0080>i</color>i</color>i", TestFont.Latin, false, true, 0, default);
        Color32 red = new(255, 0, 0);
        Assert.Equal([null, red, new Color32(0, 255, 0, 128), red, null], layout.glyphs.ToArray().Select(glyph => glyph.Color));
    }

    [Fact]
    public void EachCharacterUsesTheFirstFontFileThatContainsIt()
    {
        var font = Font.FromFiles("both", TestFont.File(('A', 600)), TestFont.File(('A', 100), ('Ж', 800)));
        // 6 from the first file and 8 from the second, whose own narrow A would have given 9.
        var label = Label("AЖ", l => l.font = font);
        Assert.Equal(14, label.width, 3);
        Assert.True(font.HasCharacter('Ж'));
        Assert.False(font.HasCharacter('x'));
        Assert.Throws<InvalidDataException>(() => Font.FromFiles("broken", new byte[40]));
    }

    [Fact]
    public void AFontIsDefinedByAJsonFileBesideItsFontFiles()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var before = ContentFolders.all;
        Directory.CreateDirectory(Path.Combine(folder, "Fonts"));
        File.WriteAllText(Path.Combine(folder, "Fonts/Sign.json"), """{ "files": ["a.ttf"], "bold": "Bold", "fontSize": 30 }""");
        File.WriteAllText(Path.Combine(folder, "Fonts/Bold.json"), """{ "files": ["a.ttf"] }""");
        File.WriteAllBytes(Path.Combine(folder, "Fonts/a.ttf"), TestFont.File(('A', 600)));
        ContentFolders.all = [folder];
        var font = Resources.Load<Font>("Fonts/Sign")!;
        ContentFolders.all = before;
        Directory.Delete(folder, true);
        // The folder is gone by now, so the font and its bold one must have been loaded before.
        Assert.Equal(("Sign", 30, "Bold", true), (font.name, font.fontSize, font.bold!.name, font.HasCharacter('A')));
    }
}
