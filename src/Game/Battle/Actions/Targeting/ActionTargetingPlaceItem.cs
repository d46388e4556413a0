namespace Hexbanner;

/// <summary>Tiles that are free for an object.</summary>
public sealed class ActionTargetingPlaceItem : ActionTargetingFreeTile
{
    public Placeable? item;

    protected override bool IsFree(FieldTile target) => target.creature == null && target.IsFreeFor(item);
}
