/*
 * Builds an AI player's battle record as JSON from the "rivals" rules: a drawn squad row gives the
 * faction and creatures, and a hero row gives mana, spells and items. Callers then change the
 * finished record in place, as ClanBattle does when it scales a clan mate's army to the others'
 * power and removes his spells. Include sizes its creature by level alone, so it belongs before
 * Scale, or the new stack would miss the scaling.
 */
namespace Hexbanner.Server;

/// <summary>Creates the hero and the squad of an AI player for his level. They stay the same for a week.</summary>
internal static class AiArmy
{
    /// <summary>The mana of a hero who knows no spell. Each spell adds one.</summary>
    private const int ManaWithoutSpells = 10;

    public static JObject Make(Call call, Account aiPlayer) => Make(call, aiPlayer, aiPlayer.Level);

    /// <summary>
    /// The seed leaves out the level, but the candidate squads depend on it, so one AI player can
    /// get different factions at two levels in the same week. ClanBattle.SeatMate therefore
    /// overwrites the faction.
    /// </summary>
    public static JObject Make(Call call, Account aiPlayer, int level)
    {
        var rules = call.Server.Rules["rivals"];
        var week = Calendar.Find(call.Now, everyDays: 7).Id;
        var random = call.Random("rivalArmy", aiPlayer.Id, week);
        var squads = rules.Array("squads")!.OfType<JObject>().ToList();
        // Levels outside the table use its nearest end: with rows from 5 to 40, level 50 counts as
        // 40 and level 3 as 5.
        var highest = Math.Clamp(level, squads.Min(squad => squad.Int("fromLevel")), squads.Max(squad => squad.Int("fromLevel")));
        var from = highest - rules.Object("match").Int("squadsFromLevelsBelow");
        // Inside the lambda, level is the row's own fromLevel and hides the parameter.
        var squad = random.Pick(squads.FindAll(squad => squad.Int("fromLevel") is var level && level <= highest && level >= from));
        // The last matching row wins, so the rows must ascend by fromLevel and begin no higher
        // than the lowest level used.
        var hero = rules.Array("heroes")!.Last(row => row.Int("fromLevel") <= level)!;
        var faction = Enum.Parse<CreatureFaction>(squad.String("faction")!);
        return new JObject
        {
            ["version"] = Player.CompatibilityVersion,
            ["isBot"] = true,
            ["id"] = aiPlayer.Id,
            ["name"] = aiPlayer.Name,
            ["clanName"] = Profiles.FindClanName(call, aiPlayer),
            ["level"] = level,
            ["rating"] = aiPlayer.Rating,
            ["mana"] = ManaWithoutSpells + hero.Int("spells"),
            ["army"] = squad.Array("creatures")!.Select(name => (JValue)new JObject
            {
                ["id"] = name,
                ["count"] = CountOf(call, name.String()!, level),
            }).ToJArray(),
            ["faction"] = squad.String("faction"),
            ["spells"] = MakeSpells(faction, hero),
            ["equippedItems"] = MakeItems(rules, hero, random),
        };
    }

    /// <summary>Replaces one creature of the army by another one.</summary>
    public static void Include(Call call, JObject record, string creature, SeededRandom random)
    {
        var army = record.Array("army")!;
        if (!army.Any(unit => unit.String("id") == creature))
            army[random.Next(army.Count)] = new JObject { ["id"] = creature, ["count"] = CountOf(call, creature, record.Int("level")) };
    }

    /// <summary>For live battles, in which AI players cast no spells.</summary>
    public static void RemoveSpells(JObject record) => (record["spells"], record["mana"]) = (new JObject(), ManaWithoutSpells);

    /// <summary>Scales the army to a strength. Stacks stay above the size below which players are warned of a weak squad.</summary>
    public static void Scale(Call call, JObject record, double power)
    {
        var trim = call.Server.Rules["vars"].Array("leadershipTrim");
        // The index is the calling player's level, not the AI player's; levels beyond the table
        // use its last entry.
        var least = trim is { Count: > 0 } ? trim[Math.Min(call.Account.Level, trim.Count - 1)].Double() : 0;
        least *= call.Server.Rules["rivals"].Object("match").Double("leastOfLeadershipTrim");
        var factor = power / Math.Max(1, Opponents.PowerOf(call, record));
        foreach (var unit in record.Array("army")!.OfType<JObject>())
        {
            var leadership = call.Server.Catalogue.Creatures[unit.String("id")!].Leadership;
            // With least 100 and leadership 30, a stack keeps at least 4 creatures, even if 10 ×
            // 0.25 rounds to 2. The total can thus exceed the requested power.
            unit["count"] = Math.Max((int)Math.Ceiling(least / leadership), (int)Math.Round(unit.Int("count") * factor));
        }
    }

    /// <summary>
    /// Each stack gets the same leadership budget, rounded down to whole creatures: 500 at 120 each
    /// gives 4, and a creature dearer than the budget still comes once.
    /// </summary>
    private static int CountOf(Call call, string creature, int level) =>
        Math.Max(1, (int)(Growth.StackLeadership(level) / call.Server.Catalogue.Creatures[creature].Leadership));

    private static JObject MakeSpells(CreatureFaction faction, JValue hero)
    {
        var spells = new JObject();
        // Trees are emptied in order: with trees of two, three spells are the whole first tree and
        // one of the second.
        foreach (var name in (Tables.Factions[(int)faction].spellsName ?? []).SelectMany(tree => tree).Take(hero.Int("spells")))
            spells[name] = hero.Int("spellLevel");
        return spells;
    }

    private static JArray MakeItems(JObject rules, JValue hero, SeededRandom random)
    {
        var items = hero.Array("items")!.Select(name => Item(name.String()!, hero.Int("itemLevel"), 1)).ToJArray();
        if (hero.Int("ring") is > 0 and var ring)
            items.Add(Item("Ring", 0, ring));
        // The amulet is drawn after the squad from the same random sequence, so an extra draw in
        // between would change it.
        if (hero.Int("amulet") is > 0 and var amulet)
            items.Add(Item(random.Pick([.. rules.Array("amulets")!.Select(name => name.String()!)]), 0, amulet));
        return items;
    }

    private static JValue Item(string name, int level, int amount) =>
        new JObject { ["name"] = name, ["level"] = level, ["amount"] = amount };
}
