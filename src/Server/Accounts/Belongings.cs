namespace Hexbanner.Server;

/// <summary>What the player owned at his last save, as needed for random rewards and offers.</summary>
internal sealed class Belongings
{
    /// <summary>The order of the leadership values that the client sends.</summary>
    private static readonly CreatureProfession?[] leadershipOrder =
        [null, CreatureProfession.Archer, CreatureProfession.Warrior, CreatureProfession.Defender, CreatureProfession.Mage];

    private readonly JArray? leadership;

    /// <param name="document">The save that is being processed, if it isn't stored yet.</param>
    public Belongings(Account account, JObject? document = null, JObject? extra = null)
    {
        document ??= account.Document;
        leadership = (extra ?? account.Extra).Array("leadership");
        Level = document.Int("level", 1);
        foreach (var unit in document.Array("unitsAvailable") ?? [])
            Units[unit.String("id") ?? ""] = unit.Int("amount");
        foreach (var spell in document.Array("spells") ?? [])
            Spells[spell.String("name") ?? ""] = spell.Int("countSlice");
        foreach (var faction in document.Array("factions") ?? [])
            if (Enum.TryParse<CreatureFaction>(faction.String("id"), out var id))
            {
                Factions.Add(id);
                if (faction.Bool("isCurrent"))
                    CurrentFaction = id;
            }
        var presets = document.Array("presets") ?? [];
        for (var preset = 0; preset < presets.Count; preset++)
        {
            string[] squad = [.. (presets[preset] as JArray ?? []).Select(name => name.String()).OfType<string>()];
            Squads.UnionWith(squad);
            if (preset == document.Int("currentPreset"))
                CurrentSquad = squad;
        }
    }

    public int Level { get; }

    /// <summary>The number of creatures by name.</summary>
    public Dictionary<string, int> Units { get; } = [];

    /// <summary>The number of spell slices by spell name.</summary>
    public Dictionary<string, int> Spells { get; } = [];

    public HashSet<CreatureFaction> Factions { get; } = [];
    public CreatureFaction CurrentFaction { get; }
    public string[] CurrentSquad { get; } = [];

    /// <summary>The names of the creatures in all his squads.</summary>
    public HashSet<string> Squads { get; } = [];

    /// <summary>The name of the item that his hero wears in a slot, such as "amulet".</summary>
    public static string? FindWorn(JObject document, string slot) =>
        document.Array("extraEquipped") is { } outfits && document.Int("mainEquipPreset") is >= 0 and var outfit && outfit < outfits.Count
            ? outfits[outfit].String(slot)
            : null;

    /// <summary>The number of these creatures that his hero can lead.</summary>
    public int FullStack(CreatureEntry creature)
    {
        var place = Array.IndexOf(leadershipOrder, creature.Profession);
        return place < leadership.Count() ? leadership![place].Int() / Math.Max(1, creature.Leadership) : 0;
    }

    public bool IsFull(CreatureEntry creature) => Units.GetValueOrDefault(creature.Name) >= FullStack(creature);
}
