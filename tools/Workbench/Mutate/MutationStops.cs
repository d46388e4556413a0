namespace Hexbanner.Workbench;

/// <summary>What a player opens while the server's replies are wrong.</summary>
internal static class MutationStops
{
    /// <summary>The whole start of the game, up to the city.</summary>
    public const string Start = "start";

    private const string Popups = "Popups/";

    /// <summary>Each window is one. Those that need more than the player himself log errors, and are reached from others.</summary>
    public static IEnumerable<string> all =>
        [Start, .. Templates.paths.Where(path => path.StartsWith(Popups, StringComparison.Ordinal) && Templates.Load<Popup>(path) is not null)];

    public static void Open(string stop) => Popup.Spawn(Templates.Load<Popup>(stop)!);
}
