namespace Hexbanner;

/// <summary>Hits everybody who qualifies.</summary>
public sealed class ActionBuffAll : ActionBuffMass
{
    public ActionTargetSide targetSide;

    /// <summary>Only these creatures; everybody when it is empty.</summary>
    public CreatureMetadata[]? targetTypes;

    public override void GetTargets(List<FieldTile> list) => throw new NotImplementedException();
}
