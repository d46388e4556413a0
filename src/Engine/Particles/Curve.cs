namespace Hexbanner.Engine;

/// <summary>A piecewise linear function, constant outside its keys.</summary>
public sealed class Curve(params (float Time, float Value)[] keys)
{
    public static readonly Curve one = new((0, 1));

    public float At(float time)
    {
        if (keys.Length == 0)
            return 1;
        if (time <= keys[0].Time)
            return keys[0].Value;
        for (var i = 1; i < keys.Length; i++)
        {
            if (time > keys[i].Time)
                continue;
            var (from, to) = (keys[i - 1], keys[i]);
            return from.Value + (to.Value - from.Value) * (time - from.Time) / (to.Time - from.Time);
        }
        return keys[^1].Value;
    }
}

/// <summary>A colour over time, like <see cref="Curve"/>.</summary>
public sealed class Gradient(params (float Time, Color Color)[] keys)
{
    public static readonly Gradient white = new((0, Color.white));

    public Color At(float time)
    {
        if (keys.Length == 0)
            return Color.white;
        if (time <= keys[0].Time)
            return keys[0].Color;
        for (var i = 1; i < keys.Length; i++)
            if (time <= keys[i].Time)
                return Color.Lerp(keys[i - 1].Color, keys[i].Color,
                    (time - keys[i - 1].Time) / (keys[i].Time - keys[i - 1].Time));
        return keys[^1].Color;
    }
}

/// <summary>A random value between two limits.</summary>
public readonly record struct Between(float min, float max)
{
    public static implicit operator Between(float value) => new(value, value);

    public static implicit operator Between((float Min, float Max) bounds) => new(bounds.Min, bounds.Max);
}
