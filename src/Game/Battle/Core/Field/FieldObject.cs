namespace Hexbanner;

public enum FieldObjectType { Unknown, Placeable, Creature }

/// <summary>What lies or stands on tiles of the field: creature stacks, obstacles, chests, traps.</summary>
public abstract class FieldObject : Component
{
    /// <summary>Every tile that the object covers, its own place first.</summary>
    public List<FieldTile> tiles { get; } = new(1);

    /// <summary>Where the object is. Only what was never put on the field has none.</summary>
    public FieldTile tile => tiles.Count > 0 ? tiles[0] : null!;

    public bool isPassableThrough => isPassable || canBePassedThrough;

    public abstract FieldObjectType type { get; }

    /// <summary>A stack may cross the tile, but not stop there.</summary>
    public virtual bool canBePassedThrough => false;

    /// <summary>Abilities that are stopped by objects pass over this one.</summary>
    public virtual bool ignoreAbility => true;

    /// <summary>A stack may stand on the tile.</summary>
    public virtual bool isPassable => true;

    /// <summary>A new object on the tile destroys this one.</summary>
    public virtual bool canBeReplaced => false;

    /// <summary>Appends the offsets of the covered tiles from the object's own place.</summary>
    public virtual void FillOccupiedTiles(List<IntVector2> target) => target.Add(IntVector2.zero);
}
