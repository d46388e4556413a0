/*
 * Computes the easing curves as pure functions, and maps each EasingType to its function. The
 * dictionary is filled once by reflection, when the class is initialized; callers can look a curve
 * up there or call it directly. The in-out functions double the value and join two half-length
 * curves in the middle. Adding an easing takes an enum member and a public static method of the
 * same name with the signature of EasingFunc.
 */
namespace Hexbanner;

public delegate float EasingFunc(float start, float end, float value);

/// <summary>
/// The easing functions of animations: they go from <c>start</c> to <c>end</c> while <c>value</c> goes from 0 to 1. Most don't
/// clamp values outside of this range.
/// </summary>
public static partial class Easings
{
    private const float HalfPi = MathF.PI / 2;
    private const float Overshoot = 1.70158f;

    /// <summary>
    /// GetMethod sees only public methods here and needs a single overload per name; a missing or
    /// ambiguous one makes the initialization of the class fail.
    /// </summary>
    public static readonly IReadOnlyDictionary<EasingType, EasingFunc> easings = Enum.GetValues<EasingType>()
        .ToDictionary(type => type, type => typeof(Easings).GetMethod(type.ToString())!.CreateDelegate<EasingFunc>());

    public static float linear(float start, float end, float value) =>
        start + (end - start) * Math.Clamp(value, 0, 1);

    /// <summary>Interpolates angles, in degrees, the shorter way round.</summary>
    public static float clerp(float start, float end, float value)
    {
        // From 350 to 10 the change is -340, so the angle rises by 20 and ends at 370, not 10: the
        // result isn't wrapped into one turn. From 10 to 350 it falls to -10. A change of exactly
        // 180 goes the direct way.
        var change = end - start;
        if (change < -180)
            return start + (360 - start + end) * value;
        return change > 180 ? start - (360 - end + start) * value : start + change * value;
    }

    public static float spring(float start, float end, float value)
    {
        // Clamping also protects the power below, which would be NaN for a negative base. At 0 and
        // 1 the swing vanishes and the result is exactly start or end; at 0.5 it is already about
        // 1.05 of the distance.
        var w = Math.Clamp(value, 0, 1);
        var swing = MathF.Sin(w * MathF.PI * (0.2f + 2.5f * w * w * w)) * MathF.Pow(1 - w, 2.2f);
        return start + (end - start) * (w + swing) * (1 + 1.2f * (1 - w));
    }

    public static float easeInQuad(float start, float end, float value) => start + (end - start) * value * value;

    public static float easeOutQuad(float start, float end, float value) =>
        start - (end - start) * value * (value - 2);

    public static float easeInOutQuad(float start, float end, float value)
    {
        // u runs from 0 to 2, and each branch covers half of the distance. At u = 1 both give the
        // middle; at a value of 0.75, u is 1.5 and the result is 0.875 of the way.
        var (half, u) = ((end - start) / 2, value * 2);
        return u < 1 ? start + half * u * u : start - half * ((u - 1) * (u - 3) - 1);
    }

    public static float easeInCubic(float start, float end, float value) => start + (end - start) * Power(value, 3);

    public static float easeOutCubic(float start, float end, float value) =>
        start + (end - start) * (Power(value - 1, 3) + 1);

    public static float easeInOutCubic(float start, float end, float value)
    {
        var (half, u) = ((end - start) / 2, value * 2);
        return u < 1 ? start + half * Power(u, 3) : start + half * (Power(u - 2, 3) + 2);
    }

    public static float easeInQuart(float start, float end, float value) => start + (end - start) * Power(value, 4);

    /// <summary>
    /// An even power of value - 1 is positive, so the signs are the reverse of those in the cubic
    /// and quintic versions. At 0.5 it gives 1 - 0.0625 = 0.9375 of the distance.
    /// </summary>
    public static float easeOutQuart(float start, float end, float value) =>
        start - (end - start) * (Power(value - 1, 4) - 1);

    public static float easeInOutQuart(float start, float end, float value)
    {
        var (half, u) = ((end - start) / 2, value * 2);
        return u < 1 ? start + half * Power(u, 4) : start - half * (Power(u - 2, 4) - 2);
    }

    public static float easeInQuint(float start, float end, float value) => start + (end - start) * Power(value, 5);

    public static float easeOutQuint(float start, float end, float value) =>
        start + (end - start) * (Power(value - 1, 5) + 1);

    public static float easeInOutQuint(float start, float end, float value)
    {
        var (half, u) = ((end - start) / 2, value * 2);
        return u < 1 ? start + half * Power(u, 5) : start + half * (Power(u - 2, 5) + 2);
    }

    public static float easeInSine(float start, float end, float value) =>
        end - (end - start) * MathF.Cos(value * HalfPi);

    public static float easeOutSine(float start, float end, float value) =>
        start + (end - start) * MathF.Sin(value * HalfPi);

    /// <summary>
    /// The cosine term goes from 0 to -2, hence the halved distance and the minus sign.
    /// </summary>
    public static float easeInOutSine(float start, float end, float value) =>
        start - (end - start) / 2 * (MathF.Cos(MathF.PI * value) - 1);

    /// <summary>
    /// At 0 this gives start plus 1/1024 of the distance, and at 1 exactly the end. easeOutExpo
    /// mirrors it: exact at 0, and 1/1024 short at 1.
    /// </summary>
    public static float easeInExpo(float start, float end, float value) =>
        start + (end - start) * MathF.Pow(2, 10 * (value - 1));

    public static float easeOutExpo(float start, float end, float value) =>
        start + (end - start) * (1 - MathF.Pow(2, -10 * value));

    public static float easeInOutExpo(float start, float end, float value)
    {
        var (half, u) = ((end - start) / 2, value * 2);
        return u < 1
            ? start + half * MathF.Pow(2, 10 * (u - 1))
            : start + half * (2 - MathF.Pow(2, -10 * (u - 1)));
    }

    /// <summary>
    /// A quarter circle: at 0.6 the root is 0.8, so 0.2 of the distance is covered. A value above 1
    /// makes the root NaN.
    /// </summary>
    public static float easeInCirc(float start, float end, float value) =>
        start - (end - start) * (MathF.Sqrt(1 - value * value) - 1);

    public static float easeOutCirc(float start, float end, float value) =>
        start + (end - start) * MathF.Sqrt(1 - Power(value - 1, 2));

    public static float easeInOutCirc(float start, float end, float value)
    {
        var (half, u) = ((end - start) / 2, value * 2);
        return u < 1
            ? start - half * (MathF.Sqrt(1 - u * u) - 1)
            : start + half * (MathF.Sqrt(1 - Power(u - 2, 2)) + 1);
    }

    /// <summary>
    /// Multiplies exponent - 1 times, so the exponent must be at least 1; 0 would return the value
    /// itself. Odd exponents keep the sign, which the out curves need for value - 1.
    /// </summary>
    private static float Power(float value, int exponent)
    {
        var result = value;
        for (var i = 1; i < exponent; i++)
            result *= value;
        return result;
    }
}
