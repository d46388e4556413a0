namespace Hexbanner.Server;

/// <summary>
/// Reads the armies that players send, because other players fight them. Only known names and possible sizes are passed on.
/// </summary>
internal static class Armies
{
    /// <summary>Far above what any hero can lead, but small enough for calculations with whole numbers.</summary>
    public const int MaxLeadership = 100_000;

    /// <summary>The number of stacks in a squad.</summary>
    public const int SquadSize = 5;

    private const int MaxItems = 6, MaxMana = 10_000, MaxLevel = 1000;

    /// <summary>The army in the field "army" of a request.</summary>
    public static JObject Read(Call call) => Read(call.Server.Catalogue, call.Payload("army"));

    /// <returns>A copy with checked values. Keys that are missing stay missing.</returns>
    /// <exception cref="InvalidCastException">A value has another type than in the armies of a real game.</exception>
    public static JObject Read(Catalogue catalogue, JObject army)
    {
        var read = new JObject();
        if (army.ContainsKey("mana"))
            read["mana"] = Math.Clamp(army.Int("mana"), 0, MaxMana);
        if (army.Array("army") is { } units)
            read["army"] = units.Take(SquadSize).Select(unit => ReadUnit(catalogue, unit)).ToJArray();
        if (TryReadFaction(army.String("faction"), out var faction))
            read["faction"] = faction.ToString();
        if (catalogue.FindSkin(army.String("currentSkin")) is { } skin)
            read["currentSkin"] = skin;
        if (army.Object("spells") is { } spells)
        {
            var known = new JObject();
            foreach (var (name, level) in spells)
                if (catalogue.Spells.ContainsKey(name))
                    known[name] = Math.Clamp(level.Int(), 0, MaxLevel);
            read["spells"] = known;
        }
        if (army.Array("equippedItems") is { } items)
            read["equippedItems"] = items.Take(MaxItems).Where(item => catalogue.Items.ContainsKey(item.String("name") ?? ""))
                .Select(item => (JValue)new JObject
                {
                    ["name"] = item.String("name"),
                    ["level"] = Math.Clamp(item.Int("level"), 0, MaxLevel),
                    ["amount"] = Math.Max(1, item.Int("amount")),
                }).ToJArray();
        return read;
    }

    /// <summary>False for names that no faction has.</summary>
    public static bool TryReadFaction(string? name, out CreatureFaction faction) =>
        Enum.TryParse(name, out faction) && faction != CreatureFaction.Unknown && Enum.GetName(faction) == name;

    /// <summary>Null for an empty place.</summary>
    private static JValue? ReadUnit(Catalogue catalogue, JValue? unit) =>
        catalogue.Creatures.GetValueOrDefault(unit.String("id") ?? "") is { } creature
            ? new JObject
            {
                ["id"] = creature.Name,
                ["count"] = Math.Clamp(unit.Int("count"), 0, MaxLeadership / Math.Max(1, creature.Leadership)),
            }
            : null;
}
