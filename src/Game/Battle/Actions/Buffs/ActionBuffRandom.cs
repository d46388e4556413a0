namespace Hexbanner;

/// <summary>Hits a few of those who qualify.</summary>
public class ActionBuffRandom : ActionBuffMass
{
    public int maxTargets = 1;
    public ActionTargetSide targetSide;

    /// <summary>Only these creatures; everybody when it is empty.</summary>
    public CreatureMetadata[]? targetTypes;

    public virtual bool AppliesTo(CreatureStack stack) => throw new NotImplementedException();
    public override void GetTargets(List<FieldTile> list) => throw new NotImplementedException();
}
