/*
 * Plays 25 seeded battles in the swamp arena, once with a duel script and once without, and
 * collects the distinct layouts of the placeables on the field. FindLayouts turns a field into one
 * string of names and tile indexes, so the sorted set merges equal layouts and the two runs can be
 * compared as sets.
 */
namespace Hexbanner.Tests;

public class ArenaTests : GameTest
{
    private sealed class Duel : DuelBattleScriptBase;

    /// <summary>The different layouts of the field in many battles.</summary>
    private static SortedSet<string> FindLayouts(bool isDuel)
    {
        var layouts = new SortedSet<string>(StringComparer.Ordinal);
        for (var seed = 1; seed <= 25; seed++)
        {
            BattleConfiguration.Await(new ArmyBattleConfiguration(seed, BattleArmy.Parse("Footman:30"), BattleArmy.Parse("Peasant:20")));
            Scenes.Load("arena_swamp");
            Run(1);
            // The script is attached after the scene has run a frame and before the first round is
            // awaited, with the seed that the armies got.
            if (isDuel)
                EngineObject.FindObjectOfType<BattleSceneBuilder>()!.gameObject.AddComponent<Duel>(it => it.arenaRandomSeed = seed);
            Assert.True(HeadlessHost.RunUntil(() => BattleScene.current is { currentRound: > 0 }));
            layouts.Add(string.Join(", ",
                FieldPlaceables.current.gameObject.GetComponentsInChildren<Placeable>().Select(thing => $"{thing.name} {thing.tile.index}")));
        }
        return layouts;
    }

    [Fact]
    public void PursesAndPitsLieInAllBattlesButDuels()
    {
        SampleGame.Open(Player.current);
        var (duels, others) = (FindLayouts(isDuel: true), FindLayouts(isDuel: false));
        Assert.Equal(4, duels.Count);
        Assert.Subset(others, duels);
        Assert.Equal("Obstacle (5, 3), LostPurse (5, 4), CoveredPit (4, 2), CoveredPit (5, 2)", Assert.Single(others.Except(duels)));
    }
}
