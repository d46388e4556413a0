namespace Hexbanner.Engine;

/// <summary>
/// Defines how textures and vertex colours are converted into pixels. Most variants need no GPU program of their own: fonts are
/// white textures, a plain colour is a texture of one white pixel, and scrolling only changes the texture coordinates.
/// </summary>
public sealed class Shader
{
    private static readonly Dictionary<string, Shader> known = [];

    public static readonly Shader sprite = new("QvKit/Sprite");

    /// <summary>Reads the alpha from the red channel of "_AlphaTex".</summary>
    public static readonly Shader spriteAlpha = new("QvKit/Sprite Alpha R") { hasAlphaTexture = true };

    /// <summary>The same; clip rectangles work with every shader.</summary>
    public static readonly Shader maskable = new("QvKit/Sprite Maskable Alpha R") { hasAlphaTexture = true };

    /// <summary>Moves the texture horizontally by the parameter "Shift"; 1 is its whole width.</summary>
    public static readonly Shader scrolling = new("QvKit/Scrolling") { scrolls = true };

    public static readonly Shader font = new("QvKit/Font");

    public static readonly Shader flat = new("QvKit/Flat") { hasTexture = false };

    /// <summary>Shows a blurred version of what is behind.</summary>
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
