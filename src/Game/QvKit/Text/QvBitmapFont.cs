using System.Text;

namespace Hexbanner;

/// <summary>One variant of a bitmap font: its description and a texture for each page.</summary>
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

/// <summary>A font of ready glyphs, in the variant that fits the device.</summary>
public sealed class QvBitmapFont : EngineObject
{
    static QvBitmapFont() => Resources.AddReader<QvBitmapFont>([".fnt"], Read);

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

    /// <summary>The pages lie beside the description.</summary>
    private static QvBitmapFont Read(string path, byte[] content)
    {
        var folder = path[..(path.LastIndexOf('/') + 1)];
        var data = new QvBitmapFontData { data = Encoding.ASCII.GetString(content) };
        data.textures = Array.ConvertAll(FontOf(data).Pages, page =>
            Resources.Load<Texture>(folder + Path.GetFileNameWithoutExtension(page.FileName))!);
        return new QvBitmapFont { fontData = [data] };
    }

    private static BitmapFont FontOf(QvBitmapFontData data) =>
        data.font ??= BitmapFontLoader.LoadFontFromText(data.data, data.xExtraSpace, data.scale);
}
