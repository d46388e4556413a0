namespace Hexbanner;

public static partial class PlatformExtrasManager
{
    /// <summary>Nobody collects these events yet.</summary>
    public static void LogUseSpell(string typeBattle, string typeLevel, string nameSpell) { }
}
