/*
 * Validates the campaign data and yields one line of text per fault, prefixed with the campaign
 * and entry. Run walks the campaigns lazily and passes the battles and dungeons of each through
 * Entries, which joins the check for that kind with the loot and arena check shared by both.
 * Nothing is thrown or repaired here, so one bad entry doesn't hide the faults of the next.
 */
namespace Hexbanner;

/// <summary>Checks that the creatures, materials, factions and arenas named in the campaign data exist.</summary>
internal static class CampaignCheck
{
    [Check("campaign")]
    private static IEnumerable<string> Run()
    {
        if (CampaignData.current is not { } data)
            return ["There are no campaign data."];
        return data.campaigns.SelectMany(campaign =>
            Entries(campaign, "battles", CheckBattle).Concat(Entries(campaign, "dungeons", CheckDungeon)));
    }

    private static IEnumerable<string> Entries(
        KeyValuePair<string, JValue?> campaign, string kind, Func<JObject?, IEnumerable<string>> check)
    {
        // A campaign without this kind of entry counts as an empty one, so it may have only
        // battles or only dungeons.
        foreach (var (id, entry) in campaign.Value.Object(kind) ?? [])
            foreach (var fault in check(entry.Object()).Concat(CheckLootAndArena(entry.Object())))
                yield return $"{campaign.Key}, {id}: {fault}";
    }

    private static IEnumerable<string> CheckBattle(JObject? battle)
    {
        // A missing list is treated as empty and is therefore reported as 0 stacks.
        var units = battle.Array("units") ?? [];
        if (units.Count < 1 || units.Count > Tables.UnitPlacement.Length)
            yield return $"{units.Count} stacks can't be placed.";
        foreach (var unit in units)
            if (CreatureMetadata.Find(unit.String("id")) is null || unit.Int("count") < 1)
                yield return $"there is no stack of {unit.Int("count")} {unit.String("id")}.";
    }

    private static IEnumerable<string> CheckDungeon(JObject? entry)
    {
        var dungeon = DungeonData.FromJson(entry);
        foreach (var creature in dungeon.creatures ?? [])
            if (CreatureMetadata.Find(creature.name) is null)
                yield return $"there is no creature {creature.name}.";
        // The same selection builds the real army. It skips unknown names, so a misspelt creature
        // can also leave a pool empty and cause the second fault below.
        DungeonBattleConfiguration.SelectCreatures(dungeon, out var ranged, out var melee);
        // With maxStacks 5 and maxRangedStacks 2 both pools need a creature; with 5 and 5 only the
        // ranged pool does.
        if ((dungeon.maxRangedStacks > 0 && ranged.Count == 0) || (dungeon.maxStacks > dungeon.maxRangedStacks && melee.Count == 0))
            yield return "its creatures can't fill its army.";
        foreach (var faction in entry.Array("availableFactions") ?? [])
            if (!Enum.TryParse<CreatureFaction>(faction.String(), out _))
                yield return $"there is no faction {faction}.";
    }

    private static IEnumerable<string> CheckLootAndArena(JObject? entry)
    {
        foreach (var item in entry.Object("loot").Array("items") ?? [])
            if (Tables.FindItemResourceIndex(item.String("id")) < 0)
                yield return $"there is no material {item.String("id")}.";
        // The arena is optional: only a name that is given must exist.
        if (entry.String("arena") is { } arena && !Scenes.Has(arena))
            yield return $"there is no arena {arena}.";
    }
}
