/*
 * Checks the meshes that text labels build from a bitmap font and from a dynamic font. Show
 * creates a label with the small font in Digits and runs one frame, after which the mesh can be
 * read. Each visible glyph is a quad with four corners and six triangle indices, which is why the
 * tests count in fours and sixes.
 */
namespace Hexbanner.Tests;

public class GlyphLabelTests : GameTest
{
    /// <summary>"1" and "2" are 10 wide and advance by 12; "2" is on a second page.</summary>
    private const string Digits = """
        info face="Digits" size=20 bold=0 italic=0 charset="" unicode=1 stretchH=100 smooth=1 aa=1 padding=0,0,0,0 spacing=1,1 outline=0
        common lineHeight=24 base=20 scaleW=100 scaleH=50 pages=2 packed=0 alphaChnl=0 redChnl=0 greenChnl=0 blueChnl=0
        page id=0 file="a.png"
        page id=1 file="b.png"
        char id=49 x=10 y=0 width=10 height=20 xoffset=1 yoffset=-20 xadvance=12 page=0 chnl=15
        char id=50 x=20 y=0 width=10 height=20 xoffset=1 yoffset=-20 xadvance=12 page=1 chnl=15
        char id=32 x=0 y=0 width=0 height=0 xoffset=0 yoffset=0 xadvance=6 page=0 chnl=15
        kerning first=49 second=49 amount=-2
        """;

    /// <summary>
    /// One texture for each of the two pages. The font is shared by the tests, so they must not
    /// change it.
    /// </summary>
    private static readonly QvBitmapFont font = new()
    {
        fontData = [new() { data = Digits, textures = [new Texture(), new Texture()] }],
    };

    private static QvTextLabel Show(string text, Action<QvTextLabel>? set = null)
    {
        var label = new GameObject("Count").AddComponent<QvTextLabel>(it =>
        {
            it.font = font;
            it.startText = text;
            set?.Invoke(it);
        });
        Run(1);
        return label;
    }

    private static Mesh? MeshOf(Component label) => label.GetComponent<MeshRenderer>()!.mesh;

    /// <summary>
    /// The font has no "x", so it takes no space. The second "1" begins 12 - 2 = 10 after the first
    /// because of the kerning, which makes the text 20 wide. The alignment places these 20 units to
    /// the right of, around or to the left of zero.
    /// </summary>
    [Theory]
    [InlineData(TextAlignment.Left, 0, 20)]
    [InlineData(TextAlignment.Center, -10, 10)]
    [InlineData(TextAlignment.Right, -20, 0)]
    public void GlyphsArePositionedByTheFontMetrics(TextAlignment alignment, float from, float to)
    {
        var label = Show("1x1", it => (it.alignment, it.startOffset) = (alignment, new(30, 5)));
        var corners = MeshOf(label)!.vertices;
        // Corner 0 is the lower left of the first glyph and corner 6 the upper right of the
        // second. The vertical offset of 5 moves the glyph height of 20 to the range from 5 to 25.
        Assert.Equal((from, 5, to, 25), (corners[0].X, corners[0].Y, corners[6].X, corners[6].Y));
        // The glyph covers 10 to 20 of 100 pixels in width. The font counts rows from the top and
        // the texture from the bottom, so the upper 20 of 50 rows become 0.6 to 1.
        Assert.Equal((new Vector2(0.1f, 0.6f), new Vector2(0.2f, 1)), (MeshOf(label)!.uv[0], MeshOf(label)!.uv[2]));
    }

    [Fact]
    public void EachFontPageHasItsMaterialAndEmptyTextsHaveNoMesh()
    {
        var label = Show("121");
        Assert.Equal(
            [font.GetPageMaterial(0), font.GetPageMaterial(1)], label.GetComponent<MeshRenderer>()!.sharedMaterials);
        // Two glyphs on the first page and one on the second.
        Assert.Equal((12, 6), (MeshOf(label)!.GetTriangles(0).Length, MeshOf(label)!.GetTriangles(1).Length));
        // A space has no area and "x" no glyph, so nothing is left to draw.
        label.text = " x ";
        Assert.Null(MeshOf(label));
        label.text = "1";
        Assert.Equal(1, MeshOf(label)!.subMeshCount);
    }

    [Fact]
    public void AGlyphLabelFadesWithItsOpacityNode()
    {
        var label = Show("1", it => it.startOpacity = 0.5f);
        // Half of 255, rounded up.
        Assert.Equal(128, MeshOf(label)!.colors[0].a);
        label.opacity = 0;
        // An invisible label is not drawn at all.
        Assert.False(label.GetComponent<MeshRenderer>()!.enabled);
    }

    [Fact]
    public void DynamicFontGlyphsAreAlignedToWholeUnits()
    {
        var label = new GameObject("Price").AddComponent<QvDynamicFontLabel>(it =>
        {
            it.font = Font.standard;
            it.startText = "100 1";
            it.startSize = 21;
        });
        Run(1);
        var mesh = MeshOf(label)!;
        // The space has no quad.
        Assert.Equal(4 * 4, mesh.vertexCount);
        Assert.All(Enumerable.Range(0, 4), i => Assert.Equal(MathF.Round(mesh.vertices[i * 4].X), mesh.vertices[i * 4].X));
        // Rounding to whole units may move the text slightly off its centre.
        Assert.Equal(0, mesh.bounds.center.X, 1f);
    }
}
