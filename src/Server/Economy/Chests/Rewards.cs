namespace Hexbanner.Server;

/// <summary>Draws the contents of a chest for one player, by the rules in content/server/chests.json.</summary>
internal sealed class Rewards(Call call, SeededRandom random)
{
    private readonly Belongings player = call.Account.Belongings;
    private readonly JObject rules = call.Server.Rules["chests"];
    private readonly Catalogue catalogue = call.Server.Catalogue;

    /// <summary>Creatures and spells that were drawn already; a chest contains each only once.</summary>
    private readonly HashSet<string> drawn = [];

    /// <summary>The rules of a chest by its name; null when there is none.</summary>
    public static JObject? FindChest(GameServer server, string name) => server.Rules["chests"].Object("chests").Object(name);

    /// <summary>Draws a reward for each slot, as JSON for the client. Slots without candidates are left out.</summary>
    public JArray Draw(JArray slots) => slots.Select(slot => Draw((JObject)slot!)).OfType<JObject>().ToJArray();

    public JObject? Draw(JObject slot)
    {
        if (slot.String("pool") is { } pool)
            return Draw(DrawFromPool(rules.Object("pools").Array(pool)!));
        return slot.String("type") switch
        {
            "gold" => new() { ["type"] = "gold", ["gold"] = slot.Bool("byLeague") ? LeagueGold() : Growth.Resolve(call, slot.Value("gold")) },
            "diamonds" => new() { ["type"] = "diamonds", ["diamonds"] = slot.Bool("byLeague") ? LeagueDiamonds() : slot.Int("diamonds") },
            "unit" => DrawCreature(slot),
            "scroll" => DrawSpell(slot),
            "itemResource" => DrawResource(slot),
            "Amulet" => new() { ["type"] = "Amulet", ["item"] = new JObject { ["id"] = DrawAmulet(), ["amountWood"] = slot.Int("amountWood", 1) } },
            "equipCommon" => new() { ["type"] = "equipCommon" },
            var other => throw new InvalidDataException($"chests.json has a slot of the type \"{other}\"."),
        };
    }

    /// <summary>Number of creatures for a share of the usual stack size at the player's level; at least 1.</summary>
    public int CountOf(CreatureEntry creature, double share) =>
        Math.Max(1, (int)Math.Round(share * Growth.StackLeadership(player.Level) / creature.Leadership));

    /// <summary>Whether the creature can be drawn at random. Special ones need a slot for them, or must be owned.</summary>
    public bool CanDraw(CreatureEntry creature) =>
        creature.MinLevel <= player.Level && player.Factions.Contains(creature.Faction)
        && (!IsSpecial(creature.Name) || player.Units.ContainsKey(creature.Name));

    public bool IsSpecial(string creature) => call.Server.Rules["vars"].Object("specialCreature").Value(creature) is not null;

    private JObject DrawFromPool(JArray pool)
    {
        JObject[] open = [.. pool.OfType<JObject>().Where(slot => slot.Int("fromLevel") <= player.Level)];
        return open[random.Weighted([.. open.Select(slot => slot.Double("weight"))])];
    }

    private JObject? DrawCreature(JObject slot)
    {
        var creature = slot.Bool("special") ? DrawSpecialCreature() : DrawUsualCreature(slot);
        if (creature is null)
            return null;
        drawn.Add(creature.Name);
        var unit = new JObject { ["id"] = creature.Name, ["count"] = slot.Int("count", CountOf(creature, slot.Double("share"))) };
        if (slot.Bool("special"))
            unit["special"] = true;
        return new JObject { ["type"] = "unit", ["unit"] = unit };
    }

    private CreatureEntry? DrawSpecialCreature()
    {
        CreatureEntry[] special = [.. catalogue.Creatures.Values.Where(creature =>
            IsSpecial(creature.Name) && SpecialTier(creature.Name) > 0 && !drawn.Contains(creature.Name))];
        return PreferMissing(special, newChance: 1);
    }

    private int SpecialTier(string creature) =>
        call.Server.Rules["vars"].Object("specialCreature").Value(creature) is JArray { Count: 2 } entry ? entry[1].Int() : 0;

    /// <summary>Draws a rareness first. Without candidates the next lower one is used.</summary>
    private CreatureEntry? DrawUsualCreature(JObject slot)
    {
        var rareness = random.Weighted([.. slot.Array("rareness")!.Select(weight => weight.Double())]);
        var only = slot.String("faction") is { } name ? Enum.Parse<CreatureFaction>(name) : CreatureFaction.Unknown;
        for (; rareness >= 0; rareness--)
        {
            CreatureEntry[] candidates = [.. catalogue.Creatures.Values.Where(creature =>
                (int)creature.Rareness == rareness && CanDraw(creature) && !drawn.Contains(creature.Name)
                && (only == CreatureFaction.Unknown || creature.Faction == only))];
            if (candidates.Length > 0)
                return PreferMissing(candidates, slot.Double("new"));
        }
        return null;
    }

    /// <summary>Picks a missing kind by chance; otherwise an owned one, preferably a small stack of the player's squads.</summary>
    private CreatureEntry? PreferMissing(CreatureEntry[] candidates, double newChance)
    {
        var missing = Array.FindAll(candidates, creature => !player.Units.ContainsKey(creature.Name));
        var owned = Array.FindAll(candidates, creature => player.Units.ContainsKey(creature.Name));
        if (missing.Length > 0 && (owned.Length == 0 || random.Chance(newChance)))
            return random.Pick(missing);
        var notFull = Array.FindAll(owned, creature => !player.IsFull(creature));
        if (notFull.Length > 0)
            owned = notFull;
        var inSquads = Array.FindAll(owned, creature => player.Squads.Contains(creature.Name));
        if (inSquads.Length > 0 && random.Chance(rules.Object("creatureDraw").Double("ofOwnSquads")))
            owned = inSquads;
        return owned.Length == 0 ? null : random.Pick(owned);
    }

    /// <summary>Prefers the spells of the current hero. When he lacks none, a new one is for another hero.</summary>
    private JObject? DrawSpell(JObject slot)
    {
        var ofHero = FindUnfinishedSpells([player.CurrentFaction]);
        var ofAll = FindUnfinishedSpells(player.Factions);
        var isNew = random.Chance(slot.Double("new"));
        var isForHero = random.Chance(rules.Object("spellDraw").Double("ofCurrentHero"));
        SpellEntry[][] pools = [isForHero ? Array.FindAll(ofHero, IsWanted) : [], Array.FindAll(ofAll, IsWanted), ofHero, ofAll];
        if (Array.Find(pools, pool => pool.Length > 0) is not { } candidates)
            return null;
        // Spells with few slices come first. Otherwise luck decides whether a new spell ever gets better.
        var median = candidates.Select(SlicesOf).Order().ElementAt((candidates.Length - 1) / 2);
        candidates = Array.FindAll(candidates, candidate => SlicesOf(candidate) <= median);
        var spell = candidates[random.Weighted([.. candidates.Select(candidate => (double)candidate.Weight)])];
        drawn.Add(spell.Name);
        var range = slot.Array("count")!;
        var count = random.Between(range[0].Int(), range[1].Int());
        return new JObject { ["type"] = "scroll", ["spell"] = new JObject { ["id"] = spell.Name, ["count"] = count } };

        bool IsWanted(SpellEntry candidate) => player.Spells.ContainsKey(candidate.Name) != isNew;
    }

    /// <summary>Spells of these factions that aren't at their highest level.</summary>
    public SpellEntry[] FindUnfinishedSpells(IEnumerable<CreatureFaction> factions) =>
    [
        .. factions.SelectMany(faction => Tables.Factions[(int)faction].spellsName ?? []).SelectMany(tree => tree).Distinct()
            .Select(name => catalogue.Spells.GetValueOrDefault(name)).OfType<SpellEntry>()
            .Where(spell => SlicesOf(spell) < spell.MaxSlices && !drawn.Contains(spell.Name)),
    ];

    private int SlicesOf(SpellEntry spell) => player.Spells.GetValueOrDefault(spell.Name);

    private JObject DrawResource(JObject slot)
    {
        var (id, count) = slot.Array("from") is { } from
            ? (random.Pick([.. from.Select(name => name.String()!)]), slot.Int("count", 1))
            : DrawMaterial(slot.Int("factor", 1));
        return new JObject { ["type"] = "itemResource", ["resource"] = new JObject { ["id"] = id, ["count"] = count } };
    }

    /// <summary>Draws a crafting material by the same weights as the client.</summary>
    private (string Id, int Count) DrawMaterial(int factor)
    {
        Tables.ItemResourceInfo[] open = [.. Tables.ItemResources.Where(material => material.minLevel <= player.Level)];
        var material = open[random.Weighted([.. open.Select(entry => (double)entry.weight)])];
        return (material.Id, random.Between(material.minAmount, material.maxAmount) * factor);
    }

    /// <summary>Draws an amulet, preferring the equipped one.</summary>
    private string DrawAmulet()
    {
        var worn = player.FindWorn("amulet");
        return worn is not null && random.Chance(rules.Double("amuletOfWornKind"))
            ? worn
            : random.Pick([.. catalogue.Items.Values.Where(item => item.Slot == "Amulet").Select(item => item.Name)]);
    }

    private JObject League() => call.Server.Rules["chests"].Array("duelByLeague").Object(Leagues.IndexOf(call.Server, call.Account.Rating))!;

    private int LeagueGold() => League().Int("gold");

    /// <summary>With a blessing it is always the highest amount of the league, and some more.</summary>
    private int LeagueDiamonds()
    {
        var range = League().Array("diamonds")!;
        return Blessing.FindValue(call, BlessBonusType.ChestDuel) is { } extra
            ? range[1].Int() + (int)extra
            : random.Between(range[0].Int(), range[1].Int());
    }
}
