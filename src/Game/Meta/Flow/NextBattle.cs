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
        if (Player.current.currentFaction is null)
            Enlist(Player.current);
        var next = WaysideBattleConfiguration.ForPlayer(Player.current);
        BattleConfiguration.Await(next);
        BattleScene.previousScene = Scenes.current;
        // The overlay that covers this scene stays for the arena.
        Scenes.Load(next.scene);
    }

    /// <summary>A hero who can cast his first spells.</summary>
    private static void Enlist(Player player)
    {
        player.level = 5;
        player.AddFaction(CreatureFaction.Knights, true);
        foreach (var tree in player.GetSpellNames()!)
            foreach (var spell in tree.Take(3))
                player.AddSpellNew(spell, 1, SpellSource.Local);
        player.runes = player.GetMaxRunes();
    }
}
