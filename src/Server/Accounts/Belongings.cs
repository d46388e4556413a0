namespace Hexbanner.Server;

/// <summary>
/// What the server knows of a player's game: a small extract of his last save, with checked names and sizes. It is made once, when the
/// save is stored. Profiles, battles and rewards read only this, so no save can make the requests of other players fail or wait.
/// </summary>
internal sealed class Belongings
{
    private const int MaxSquads = 20;

    /// <summary>More than any player has of one thing, but small enough for calculations with whole numbers.</summary>
    private const int Most = 1_000_000;

    /// <summary>The order of the leadership values that the client sends.</summary>
    private static readonly CreatureProfession?[] leadershipOrder =
        [null, CreatureProfession.Archer, CreatureProfession.Warrior, CreatureProfession.Defender, CreatureProfession.Mage];

    private static readonly string[] slots = ["weapon", "armor", "boots", "belt", "amulet", "ring"];

    private readonly List<string[]> squads = [];

    /// <param name="save">The player's document, or a record made by <see cref="ToJson"/>, which has the same keys.</param>
    /// <param name="extra">The data that the client sends with a save: leadership and the defending army.</param>
    /// <exception cref="InvalidCastException">A value has another type than in the saves of a real game.</exception>
    public Belongings(Catalogue catalogue, JObject save, JObject extra)
    {
        Level = ReadLevel(save);
        Xp = Math.Max(0, save.Int("xp"));
        Mana = Limit(save.Int("runes"));
        BlessingTime = Math.Clamp(save.Object("blessing").Double("time"), 0, int.MaxValue);
        Strength = Math.Clamp(save.Long("totalStrengthArmy"), 0, int.MaxValue);
        foreach (var unit in save.Array("unitsAvailable") ?? [])
            if (unit.String("id") is { } name && catalogue.Creatures.ContainsKey(name))
                Units[name] = Limit(unit.Int("amount"));
        foreach (var spell in save.Array("spells") ?? [])
            if (spell.String("name") is { } name && catalogue.Spells.ContainsKey(name))
                Spells[name] = Limit(spell.Int("countSlice"));
        foreach (var faction in save.Array("factions") ?? [])
            ReadFaction(catalogue, faction);
        foreach (var squad in (save.Array("presets") ?? []).Take(MaxSquads))
            squads.Add([
                .. (squad.Array() ?? []).Take(Armies.SquadSize)
                    .Select(name => name.String()).OfType<string>().Where(catalogue.Creatures.ContainsKey)]);
        CurrentSquad = save.Int("currentPreset") is >= 0 and var current && current < squads.Count ? squads[current] : [];
        Squads = [.. squads.SelectMany(squad => squad)];
        ReadItems(catalogue, save);
        Leadership = [.. (extra.Array("leadership") ?? []).Take(leadershipOrder.Length)
            .Select(value => Math.Clamp(value.Int(), 0, Armies.MaxLeadership))];
        DefenseArmy = extra.Object("defenseArmy") is { } army ? Armies.Read(catalogue, army) : null;
    }

    public static int MaxLevel => Tables.Levels.Length - 1;

    public int Level { get; }
    public int Xp { get; }
    public int Mana { get; }

    /// <summary>The seconds that the blessing lasted at the last save; 0 without one.</summary>
    public double BlessingTime { get; }

    /// <summary>The strength of all his creatures, as his game calculates it for the ladder.</summary>
    public long Strength { get; }

    /// <summary>The number of creatures by name.</summary>
    public Dictionary<string, int> Units { get; } = [];

    /// <summary>The number of spell slices by spell name.</summary>
    public Dictionary<string, int> Spells { get; } = [];

    public HashSet<CreatureFaction> Factions { get; } = [];

    /// <summary>The factions whose heroes he has.</summary>
    public HashSet<CreatureFaction> Heroes { get; } = [];

    /// <summary>The skins of all his heroes.</summary>
    public HashSet<string> Skins { get; } = [];

    public CreatureFaction CurrentFaction { get; private set; }
    public string? CurrentSkin { get; private set; }
    public string[] CurrentSquad { get; }

    /// <summary>The names of the creatures in all his squads.</summary>
    public HashSet<string> Squads { get; }

    /// <summary>The names of all items that he has, with their upgrades and numbers.</summary>
    public Dictionary<string, (int Level, int Amount)> Items { get; } = [];

    /// <summary>What his hero wears, by slot, such as "amulet".</summary>
    public Dictionary<string, (string Name, int Level, int Amount)> Worn { get; } = [];

    /// <summary>The leadership for all creatures, followed by that for each profession.</summary>
    public int[] Leadership { get; }

    /// <summary>The army that others fight; null for low levels.</summary>
    public JObject? DefenseArmy { get; }

    /// <summary>The level of a save. The game reads higher ones as the highest, too.</summary>
    public static int ReadLevel(JObject? save) => Math.Clamp(save.Int("level", 1), 1, MaxLevel);

    /// <summary>The name of the item that his hero wears in a slot, such as "amulet".</summary>
    public string? FindWorn(string slot) => Worn.GetValueOrDefault(slot).Name;

    /// <summary>The number of these creatures that his hero can lead.</summary>
    public int FullStack(CreatureEntry creature)
    {
        var place = Array.IndexOf(leadershipOrder, creature.Profession);
        return place < Leadership.Length ? Leadership[place] / Math.Max(1, creature.Leadership) : 0;
    }

    public bool IsFull(CreatureEntry creature) => Units.GetValueOrDefault(creature.Name) >= FullStack(creature);

    public JArray DescribeWorn() => Worn.Values.Select(item => Describe(item.Name, item.Level, item.Amount)).ToJArray();

    private static JValue Describe(string item, int level, int amount) =>
        new JObject { ["name"] = item, ["level"] = level, ["amount"] = amount };

    public JObject ToJson() => new()
    {
        ["level"] = Level,
        ["xp"] = Xp,
        ["runes"] = Mana,
        ["blessing"] = new JObject { ["time"] = BlessingTime },
        ["totalStrengthArmy"] = Strength,
        ["unitsAvailable"] = Units.Select(unit => (JValue)new JObject { ["id"] = unit.Key, ["amount"] = unit.Value }).ToJArray(),
        ["spells"] = Spells.Select(spell => (JValue)new JObject { ["name"] = spell.Key, ["countSlice"] = spell.Value }).ToJArray(),
        ["factions"] = Factions.Select(faction => (JValue)new JObject
        {
            ["id"] = faction.ToString(),
            ["isAvailable"] = Heroes.Contains(faction),
            ["isCurrent"] = faction == CurrentFaction,
            ["currentSkin"] = faction == CurrentFaction ? CurrentSkin : null,
            ["skinsAvailable"] = Skins.Where(skin => skin.StartsWith($"{faction}", StringComparison.Ordinal)).Select(skin => (JValue)skin).ToJArray(),
        }).ToJArray(),
        ["presets"] = squads.Select(squad => (JValue)squad.Select(name => (JValue)name).ToJArray()).ToJArray(),
        ["currentPreset"] = squads.IndexOf(CurrentSquad),
        ["extraEquipped"] = new JArray { MakeObject(Worn.Select(item => (item.Key, (JValue)item.Value.Name))) },
        ["items"] = Items.Select(item => Describe(item.Key, item.Value.Level, item.Value.Amount)).ToJArray(),
        ["leadership"] = Leadership.Select(value => (JValue)value).ToJArray(),
        ["defenseArmy"] = DefenseArmy,
    };

    private static JObject MakeObject(IEnumerable<(string Key, JValue Value)> entries)
    {
        var made = new JObject();
        foreach (var (key, value) in entries)
            made[key] = value;
        return made;
    }

    private static int Limit(int value) => Math.Clamp(value, 0, Most);

    private void ReadFaction(Catalogue catalogue, JValue? record)
    {
        var (isCurrent, isAvailable, skin) = (record.Bool("isCurrent"), record.Bool("isAvailable"), record.String("currentSkin"));
        if (!Armies.TryReadFaction(record.String("id"), out var faction))
            return;
        Factions.Add(faction);
        Skins.UnionWith((record.Array("skinsAvailable") ?? []).Select(name => catalogue.FindSkin(name.String())).OfType<string>());
        if (isCurrent || isAvailable)
            Heroes.Add(faction);
        if (isCurrent)
            (CurrentFaction, CurrentSkin) = (faction, catalogue.FindSkin(skin));
    }

    private void ReadItems(Catalogue catalogue, JObject save)
    {
        var outfits = save.Array("extraEquipped");
        var worn = save.Int("mainEquipPreset") is >= 0 and var outfit && outfit < outfits.Count() ? outfits![outfit].Object() : null;
        foreach (var item in (save.Array("items") ?? []).OfType<JObject>())
            if (item.String("name") is { } name && catalogue.Items.ContainsKey(name) && Limit(item.Int("amount", 1)) is > 0 and var amount)
                Items.TryAdd(name, (Limit(item.Int("level")), amount));
        foreach (var slot in slots)
            if (worn.String(slot) is { } name && catalogue.Items.ContainsKey(name))
                Worn[slot] = Items.TryGetValue(name, out var owned) ? (name, owned.Level, owned.Amount) : (name, 0, 1);
    }
}
