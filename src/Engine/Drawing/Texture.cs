namespace Hexbanner.Engine;

public enum TextureFilter { Nearest, Linear }

public enum TextureWrap { Clamp, Repeat }

/// <summary>
/// A picture in the graphics memory, sent there when it is first drawn: so textures can be read on any thread.
/// Without a window it only knows its size.
/// </summary>
public sealed partial class Texture : EngineObject
{
    private static readonly string[] extensions = [".png", ".jpg"];

    static Texture() => Resources.AddReader<Texture, Texture>(
        extensions,
        static content => FromFile(content) ?? throw new FormatException("It is neither a PNG nor a JPEG file."),
        static (path, texture) => texture.KeptAt(path));

    public int width { get; private set; }
    public int height { get; private set; }
    public TextureFilter filter { get; set; } = TextureFilter.Linear;
    public TextureWrap wrap { get; set; }

    /// <summary>Accepted for configurations that copy it; flat pictures seen straight on have no use for it.</summary>
    public int anisotropy { get; set; } = 1;

    /// <summary>A picture from its pixels, the upper row first.</summary>
    public static Texture FromPixels(int width, int height, ReadOnlySpan<Color32> pixels)
    {
        var texture = new Texture();
        texture.SetPixels(width, height, pixels);
        return texture;
    }

    /// <summary>A picture from the content of a PNG or JPEG file; null when it is neither.</summary>
    public static Texture? FromFile(byte[] content, string name = "")
    {
        var texture = new Texture { name = name };
        return texture.Load(content) ? texture : null;
    }

    /// <summary>A picture that a camera fills; see <see cref="Camera.target"/>.</summary>
    public static Texture ForCamera(int width, int height) =>
        new() { width = width, height = height, isTarget = true };

    /// <summary>Replaces the picture, also its size, by that of a PNG or JPEG file; false when it is neither.</summary>
    public bool Load(byte[] content)
    {
        if (Pictures.SizeOf(content) is not { } size)
            return false;
        if (!App.isHeadless)
        {
            if (Pictures.Decode(content) is not { } picture)
                return false;
            Replace(picture);
        }
        (width, height) = size;
        return true;
    }

    /// <summary>Replaces the picture; the upper row first.</summary>
    public void SetPixels(int newWidth, int newHeight, ReadOnlySpan<Color32> pixels)
    {
        if (pixels.Length != newWidth * newHeight)
            throw new ArgumentException($"{newWidth} x {newHeight} pixels were announced and {pixels.Length} given.");
        if (!App.isHeadless)
            Replace(Pictures.FromPixels(newWidth, newHeight, pixels));
        (width, height) = (newWidth, newHeight);
    }
}
