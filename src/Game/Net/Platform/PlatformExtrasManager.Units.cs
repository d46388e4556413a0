namespace Hexbanner;

public static partial class PlatformExtrasManager
{
    /// <summary>Nobody collects these events yet.</summary>
    public static void LogUseUnits(string typeBattle, string typeLevel, string nameUnit) { }
}
