/*
 * Converts colours between red, green, blue and hue, saturation, brightness, and blends them in
 * the latter form. FromColor takes the hue in degrees from Hue and stores it divided by 360;
 * ToColor multiplies it back and picks one of six sectors of the colour circle. Lerp mixes two
 * such values, with MixHue for the angle and Mix for the rest. Both conversions leave alpha
 * unchanged.
 */
namespace Hexbanner;

/// <summary>A colour as hue, saturation, brightness and alpha, each from 0 to 1.</summary>
public readonly struct HSBColor(float h, float s, float b, float a)
{
    public readonly float h = h;
    public readonly float s = s;
    public readonly float b = b;
    public readonly float a = a;

    public static HSBColor FromColor(Color color)
    {
        var max = Math.Max(color.r, Math.Max(color.g, color.b));
        // Black gets hue and saturation 0; without this exit, difference / max would be 0 / 0.
        if (max <= 0)
            return new HSBColor(0, 0, 0, color.a);
        var difference = max - Math.Min(color.r, Math.Min(color.g, color.b));
        return new HSBColor(Hue(color, max, difference) * (1 / 360f), difference / max, max, color.a);
    }

    /// <summary>
    /// Returns degrees. Green is tested before blue and red, so yellow (1, 1, 0) gives (0 - 1) / 1
    /// * 60 + 120 = 60. When red is largest and blue exceeds green, the angle is negative and gets
    /// a full turn: (1, 0, 0.5) gives -30, then 330.
    /// </summary>
    private static float Hue(Color color, float max, float difference)
    {
        if (difference == 0)
            return 0;
        float hue;
        if (color.g == max)
            hue = (color.b - color.r) / difference * 60 + 120;
        else if (color.b == max)
            hue = (color.r - color.g) / difference * 60 + 240;
        else
            hue = (color.g - color.b) / difference * 60;
        return hue < 0 ? hue + 360 : hue;
    }

    public static Color ToColor(HSBColor color) => color.ToColor();

    /// <summary>A hue above 1 gives black.</summary>
    public Color ToColor()
    {
        if (s == 0)
            return Clamped(b, b, b);
        var (max, difference, hue) = (b, b * s, h * 360);
        var min = max - difference;
        // With s and b at 1, hue 90 gives red (120 - 90) / 60 = 0.5, green 1 and blue 0. The last
        // sector includes 360, so h = 1 is red, just like h = 0.
        return hue switch
        {
            < 60 => Clamped(max, min + hue * difference / 60, min),
            < 120 => Clamped(min + (120 - hue) * difference / 60, max, min),
            < 180 => Clamped(min, max, min + (hue - 120) * difference / 60),
            < 240 => Clamped(min, min + (240 - hue) * difference / 60, max),
            < 300 => Clamped(min + (hue - 240) * difference / 60, min, max),
            <= 360 => Clamped(max, min, min + (360 - hue) * difference / 60),
            _ => new Color(0, 0, 0, a),
        };
    }

    private Color Clamped(float red, float green, float blue) =>
        new(Math.Clamp(red, 0, 1), Math.Clamp(green, 0, 1), Math.Clamp(blue, 0, 1), a);

    /// <summary>Interpolates the hue the shorter way round. Black and grey take the hue of the other colour.</summary>
    public static HSBColor Lerp(HSBColor from, HSBColor to, float t)
    {
        var (b, a) = (Mix(from.b, to.b, t), Mix(from.a, to.a, t));
        if (from.b == 0)
            return new HSBColor(to.h, to.s, b, a);
        if (to.b == 0)
            return new HSBColor(from.h, from.s, b, a);
        var hue = from.s == 0 ? to.h : to.s == 0 ? from.h : MixHue(from.h * 360, to.h * 360, t) / 360;
        return new HSBColor(hue, Mix(from.s, to.s, t), b, a);
    }

    private static float MixHue(float from, float to, float t)
    {
        var difference = (to - from) % 360;
        if (difference < 0)
            difference += 360;
        // From 350 to 10 the difference is 20, upwards through 0; from 10 to 350 it is 340, which
        // becomes -20.
        if (difference > 180)
            difference -= 360;
        var hue = (from + difference * Math.Clamp(t, 0, 1)) % 360;
        return hue < 0 ? hue + 360 : hue;
    }

    private static float Mix(float from, float to, float t) => from + (to - from) * Math.Clamp(t, 0, 1);

    public override string ToString() => $"H:{h} S:{s} B:{b}";
}
