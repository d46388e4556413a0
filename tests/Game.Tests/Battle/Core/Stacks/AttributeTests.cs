/*
 * Checks the state that a stack derives from its creature and its effects, and the state that it
 * keeps per action or turn. Effective attributes are recalculated on demand after the stack has
 * been marked as dirty. The tests therefore change the effects, mark the stack and read the
 * attributes again, which can also move the current hit points.
 */
namespace Hexbanner.Tests;

public class AttributeTests : BattleTest
{
    /// <summary>
    /// An effect that is always active and does nothing but run the given change on the attributes.
    /// </summary>
    private sealed class Change(Action<CreatureAttributes> change) : CreatureStackEffect
    {
        public override string? id => null;
        public override bool isActive => true;
        public override CreatureStackEffectType type => CreatureStackEffectType.Mechanics;
        public override void Affect(CreatureAttributes attributes) => change(attributes);
    }

    private static void Affect(CreatureStack stack, Action<CreatureAttributes> change)
    {
        stack.AddEffectToList(new Change(change));
        stack.SetAttributesDirty();
    }

    /// <summary>
    /// The hit points move with the maximum: 7 of 20 become 17 of 30. With 10 less, 3 would become
    /// -7, so they stop at 1.
    /// </summary>
    [Theory]
    [InlineData(7, 10, 17)]
    [InlineData(7, 0, 7)]
    [InlineData(3, -10, 1)]
    public void ChangingTheMaximumHitPointsKeepsDamageAndNeverKills(int hitPoints, int more, int expected)
    {
        var stack = Stack(0, 0, set: creature => creature.attributes.maxHitPoints = 20);
        // Calculates the maximum of 20 first, so that the later change is measured against it.
        stack.GetEffectiveAttributes();
        stack.hitPoints = hitPoints;
        Affect(stack, attributes => attributes.maxHitPoints += more);
        Assert.Equal(20 + more, stack.GetEffectiveAttributes().maxHitPoints);
        Assert.Equal(expected, stack.hitPoints);
        // A value that was stopped at 1 has lost part of the change, so only the other cases are
        // checked on the way back.
        if (expected > 1)
        {
            stack.effects.Clear();
            stack.SetAttributesDirty();
            stack.GetEffectiveAttributes();
            Assert.Equal(hitPoints, stack.hitPoints);
        }
    }

    /// <summary>
    /// A speed of 0 still gives 1 action point. Only a flag takes the last one away, even at speed
    /// 4.
    /// </summary>
    [Theory]
    [InlineData(0, null, 1)]
    [InlineData(4, null, 4)]
    [InlineData(4, CreatureAttributes.CantMove, 0)]
    [InlineData(0, CreatureAttributes.SkipTurn, 0)]
    public void TheImmobileFlagPreventsMovement(int speed, string? flag, int expected)
    {
        var stack = Stack(0, 0, set: creature => creature.attributes.speed = speed);
        if (flag is not null)
            Affect(stack, attributes => attributes.AddFlag(flag));
        Assert.Equal(expected, stack.GetActionPoints());
    }

    [Fact]
    public void AFlagStaysSetUntilItsLastSourceIsRemoved()
    {
        var stack = Stack(0, 0);
        for (var sources = 2; sources >= 0; sources--)
        {
            stack.effects.Clear();
            for (var i = 0; i < sources; i++)
                Affect(stack, attributes => attributes.AddFlag(CreatureAttributes.Silence));
            // Needed for the round with 0 sources, in which no call to the helper marks the stack.
            stack.SetAttributesDirty();
            Assert.Equal(sources > 0, stack.GetEffectiveAttributes().Has(CreatureAttributes.Silence));
        }
    }

    [Fact]
    public void PerActionDataIsClearedForTheNextAction()
    {
        var stack = Stack(0, 0);
        stack.perActionData["IsFeared"] = true;
        Assert.True(stack.HasPerActionData("IsFeared"));
        // The entry isn't removed here; the new action number alone makes it outdated.
        scene.actionNumber++;
        Assert.False(stack.HasPerActionData("IsFeared"));
    }

    [Fact]
    public void AnExtraTurnRestoresActionPointsAndMarksTheStackAsWaiting()
    {
        var stack = Stack(0, 0);
        stack.actionPointsSpent = 2;
        stack.hasFinishedTurn = true;
        var extra = new InstantCreatureActor(stack, null);
        extra.StartTurn();
        // The extra turn starts with all 3 points although 2 were spent. Its end puts the earlier
        // 2 back in place of the 3 spent meanwhile.
        Assert.Equal(3, stack.GetActionPoints());
        stack.actionPointsSpent = 3;
        extra.FinishTurn();
        Assert.Equal((2, true, true), (stack.actionPointsSpent, stack.hasFinishedTurn, stack.isWaiting));
    }

    [Fact]
    public void AControlledStackChangesSidesAndReturns()
    {
        var (own, enemy) = (Side(PlayerSide.Player), Side(PlayerSide.Enemy));
        var stack = Stack(0, 0, own);
        stack.SetEffectivePlayer(enemy);
        // Only the current side changes. The starting side stays, and the stack leaves the army of
        // its old side, so it is never listed in both.
        Assert.Equal((enemy, own), (stack.player, stack.startPlayer));
        Assert.Equal([stack], enemy.aliveArmy);
        Assert.Empty(own.totalArmy);
        stack.SetEffectivePlayer(own);
        Assert.Equal([stack], own.totalArmy);
        Assert.Empty(enemy.totalArmy);
    }
}
