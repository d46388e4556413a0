/*
 * Reads picture sizes from file headers, and converts between files, colours and raylib images.
 * Decode and FromPixels both finish by multiplying the colours by alpha in place, in the image's
 * native memory. The caller owns the returned image and has to unload it.
 */
using System.Buffers.Binary;
using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>Reads and writes image files. Files contain straight alpha; in memory it is premultiplied.</summary>
internal static unsafe class ImageFile
{
    private static ReadOnlySpan<byte> PngSignature => [0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10];
    private static ReadOnlySpan<byte> JpegSignature => [0xFF, 0xD8, 0xFF];

    /// <summary>Read from the header of a PNG or JPEG file; null for other files.</summary>
    public static (int Width, int Height)? SizeOf(ReadOnlySpan<byte> file)
    {
        // Width and height are the first fields of the header chunk, at bytes 16 and 20; a shorter
        // file ends up as null.
        if (file.StartsWith(PngSignature) && file.Length >= 24)
            return (BinaryPrimitives.ReadInt32BigEndian(file[16..]), BinaryPrimitives.ReadInt32BigEndian(file[20..]));
        return file.StartsWith(JpegSignature) ? SizeOfJpeg(file) : null;
    }

    private static (int Width, int Height)? SizeOfJpeg(ReadOnlySpan<byte> file)
    {
        for (var at = 2; at + 9 < file.Length && file[at] == 0xFF;)
        {
            var marker = file[at + 1];
            // All "start of frame" markers; the three excluded ones define tables.
            if (marker is >= 0xC0 and <= 0xCF and not (0xC4 or 0xC8 or 0xCC))
                return (BinaryPrimitives.ReadUInt16BigEndian(file[(at + 7)..]),
                    BinaryPrimitives.ReadUInt16BigEndian(file[(at + 5)..]));
            // The length counts its own two bytes but not the marker: a segment at 2 with length
            // 16 leads to 20. A repeated 0xFF is padding, skipped singly.
            at += marker == 0xFF ? 1 : 2 + BinaryPrimitives.ReadUInt16BigEndian(file[(at + 2)..]);
        }
        return null;
    }

    public static Image? Decode(ReadOnlySpan<byte> file)
    {
        Image picture;
        // raylib picks the decoder by this extension and needs the terminating zero that u8
        // literals have.
        var kind = file.StartsWith(PngSignature) ? ".png"u8 : ".jpg"u8;
        fixed (byte* content = file, kindText = kind)
            picture = Raylib.LoadImageFromMemory((sbyte*)kindText, content, file.Length);
        if (picture.Data == null)
            return null;
        // RGB stays as it is, which tells OpacityMask that there is no transparency; grey with
        // alpha, for example, becomes RGBA.
        if (picture.Format is not (PixelFormat.UncompressedR8G8B8 or PixelFormat.UncompressedR8G8B8A8))
            Raylib.ImageFormat(&picture, PixelFormat.UncompressedR8G8B8A8);
        if (picture.Format == PixelFormat.UncompressedR8G8B8A8)
            MultiplyByAlpha(PixelsOf(picture));
        return picture;
    }

    public static Image FromPixels(int width, int height, ReadOnlySpan<Color32> pixels)
    {
        var picture = Raylib.GenImageColor(width, height, default);
        pixels.CopyTo(PixelsOf(picture));
        MultiplyByAlpha(PixelsOf(picture));
        return picture;
    }

    public static byte[] Encode(Image picture)
    {
        int size;
        fixed (byte* kind = ".png"u8)
        {
            var file = Raylib.ExportImageToMemory(picture, (sbyte*)kind, &size);
            var content = new Span<byte>(file, size).ToArray();
            Raylib.MemFree(file);
            return content;
        }
    }

    /// <summary>
    /// Only valid for four bytes a pixel, and until the image is unloaded.
    /// </summary>
    private static Span<Color32> PixelsOf(Image picture) => new(picture.Data, picture.Width * picture.Height);

    /// <summary>
    /// For example, (200, 100, 0, 128) becomes roughly (100, 50, 0, 128); fully transparent pixels
    /// lose their colour.
    /// </summary>
    private static void MultiplyByAlpha(Span<Color32> pixels)
    {
        foreach (ref var pixel in pixels)
            if (pixel.a == 0)
                pixel = default;
            else if (pixel.a != 255)
                pixel = pixel.TimesAlpha();
    }
}
