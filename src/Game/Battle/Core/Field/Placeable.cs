namespace Hexbanner;

/// <summary>An object on the field that isn't a creature stack.</summary>
public abstract class Placeable : FieldObject
{
    /// <summary>Offsets of further tiles that the object covers.</summary>
    public IntVector2[]? additionalTiles;

    public override FieldObjectType type => FieldObjectType.Placeable;

    public override void FillOccupiedTiles(List<IntVector2> target)
    {
        base.FillOccupiedTiles(target);
        if (additionalTiles is not null)
            target.AddRange(additionalTiles);
    }

    /// <summary>Removes the object from all tiles that it covers.</summary>
    public void LeaveField()
    {
        while (tiles.Count > 0)
            tiles[^1].DetachPlaceable(this);
    }

    /// <summary>A stack that moves across the tile must stop there.</summary>
    public virtual bool stopMovement(CreatureStack stack) => false;

    /// <summary>The tile itself isn't rendered while the object is on it.</summary>
    public virtual bool hideTile => false;
}
