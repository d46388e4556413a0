namespace Hexbanner;

/// <summary>For examples and tests: a knight with a full squad and nine spells, who has had his lessons.</summary>
public static class SampleGame
{
    private const int SpellsOfTree = 3;

    /// <summary>A game that is there already goes on, with its squad filled up.</summary>
    public static void Open(Player player)
    {
        if (!LocalGame.Continue(player))
        {
            LocalGame.Begin(player, CreatureFaction.Knights);
            Teach(player);
        }
        while (Followers.Recruit(player) != null)
            continue;
        Followers.Rest(player);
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
