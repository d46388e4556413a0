namespace Hexbanner.Tests;

public class SimulationTests : GameTest
{
    private static readonly BattleArmy left = BattleArmy.Parse("Footman:48,Archer:30");
    private static readonly BattleArmy right = BattleArmy.Parse("Archer:40,Footman:40");

    [Fact]
    public void ABattleIsRepeatedByItsSeedAndByItsRecord()
    {
        var ends = new HashSet<ulong>();
        for (var seed = 1; seed <= 20; seed++)
        {
            using var battle = new SimulatedBattle(seed, left, right);
            Assert.NotEqual(SimulationEnd.Undecided, battle.Run());
            battle.Dispose();
            using var again = new SimulatedBattle(seed, left, right);
            again.Run();
            Assert.Equal(battle.stateHash, again.stateHash);
            again.Dispose();
            using var replay = new SimulatedBattle(seed, left, right, new BattleReplay(battle.record));
            replay.Run();
            Assert.True(battle.record.IsRepeatedBy(replay.record));
            ends.Add(battle.stateHash);
        }
        Assert.Equal(20, ends.Count);
    }

    [Fact]
    public void FramesDecideNothing()
    {
        for (var seed = 1; seed <= 3; seed++)
        {
            using var fast = new SimulatedBattle(seed, left, right);
            fast.Run();
            fast.Dispose();
            using var slow = new SimulatedBattle(seed, left, right);
            Assert.True(HeadlessHost.RunUntil(() => slow.scene.isOver, 1_000_000));
            Assert.True(fast.record.IsRepeatedBy(slow.record));
        }
    }

    [Theory]
    [InlineData("Footman")]
    [InlineData("Footman:0")]
    [InlineData("Nobody:5")]
    [InlineData("")]
    public void AnArmyNeedsCreaturesAndNumbers(string text) =>
        Assert.Throws<FormatException>(() => BattleArmy.Parse(text));
}
