namespace Hexbanner.Engine;

/// <summary>
/// How a material turns its textures and the vertex colours into pixels. Few of them need a program of their own:
/// a font is a white picture, a plain colour a texture of one white pixel, and scrolling only moves the texture.
/// </summary>
public sealed class Shader
{
    private static readonly Dictionary<string, Shader> known = [];

    public static readonly Shader sprite = new("QvKit/Sprite");

    /// <summary>Takes the alpha from the red channel of "_AlphaTex".</summary>
    public static readonly Shader spriteAlpha = new("QvKit/Sprite Alpha R") { hasAlphaTexture = true };

    /// <summary>The same; clip rectangles work with every shader.</summary>
    public static readonly Shader maskable = new("QvKit/Sprite Maskable Alpha R") { hasAlphaTexture = true };

    /// <summary>Moves the texture to the side by the value "Shift", 1 for its whole width.</summary>
    public static readonly Shader scrolling = new("QvKit/Scrolling") { scrolls = true };

    public static readonly Shader font = new("QvKit/Font");

    public static readonly Shader flat = new("QvKit/Flat") { hasTexture = false };

    /// <summary>Shows what lies behind, out of focus.</summary>
    public static readonly Shader blurredView = new("QvKit/Blurred View") { hasTexture = false, blursView = true };

    private Shader(string name)
    {
        this.name = name;
        known[name] = this;
    }

    public string name { get; }

    internal bool hasTexture { get; private init; } = true;
    internal bool hasAlphaTexture { get; private init; }
    internal bool scrolls { get; private init; }
    internal bool blursView { get; private init; }

    public static Shader? Find(string name) => known.GetValueOrDefault(name);
}
