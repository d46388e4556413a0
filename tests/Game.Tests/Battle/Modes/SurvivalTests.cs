/*
 * Checks the survival dungeon, where a few weakened enemies start, stronger ones from a reserve
 * replace the fallen, the reward follows the kills, and stacks change places at intervals. Armies
 * are written as text such as Archer:20, which Army parses and Describe writes back. Open builds
 * the configuration, lets it add its scripts to the scene, and then calls DoConfigure; after that
 * script.addSlot holds the reserve. The tests share one set of rules, so the expected numbers
 * below depend on its factors.
 */
namespace Hexbanner.Tests;

public class SurvivalTests : BattleTest
{
    /// <summary>
    /// Four stacks start, one of them a shooter. Leadership grows from 0.5 to 1.5 and the gold
    /// factor from 0.5 to 2 as the dungeon proceeds, and positions change every third round.
    /// </summary>
    private static readonly DungeonSurvivalData rules = new()
    {
        startTotalCount = 4,
        startShooterCount = 1,
        minFactorLeadership = 0.5f,
        maxFactorLeadership = 1.5f,
        minFactorGoldKill = 0.5f,
        maxFactorGoldKill = 2,
        commonFactorGold = 1,
        shuffleOn = true,
        shufflePeriod = 3,
    };

    private static List<BattleSlotConfiguration> Army(string army) =>
    [
        .. army.Split(' ').Select(stack => new BattleSlotConfiguration
        {
            creature = CreatureMetadata.Find(stack.Split(':')[0]),
            count = int.Parse(stack.Split(':')[1]),
        }),
    ];

    private static string Describe(IEnumerable<BattleSlotConfiguration> army) =>
        string.Join(' ', army.Select(slot => $"{slot.creature!.className}:{slot.count}"));

    /// <summary>
    /// The order matters: AwakeBattleScene has to run before the script can be found on the scene,
    /// and DoConfigure before its reserve is read.
    /// </summary>
    private DungeonSurvivalBattleConfiguration Open(string army, out DungeonSurvivalBattleScript script)
    {
        var battle = new DungeonSurvivalBattleConfiguration(new DungeonData(), null, rules, out _, Army(army));
        battle.AwakeBattleScene(scene);
        script = scene.GetComponent<DungeonSurvivalBattleScript>()!;
        script.DoConfigure();
        return battle;
    }

    [Theory]
    [InlineData("Archer:20 Scout:1 Footman:9 Peasant:8 Monk:8 Healer:8", "Archer:10 Footman:4 Peasant:4 Monk:4", "Scout:1 Healer:8")]
    // A creature comes twice only when nobody else is left.
    [InlineData("Archer:20 Footman:10 Footman:12 Peasant:8 Monk:8", "Archer:10 Footman:5 Peasant:4 Monk:4", "Footman:12")]
    [InlineData("Archer:20 Archer:30 Footman:10 Footman:12", "Archer:10 Footman:5 Footman:6", "Archer:30")]
    public void SurvivalStartsWithAFewWeakenedEnemies(string army, string first, string reserve)
    {
        // Starters come with half their count: 20 becomes 10, and 9 becomes 4. In the last case
        // only three stacks start, because a second archer would break the limit of one shooter
        // and so stays in reserve.
        var battle = Open(army, out var script);
        var enemies = Enumerable.Range(0, 7)
            .Select(slot => battle.GetEnemySlot(slot, out var enemy, out _) ? enemy : default).Where(enemy => enemy.isUsable);
        // Sorted, since the slots in which the enemies stand don't matter here; the reserve below
        // must keep its order.
        Assert.Equal(first.Split(' ').Order(), Describe(enemies).Split(' ').Order());
        Assert.Equal(reserve, Describe(script.addSlot));
    }

    [Fact]
    public void AKilledEnemyIsReplacedByAStrongerStack()
    {
        var theirs = Side(PlayerSide.Enemy);
        // The first four entries are the starters, which leaves a reserve of four. They are not
        // put on the field; the two stacks below stand in for the fighting enemies.
        Open("Archer:2 Footman:2 Peasant:2 Wulf:2 Scout:9 Guardian:10 Bear:9 Yeti:9", out var script);
        var fighter = Stack(3, 0, theirs);
        var summoned = Stack(2, 0, theirs);
        summoned.isSummoned = true;
        // A summoned stack doesn't count as a kill, so dead stays empty.
        summoned.Die(null, null, null, null, ActionDamageFlags.None);
        Assert.Empty(script.dead);
        fighter.Die(null, null, null, null, ActionDamageFlags.None);
        script.OnCreatureAfterDeath(fighter, null, null, null);
        // Both earlier stacks are dead, so the only one alive is the replacement. The factor is
        // 0.5 + 1.0 * 1/4 = 0.75, and 7.5 guardians become 8.
        var next = Assert.Single(theirs.aliveArmy);
        // A quarter of the reserve has been called for: 0.75 times the ten.
        Assert.Equal(("Guardian", 8, false), (next.creature.metadata.className, next.count, next.isSummoned));
        // The newcomer has no turn yet in the current line.
        Assert.DoesNotContain(next, scene.initiativeLine);
        Assert.Equal("Scout:9 Bear:9 Yeti:9", Describe(script.addSlot));
    }

    [Theory]
    [InlineData(0, 0, 0)]
    // 200 leadership fell: 310 gold, times a factor between 0.5 and 2 for 2 of 8; a tenth of it as experience.
    [InlineData(2, 271, 20)]
    public void TheRewardDependsOnTheNumberOfKills(int fallen, int gold, int xp)
    {
        scene.userPlayer = Side(PlayerSide.Player);
        Stack(0, 0, scene.userPlayer).creature.metadata.leadership = 100;
        scene.cpuPlayer = Side(PlayerSide.Enemy);
        Stack(1, 0, scene.cpuPlayer).creature.metadata.leadership = 200;
        // Eight entries, so two kills are a quarter of the way: the factor is 0.5 + 1.5 * 2/8 =
        // 0.875, and 310 * 0.875 = 271.25 gives 271 gold.
        var battle = Open("Archer:2 Footman:2 Peasant:2 Monk:2 Healer:9 Guardian:9 Scout:10 Wulf:9", out var script);
        for (var i = 0; i < fallen; i++)
        {
            var stack = Stack(2 + i, 0);
            stack.creature.metadata.leadership = 10;
            script.dead.Add(stack);
            scene.AddReward(new() { itemResource = new("iron", 3) });
        }
        // The result is static, so what an earlier battle left there has to go first.
        BattleResult.Reset();
        battle.ConfigureBattleResult(scene);
        Assert.Equal((gold, xp), (BattleResult.goldPlus, BattleResult.xp));
        // Without kills there may be no list at all, which counts as empty.
        Assert.Equal(Enumerable.Repeat(new ItemResource("iron", 3), fallen), BattleResult.itemResources ?? []);
    }

    [Fact]
    public void AllStacksSwapPositionsEveryThirdRound()
    {
        Open("Archer:2 Footman:2", out _);
        CreatureStack[] stacks = [.. Enumerable.Range(0, 4).Select(x => Stack(x, 0))];
        var before = stacks.Select(stack => stack.tile).ToList();
        var shuffle = scene.GetComponent<DungeonSurvivalShuffleBattleScript>()!;
        // The check comes before each round starts, so it proves that rounds 1 and 2 moved nobody.
        // Two seconds give the stacks time to arrive.
        foreach (var round in (int[])[1, 2, 3])
        {
            Assert.Equal(before, stacks.Select(stack => stack.tile));
            scene.currentRound = round;
            shuffle.DoStartRound();
            RunSeconds(2);
        }
        Assert.NotEqual(before, stacks.Select(stack => stack.tile));
        // After the swap no two stacks may share a tile, and each tile must point back to the
        // stack that stands on it.
        Assert.Equal(4, stacks.Select(stack => stack.tile).Distinct().Count());
        Assert.All(stacks, stack => Assert.Same(stack, stack.tile.creature));
    }
}
