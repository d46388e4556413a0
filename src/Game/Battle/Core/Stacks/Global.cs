namespace Hexbanner;

public static class Global
{
    /// <summary>What a critical hit multiplies damage by.</summary>
    public static readonly Fix64 CriticalFactor = (Fix64)3 / 2;
}
