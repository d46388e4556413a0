namespace Hexbanner.Engine;

/// <summary>How a material turns its textures and the vertex colours into pixels.</summary>
public sealed class Shader
{
    private static readonly Dictionary<string, Shader> known = [];

    public static readonly Shader sprite = new("QvKit/Sprite");
    public static readonly Shader spriteAlpha = new("QvKit/Sprite Alpha R");
    public static readonly Shader maskable = new("QvKit/Sprite Maskable Alpha R");
    public static readonly Shader scrolling = new("QvKit/Scrolling");
    public static readonly Shader font = new("QvKit/Font");
    public static readonly Shader flat = new("QvKit/Flat");

    private Shader(string name)
    {
        this.name = name;
        known[name] = this;
    }

    public string name { get; }

    public static Shader? Find(string name) => known.GetValueOrDefault(name);
}
