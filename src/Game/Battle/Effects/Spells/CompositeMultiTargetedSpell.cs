namespace Hexbanner;

/// <summary>A spell that finds its targets itself and works on one after the other.</summary>
public abstract partial class CompositeMultiTargetedSpell : CompositeTargetedSpell
{
    /// <summary>The moment of the main animation at which those on the targets start.</summary>
    public string perTargetAnimationTrigger = "";

    /// <summary>Shown on every target.</summary>
    public AnimationBase? perTargetAnimation;

    public override bool RequiresTargeting() => false;

    /// <summary>Fills in the tiles on which the spell will work.</summary>
    protected abstract void GetTargets(List<FieldTile> targets);
}
