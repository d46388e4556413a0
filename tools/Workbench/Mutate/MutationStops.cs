namespace Hexbanner.Workbench;

/// <summary>The popups and other steps of the game that are tested with mutated replies.</summary>
internal static class MutationStops
{
    /// <summary>The start of the game, up to the city.</summary>
    public const string Start = "start";

    /// <summary>The same without a local save, so the game is loaded from the server.</summary>
    public const string OtherDevice = "other-device";

    public const string NewGame = "new-game";

    /// <summary>Live battles between several games, with mutated messages.</summary>
    public const string LiveBattle = "live-battle";

    /// <summary>Far too many requests and messages.</summary>
    public const string Flood = "flood";

    private const string Popups = "Popups/";

    /// <summary>They need the data of a battle.</summary>
    private static readonly string[] battlePopups = ["Popups/SpellsCastNewPopup", "Popups/AutoBattlePopup"];

    /// <summary>Includes the template path of each popup.</summary>
    public static IEnumerable<string> all =>
        [Start, OtherDevice, NewGame, LiveBattle, Flood, .. Templates.paths.Where(path => path.StartsWith(Popups, StringComparison.Ordinal) && !battlePopups.Contains(path) && Templates.Load<Popup>(path) is not null)];

    public static void Open(string stop) => Popup.Spawn(Templates.Load<Popup>(stop)!);
}
