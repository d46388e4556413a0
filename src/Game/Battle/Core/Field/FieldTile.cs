namespace Hexbanner;

/// <summary>
/// One hexagon of the field, with the stack and objects on it. Highlighting is in <c>FieldTile.Accent.cs</c>, numbers and icons
/// above it in <c>FieldTile.Indicators.cs</c>.
/// </summary>
public sealed partial class FieldTile : Component
{
    public int tileY;
    public int tileX;
    public Field field;

    /// <summary>The living stack on the tile.</summary>
    public CreatureStack? creature
    {
        get => _creature;
        set
        {
            _creature = value;
            this.field.version++;
        }
    }

    /// <summary>The bodies on the tile, oldest first.</summary>
    public List<CreatureStack>? deadCreatures;

    private CreatureStack? _creature;
    private List<Placeable>? _placeables;

    private FieldTile[]? _neighbours;

    public IntVector2 index => new(tileX, tileY);

    /// <summary>The index of the tile in arrays with one entry for each tile.</summary>
    internal int number;

    /// <summary>The objects on the tile, in the order in which they were placed.</summary>
    public IReadOnlyList<Placeable> placeables => _placeables ?? (IReadOnlyList<Placeable>)[];

    /// <summary>Whether stacks may walk across the tile: neither a stack nor an obstacle blocks it.</summary>
    public bool isPassableThrough2
    {
        get
        {
            if (creature != null)
                return false;
            for (var i = 0; i < _placeables?.Count; i++)
                if (!_placeables[i].isPassableThrough)
                    return false;
            return true;
        }
    }

    /// <summary>Whether a creature with this kind of movement can cross the tile, even if it can't stop there.</summary>
    public bool LetsThrough(MoveType moveType) => moveType switch
    {
        MoveType.Teleport => true,
        MoveType.Fly => creature == null || creature.isFlyable,
        _ => isPassableThrough2,
    };

    internal TileAccess GetAccess()
    {
        var access = TileAccess.Teleporting;
        if (LetsThrough(MoveType.Walk))
            access |= TileAccess.Walking | TileAccess.HalfFlying;
        if (LetsThrough(MoveType.Fly))
            access |= TileAccess.Flying;
        if (IsFreeForObject(null))
            access |= TileAccess.Standing;
        return access;
    }

    public bool IsNextTo(FieldTile other) => Array.IndexOf(Utilities.Directions, other.index - index) >= 0;

    public bool IsFreeFor(FieldObject? obj) => IsFreeForObject(obj);

    public bool IsFreeForCreature(Creature? creature) => IsFreeForObject(null);

    /// <summary>
    /// Whether the object can be placed on the tile; without an object, whether a stack can stand on it. All existing objects
    /// must be passable, and for a placeable also replaceable.
    /// </summary>
    public bool IsFreeForObject(FieldObject? obj)
    {
        if (obj != null && obj.tile == this)
            return true;
        if (creature != null)
            return false;
        if (_placeables is null)
            return true;
        var mustMakeWay = obj != null && obj.type == FieldObjectType.Placeable;
        foreach (var placeable in _placeables)
            if (!placeable.isPassable || (mustMakeWay && !placeable.canBeReplaced))
                return false;
        return true;
    }

    /// <summary>Whether an object here makes the moving stack stop.</summary>
    public bool shouldStop(CreatureStack stack)
    {
        for (var i = placeables.Count - 1; i >= 0; i--)
            if (placeables[i].stopMovement(stack))
                return true;
        return false;
    }

    public Activatable? GetActivatable()
    {
        for (var i = 0; i < _placeables?.Count; i++)
            if (_placeables[i] is Activatable activatable)
                return activatable;
        return null;
    }

    /// <summary>Registers the stack on this tile; the caller moves its visuals.</summary>
    public void AttachStack(CreatureStack stack)
    {
        if (creature == stack)
            return;
        // When two stacks swap places, the other one is registered there already.
        if (stack.tile != null && stack.tile.creature == stack)
            stack.tile.creature = null;
        stack.tiles.Clear();
        stack.tiles.Add(this);
        creature = stack;
    }

    /// <summary>Enumerates the existing neighbours in the order of <see cref="Utilities.Directions"/>.</summary>
    public TileEnumerator GetEnumerator() => new(neighbours, neighbours.Length);

    internal FieldTile[] neighbours => _neighbours ??= FindNeighbours();

    private FieldTile[] FindNeighbours() =>
        [.. Utilities.Directions.Select(direction => field.GetTileAtIndex(index + direction)!).Where(tile => tile is not null)];
}
