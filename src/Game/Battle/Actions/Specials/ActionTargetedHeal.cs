/*
 * Carries the healing input and effect prototype of an ability whose user neither strikes back
 * with it nor provokes a strike.
 */
namespace Hexbanner;

/// <summary>A plain healing.</summary>
public sealed class ActionTargetedHeal : TargetedCreatureAction
{
    public HealingInput healingInput;
    public GameObject? healEffectPrototype;

    public override bool CanRetaliate() => false;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => false;
    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
