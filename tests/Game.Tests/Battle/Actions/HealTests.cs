/*
 * Checks how much healing actions restore, what they cost the healer and whom they accept. The
 * main test takes its cases from heals, where each entry builds its action on the test instance
 * and names the expected changes as text; the others ask for distance, refusal and availability
 * directly.
 */
namespace Hexbanner.Tests;

public class HealTests : ActionTest
{
    /// <summary>
    /// Returns the setup as a delegate, so that it can be passed to Give or be called inside a
    /// longer setup.
    /// </summary>
    private static Action<ActionHeal> Heals(int value, CreatureStackHealing mode = CreatureStackHealing.HitPointsOnly) =>
        made =>
        {
            made.targetType = ActionTargetType.Ally;
            made.value = value;
            made.mode = mode;
        };

    /// <summary>
    /// The healing stack has 10 creatures. Its target has 8 of 12 creatures left, with 20 hit points each; the top one has 5.
    /// </summary>
    public static TheoryData<string, Func<HealTests, ActionHeal>, string> heals => new()
    {
        { "wounds close", test => test.Give<ActionHeal>("0,1", Heals(10)), "1,1 +15" },
        { "the fallen rise", test => test.Give<ActionHeal>("0,1", Heals(10, CreatureStackHealing.Resurrect)), "1,1 +95" },
        { "new ones come", test => test.Give<ActionHeal>("0,1", Heals(10, CreatureStackHealing.SpawnMore)), "1,1 +100" },
        {
            "the healer pays",
            test => test.Give<ActionHealMinion>("0,1", made =>
            {
                Heals(1)(made);
                made.damage = 3;
            }),
            "0,1 -30; 1,1 +10"
        },
        {
            "but not with his life",
            test => test.Give<ActionHealMinion>("0,1", made =>
            {
                Heals(1)(made);
                // Ten healers would pay 300, but the cost is cut to 99, which leaves the stack
                // alive.
                made.damage = 30;
            }),
            "0,1 -99; 1,1 +10"
        },
        {
            "an animal gets half as much again, whole points only",
            test => test.Give<ActionHealWithAnimalGain>("0,1", Heals(3, CreatureStackHealing.SpawnMore)), "1,1 +40"
        },
    };

    [Theory, MemberData(nameof(heals))]
    public void EachHealingActionHasItsSpecificEffect(string kind, Func<HealTests, ActionHeal> make, string changes)
    {
        var action = make(this);
        scene.userPlayer = ours;
        var friend = Stack(1, 1, ours, set: creature => creature.attributes.maxHitPoints = 20);
        // The start count limits resurrection. Of the 100 points from ten healers, 15 close the
        // wound and 4 * 20 raise the fallen, 95 in all; SpawnMore ignores the limit and uses all
        // 100.
        friend.startCount = 12;
        friend.count = 8;
        friend.hitPoints = 5;
        // Makes the target an animal for the gain: 3 * 1.5 = 4.5 is cut to 4 before it is
        // multiplied by ten healers, so 40 and not 45.
        friend.creature.metadata.className = "Wulf";
        // The name of the case is in both tuples only to appear in the message of a failure.
        Assert.Equal((kind, changes), (kind, Use(action, "1,1")));
        Assert.Equal(1, ours.spellsAppliedHeal);
    }

    [Theory]
    [InlineData(0, "0 0,1", "-1 -")]
    [InlineData(1, "0 0,1", "2 2,1")]
    [InlineData(-1, "0 0,1", "0 0,1")]
    public void WithoutARangeAStackHealsOnlyItself(int range, string self, string friend)
    {
        var action = Give<ActionHeal>("0,1", made => made.range = range);
        var steps = action.GetDistanceToAct(Tile(0, 1), out var from);
        Assert.Equal(self, $"{steps} {Name(from)}");
        // Nobody stands on 3,1, as only the distance matters here. Range 1 needs two steps to 2,1,
        // range 0 reaches no other tile (-1), and range -1 is unlimited.
        steps = action.GetDistanceToAct(Tile(3, 1), out from);
        Assert.Equal(friend, $"{steps} {Name(from)}");
    }

    [Fact]
    public void StacksThatCannotBeHealedAreRefusedWithAReason()
    {
        var action = Give("0,1", Heals(1));
        PutFriends("1,1 2,1");
        At("2,1").creature!.creature.attributes.AddFlag(CreatureAttributes.CantHeal);
        // The two friends differ only in the flag, so it must be the reason for the refusal.
        Assert.Equal("chosen explained", $"{Ask(action, At("1,1"))} {Ask(action, At("2,1"))}");
    }

    [Fact]
    public void HealingWithOwnHitPointsNeedsAnotherStack()
    {
        var action = Give<ActionHealMinion>("0,1");
        PutEnemies("1,1");
        // Neither the healer itself nor an enemy counts as someone to heal.
        Assert.False(action.IsAvailable());
        Assert.True(action.HasAvailabilityDescription());
        PutFriends("2,1");
        Assert.True(action.IsAvailable());
    }
}
