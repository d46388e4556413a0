namespace Hexbanner;

/// <summary>Raises a body.</summary>
public sealed class ActionTargetedRaise : ActionTargetedSpawn
{
    public override void OnSuccess(FieldTile target) => TakePlaceOfBody(target);
}
