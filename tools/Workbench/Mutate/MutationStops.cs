namespace Hexbanner.Workbench;

/// <summary>What a player opens while the server's replies are wrong.</summary>
internal static class MutationStops
{
    /// <summary>The whole start of the game, up to the city.</summary>
    public const string Start = "start";

    /// <summary>The same where only the account is known, and no game.</summary>
    public const string OtherDevice = "other-device";

    public const string NewGame = "new-game";

    /// <summary>Between several games, whose messages are wrong.</summary>
    public const string LiveBattle = "live-battle";

    private const string Popups = "Popups/";

    /// <summary>Opened by a battle alone.</summary>
    private const string SpellBook = "Popups/SpellsCastNewPopup";

    /// <summary>Each window is one.</summary>
    public static IEnumerable<string> all =>
        [Start, OtherDevice, NewGame, LiveBattle, .. Templates.paths.Where(path => path.StartsWith(Popups, StringComparison.Ordinal) && path != SpellBook && Templates.Load<Popup>(path) is not null)];

    public static void Open(string stop) => Popup.Spawn(Templates.Load<Popup>(stop)!);
}
