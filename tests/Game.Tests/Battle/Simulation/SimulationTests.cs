namespace Hexbanner.Tests;

public class SimulationTests : GameTest
{
    private static BattleArmy left => BattleArmy.Parse("Footman:48,Wulf:30,Healer:25,Infernal:20");
    private static BattleArmy right => BattleArmy.Parse("Goblin:60,SkeletonArcher:40,Possessed:12,Witch:12");

    [Fact]
    public void ABattleIsReproducibleFromItsSeedAndItsRecord()
    {
        var ends = new HashSet<ulong>();
        for (var seed = 1; seed <= 20; seed++)
        {
            var battle = new SimulatedBattle(seed, left, right);
            Assert.NotEqual(SimulationEnd.Undecided, battle.Run());
            var again = new SimulatedBattle(seed, left, right);
            again.Run();
            Assert.Equal(battle.stateHash, again.stateHash);
            var replay = new SimulatedBattle(seed, left, right, new BattleReplay(battle.record));
            replay.Run();
            Assert.Equal(-1, battle.record.FindDifference(replay.record));
            ends.Add(battle.stateHash);
        }
        Assert.Equal(20, ends.Count);
    }

    /// <summary>
    /// Notices when the AI or a rule changes by accident. The number changes with everything that decides battles: rules, the AI,
    /// the numbers of creatures. After such a change on purpose, replace it with the new one. After any other change it must stay:
    /// devices with different numbers can't play live battles against each other.
    /// </summary>
    [Fact]
    public void BattlesEndAsBefore()
    {
        var hash = 0ul;
        for (var seed = 1; seed <= 100; seed++)
        {
            var draws = new BattleRandom(seed);
            var battle = new SimulatedBattle(seed, BattleArmy.Draw(draws, 1300), BattleArmy.Draw(draws, 1300));
            battle.Run();
            hash = hash * 31 + battle.stateHash;
        }
        Assert.Equal(6616765282432441045ul, hash);
    }

    /// <summary>A stack that stands shut in, and a spell that fits but for the stack being controlled.</summary>
    [Theory]
    [InlineData(9582)]
    [InlineData(12277)]
    public void TheAiMakesOnlyLegalDecisions(int seed)
    {
        var draws = new BattleRandom(seed);
        var (ours, theirs) = (BattleArmy.Draw(draws, 1300), BattleArmy.Draw(draws, 1300));
        var ai = new AILogicState { random = new BattleRandom(seed) };
        var battle = new SimulatedBattle(seed, ours, theirs, ai);
        battle.Run();
        var replay = new SimulatedBattle(seed, ours, theirs, new BattleReplay(battle.record));
        replay.Run();
        Assert.Equal(-1, battle.record.FindDifference(replay.record));
    }

    [Fact]
    public void TheFrameRateDoesNotChangeTheOutcome()
    {
        for (var seed = 1; seed <= 3; seed++)
        {
            var fast = new SimulatedBattle(seed, left, right);
            fast.Run();
            var slow = new SimulatedBattle(seed, left, right);
            Assert.True(HeadlessHost.RunUntil(() => slow.scene.isOver, 1_000_000));
            Assert.Equal(-1, fast.record.FindDifference(slow.record));
        }
    }

    [Theory]
    [InlineData("Footman")]
    [InlineData("Footman:0")]
    [InlineData("Nobody:5")]
    [InlineData("")]
    public void AnArmyDefinitionNeedsCreaturesAndCounts(string text) =>
        Assert.Throws<FormatException>(() => BattleArmy.Parse(text));
}
