using System.Collections;

namespace Hexbanner;

/// <summary>A trap laid by a creature or a spell. It is triggered by walking stacks and ends their turn.</summary>
public sealed class Trap : Activatable
{
    public AnimationBase? animation;
    public string animationEvent = "";

    /// <summary>The side that laid the trap.</summary>
    public BattlePlayerBase? player;

    /// <summary>The number of attacking creatures by which the damage is multiplied.</summary>
    public int count = 1;

    public ActionDamage damage;
    public float damageFactor = 1;
    public ActionEffect effect;

    /// <summary>The trap is also triggered by stacks of its own side.</summary>
    public bool friendlyFire = true;

    public override bool canBePassedThrough => true;
    public override bool ignoreAbility => false;
    public override bool isPassable => true;
    public override bool endsTurn => true;
    public override bool canBeReplaced => true;

    public override IEnumerator? Activate(AnimationSequence animationSequence, CreatureStack? activator)
    {
        if (activator == null || activator.creature.flies || (!friendlyFire && player == activator.player))
            return null;
        return Trigger(animationSequence, activator);
    }

    private IEnumerator Trigger(AnimationSequence animationSequence, CreatureStack activator)
    {
        LeaveField();
        yield return ActWithAnimation(
            animation, animationEvent, animationSequence, activator, () => DealDamage(animationSequence, activator));
        if (activator != null && !activator.ignoreSkipTurn)
            activator.skipTurn = true;
        Destroy(gameObject);
    }

    private void DealDamage(AnimationSequence animationSequence, CreatureStack activator)
    {
        // Traps of the enemy are invisible.
        if (GetComponent<QvOpacityController>() is { } opacity)
            opacity.opacity = 1;
        if (damage.maxValue > 0)
            activator.TakeActionDamage(
                null, count, null, damage, Utilities.ToFix64(damageFactor), animationSequence);
        effect.Apply(null, activator, count, animationSequence);
    }
}
