/*
 * Turns a player's possessions into text that can be stored, compared and read back. Count lists
 * the names and amounts, Describe joins them, and Compare parses two such texts into a text of
 * changes, which ParseChange reads. Hash is the cheap test beforehand: Ledger describes the player
 * again only when it differs.
 */
namespace Hexbanner.Workbench;

/// <summary>Describes everything of value that the player has as a string of names and amounts: "gold=100 Archer=5".</summary>
internal static class Goods
{
    /// <summary>The number of the player's account, which tells the states of several players apart.</summary>
    public const string Account = "account";

    /// <summary>
    /// Count writes this prefix and HasOnlyMoreOrders recognizes pending orders by it.
    /// </summary>
    private const string Order = "order:";

    public static string Describe(Player player) => string.Join(' ', Count(player).Select(good => $"{good.Name}={good.Amount}"));

    /// <summary>A hash of all amounts, which is much faster than <see cref="Describe"/>.</summary>
    public static int Hash(Player player)
    {
        // HashCode is seeded anew in each process, so the result must not be stored or compared
        // between runs. A new kind of goods needs a line here as well as in Count, or Ledger would
        // miss its changes.
        var hash = new HashCode();
        hash.Add(player.level);
        hash.Add(player.xp);
        hash.Add(player.gold);
        hash.Add(player.diamonds);
        foreach (var stock in player._itemResources)
            hash.Add((int)stock);
        foreach (var unit in player._unitsAvailable)
            hash.Add(unit.amount);
        foreach (var owned in player._items)
        {
            hash.Add(owned.amount);
            hash.Add(owned.level);
        }
        foreach (var spell in player._spells)
            hash.Add(spell.sliceCount);
        foreach (var faction in player._factions)
            hash.Add((faction.isBought, faction._skinsId.Count));
        foreach (var order in player._exchangeOperations)
            hash.Add(order);
        hash.Add(player._parcelsConsumed.Count);
        return hash.ToHashCode();
    }

    /// <summary>The differences between two descriptions: "gold -100, Archer +5".</summary>
    public static string Compare(string before, string after)
    {
        // A name missing on one side counts as 0: "gold=100" and "gold=40 Archer=5" give "gold
        // -60, Archer +5". Equal amounts drop out, so equal descriptions give an empty string.
        var (old, now) = (Parse(before), Parse(after));
        return string.Join(", ", old.Keys.Union(now.Keys)
            .Select(name => (Name: name, Change: now.GetValueOrDefault(name) - old.GetValueOrDefault(name)))
            .Where(good => good.Change != 0).Select(good => $"{good.Name} {good.Change:+0;-0}"));
    }

    /// <summary>Whether the goods are the same, apart from additional pending orders.</summary>
    public static bool HasOnlyMoreOrders(string before, string after) => ParseChange(Compare(before, after))
        .All(good => good.Key.StartsWith(Order, StringComparison.Ordinal) && good.Value > 0);

    /// <summary>The differences by name.</summary>
    public static Dictionary<string, long> ParseChange(string change) => change.Split(", ", StringSplitOptions.RemoveEmptyEntries)
        .Select(good => good.Split(' ')).ToDictionary(good => good[0], good => long.Parse(good[1]));

    /// <summary>
    /// Names must be unique and free of spaces and equals signs, because ToDictionary throws on a
    /// repeated name and the text is split at those characters.
    /// </summary>
    public static Dictionary<string, long> Parse(string description) => description.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        .Select(good => good.Split('=')).ToDictionary(good => good[0], good => long.Parse(good[1]));

    /// <summary>
    /// Resources are matched to their table by position and left out at zero. Orders of one type
    /// are grouped into a single amount, since two entries of the same name would make Parse throw:
    /// two pending orders of type 7 become "order:7=2". The prefixes and the ".level" suffix keep
    /// entries apart that could otherwise share a name.
    /// </summary>
    private static IEnumerable<(string Name, long Amount)> Count(Player player) =>
    [
        ("level", player.level), ("xp", player.xp), ("gold", player.gold), ("diamonds", player.diamonds),
        .. player._itemResources.Select((stock, place) => (Tables.ItemResources[place].Id, (long)(int)stock)).Where(stock => stock.Item2 > 0),
        .. player._unitsAvailable.Select(unit => (unit.name, (long)unit.amount)),
        .. player._items.Select(owned => (owned.name, (long)owned.amount)),
        .. player._items.Where(owned => owned.level > 0).Select(owned => ($"{owned.name}.level", (long)owned.level)),
        .. player._spells.Select(spell => ($"spell:{spell.name}", (long)spell.sliceCount)),
        .. player._factions.Where(faction => faction.isBought).Select(faction => ($"hero:{faction.faction}", 1L)),
        .. player._factions.SelectMany(faction => faction._skinsId).Select(skin => ($"skin:{skin}", 1L)),
        .. player._exchangeOperations.Select(order => (Order + order.type, 1L)).GroupBy(order => order.Item1).Select(alike => (alike.Key, (long)alike.Count())),
        ("parcels", player._parcelsConsumed.Count), (Account, player.userId),
    ];
}
