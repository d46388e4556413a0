namespace Hexbanner;

/// <summary>
/// One hexagon of the field: who stands on it and what lies on it. How it is highlighted is in
/// <c>FieldTile.Accent.cs</c>, what is shown above it in <c>FieldTile.Indicators.cs</c>.
/// </summary>
public sealed partial class FieldTile : Component
{
    public int tileY;
    public int tileX;
    public Field field;

    /// <summary>The living stack on the tile.</summary>
    public CreatureStack? creature;

    /// <summary>The bodies on the tile, the oldest first.</summary>
    public List<CreatureStack>? deadCreatures;

    private List<Placeable>? _placeables;

    private FieldTile[]? _neighbours;

    public IntVector2 index => new(tileX, tileY);

    /// <summary>The place in lists with an entry for each tile.</summary>
    internal int number;

    /// <summary>The objects on the tile, in the order in which they came.</summary>
    public IReadOnlyList<Placeable> placeables => _placeables ?? (IReadOnlyList<Placeable>)[];

    /// <summary>Whether walkers may cross the tile: nobody stands here, and nothing bars the way.</summary>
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

    public bool IsNextTo(FieldTile other) => Array.IndexOf(Utilities.Directions, other.index - index) >= 0;

    public bool IsFreeFor(FieldObject? obj) => IsFreeForObject(obj);

    public bool IsFreeForCreature(Creature? creature) => IsFreeForObject(null);

    /// <summary>
    /// Whether the object may be put on the tile; without an object, whether a stack may stand here. A new
    /// object needs everything that lies here to make way for it.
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

    /// <summary>Moves the stack here in the field's books; the caller moves its picture.</summary>
    public void AttachStack(CreatureStack stack)
    {
        if (creature == stack)
            return;
        // When two change places, the other one stands there by now.
        if (stack.tile != null && stack.tile.creature == stack)
            stack.tile.creature = null;
        stack.tiles.Clear();
        stack.tiles.Add(this);
        creature = stack;
    }

    /// <summary>Loops over the neighbours that exist, in the order of <see cref="Utilities.Directions"/>.</summary>
    public TileEnumerator GetEnumerator()
    {
        _neighbours ??= FindNeighbours();
        return new(_neighbours, _neighbours.Length);
    }

    private FieldTile[] FindNeighbours() =>
        [.. Utilities.Directions.Select(direction => field.GetTileAtIndex(index + direction)!).Where(tile => tile is not null)];
}
