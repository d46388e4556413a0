namespace Hexbanner.Engine;

public enum TextureFilter { Nearest, Linear }

public enum TextureWrap { Clamp, Repeat }

/// <summary>A picture in the graphics memory. Without a window it only knows its size.</summary>
public sealed class Texture : EngineObject
{
    public int width { get; internal init; }
    public int height { get; internal init; }
    public TextureFilter filter { get; set; } = TextureFilter.Linear;
    public TextureWrap wrap { get; set; } = TextureWrap.Clamp;
}
