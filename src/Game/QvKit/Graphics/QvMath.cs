namespace Hexbanner;

/// <summary>Comparisons with a tolerance below what is visible.</summary>
internal static class QvMath
{
    private const float SquaredDistance = 1e-10f;

    public static bool Approximately(float a, float b) =>
        MathF.Abs(a - b) < MathF.Max(0.000001f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);

    public static bool AreSame(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < SquaredDistance;

    public static bool AreSame(Color a, Color b)
    {
        var d = a - b;
        return d.r * d.r + d.g * d.g + d.b * d.b + d.a * d.a < SquaredDistance;
    }

    /// <summary>Rises from 0 to the length and falls back, repeatedly.</summary>
    public static float PingPong(float x, float length)
    {
        if (length <= 0)
            return 0;
        var part = x % (2 * length);
        return part <= length ? part : 2 * length - part;
    }

    /// <summary>The alpha value of a vertex for an opacity.</summary>
    public static byte AlphaOf(float opacity) => (byte)Math.Clamp((int)MathF.Floor(opacity * 256), 0, 255);
}
