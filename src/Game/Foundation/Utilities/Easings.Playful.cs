/*
 * Holds the easings that leave the straight way from start to end. The bounce functions scale and
 * mirror one curve, Bounce, and the elastic ones multiply the sine wave of Swing by a power of 2
 * that fades out or builds up. The back functions use the Overshoot constant shared with the rest
 * of the class. The public methods are found by name through EasingType, so renaming one means
 * renaming its member too.
 */
namespace Hexbanner;

/// <summary>The easing functions that bounce, overshoot or oscillate.</summary>
public static partial class Easings
{
    private const float Period = 0.3f;
    /// <summary>
    /// A quarter of a period makes Swing(0) the sine of -90 degrees, which is -1. The elastic
    /// formulas rely on that to meet start, end or the middle where their power of 2 is 1.
    /// </summary>
    private const float Shift = Period / 4;

    /// <summary>
    /// Plays the out version backwards: 1 - value runs from 1 to 0, and the result is taken off the
    /// end.
    /// </summary>
    public static float easeInBounce(float start, float end, float value) =>
        end - easeOutBounce(0, end - start, 1 - value);

    public static float easeOutBounce(float start, float end, float value) => start + (end - start) * Bounce(value);

    public static float easeInOutBounce(float start, float end, float value)
    {
        var change = end - start;
        return value < 0.5f
            ? start + easeInBounce(0, change, value * 2) / 2
            : start + change / 2 + easeOutBounce(0, change, value * 2 - 1) / 2;
    }

    /// <summary>
    /// Four parabolas that each reach 1 at their right edge, at about 0.364, 0.727, 0.909 and 1.
    /// The last three dip to 0.75, 0.9375 and 0.984375 in between, so limits and offsets must be
    /// changed together.
    /// </summary>
    private static float Bounce(float v) => v switch
    {
        < 1 / 2.75f => 7.5625f * v * v,
        < 2 / 2.75f => 7.5625f * Power(v - 1.5f / 2.75f, 2) + 0.75f,
        _ when v < 2.5 / 2.75 => 7.5625f * Power(v - 2.25f / 2.75f, 2) + 0.9375f,
        _ => 7.5625f * Power(v - 2.625f / 2.75f, 2) + 0.984375f,
    };

    /// <summary>
    /// The last factor is negative for small values, so the curve first backs away from start: at
    /// 0.5 it is 0.25 * (1.35 - 1.70), about -0.09 of the distance.
    /// </summary>
    public static float easeInBack(float start, float end, float value) =>
        start + (end - start) * value * value * ((Overshoot + 1) * value - Overshoot);

    public static float easeOutBack(float start, float end, float value)
    {
        var u = value - 1;
        return start + (end - start) * (u * u * ((Overshoot + 1) * u + Overshoot) + 1);
    }

    public static float easeInOutBack(float start, float end, float value)
    {
        const float wide = Overshoot * 1.525f;
        var (half, u) = ((end - start) / 2, value * 2);
        if (u < 1)
            return start + half * (u * u * ((wide + 1) * u - wide));
        u -= 2;
        return start + half * (u * u * ((wide + 1) * u + wide) + 2);
    }

    /// <summary>
    /// Despite its name this is easeOutSine with both ends clamped; it doesn't swing back.
    /// </summary>
    public static float easePunchSinus(float start, float end, float value)
    {
        if (value <= 0)
            return start;
        return value >= 1 ? end : easeOutSine(start, end, value);
    }

    public static float easeInElastic(float start, float end, float value) => value switch
    {
        0 => start,
        1 => end,
        _ => start - (end - start) * MathF.Pow(2, 10 * (value - 1)) * Swing(value - 1),
    };

    /// <summary>
    /// The exact cases matter: at 1 the formula alone would miss the end by about 0.0005 of the
    /// distance.
    /// </summary>
    public static float easeOutElastic(float start, float end, float value) => value switch
    {
        0 => start,
        1 => end,
        _ => end + (end - start) * MathF.Pow(2, -10 * value) * Swing(value),
    };

    public static float easeInOutElastic(float start, float end, float value)
    {
        if (value is 0 or 1)
            return value == 0 ? start : end;
        // u runs from -1 to 1. At 0 both branches give the middle, because Swing(0) is -1.
        var (half, u) = ((end - start) / 2, value * 2 - 1);
        return u < 0
            ? start - half * MathF.Pow(2, 10 * u) * Swing(u)
            : end + half * MathF.Pow(2, -10 * u) * Swing(u);
    }

    private static float Swing(float value) => MathF.Sin((value - Shift) * (2 * MathF.PI) / Period);
}
