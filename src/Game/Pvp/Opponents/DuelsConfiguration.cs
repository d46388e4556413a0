namespace Hexbanner;

/// <summary>A row of the duel ladder around the player.</summary>
public readonly record struct DuelsLadderEntry(int rank, int rating, string name, bool isSelf);

/// <summary>A duel that somebody fought against the player's defending army.</summary>
/// <param name="win">The attacker has won.</param>
public readonly record struct DuelsDefense(string name, bool win, int rankDelta);

/// <summary>The reply to "getDuelStatus". Its lists are null when they are empty.</summary>
public sealed partial class DuelsConfiguration
{
    public readonly DuelsLadderEntry[]? ladder;
    public readonly DuelsDefense[]? defenses;

    /// <summary>Recorded armies, the lowest rating first.</summary>
    public readonly DuelsEnemy[]? enemies;

    public DuelsConfiguration(JValue json)
    {
        var (unknown, you) = (Localization.GetMessage("DuelsConfiguration.UnknownEnemy"), Localization.GetMessage("Common.You"));
        defenses = ReadAll(json.Array("defenses"), entry => new DuelsDefense(
            entry.String("name").IfWhiteSpace(unknown), entry.Bool("win"), entry.Int("delta")));
        ladder = ReadAll(json.Array("ladder"), entry => new DuelsLadderEntry(
            entry.Int("rank"), entry.Int("rating"), entry.String("name").IfWhiteSpace(entry.Bool("isSelf") ? you : unknown),
            entry.Bool("isSelf")));
        enemies = ReadAll(json.Array("enemies"), entry => DuelsEnemy.Read(entry, true));
        if (enemies is not null)
            Array.Sort(enemies, (one, other) => one.rating.CompareTo(other.rating));
    }

    private static T[]? ReadAll<T>(JArray? data, Func<JValue?, T> read) => data is { Count: > 0 } ? [.. data.Select(read)] : null;
}
