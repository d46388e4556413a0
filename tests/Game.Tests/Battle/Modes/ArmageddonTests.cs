/*
 * Runs the armageddon script round by round and records whom it hits, when and how hard. PlayTo
 * advances the round of the scene, lets the script start it and compares hit points before and
 * after. The round stays in the scene, so a test can stop, change a stack and play on.
 */
namespace Hexbanner.Tests;

public class ArmageddonTests : BattleTest
{
    private readonly ArmageddonBattleScript script;
    private readonly List<(int Round, string Side, int Damage)> strikes = [];

    public ArmageddonTests()
    {
        // Settings that a test doesn't assign come from the prefab; only the damage is fixed here,
        // at 10 plus 1 per level.
        script = EngineObject.Instantiate(Templates.Load<ArmageddonBattleScript>("Prefabs/Armageddon")!);
        (script._damageBaseValue, script._damagePerLevelValue) = (10, 1);
        scene.random = new BattleRandom(1);
    }

    private CreatureStack Add(int x, int y, BattlePlayerBase side, int count)
    {
        // Both counts are set, so the stack begins without losses.
        var stack = Stack(x, y, side);
        (stack.count, stack.startCount) = (count, count);
        return stack;
    }

    private void PlayTo(int lastRound)
    {
        while (scene.currentRound < lastRound)
        {
            scene.currentRound++;
            // Losses are matched by index, so the order of totalCreatures must not change during a
            // round.
            var before = scene.totalCreatures.ConvertAll(stack => stack.totalHitPoints);
            // A strike runs as a routine and has to finish before the hit points are compared.
            if (script.DoStartRound() is Routine firing)
                Assert.True(HeadlessHost.RunUntil(() => firing.isDone));
            for (var i = 0; i < before.Count; i++)
                if (before[i] - scene.totalCreatures[i].totalHitPoints is > 0 and var damage)
                    strikes.Add((scene.currentRound, scene.totalCreatures[i].player!.name, damage));
        }
    }

    [Fact]
    public void ArmageddonStartsWhenNoSideTakesLosses()
    {
        var (ours, theirs) = (Side(PlayerSide.Player), Side(PlayerSide.Enemy));
        var weaker = Add(0, 0, ours, 20);
        Add(1, 0, ours, 5);
        Add(3, 0, theirs, 30);
        script.levelIncrement = 1;
        script.levelIncrementRounds = 1;
        PlayTo(25);
        // One lost hit point is enough to restart the count of calm rounds, which delays the first
        // strike to round 28.
        weaker.hitPoints--;
        PlayTo(33);
        // Seen in round 25, a loss in 26, none in 27 and 28. The level grows before each strike of the second firing.
        Assert.Equal([(28, "Player", 10), (28, "Enemy", 10), (33, "Player", 12), (33, "Enemy", 11)], strikes);
        // The smaller stack of our side isn't hit.
        Assert.Equal(5, scene.totalCreatures[1].count);
    }

    /// <summary>Counting hit points applies mind control, which moves the stack to another side.</summary>
    [Fact]
    public void AStackCanChangeSidesWhileHitPointsAreCounted()
    {
        var (ours, theirs) = (Side(PlayerSide.Player), Side(PlayerSide.Enemy));
        Add(0, 0, ours, 20);
        var traitor = Add(1, 0, ours, 30);
        Add(2, 0, ours, 20);
        Add(3, 0, theirs, 30);
        scene.AddEffect(new GameObject("Control").AddComponent<ControlEffect>(), theirs, traitor, 1, null);
        // Jumps straight to the first round in which the script counts hit points.
        scene.currentRound = script.roundsBeforeCheck;
        script.DoStartRound();
        Assert.Equal(theirs, traitor.player);
    }

    /// <summary>
    /// In the first case no calm rounds are needed, so the first check fires. In the second, 60
    /// calm rounds can't pass before the forced start in round 50.
    /// </summary>
    [Theory]
    [InlineData(3, 0, 50, 3)]
    [InlineData(0, 60, 50, 50)]
    public void ArmageddonStartsInTheConfiguredRound(int checkedFrom, int calmRounds, int forced, int first)
    {
        Add(0, 0, Side(PlayerSide.Player), 30);
        Add(3, 0, Side(PlayerSide.Enemy), 30);
        script.roundsBeforeCheck = checkedFrom;
        script.roundsWithoutDecrease = calmRounds;
        script.roundsBeforeForced = forced;
        PlayTo(first);
        Assert.Equal([first, first], strikes.Select(strike => strike.Round));
    }
}
