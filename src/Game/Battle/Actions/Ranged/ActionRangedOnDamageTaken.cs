namespace Hexbanner;

/// <summary>Not fired by a creature: the counter-attack of an armour effect.</summary>
public sealed class ActionRangedOnDamageTaken : ActionRanged
{
    public override void Apply(FieldTile? target)
    {
        if (damage.maxValue > 0)
            StackOn(target)?.TakeActionDamage(null, this, damage, Fix64.One, animationSequence);
    }
}
