namespace Hexbanner;

/// <summary>Bodies that aren't beyond the owner's strength.</summary>
public sealed class ActionTargetingRaiseMajor : ActionTargetingPlaceBase
{
    public override Creature? GetCreature(FieldTile target) => throw new NotImplementedException();
}
