using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>Which parts of an image file are opaque, at a fraction of its resolution. Without a window, textures have no pixels.</summary>
internal sealed class OpacityMask
{
    private const int Step = 4;
    private const byte Opaque = 128;

    private static readonly Dictionary<string, OpacityMask?> known = [];

    private readonly int width, height;
    private readonly bool[] cells;

    private unsafe OpacityMask(Image picture)
    {
        (width, height) = ((picture.Width + Step - 1) / Step, (picture.Height + Step - 1) / Step);
        cells = new bool[width * height];
        var pixels = (Color32*)picture.Data;
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
                cells[y * width + x] = pixels[Math.Min(y * Step + Step / 2, picture.Height - 1) * picture.Width
                    + Math.Min(x * Step + Step / 2, picture.Width - 1)].a >= Opaque;
    }

    /// <summary>Null for an image without transparency.</summary>
    public static OpacityMask? Of(string resource)
    {
        if (known.TryGetValue(resource, out var mask))
            return mask;
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (Resources.Load<byte[]>(resource + ".png") is { } file && ImageFile.Decode(file) is { } picture)
        {
            if (picture.Format == PixelFormat.UncompressedR8G8B8A8)
                mask = new OpacityMask(picture);
            Raylib.UnloadImage(picture);
            Resources.UnloadAsset(file);
        }
        return known[resource] = mask;
    }

    /// <param name="place">From 0 to 1, downwards like the rows of the image.</param>
    public bool IsOpaque(Vector2 place) =>
        cells[Math.Clamp((int)(place.Y * height), 0, height - 1) * width + Math.Clamp((int)(place.X * width), 0, width - 1)];
}

public sealed partial class Texture
{
    /// <summary>Null if it has no transparency, or wasn't loaded from a file.</summary>
    internal OpacityMask? mask => resource is null ? null : OpacityMask.Of(resource);
}
