namespace Hexbanner.Engine;

public enum TextureFilter { Nearest, Linear }

public enum TextureWrap { Clamp, Repeat }

/// <summary>A picture in the graphics memory. Without a window it only knows its size.</summary>
public sealed class Texture : EngineObject
{
    public int width { get; internal set; }
    public int height { get; internal set; }
    public TextureFilter filter { get; set; } = TextureFilter.Linear;
    public TextureWrap wrap { get; set; } = TextureWrap.Clamp;

    /// <summary>Accepted for configurations that copy it; flat pictures seen straight on have no use for it.</summary>
    public int anisotropy { get; set; } = 1;

    /// <summary>A picture from its pixels, the lowest row first.</summary>
    public static Texture FromPixels(int width, int height, ReadOnlySpan<Color32> pixels) =>
        new() { width = width, height = height };

    /// <summary>A picture from the content of a PNG or JPEG file; null when it is neither.</summary>
    public static Texture? FromFile(byte[] content, string name = "") => throw new NotImplementedException();

    /// <summary>Replaces the picture, also its size, by that of a PNG or JPEG file; false when it is neither.</summary>
    public bool Load(byte[] content) => throw new NotImplementedException();

    /// <summary>Replaces the picture; the lowest row first.</summary>
    public void SetPixels(int newWidth, int newHeight, ReadOnlySpan<Color32> pixels) =>
        (width, height) = (newWidth, newHeight);
}
