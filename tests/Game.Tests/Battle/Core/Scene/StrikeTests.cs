/*
 * Plays single rounds of melee and compares the hit points that are left with what blow and
 * retaliation must cost. Each creature deals 1 damage, so the damage of a stack is its current
 * count, and the order of the blows can be read from the results. The initiatives decide who
 * strikes first, and the orders are queued before the round starts. The last test starts the kill
 * directly, without a round.
 */
namespace Hexbanner.Tests;

public class StrikeTests : RoundTest
{
    // 10 creatures deal 10 damage, which kills one of 10 creatures with 10 hit points. The other 9 retaliate, and leave the top
    // creature 1 hit point.
    [Theory]
    [InlineData("", 9, 10, 10, 1)]
    [InlineData(CreatureAttributes.CantRetaliate, 9, 10, 10, 10)]
    [InlineData(CreatureAttributes.SkipTurn, 9, 10, 10, 10)]
    // The retaliation comes first, with all 10 creatures, and kills one: only 9 attack.
    [InlineData(CreatureAttributes.BeforeActionRetaliate, 10, 1, 9, 10)]
    public void ASurvivingTargetRetaliates(string flag, int count, int hitPoints, int attackers, int attackerHitPoints)
    {
        // Initiative 9 against the default of 5 lets the attacker act first. The target has no
        // order, so it only defends itself, after the blow has landed.
        var attacker = Fighter("attacker", 0, 0, ours, 9);
        var target = Fighter("target", 1, 0, theirs);
        if (flag != "")
            target.creature.attributes.AddFlag(flag);
        Order(attacker, BattleDecision.DefaultAction(target.tile.index));
        PlayRounds();
        Assert.Equal(
            (count, hitPoints, attackers, attackerHitPoints),
            (target.count, target.hitPoints, attacker.count, attacker.hitPoints));
    }

    /// <summary>The retaliation kills one creature, with which the bonus for a complete stack ends.</summary>
    [Fact]
    public void ThePreviewKnowsThatAFirstStrikeEndsABonus()
    {
        var (attacker, target) = (Fighter("attacker", 0, 0, ours, 9), Fighter("target", 1, 0, theirs));
        target.creature.attributes.AddFlag(CreatureAttributes.BeforeActionRetaliate);
        attacker.AddEffectToList(new DamageFeature { stackValue = 0.9f, buffValue = 1 }.CreateEffect());
        // The forecast is taken before the round, while both stacks are still complete. It must
        // already count the loss from the first strike: 9 creatures without the bonus deal 9, and
        // 100 - 9 leaves 91.
        var promised = Assert.Single(attacker.creature.defaultAction!.Foresee(attacker.tile, target.tile));
        Order(attacker, BattleDecision.DefaultAction(target.tile.index));
        PlayRounds();
        Assert.Equal((9, 9, 91), (promised.min, promised.max, target.totalHitPoints));
    }

    [Fact]
    public void AStackRetaliatesOncePerRound()
    {
        var (first, second) = (Fighter("first", 0, 0, ours, 9), Fighter("second", 2, 0, ours, 8));
        var target = Fighter("target", 1, 0, theirs);
        Order(first, BattleDecision.DefaultAction(target.tile.index));
        Order(second, BattleDecision.DefaultAction(target.tile.index));
        PlayRounds();
        // The first blow leaves 9 creatures, whose retaliation takes 9 of the 10 hit points of the
        // top creature. The second blow leaves 8 and gets no answer.
        Assert.Equal((8, 1, 10), (target.count, first.hitPoints, second.hitPoints));
    }

    [Fact]
    public void WaitingDoesNotAllowASecondRetaliation()
    {
        var (first, second) = (Fighter("first", 0, 0, ours, 7), Fighter("second", 2, 0, ours, 9));
        var target = Fighter("target", 1, 0, theirs, 8);
        // The initiatives 9, 8 and 7 let second and target wait before first attacks and draws the
        // retaliation. The target then takes its postponed turn before second strikes, and that
        // turn must not give it another retaliation.
        Order(second, BattleDecision.Wait, BattleDecision.DefaultAction(target.tile.index));
        Order(target, BattleDecision.Wait);
        Order(first, BattleDecision.DefaultAction(target.tile.index));
        PlayRounds();
        Assert.Equal(["second", "target", "first", "target", "second"], turns);
        Assert.Equal((1, 10), (first.hitPoints, second.hitPoints));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AForcedKillIgnoresProtectiveEffects(bool all)
    {
        Fighter("witness", 0, 0, ours, 9);
        var target = Fighter("target", 1, 0, theirs);
        target.AddEffectToList(new Invulnerable());
        // No round is played here, so the test sets the current stack itself.
        scene.currentStack = target;
        var kill = scene.StartCoroutine(all ? scene.KillAll() : scene.Kill(target));
        Assert.True(HeadlessHost.RunUntil(() => kill.isDone));
        Assert.True(target.isDead);
    }

    private sealed class Invulnerable : CreatureFeatureEffect
    {
        /// <summary>
        /// Reduces the damage to 0 whatever its source or type, so the target can only die if the
        /// kill bypasses this effect.
        /// </summary>
        public override void AffectTakenDamageValue(
            CreatureStack? source, ActionBase? action, bool critical, ActionDamageType type, ref int value) => value = 0;
    }
}
