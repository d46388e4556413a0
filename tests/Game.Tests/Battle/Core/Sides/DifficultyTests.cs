namespace Hexbanner.Tests;

public class DifficultyTests : BattleTest
{
    private CreatureStack Unit(int x, int count, int leadership, bool isBoss = false)
    {
        var stack = Stack(x % 4, x / 4);
        stack.count = count;
        stack.creature.metadata.leadership = leadership;
        stack.creature.metadata.isBoss = isBoss;
        return stack;
    }

    private static int[] Adjust(float difficulty, params CreatureStack[] army)
    {
        var side = new GameObject("Side").AddComponent<BattleCpuPlayer>(made => made.adjustDifficulty = difficulty);
        side.ProcessLoadedArmy([.. army]);
        return [.. army.Select(stack => stack.count)];
    }

    // The power is 130: half of it is 65, and the adjustment is rounded up to 80.
    [Theory]
    [InlineData(1, 10, 3)]
    [InlineData(1.5f, 10, 11)]
    [InlineData(0.5f, 3, 2)]
    public void DifficultyAddsToTheWeakestAndRemovesFromTheStrongestStack(float difficulty, int first, int second) =>
        Assert.Equal([first, second], Adjust(difficulty, Unit(0, 10, 10), Unit(1, 3, 10)));

    /// <summary>What a player reads before a story battle are the stacks that he then meets.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(1.7f)]
    [InlineData(0.6f)]
    public void ThePopupBeforeABattleShowsTheAdjustedArmy(float difficulty)
    {
        var configuration = new CampaignBattleConfiguration("c2", "2_10", null, difficulty, 0, 0, false, default);
        var (shown, met) = (new List<int>(), new List<CreatureStack>());
        for (var i = 0; i < 7; i++)
            if (configuration.PreviewEnemySlot(i, out var preview, out _) && configuration.GetEnemySlot(i, out var slot, out _))
            {
                shown.Add(preview.count);
                met.Add(Unit(i, slot.count, slot.creature!.leadership, slot.creature.isBoss));
            }
        Assert.Equal(Adjust(difficulty, [.. met]), shown);
    }

    [Fact]
    public void ThePreviewOfAnArmyWithSeveralBossesIsExact()
    {
        // The bosses can't divide their share of 32 without a remainder, which strengthens the others.
        var army = (CreatureStack[])[Unit(0, 1, 30, true), Unit(1, 1, 31, true), Unit(2, 1, 32, true), Unit(3, 22, 1)];
        var slots = army.Select(stack => new BattleSlotConfiguration { creature = stack.creature.metadata, count = stack.count }).ToList();
        var preview = BattleCpuPlayer.PreviewCounts(slots, 1.3f, 0);
        Assert.Equal(Adjust(1.3f, army), preview);
    }

    [Fact]
    public void DifficultyChangesTheHitPointsOfBosses()
    {
        var (boss, guards) = (Unit(0, 1, 100, true), Unit(1, 10, 10));
        // The power is 200 and the adjustment 100: 50 for the boss, 50 for the other stacks.
        Assert.Equal([1, 15], Adjust(1.5f, boss, guards));
        Assert.Equal((15, 150), (boss.creature.attributes.maxHitPoints, boss.creature.metadata.leadership));
    }
}
