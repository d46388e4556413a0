/*
 * Puts an effect on the owner and stores it in the linked ranged action, which removes it after a
 * charged shot. The action is its own effect builder: Apply passes this to the scene along with
 * the stack. The stored effect also serves as the state that blocks a second charge.
 */
namespace Hexbanner;

/// <summary>Charges the owner's next shot.</summary>
public sealed class ActionCharge : LegacyCreatureAction, ICreatureStackEffectBuilder
{
    public ActionRangedCharged? chargedAction;
    public CreatureStackEffectVisual? visualization;

    /// <summary>
    /// A null chargedAction passes the first check too, but Apply then adds nothing.
    /// </summary>
    public override bool IsAvailable() => chargedAction?.charge is null && base.IsAvailable();

    public override void Apply(FieldTile? target)
    {
        if (StackOn(targetTile) is { } stack && chargedAction != null)
            chargedAction.charge =
                BattleScene.current.AddEffect(this, player, stack, casterCount, animationSequence);
    }

    public CreatureStackEffect CreateEffect() => new Effect(visualization);
    public CreatureStackEffectCookie? CreateEffectCookie() => null;
    /// <summary>
    /// Only the owner's own stack qualifies, and by reference.
    /// </summary>
    public bool CanAffect(CreatureStack? stack) => stack == owner;

    /// <summary>Marks the owner as charged until the shot removes it.</summary>
    public sealed class Effect(CreatureStackEffectVisual? visual) : CreatureStackEffect
    {
        public override string? id => null;
        public override bool isActive => true;
        public override CreatureStackEffectType type => CreatureStackEffectType.Mechanics;
        public override CreatureStackEffectIndication GetIndication() => CreatureStackEffectIndication.Positive;
        public override CreatureStackEffectVisual? GetVisualization() => visual;
    }
}
