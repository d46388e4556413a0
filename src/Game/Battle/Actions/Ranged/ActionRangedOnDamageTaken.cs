namespace Hexbanner;

/// <summary>A shot that nobody fires: the answer of an armour.</summary>
public sealed class ActionRangedOnDamageTaken : ActionRanged
{
    public override void Apply(FieldTile? target)
    {
        if (damage.maxValue > 0)
            StackOn(target)?.TakeActionDamage(null, this, damage, Fix64.One, animationSequence);
    }
}
