namespace Hexbanner;

/// <summary>
/// Until there are a server to sign in with and a city to recruit in: the game of this device goes on, or a new one begins
/// with a hero who can cast his first spells. His squad is always full.
/// </summary>
internal static class LocalGame
{
    private const string Session = "local";
    private const int FirstLevel = 5;

    /// <summary>Goes on with the game of this device. Only where there is none, one begins with the faction.</summary>
    public static void Open(Player player, CreatureFaction faction = CreatureFaction.Knights)
    {
        if (!Continue(player))
            Begin(player, faction);
        while (player.ShouldLevelUp() > 0)
            player.LevelUp();
        Recruit(player);
    }

    /// <summary>Loads the saved game unless one is running. False when there is none: the player is new.</summary>
    public static bool Continue(Player player)
    {
        if (player.currentFaction is not null)
            return true;
        var kept = SaveManager.Load();
        var login = player.Login(kept, null);
        if (kept.HasData)
            player.hostBehaviour.StartCoroutine(login);
        if (login.Result == PlayerLoginResult.OK)
        {
            // Nobody waits for the log of a game without a server, nor misses its saves.
            player.LogRecover(null);
            player.lastTimeSaveUtc = DateTime.UtcNow;
        }
        else if (login.Result == PlayerLoginResult.UpdateRequired)
        {
            Log.Warning("The saved game needs a newer version. It stays as it is, and this one isn't saved.");
            player.InitializeStartFaction(CreatureFaction.Knights);
            Teach(player);
        }
        return player.currentFaction is not null;
    }

    private static void Begin(Player player, CreatureFaction faction)
    {
        player.hostBehaviour.StartCoroutine(player.StartNewGame(faction));
        Remote.SetRemoteSession(Session);
        player.isOnline = true;
        Teach(player);
    }

    private static void Teach(Player player)
    {
        player.level = FirstLevel;
        player.AddXP(Tables.Levels[player.level - 1].XP);
        foreach (var tree in player.GetSpellNames()!)
            foreach (var spell in tree.Take(3))
                player.AddSpellNew(spell, 1, SpellSource.Local);
        player.runes = player.GetMaxRunes();
    }

    private static void Recruit(Player player)
    {
        foreach (var creature in WaysideBattleConfiguration.FindKinds(player, player.faction))
        {
            if (player.GetPickedUnitCount() < Player.SquadSize && player.GetAvaliableUnit(creature.className) is null)
                player.AddUnits(creature, 1);
            player.AddUnitToSquad(creature);
        }
        foreach (var unit in player.GetPickedList())
            if (CreatureMetadata.Find(unit.name) is { } creature)
                player.AddUnits(creature, creature.GetMaxCreatures(player.currentEquipPreset) - unit.amount);
    }
}
