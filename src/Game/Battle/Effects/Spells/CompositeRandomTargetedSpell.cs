namespace Hexbanner;

/// <summary>Works on some stacks of a side, drawn at random.</summary>
public sealed partial class CompositeRandomTargetedSpell : CompositeMultiTargetedSpell
{
    public int maxTargets = 1;
    public ActionTargetSide targetSide;

    /// <summary>Only these creatures; none for all.</summary>
    public CreatureMetadata[] targetTypes = [];

    protected override void GetTargets(List<FieldTile> targets) => throw new NotImplementedException();
}
