namespace Hexbanner;

/// <summary>Tiles on which an object can be placed.</summary>
public sealed class ActionTargetingPlaceItem : ActionTargetingFreeTile
{
    public Placeable? item;

    protected override bool IsFree(FieldTile target) => target.creature == null && target.IsFreeFor(item);
}
