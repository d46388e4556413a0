namespace Hexbanner.Server;

internal static class Names
{
    /// <summary>The key for comparing names, which ignores case.</summary>
    public static string Key(string name) => name.Trim().ToUpperInvariant();
}
