/*
 * Plays one battle twice, first as a bare simulation and then in a scene with its HUD, from the
 * same seed and armies. Both runs keep a record, and FindDifference returns -1 if the two agree.
 */
namespace Hexbanner.Tests;

public class SeenBattleTests : GameTest
{
    private static BattleArmy left => BattleArmy.Parse("Footman:48,Healer:25");
    private static BattleArmy right => BattleArmy.Parse("Goblin:60,Archer:40");

    /// <summary>The HUD takes part in launch, turns and decisions, and must decide nothing.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void RenderingDoesNotChangeTheOutcome(int seed, bool isFast)
    {
        var unseen = new SimulatedBattle(seed, left, right);
        unseen.Run();

        // The second battle starts in a fresh world with a newly seeded global generator, so that
        // remains of the first can't cause a difference.
        World.Reset();
        TestSprites.Camera();
        GlobalRandom.Seed(seed);
        BattleConfiguration.Await(new ArmyBattleConfiguration(seed, left, right));
        BattleArena.Build(Templates.Of(() => MakeScene(isFast)));
        Run(2);
        var (scene, record) = (BattleScene.current, new BattleRecord());
        scene.record = record;
        scene.hideWinPopup = true;
        Assert.True(HeadlessHost.RunUntil(() => scene.isOver, 1_000_000));
        Assert.Equal(-1, unseen.record.FindDifference(record));
    }

    private static BattleScene MakeScene(bool isFast)
    {
        // The speed has to be stored before the scene is built.
        Preferences.SetInt(BattleScene.SpeedModeActiveKey, isFast ? 1 : 0);
        var scene = BattleScene.BuildWithHud();
        scene.showEncountered = false;
        return scene;
    }
}
