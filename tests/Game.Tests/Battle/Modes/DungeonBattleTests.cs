/*
 * Checks how a dungeon battle is put together from its data: the drawing of enemy stacks, their
 * leadership and formation, the price of an auto battle, and the limits on slots, cooldown and
 * faction. Dungeon builds data whose lower and upper bounds are equal, so that the size of an army
 * doesn't depend on chance. Draw turns such data into an army, and Kinds reduces it to a string of
 * r and m, which shows order and mix but not the creatures chosen.
 */
namespace Hexbanner.Tests;

public class DungeonBattleTests : PlayerTest
{
    /// <summary>A dungeon whose enemies all have one leadership, and either shoot or don't.</summary>
    private static DungeonData Dungeon(int stacks, int ranged, int leadership = 100) => new()
    {
        minStacks = stacks,
        maxStacks = stacks,
        minRangedStacks = ranged,
        maxRangedStacks = ranged,
        minStackLeadership = leadership,
        creatures = [new("Footman", 1), new("Archer", 3), new("Peon", 1), new("ArcherVagabond", 1)],
    };

    /// <summary>
    /// With repeat the same creature may fill several stacks; without it a creature comes once at
    /// most.
    /// </summary>
    private static List<BattleSlotConfiguration> Draw(DungeonData data, bool repeat = true)
    {
        DungeonBattleConfiguration.CreateDungeonArmy(data, repeat, out var army);
        return army;
    }

    private static string Kinds(List<BattleSlotConfiguration> army) =>
        string.Concat(army.Select(slot => slot.creature!.creature.isShooter ? 'r' : 'm'));

    // The first bound wins when the second is smaller, and nobody draws less than nothing.
    [Theory]
    [InlineData(4, 2, 1, 1, "rmmm")]
    [InlineData(-3, -1, 0, 0, "")]
    [InlineData(2, 2, 4, 4, "rrrr")]
    public void RangedStacksArePlacedFirst(int fewest, int most, int fewestRanged, int mostRanged, string kinds)
    {
        // The zeros are overwritten below; only the creatures and the leadership of this data are
        // used. In the last case four ranged stacks win over a total of two, so the army grows to
        // four.
        var data = Dungeon(0, 0);
        data.minStacks = fewest;
        data.maxStacks = most;
        data.minRangedStacks = fewestRanged;
        data.maxRangedStacks = mostRanged;
        Assert.Equal(kinds, Kinds(Draw(data)));
    }

    [Fact]
    public void WithoutDuplicatesAnArmyIsLimitedByTheAvailableKinds()
    {
        // Nine stacks are asked for, but the list has only two shooters and two others, so four
        // come.
        Assert.Equal("rrmm", Kinds(Draw(Dungeon(9, 5), repeat: false)));
        // With no creatures to choose from the army stays empty, even though repeats are allowed
        // here.
        Assert.Empty(Draw(new DungeonData { minStacks = 3, maxStacks = 3, minRangedStacks = 2 }));
    }

    [Theory]
    [InlineData(0, 0, 0, 100)]
    // 10 for each of four levels, and 3 for each of two victories.
    [InlineData(10, 3, 2, 146)]
    [InlineData(10, 3, 0, 140)]
    public void EnemyArmiesGrowWithThePlayersLevel(int bonus, int winBonus, int wins, int leadership)
    {
        // One stack only, so that the whole leadership goes into its count and Single finds it.
        var data = Dungeon(1, 0);
        data.leadershipBonus = bonus;
        data.leadershipWin = winBonus;
        data.countWin = wins;
        player.level = 4;
        Assert.Equal(leadership, DungeonBattleConfiguration.PickLeadership(data));
        var drawn = Draw(data).Single();
        Assert.Equal(leadership / drawn.creature!.leadership, drawn.count);
    }

    // The entries of the army by slot of the field.
    [Theory]
    [InlineData("mmm", "0--12--")]
    [InlineData("rrm", "2--01--")]
    [InlineData("rrmm", "-0321--")]
    [InlineData("rrrmm", "03412--")]
    [InlineData("rmmmmmmmm", "0123456")]
    public void TheFormationSeparatesRangedAndMeleeStacks(string army, string expected)
    {
        var slots = army.Select(kind => new BattleSlotConfiguration { creature = Creature(kind == 'r' ? "Archer" : "Footman"), count = 1 });
        var formation = DungeonBattleConfiguration.MakeFormation([.. slots]);
        // Character n stands for slot n and gives the index of the army entry placed there; a
        // negative index is an empty slot. So rrm gives 2--01--: the melee entry 2 is in slot 0,
        // the shooters 0 and 1 are in slots 3 and 4. Of nine stacks the last two get no slot.
        Assert.Equal(expected, string.Concat(Enumerable.Range(0, 7).Select(slot => formation[slot] < 0 ? "-" : formation[slot].ToString())));
    }

    [Theory]
    [InlineData(0, 4)]
    [InlineData(1000, 5)]
    public void ThePriceOfAnAutoBattleGrowsWithLeadership(int leadership, int diamonds)
    {
        var footman = Creature("Footman");
        footman.leadership = 100;
        // 1000 leadership makes ten footmen of 100 each; a count of zero still costs 4.
        List<BattleSlotConfiguration> army = [new() { creature = footman, count = leadership / 100 }];
        Assert.Equal(diamonds, new DungeonBattleConfiguration(new(), null, army).autoBattleCost);
    }

    /// <summary>
    /// String n lists the open slots for n stacks. Slot 0 opens only for odd amounts: two stacks
    /// get slots 1 and 2, three get 0, 1 and 2.
    /// </summary>
    [Fact]
    public void ANarrowDungeonLimitsTheArmySlots() => Assert.Equal(
        ["", "0", "12", "012", "1234", "01234"],
        Enumerable.Range(0, 6).Select(stacks => string.Concat(
            Enumerable.Range(0, 5).Where(new RestrictedSquadDungeonData { amountSquad = stacks }.IsAvailableSlot))));

    [Theory]
    [InlineData(1, 30)]
    [InlineData(9, 40)]
    [InlineData(50, 120)]
    public void TheDungeonCooldownGrowsWithTheLevel(int level, int minutes)
    {
        player.level = level;
        var entry = JValue.FromJson("""{"cooldown":30,"maxCooldown":120,"incrementCooldown":10,"levelIncrementCooldown":5}""");
        // Level 9 contains one full step of five levels, so 30 + 10 = 40; level 50 ends at the
        // maximum of 120.
        Assert.Equal(minutes, DungeonData.FromJson((JObject)entry!).Cooldown.TotalMinutes);
        // Without a maxCooldown the cooldown stays at 30 even at level 50, although a step is due
        // for every level.
        Assert.Equal(30, DungeonData.FromJson((JObject)JValue.FromJson("""{"cooldown":30,"incrementCooldown":10,"levelIncrementCooldown":1}""")!).Cooldown.TotalMinutes);
    }

    [Fact]
    public void TheSameFactionIsNeverChosenTwiceInARow()
    {
        var data = new FactionDungeonData { availableFactions = [CreatureFaction.Knights, CreatureFaction.Orcs, CreatureFaction.Elves] };
        // The set must lack the previous faction and hold both others, so a hundred draws have to
        // produce each of them at least once.
        var drawn = Enumerable.Range(0, 100).Select(_ => data.GetRandomFaction(CreatureFaction.Orcs)).ToHashSet();
        Assert.Equal([CreatureFaction.Knights, CreatureFaction.Elves], drawn.Order());
        Assert.Equal(CreatureFaction.Unknown, new FactionDungeonData().GetRandomFaction(CreatureFaction.Unknown));
    }
}
