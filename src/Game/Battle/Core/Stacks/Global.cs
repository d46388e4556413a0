namespace Hexbanner;

public static class Global
{
    /// <summary>The damage factor of a critical hit.</summary>
    public static readonly Fix64 CriticalFactor = (Fix64)3 / 2;
}
