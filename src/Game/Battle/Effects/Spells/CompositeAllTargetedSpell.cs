namespace Hexbanner;

/// <summary>Works on every stack of a side, or on those of some creatures.</summary>
public sealed partial class CompositeAllTargetedSpell : CompositeMultiTargetedSpell
{
    public int maxTargets = 1;
    public ActionTargetSide targetSide;

    /// <summary>Only these creatures; none for all.</summary>
    public CreatureMetadata[] targetTypes = [];

    protected override void GetTargets(List<FieldTile> targets) => throw new NotImplementedException();
}
