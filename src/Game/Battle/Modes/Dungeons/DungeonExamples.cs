namespace Hexbanner;

/// <summary>Examples of dungeon battles with special rules.</summary>
internal static class DungeonExamples
{
    [Example("survival")]
    private static void Tournament() => ShowSurvival("c4", "4_5_1_dungeon", "arena_8");

    /// <summary>With this dungeon's rules all stacks swap places in every third round.</summary>
    [Example("survival-maze")]
    private static void Maze() => ShowSurvival("c6", "6_5_1_dungeon", "arena_cave");

    private static void ShowSurvival(string campaign, string dungeon, string arena)
    {
        SampleGame.Open(Player.current);
        var rules = DungeonSurvivalData.FromData(campaign, dungeon);
        BattleConfiguration.Await(new DungeonSurvivalBattleConfiguration(DungeonData.FromData(campaign, dungeon), null, rules, out _, null));
        Scenes.Load(arena);
    }
}
