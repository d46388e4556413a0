/*
 * Brings the stack back when it dies, unless it is a phantom or has risen before. OnDeath hands
 * out the Rise coroutine, which restores the count, cancels the further consequences of the death
 * and plays the animation. The script is also the builder of its own effect, which forbids
 * retaliation from the resurrection until the next turn of any stack begins.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Resurrects the stack once, with a part of its initial number.</summary>
public sealed class ResurrectOnDeath : CreatureScript, ICreatureStackEffectBuilder
{
    public float factor = 0.5f;
    public AnimationBase? resurrectAnimation;

    private bool resurrected;

    /// <summary>Set while the stack was only just resurrected.</summary>
    private CreatureStackEffect? effect;

    public CreatureStackEffect? CreateEffect() => new Effect();
    public CreatureStackEffectCookie? CreateEffectCookie() => null;
    public bool CanAffect(CreatureStack? stack) => stack == this.stack;

    /// <summary>A stack that was only just resurrected can't retaliate yet.</summary>
    private sealed class Effect : CreatureStackEffect
    {
        public override string? id => null;
        public override bool isActive => true;
        public override CreatureStackEffectType type => CreatureStackEffectType.Mechanics;
        public override void Affect(CreatureAttributes attributes) => attributes.AddFlag(CreatureAttributes.CantRetaliate);
        public override void AddCookie(CreatureStackEffectCookie? cookie) => Activate();
        public override void Clean() => Deactivate();
    }

    public override IEnumerator? OnDeath(CreatureStack? killer, BattlePlayerBase? killerPlayer) =>
        resurrected || stack.isPhantom ? null : Rise(killerPlayer);

    private IEnumerator Rise(BattlePlayerBase? killerPlayer)
    {
        // Read once, because both Mirror calls must decide alike.
        var isMirrored = killerPlayer != null && creature.isLookingLeft == killerPlayer.lookLeft;
        // A share of the starting number, not of what was left before the last hit: 30 at the
        // start and a factor of 0.5 give 15.
        var newCount = (int)Fix64.Round(stack.startCount * Utilities.ToFix64(factor));
        // After a failed attempt neither flag below is set, so the death takes its normal course
        // and the one resurrection isn't used up.
        if (!stack.Resurrect(newCount))
            yield break;
        preventAfterDeath = true;
        resurrected = true;
        Mirror(isMirrored);
        var scene = BattleScene.current;
        ForgetEffect();
        var sequence = AnimationSequence.Acquire();
        effect = scene.AddEffect(this, stack.player, stack, 1, sequence);
        sequence.PlayOn(stack, resurrectAnimation);
        yield return Utilities.WaitForAnimationAndRelease(sequence);
        creature.SetIdle();
        // The second flip undoes the first: a scale X of 1 became -1 and is 1 again.
        Mirror(isMirrored);
    }

    /// <summary>The stack faces its killer during the resurrection.</summary>
    private void Mirror(bool isMirrored)
    {
        var scale = creature.transform.localScale;
        if (isMirrored)
            creature.transform.localScale = scale with { X = -scale.X };
    }

    /// <summary>
    /// The parameter hides the script's own stack and isn't compared with it, so the turn of
    /// another stack ends the effect too.
    /// </summary>
    public override void OnNextCreatureTurn(CreatureStack stack) => ForgetEffect();

    private void ForgetEffect()
    {
        if (effect is not null)
            BattleScene.current.RemoveEffect(effect);
        effect = null;
    }
}
