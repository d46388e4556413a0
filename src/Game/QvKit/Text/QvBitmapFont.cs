namespace Hexbanner;

/// <summary>One variant of a bitmap font: its metrics and a texture for each page.</summary>
public sealed class QvBitmapFontData
{
    public string data = "";
    public Texture[] textures = [];
    public float xExtraSpace;
    public float scale = 1;
    public string[] platformTags = [];

    internal BitmapFont? font;
    internal Material?[]? materials;
}

/// <summary>A font with prerendered glyphs, in the variant that matches the device; for example <c>Fonts/Battle</c>.</summary>
public sealed class QvBitmapFont : EngineObject
{
    /// <summary>The glyphs are rendered for larger windows than the reference screen.</summary>
    private const float PixelsPerUnit = 1.5f;

    static QvBitmapFont() => Resources.AddReader(
        [".fnt"], static (path, bytes) => Read(path, Utilities.UTF8Encoding.GetString(bytes)));

    public QvBitmapFontData[] fontData = [];
    public Shader fontShader = Shader.font;

    public QvBitmapFontData? GetData() => QvGraphicsCore.current.ChooseVariant(fontData, data => data.platformTags);

    public BitmapFont? GetFontData() => GetData() is { } data ? FontOf(data) : null;

    public Material? GetPageMaterial(int page)
    {
        if (GetData() is not { } data)
            return null;
        var materials = data.materials ??= new Material?[FontOf(data).Pages.Length];
        if (materials[page] == null)
            materials[page] = new Material(fontShader) { mainTexture = data.textures[page] };
        return materials[page];
    }

    private static QvBitmapFont Read(string path, string text)
    {
        var folder = path[..(path.LastIndexOf('/') + 1)];
        var pages = BitmapFontLoader.LoadFontFromText(text).Pages.Select(page =>
            Resources.Load<Texture>(folder + Path.GetFileNameWithoutExtension(page.FileName))
            ?? throw new FileNotFoundException($"there is no \"{folder + page.FileName}\""));
        return new QvBitmapFont { fontData = [new() { data = text, textures = [.. pages], scale = 1 / PixelsPerUnit }] };
    }

    private static BitmapFont FontOf(QvBitmapFontData data) =>
        data.font ??= BitmapFontLoader.LoadFontFromText(data.data, data.xExtraSpace, data.scale);
}
