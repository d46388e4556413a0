/*
 * Checks a stack's death and its consequences through the battle scene and the helpers of
 * BattleTest. Some tests kill directly with Die, others deal damage and then let the scene run,
 * because death scripts and self-resurrection happen in simulated time. The last test covers
 * retaliation, where position, side, attributes and earlier retaliations decide whether a stack
 * may strike back.
 */
namespace Hexbanner.Tests;

public class DeathTests : BattleTest
{
    /// <summary>
    /// Minimum and maximum are equal, so no roll matters, and 1000 exceeds the 100 hit points of
    /// ten creatures with 10 each.
    /// </summary>
    private static readonly ActionDamage deadly = new() { type = ActionDamageType.Raw, minValue = 1000, maxValue = 1000 };

    /// <summary>Records when the consequences of the creature's death are executed, and delays their end.</summary>
    private sealed class LastWord : CreatureScript
    {
        /// <summary>
        /// The test replaces this list with one shared by both scripts, so that their entries show
        /// the order between stacks.
        /// </summary>
        public List<string> said = [];
        public float seconds;

        public override System.Collections.IEnumerator OnDeath(CreatureStack? killer, BattlePlayerBase? killerPlayer)
        {
            said.Add(name + " begins");
            yield return new WaitSeconds(seconds);
            said.Add(name + " ends");
        }
    }

    [Fact]
    public void ABodyIsResurrectedOnlyOnAFreeTile()
    {
        var side = Side(PlayerSide.Player);
        var stack = Stack(0, 0, side);
        stack.Die(null, null, null, null, ActionDamageFlags.DamageFromPlayerSpell);
        Assert.True(stack.isDead && stack.diedOfMagic && stack.isPassable);
        Assert.Empty(side.aliveArmy);
        Assert.DoesNotContain(stack, scene.aliveCreatures);
        Assert.Equal(stack, Tile(0, 0).GetTopDeadCreature());

        // Fifty points would be worth five creatures of 10 hit points, yet healing leaves this
        // body at 0.
        stack.TakeHealing(null, null, 50, CreatureStackHealing.Resurrect, null);
        Assert.Equal(0, stack.count);

        // A dead stack is passable, so another can stand on its tile; while it does, Resurrect
        // returns false and the body stays dead.
        var other = Stack(0, 0);
        Assert.False(stack.Resurrect(3));
        Tile(1, 0).AttachStack(other);
        // The tile is free now, so this refusal comes from the count of 0 alone.
        Assert.False(stack.Resurrect(0));
        Assert.True(stack.Resurrect(3));
        Assert.Equal((3, 10, stack), (stack.count, stack.hitPoints, Tile(0, 0).creature));
        Assert.Equal([stack], side.aliveArmy);
        Assert.Contains(stack, scene.aliveCreatures);
        // A living stack cannot be resurrected again, which would otherwise reset its count.
        Assert.False(stack.Resurrect(3));
    }

    [Fact]
    public void DeathScriptsRunInOrderAfterOtherAnimations()
    {
        var said = new List<string>();
        CreatureStack Add(int x, string name, float seconds) => Stack(x, 0, set: creature =>
            creature.gameObject.AddComponent<LastWord>(word =>
            {
                word.said = said;
                word.name = name;
                word.seconds = seconds;
            }));
        var (first, second) = (Add(0, "first", 0.5f), Add(1, "second", 0));
        var sequence = AnimationSequence.Acquire();
        // Death scripts wait for this animation of 0.3 seconds. Nothing is said at 0.2; at 1.2
        // seconds the scripts are over, since 0.3 + 0.5 + 0 = 0.8.
        sequence.Monitor(new Lasting(0.3f));
        scene.StartCoroutine(Utilities.WaitForAnimationAndRelease(sequence));
        first.TakeActionDamage(null, null, deadly, 1, sequence);
        // The second script has no delay of its own, so it would finish before the first if the
        // two ran side by side.
        second.TakeActionDamage(null, null, deadly, 1, sequence);
        RunSeconds(0.2f);
        Assert.Empty(said);
        RunSeconds(1);
        Assert.Equal(["first begins", "first ends", "second begins", "second ends"], said);
    }

    /// <summary>
    /// Half of the starting count rises, with halves rounded to the even number: 4.5 gives 4, 1.5
    /// gives 2 and 0.5 gives 0, so a lone creature stays dead.
    /// </summary>
    [Theory]
    [InlineData(9, 4)]
    [InlineData(10, 5)]
    [InlineData(3, 2)]
    [InlineData(1, 0)]
    public void SelfResurrectionWorksOnceAndPreventsRetaliationAtFirst(int startCount, int risen)
    {
        var stack = Stack(0, 0, set: creature => creature.gameObject.AddComponent<ResurrectOnDeath>());
        (stack.startCount, stack.count) = (startCount, startCount);
        stack.TakeActionDamage(null, null, deadly, 1, null);
        Run(5);
        Assert.Equal(risen, stack.count);
        if (risen == 0)
            return;
        Assert.True(stack.GetEffectiveAttributes().Has(CreatureAttributes.CantRetaliate));
        // The ban on retaliation ends with the stack's own next turn; the second death after it is
        // final.
        stack.NextCreatureTurn(stack);
        Assert.False(stack.GetEffectiveAttributes().Has(CreatureAttributes.CantRetaliate));
        stack.TakeActionDamage(null, null, deadly, 1, null);
        Run(5);
        Assert.True(stack.isDead);
    }

    /// <summary>
    /// Permits and provokes retaliation and reports distance 0 for any tile, so a refusal in the
    /// test below comes from the stacks and not from this action.
    /// </summary>
    private sealed class Blow : LegacyCreatureAction
    {
        public override bool CanRetaliate() => true;
        public override bool CanProvokeRetaliation(CreatureStack retaliator) => true;
        public override void Apply(FieldTile? target) { }

        public override int GetDistanceToAct(FieldTile tile, out FieldTile? from)
        {
            from = null;
            return 0;
        }
    }

    /// <summary>
    /// In order: an adjacent enemy, one two tiles away, a stack that may retaliate repeatedly, one
    /// that skips its turn, an ally, and a berserk ally, which is answered like an enemy.
    /// </summary>
    [Theory]
    [InlineData(1, null, null, true, true, false)]
    [InlineData(2, null, null, true, false, false)]
    [InlineData(1, CreatureAttributes.AlwaysRetaliate, null, true, true, true)]
    [InlineData(1, CreatureAttributes.SkipTurn, null, true, false, false)]
    [InlineData(1, null, null, false, false, false)]
    [InlineData(1, null, CreatureAttributes.Berserk, false, true, false)]
    public void AStackRetaliatesOnceAgainstAnAdjacentEnemy(
        int x, string? own, string? attackers, bool isEnemy, bool first, bool second)
    {
        var (mine, theirs) = (Side(PlayerSide.Player), Side(PlayerSide.Enemy));
        var stack = Stack(0, 0, mine, set: creature =>
        {
            creature.defaultAction = creature.gameObject.AddComponent<Blow>();
            if (own is not null)
                creature.attributes.AddFlag(own);
        });
        var attacker = Stack(x, 0, isEnemy ? theirs : mine, set: creature =>
        {
            if (attackers is not null)
                creature.attributes.AddFlag(attackers);
        });
        // The tuple is evaluated from left to right, so the first call spends the retaliation that
        // the second one asks for.
        Assert.Equal((first, second), (stack.Retaliate(attacker, true) != null, stack.Retaliate(attacker, true) != null));
        // With false as its last argument the check ignores the spent retaliation and agrees with
        // the first attempt.
        Assert.Equal(first, stack.CheckRetaliate(attacker, true, false) != null);
        // This entry overrules even AlwaysRetaliate, as the third row shows.
        stack.perActionData[CreatureStack.DontRetaliateKey] = true;
        Assert.Null(stack.CheckRetaliate(attacker, true, false));
    }
}
