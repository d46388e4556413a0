/*
 * Holds colours in two forms, floats for calculation and bytes for vertices, which convert into
 * each other implicitly. Arithmetic on Color isn't clamped, so sums and differences may leave the
 * range from 0 to 1 until the conversion to Color32 limits them. Text in hex digits is packed into
 * bytes first and then converted to floats.
 */
using System.Globalization;

namespace Hexbanner.Engine;

/// <summary>A colour with components from 0 to 1, not premultiplied.</summary>
public readonly record struct Color(float r, float g, float b, float a = 1)
{
    public static Color white => new(1, 1, 1);
    public static Color black => new(0, 0, 0);
    public static Color clear => new(0, 0, 0, 0);

    /// <summary>Parses "#RRGGBB" or "#RRGGBBAA".</summary>
    public static Color Hex(string text) =>
        TryRead(text, out var color) ? color : throw new FormatException($"\"{text}\" is no colour.");

    /// <summary>Parses "#RGB", "#RGBA", "#RRGGBB", "#RRGGBBAA" or the name of a common colour.</summary>
    public static bool TryRead(ReadOnlySpan<char> text, out Color color)
    {
        color = white;
        if (!text.StartsWith("#"))
            return names.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text, out color);
        var digits = text[1..];
        // Fails without digits, with signs or spaces, and for values beyond 32 bits.
        if (!uint.TryParse(digits, NumberStyles.AllowHexSpecifier, null, out var value))
            return false;
        // Doubles each digit by multiplying it by 0x11 and moves it to its byte: "#F80" is read as
        // 0x0F80 and becomes 0x00FF8800. The next step appends full alpha, which gives 0xFF8800FF.
        if (digits.Length is 3 or 4)
            value = (value & 0xF000) * 0x11000 | (value & 0xF00) * 0x1100 | (value & 0xF0) * 0x110 | (value & 0xF) * 0x11;
        if (digits.Length is 3 or 6)
            value = value << 8 | 0xFF;
        color = new Color32((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        // Other lengths, such as 5 digits, are rejected after the colour was set, so callers may
        // use it only if this is true.
        return digits.Length is 3 or 4 or 6 or 8;
    }

    /// <summary>
    /// Hex runs while this field is still null, which works because texts with "#" never reach the
    /// lookup in TryRead. Names are case-sensitive.
    /// </summary>
    private static readonly Dictionary<string, Color> names = new()
    {
        ["white"] = Hex("#FFFFFF"),
        ["black"] = Hex("#000000"),
        ["grey"] = Hex("#808080"),
        ["gray"] = Hex("#808080"),
        ["red"] = Hex("#FF0000"),
        ["green"] = Hex("#008000"),
        ["blue"] = Hex("#0000FF"),
        ["lime"] = Hex("#00FF00"),
        ["yellow"] = Hex("#FFFF00"),
        ["orange"] = Hex("#FFA500"),
        ["brown"] = Hex("#A52A2A"),
        ["purple"] = Hex("#800080"),
        ["cyan"] = Hex("#00FFFF"),
        ["magenta"] = Hex("#FF00FF"),
    };

    public Color WithAlpha(float alpha) => this with { a = alpha };

    public static Color Lerp(Color from, Color to, float part) => from + (to - from) * Math.Clamp(part, 0, 1);

    public static Color operator +(Color x, Color y) => new(x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a);
    public static Color operator -(Color x, Color y) => new(x.r - y.r, x.g - y.g, x.b - y.b, x.a - y.a);
    public static Color operator *(Color x, Color y) => new(x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a);
    public static Color operator *(Color x, float factor) =>
        new(x.r * factor, x.g * factor, x.b * factor, x.a * factor);

    public static implicit operator Color(Color32 c) => new(c.r / 255f, c.g / 255f, c.b / 255f, c.a / 255f);
    public static implicit operator Color32(Color c) => new(Byte(c.r), Byte(c.g), Byte(c.b), Byte(c.a));

    /// <summary>
    /// Rounding instead of truncating lets a Color32 survive the trip through Color unchanged. 0.5
    /// gives 127.5 and so 128.
    /// </summary>
    private static byte Byte(float part) => (byte)MathF.Round(Math.Clamp(part, 0, 1) * 255);
}

/// <summary>A colour with components from 0 to 255, as used by vertices.</summary>
public readonly record struct Color32(byte r, byte g, byte b, byte a = 255)
{
    public static Color32 white => new(255, 255, 255);

    /// <summary>
    /// White leaves the other colour unchanged. Product replaces the division by 255 with a factor
    /// of 257 and a shift: for 200 and 128, 25728 * 257 &gt;&gt; 16 is 100.
    /// </summary>
    public Color32 Times(Color32 other) =>
        new(Product(r, other.r), Product(g, other.g), Product(b, other.b), Product(a, other.a));

    /// <summary>Premultiplied by its alpha, as required for blending.</summary>
    internal Color32 TimesAlpha() => new(Product(r, a), Product(g, a), Product(b, a), a);

    /// <summary>The rounded product of two values from 0 to 255.</summary>
    internal static byte Product(int x, int y) => (byte)((x * y + 128) * 257 >> 16);
}
