namespace Hexbanner.Engine;

public enum TextureFilter { Nearest, Linear }

public enum TextureWrap { Clamp, Repeat }

/// <summary>
/// An image in GPU memory. It is uploaded when it is first rendered, so that textures can be read on any thread. Without a window
/// it only has a size.
/// </summary>
public sealed partial class Texture : EngineObject
{
    private static readonly string[] extensions = [".png", ".jpg"];

    static Texture() => Resources.AddReader<Texture, Texture>(
        extensions,
        static content => FromFile(content) ?? throw new FormatException("It is neither a PNG nor a JPEG file."),
        static (path, texture) => texture.WithResource(path));

    public int width { get; private set; }
    public int height { get; private set; }
    public TextureFilter filter { get; set; } = TextureFilter.Linear;
    public TextureWrap wrap { get; set; }

    /// <summary>Creates a texture from pixels, beginning with the upper row.</summary>
    public static Texture FromPixels(int width, int height, ReadOnlySpan<Color32> pixels)
    {
        var texture = new Texture();
        texture.SetPixels(width, height, pixels);
        return texture;
    }

    /// <summary>Creates a texture from a PNG or JPEG file; null for other files.</summary>
    public static Texture? FromFile(ReadOnlySpan<byte> content, string name = "")
    {
        var texture = new Texture { name = name };
        return texture.Load(content) ? texture : null;
    }

    /// <summary>A render texture; see <see cref="Camera.target"/>.</summary>
    public static Texture ForCamera(int width, int height) =>
        new() { width = width, height = height, isTarget = true };

    /// <summary>Replaces the image and its size with a PNG or JPEG file; false for other files.</summary>
    public bool Load(ReadOnlySpan<byte> content)
    {
        if (ImageFile.SizeOf(content) is not { } size)
            return false;
        if (!App.isHeadless)
        {
            if (ImageFile.Decode(content) is not { } picture)
                return false;
            Replace(picture);
        }
        (width, height) = size;
        return true;
    }

    /// <summary>Replaces the image; begins with the upper row.</summary>
    public void SetPixels(int newWidth, int newHeight, ReadOnlySpan<Color32> pixels)
    {
        if (pixels.Length != newWidth * newHeight)
            throw new ArgumentException($"{newWidth} x {newHeight} pixels were announced and {pixels.Length} given.");
        if (!App.isHeadless)
            Replace(ImageFile.FromPixels(newWidth, newHeight, pixels));
        (width, height) = (newWidth, newHeight);
    }
}
