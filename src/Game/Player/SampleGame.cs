namespace Hexbanner;

/// <summary>
/// Sample data for examples and tests: a knight with a full squad and nine spells, who has finished the tutorials.
/// </summary>
public static class SampleGame
{
    private const int SpellsOfTree = 3;

    /// <summary>Starts a game as it is after the first tutorial. It is unknown to the server.</summary>
    public static void Begin(Player player, CreatureFaction faction)
    {
        player.hostBehaviour.StartCoroutine(player.StartNewGame(faction));
        Remote.SetRemoteSession("sample");
        player.isOnline = true;
    }

    /// <summary>Fills up the squad. If there is no game yet, it also starts one.</summary>
    public static void Open(Player player)
    {
        if (!player.hasContent)
        {
            Begin(player, CreatureFaction.Knights);
            Teach(player);
        }
        foreach (var kind in CreatureMetadata.GetUnlockedFromFactionOrdered(player.faction).Where(kind => kind.minLevel <= player.level))
            player.AddUnits(kind, kind.GetMaxCreatures(0) - (player.GetAvaliableUnit(kind.className)?.amount ?? 0));
        player.AddRunes(player.GetMaxRunes() - player.runes);
        player.autobattleFree.Attempts = player.autobattleFree.MaxAttempts;
        player.SetSquad(LineUp(player), 0);
    }

    /// <summary>Chooses the strongest creatures that leave at least one star for each remaining slot.</summary>
    private static CreatureMetadata?[] LineUp(Player player)
    {
        var squad = new List<CreatureMetadata>();
        foreach (var kind in player.unitsAvailable.Select(unit => CreatureMetadata.Find(unit.name)!).OrderByDescending(kind => kind.minLevel))
            if (Player.SquadSize - squad.Count - 1 is >= 0 and var free
                && squad.Sum(one => one.level) + kind.level + free <= Player.MaxSquadLevel)
                squad.Add(kind);
        return [.. squad];
    }

    private static void Teach(Player player)
    {
        player.level = Player.MinLevelOfSpells;
        player.variables[SpellTutorial.Variable] = player.variables[SpecialTutorial.Variable] = true;
        player.AddXP(Tables.Levels[player.level - 1].XP);
        foreach (var tree in player.GetSpellNames()!)
            foreach (var spell in tree.Take(SpellsOfTree))
                player.AddSpellNew(spell, 1, SpellSource.Local);
    }
}
