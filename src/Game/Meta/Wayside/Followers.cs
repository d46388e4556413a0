namespace Hexbanner;

/// <summary>
/// What shops, library and squad editor will do: the creatures and spells that the player's level opens come to him by
/// themselves, and his squads are set up for him.
/// </summary>
internal static class Followers
{
    private const string KindsKey = "waysideKinds";
    private const int GuestsInSquad = 2;

    /// <summary>His hero has two spells from the start; once he can cast, each level brings another.</summary>
    private const int StartSpells = 2;

    /// <summary>The next kind of his own people that would follow him, if there is one.</summary>
    public static CreatureMetadata? Recruit(Player player)
    {
        var next = CreatureMetadata.GetUnlockedFromFactionOrdered(player.faction)
            .Find(kind => kind.minLevel <= player.level && player.GetAvaliableUnit(kind.className) is null);
        player.AddUnits(next, 1);
        return next;
    }

    /// <summary>The simplest spell that his hero lacks, if one is due.</summary>
    public static Spell? Teach(Player player)
    {
        var earned = player.level - Player.MinLevelOfSpells;
        if (earned <= 0 || player.GetLearnedSpellCount() >= StartSpells + earned)
            return null;
        var next = player.GetSpellNames()!.SelectMany(tree => tree).Where(name => player.GetAvailableSpellNew(name) is null)
            .Select(Spell.Find).OfType<Spell>().MinBy(spell => spell.tier);
        if (next != null)
            player.AddSpellNew(next.name, 1, SpellSource.Local);
        return next;
    }

    /// <summary>Full ranks, full mana, and the computer ready to take over. Tells who has come since the last rest.</summary>
    public static CreatureMetadata? Rest(Player player)
    {
        var kinds = FindKinds(player);
        foreach (var kind in kinds)
            player.AddUnits(kind, kind.GetMaxCreatures(0) - player.GetAvaliableUnit(kind.className)!.amount);
        player.AddRunes(player.GetMaxRunes() - player.runes);
        player.autobattleFree.Attempts = player.autobattleFree.MaxAttempts;
        var (squads, chosen) = (FormSquads(player), player.currentPreset);
        for (var preset = 0; preset < squads.Count; preset++)
            player.SetSquad(squads[preset], preset);
        var known = player.variables.Int(KindsKey, kinds.Count);
        player.variables[KindsKey] = kinds.Count;
        var newcomer = kinds.Count > known ? kinds[0] : null;
        // Who has just come wants to be tried. Whether one who lowers the morale is, the player decides.
        if (newcomer != null && IsWelcome(player, newcomer))
            chosen = squads.FindIndex(squad => squad.Contains(newcomer));
        player.currentPreset = Math.Clamp(chosen, 0, squads.Count - 1);
        return newcomer;
    }

    /// <summary>The first is of his own people. In the next ones guests take turns, and the last has his veterans.</summary>
    public static List<CreatureMetadata?[]> FormSquads(Player player)
    {
        var kinds = FindKinds(player);
        var own = kinds.Where(kind => kind.faction == player.faction).OrderByDescending(kind => kind.minLevel).ToList();
        var guests = kinds.Except(own).ToLookup(kind => IsWelcome(player, kind));
        var usual = own.Concat(guests[true]);
        List<IEnumerable<CreatureMetadata>> wishes =
        [
            usual,
            .. guests[true].Chunk(GuestsInSquad).Concat(guests[false].Chunk(GuestsInSquad)).Select(pair => pair.Concat(usual)),
            own.AsEnumerable().Reverse(),
        ];
        return
        [
            .. wishes.Select(Pick).DistinctBy(squad => string.Join(',', squad.Select(kind => kind.className).Order()))
                .Take(Player.DefensePreset).Select(LineUp),
        ];
    }

    /// <summary>The latest first.</summary>
    private static List<CreatureMetadata> FindKinds(Player player) =>
        [.. player.unitsAvailable.Select(unit => CreatureMetadata.Find(unit.name)).OfType<CreatureMetadata>().Reverse()];

    private static bool IsWelcome(Player player, CreatureMetadata kind) =>
        Relations.GetValueOfRelation(player.faction, kind.faction) >= 0;

    /// <summary>The first ones that leave a star for each of the other places.</summary>
    private static List<CreatureMetadata> Pick(IEnumerable<CreatureMetadata> wished)
    {
        var squad = new List<CreatureMetadata>();
        foreach (var kind in wished.Distinct())
            if (Player.SquadSize - squad.Count - 1 is >= 0 and var free
                && squad.Sum(one => one.level) + kind.level + free <= Player.MaxSquadLevel)
                squad.Add(kind);
        return squad;
    }

    private static CreatureMetadata?[] LineUp(List<CreatureMetadata> squad)
    {
        var slots = new CreatureMetadata?[Player.SquadSize];
        for (var i = 0; i < squad.Count; i++)
            slots[Tables.UnitPlacement[squad.Count - 1][i]] = squad[i];
        return slots;
    }
}
