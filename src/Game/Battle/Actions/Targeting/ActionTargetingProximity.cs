namespace Hexbanner;

/// <summary>Free tiles near a stack of the side.</summary>
public sealed class ActionTargetingProximity : ActionTargetingBase
{
    /// <summary>Must be free for an object like this.</summary>
    public Placeable? placeableType;

    public int proximity = 1;

    public override ActionTargetType GetTargetType() => ActionTargetType.FreeTile;

    public override ActionTargetCheckInfo CheckTarget(FieldTile target) => throw new NotImplementedException();

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        from = owner != null ? owner.tile : null;
        return 0;
    }
}
