namespace Hexbanner;

public enum FieldObjectType { Unknown, Placeable, Creature }

/// <summary>Anything that occupies tiles of the field: creature stacks, obstacles, chests, traps.</summary>
public abstract class FieldObject : Component
{
    /// <summary>All tiles that the object covers, starting with its main tile.</summary>
    public List<FieldTile> tiles { get; } = new(1);

    /// <summary>The main tile of the object. Null only if it was never placed on the field.</summary>
    public FieldTile tile => tiles.Count > 0 ? tiles[0] : null!;

    public bool isPassableThrough => isPassable || canBePassedThrough;

    public abstract FieldObjectType type { get; }

    /// <summary>A stack may cross the tile, but not stop on it.</summary>
    public virtual bool canBePassedThrough => false;

    /// <summary>Abilities that are blocked by objects ignore this one.</summary>
    public virtual bool ignoreAbility => true;

    /// <summary>A stack may stop on the tile.</summary>
    public virtual bool isPassable => true;

    /// <summary>A new object on the tile replaces and destroys this one.</summary>
    public virtual bool canBeReplaced => false;

    /// <summary>Appends the covered tiles as offsets from the main tile.</summary>
    public virtual void FillOccupiedTiles(List<IntVector2> target) => target.Add(IntVector2.zero);
}
