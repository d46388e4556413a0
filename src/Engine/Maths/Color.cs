namespace Hexbanner.Engine;

/// <summary>A colour with parts from 0 to 1, not multiplied by its alpha.</summary>
public readonly record struct Color(float r, float g, float b, float a = 1)
{
    public static Color white => new(1, 1, 1);
    public static Color black => new(0, 0, 0);
    public static Color clear => new(0, 0, 0, 0);

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA".</summary>
    public static Color Hex(string text)
    {
        var value = Convert.ToUInt32(text.TrimStart('#').PadRight(8, 'F'), 16);
        return new Color32((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
    }

    public Color WithAlpha(float alpha) => this with { a = alpha };

    public static Color Lerp(Color from, Color to, float part) => from + (to - from) * Math.Clamp(part, 0, 1);

    public static Color operator +(Color x, Color y) => new(x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a);
    public static Color operator -(Color x, Color y) => new(x.r - y.r, x.g - y.g, x.b - y.b, x.a - y.a);
    public static Color operator *(Color x, Color y) => new(x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a);
    public static Color operator *(Color x, float factor) =>
        new(x.r * factor, x.g * factor, x.b * factor, x.a * factor);

    public static implicit operator Color(Color32 c) => new(c.r / 255f, c.g / 255f, c.b / 255f, c.a / 255f);
    public static implicit operator Color32(Color c) => new(Byte(c.r), Byte(c.g), Byte(c.b), Byte(c.a));

    private static byte Byte(float part) => (byte)MathF.Round(Math.Clamp(part, 0, 1) * 255);
}

/// <summary>A colour with parts from 0 to 255, as vertices carry it.</summary>
public readonly record struct Color32(byte r, byte g, byte b, byte a = 255)
{
    public static Color32 white => new(255, 255, 255);

    public Color32 Times(Color32 other) =>
        new(Product(r, other.r), Product(g, other.g), Product(b, other.b), Product(a, other.a));

    /// <summary>The form in which colours blend.</summary>
    internal Color32 TimesAlpha() => new(Product(r, a), Product(g, a), Product(b, a), a);

    /// <summary>The rounded product of two parts of 255.</summary>
    internal static byte Product(int x, int y) => (byte)((x * y + 128) * 257 >> 16);
}
