namespace Hexbanner;

/// <summary>Where the player comes from a battle: straight to the next one.</summary>
internal static class NextBattle
{
    [Scene("main")]
    [Example("next-battle")]
    private static void Main() => Begin();

    [Scene("lobby")]
    private static void Lobby() => Begin();

    private static void Begin()
    {
        EnsureHero(Player.current);
        while (Player.current.ShouldLevelUp() > 0)
            Player.current.LevelUp();
        var next = WaysideBattleConfiguration.ForPlayer(Player.current);
        BattleConfiguration.Await(next);
        BattleScene.previousScene = Scenes.current;
        // The overlay that covers this scene stays for the arena.
        Scenes.Load(next.scene);
    }

    /// <summary>Who has no hero yet gets one who can cast his first spells.</summary>
    internal static void EnsureHero(Player player)
    {
        if (player.currentFaction is not null)
            return;
        player.level = 5;
        player.AddXP(Tables.Levels[player.level - 1].XP);
        player.AddFaction(CreatureFaction.Knights, true);
        foreach (var tree in player.GetSpellNames()!)
            foreach (var spell in tree.Take(3))
                player.AddSpellNew(spell, 1, SpellSource.Local);
        player.runes = player.GetMaxRunes();
    }
}
