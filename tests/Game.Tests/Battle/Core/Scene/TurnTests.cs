/*
 * Follows the order and number of turns within a round, through the list of names that the stacks
 * fill when they decide. Most tests queue orders, while some replace the mind of one side, which
 * then no longer adds to that list. Rounds are played up to the start of the next one, so effects
 * can be examined before another turn changes them.
 */
namespace Hexbanner.Tests;

public class TurnTests : RoundTest
{
    [Fact]
    public void WaitingStacksActInReverseOrder()
    {
        var (fast, medium, slow) = (
            Fighter("fast", 0, 0, ours, 9), Fighter("medium", 1, 0, ours, 6), Fighter("slow", 3, 0, theirs, 3));
        Order(fast, BattleDecision.Wait);
        // The second wait is used in the postponed turn. That turn comes before the one of the
        // fast stack, which waited earlier.
        Order(medium, BattleDecision.Wait, BattleDecision.Wait);
        PlayRounds();
        // When a stack waits for the second time in a round, it defends itself.
        Assert.Equal(["fast", "medium", "slow", "medium", "fast"], turns);
        Assert.NotNull(medium.FindEffect("StandardDefense"));
        Assert.False(slow.isWaiting);
    }

    /// <summary>
    /// The move to (3, 1) uses up the action points, so one decision is enough. After (1, 0) some
    /// are left, and the stack is asked again; its queue is then empty, so it defends.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 2)]
    [InlineData(3, 1, 1)]
    public void AStackActsUntilItsActionPointsAreUsedUp(int x, int y, int decisions)
    {
        var mover = Fighter("mover", 0, 0, ours);
        Fighter("enemy", 5, 3, theirs);
        Order(mover, BattleDecision.Move(new IntVector2(x, y)));
        PlayRounds();
        Assert.Equal(decisions, turns.Count(name => name == "mover"));
        Assert.Equal(new IntVector2(x, y), mover.tile.index);
    }

    [Fact]
    public void EffectsExpireDuringSkippedTurns()
    {
        var sleeper = Fighter("sleeper", 0, 0, ours);
        Fighter("enemy", 5, 3, theirs);
        var sleep = new GameObject("Sleep").AddComponent<StunEffect>(made => (made._className, made.turns) = ("Stun", 2));
        scene.AddEffect(sleep, theirs, sleeper, 1, null);
        PlayRounds(2);
        // Two stacks could decide four times in two rounds, so the sleeper has missed one turn.
        // The skipped turn must count the effect down, or the stun would never end.
        Assert.Equal(["enemy", "sleeper", "enemy"], turns);
    }

    [Fact]
    public void ASleepingBearIsProtectedUntilItsNextTurn()
    {
        var kind = CreatureMetadata.Find("Bear")!.creature;
        var bear = scene.InstantiateCreature(kind, ours, Tile(0, 0), 10, null, false, false)!;
        Fighter("enemy", 5, 3, theirs);
        // The decision takes the index of the action, which is looked up by class name so that the
        // test doesn't depend on the order of the actions.
        var nap = Array.FindIndex(kind.specialActions!, action => action!.className == "BearSleep");
        Order(bear, BattleDecision.SpecialAction(nap, bear.tile.index));
        // Read before the round, as the value to which the sleep adds 20. The play stops before
        // the bear's turn in round 2, so the bonus is still there.
        var defense = bear.GetEffectiveAttributes().physicalDefense;
        PlayRounds();
        Assert.Equal(defense + 20, bear.GetEffectiveAttributes().physicalDefense);
    }

    [Fact]
    public void AnAiWithoutProgressDefends()
    {
        var idler = Fighter("idler", 0, 0, ours);
        Fighter("enemy", 5, 3, theirs);
        ((BattleCpuPlayer)ours).Setup(null, new Fidget());
        PlayRounds();
        Assert.NotNull(idler.FindEffect("StandardDefense"));
    }

    [Fact]
    public void TheAiShootsAtADefendingPlayer()
    {
        scene.InstantiateCreature(CreatureMetadata.Find("Archer")!.creature, ours, Tile(0, 0), 100, null, false, false);
        // The zombies keep the obedient mind and have no orders, so they defend in every turn and
        // never approach.
        var target = scene.InstantiateCreature(CreatureMetadata.Find("Zombie")!.creature, theirs, Tile(5, 3), 20, null, false, false)!;
        ((BattleCpuPlayer)ours).Setup(null, new AILogicState());
        PlayRounds(10);
        Assert.True(target.isDead);
    }

    private sealed class Fidget : AILogicState
    {
        /// <summary>
        /// Answers each request with a decision that does nothing, so the turn can only end if the
        /// scene puts a defence in its place.
        /// </summary>
        public override System.Collections.IEnumerator Logic(bool newCreature)
        {
            scene.SetDecision(BattleDecision.Nop);
            yield break;
        }
    }

    [Fact]
    public void AnExceptionEndsTheTurnButNotTheBattle()
    {
        var broken = Fighter("broken", 0, 0, ours, 9);
        Fighter("enemy", 5, 3, theirs);
        ((BattleCpuPlayer)ours).Setup(null, new Faulty());
        PlayRounds(2);
        // The faulty mind throws before anything is recorded. The enemy's two turns show that both
        // rounds went on after the error.
        Assert.Equal(["enemy", "enemy"], turns);
        Assert.Contains("can't think", TakeErrors());
        Assert.False(broken.isDead);
    }

    private sealed class Faulty : BattleStateBase
    {
        public override System.Collections.IEnumerator Logic(bool newCreature) =>
            throw new InvalidOperationException("can't think");
    }
}
