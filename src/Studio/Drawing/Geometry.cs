namespace Hexbanner.Studio;

/// <summary>Extensions for points, matrices and random numbers.</summary>
internal static class Geometry
{
    public static float Between(this Random random, float from, float to) => from + random.NextSingle() * (to - from);

    public static SKPoint Times(this SKPoint p, float factor) => new(p.X * factor, p.Y * factor);

    public static SKPoint Towards(this SKPoint a, SKPoint b, float share) => a + (b - a).Times(share);

    /// <summary>The scale factor of a matrix.</summary>
    public static float Size(this SKMatrix m) => MathF.Sqrt(Math.Abs(m.ScaleX * m.ScaleY - m.SkewX * m.SkewY));
}
