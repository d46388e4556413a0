/*
 * Exercises labels in a running game: how a QvTextMesh passes its text, colour, material and font
 * on to the TextMesh beside it, and how a bitmap font is read from text. Tests create labels with
 * Label, let them start with Run, then compare the label's own values with those of
 * requiredTextMesh. A change made after the start is often checked without another frame, so it
 * has to take effect in the setter.
 */
namespace Hexbanner.Tests;

public class LabelTests : GameTest
{
    private static QvTextMesh Label(string text, bool isRich = true)
    {
        // The TextMesh goes on first with its text, so the label finds both when it is added.
        var at = new GameObject("label");
        at.AddComponent<TextMesh>(it => it.text = text);
        return at.AddComponent<QvTextMesh>(it => it.richTextOpacity = isRich);
    }

    /// <summary>
    /// A tag's alpha is multiplied by the opacity: #f008 has alpha 0x88 = 136, and half of it is 68
    /// = 0x44. Without alpha digits 255 is used, and 127.5 is rounded up to 0x80. A five-digit
    /// colour or an unclosed tag is left as it stands.
    /// </summary>
    [Theory]
    [InlineData("a<color=#f00>b</color>", 1, "a<color=#ff0000ff>b</color>")]
    [InlineData("<color=#f008>b", 0.5f, "<color=#ff000044>b")]
    [InlineData("<color=#12345678>b", 1, "<color=#12345678>b")]
    [InlineData("<color=#12345>b<color=#123456>c", 0.5f, "<color=#12345>b<color=#12345680>c")]
    [InlineData("<color=#123456", 0.5f, "<color=#123456")]
    public void ColourTagsFadeWithTheLabel(string text, float opacity, string shown)
    {
        var label = Label(text);
        label.opacity = opacity;
        Run(1);
        Assert.Equal(shown, label.requiredTextMesh.text);
        // Only the mesh receives the faded tags; the label still returns the text it was given.
        Assert.Equal(text, label.text);
    }

    [Fact]
    public void ALabelIsHiddenUntilItStartsAndWhileItIsTransparent()
    {
        var label = Label("a", false);
        Assert.Equal(0, label.requiredTextMesh.color.a);
        Run(1);
        Assert.Equal(1, label.requiredTextMesh.color.a);
        label.opacity = 0;
        // No frame is run here: zero opacity switches the mesh off within the setter.
        Assert.False(label.requiredTextMesh.enabled);
        label.color = Color.black;
        label.opacity = 0.5f;
        Assert.Equal(new Color(0, 0, 0, 0.5f), label.requiredTextMesh.color);
    }

    [Fact]
    public void LabelsWithTheSameMaterialShareItsCopy()
    {
        var glowing = new Material(Shader.font) { blend = Blend.Additive };
        var labels = new[] { Label("a"), Label("b") };
        foreach (var label in labels)
            label.baseMaterial = glowing;
        Run(1);
        var copy = labels[0].requiredTextMesh.sharedMaterial!;
        Assert.Same(copy, labels[1].requiredTextMesh.sharedMaterial);
        // The copy takes its blend mode from the base material and its texture from the font,
        // while the base material stays without a texture.
        Assert.Equal((Blend.Additive, Font.standard.material.mainTexture), (copy.blend, copy.mainTexture));
        Assert.Null(glowing.mainTexture);
        EngineObject.Destroy(labels[0].gameObject);
        Run(1);
        // Compared with the engine's own operator, because a destroyed object equals null there
        // although the variable still holds a reference. The copy must outlive the first label and
        // go with the last.
        Assert.True(copy != null);
        EngineObject.Destroy(labels[1].gameObject);
        Run(1);
        Assert.True(copy == null);
    }

    [Fact]
    public void RareCharactersUseAFallbackFont()
    {
        var label = Label("Aldwin");
        label.requiredTextMesh.font = Resources.Load<Font>("Fonts/Title");
        label.gameObject.AddComponent<QvTextDefaultFont>(it => it.switchToOrigin = true);
        Run(1);
        // Greek letters bring in the fallback font at once, and with switchToOrigin the first font
        // returns as soon as the text allows it.
        label.text = "Αχιλλέας";
        Assert.Equal("Helvetica", label.requiredTextMesh.font!.name);
        label.text = "Aldwin";
        Assert.Equal("Title", label.requiredTextMesh.font.name);
    }

    private sealed class SmallPixels : QvGraphicsConfiguration
    {
        public override bool isRetina => true;
    }

    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void HighDensityFontsKeepTheTextWidth(int fontSize)
    {
        var usual = Label("Sunblade");
        usual.requiredTextMesh.fontSize = fontSize;
        Run(1);
        // The running core must be gone before another one with the sharp configuration takes its
        // place; only labels made afterwards are sharp.
        EngineObject.DestroyImmediate(QvGraphicsCore.current.gameObject);
        new GameObject("core").AddComponent<QvGraphicsCore>(it => it.customConfiguration = new SmallPixels());
        var sharp = Label("Sunblade");
        sharp.requiredTextMesh.fontSize = fontSize;
        Run(1);
        Assert.True(sharp.isConfiguredForRetina);
        Assert.Equal(usual.requiredTextMesh.width, sharp.requiredTextMesh.width, 0.01);
    }

    [Fact]
    public void BitmapFontsAreParsedAndScaled()
    {
        var font = BitmapFontLoader.LoadFontFromText("""
            info face="Some Face" size=32 bold=1 italic=0 charset="" unicode=1 stretchH=100 smooth=1 aa=1 padding=1,2,3,4 spacing=1,1 outline=0
            common lineHeight=64 base=50 scaleW=256 scaleH=128 pages=1 packed=0 alphaChnl=1 redChnl=0 greenChnl=0 blueChnl=0
            page id=0 file="my font.png"
            chars count=1
            char id=65 x=10 y=20 WIDTH=30 height=40 xoffset=2 yoffset=4 xadvance=28 page=0 chnl=15
            kerning first=65 second=86 amount=-3
            """, 2, 0.5f);
        Assert.Equal("Some Face", font.FamilyName);
        Assert.Equal(new BitmapFont.FontPadding(1, 2, 3, 4), font.Padding);
        Assert.Equal((32f, 25f), (font.LineHeight, font.BaseHeight));
        Assert.Equal("my font.png", font.Pages[0].FileName);
        var a = font.Characters['A'];
        // Bounds stay in texture pixels, while the other measures are multiplied by 0.5. The 2 is
        // added to the advance first: (28 + 2) × 0.5 = 15. WIDTH shows that the case of a key is
        // ignored.
        Assert.Equal((new BitmapFont.GlyphBounds(10, 20, 30, 40), 15f, 20f, new Vector2(1, 2), 15f),
            (a.Bounds, a.Width, a.Height, a.Offset, a.XAdvance));
        // Kerning depends on the order of the pair: 65, 86 is A before V, and V before A has none.
        Assert.Equal((-1.5f, 0f), (font.GetKerning('A', 'V'), font.GetKerning('V', 'A')));
        Assert.Throws<FormatException>(() => BitmapFontLoader.LoadFontFromText("page id=0"));
    }
}
