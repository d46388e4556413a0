namespace Hexbanner.Server;

internal static class Names
{
    /// <summary>Two names are the same when they differ only by case.</summary>
    public static string Key(string name) => name.Trim().ToUpperInvariant();
}
