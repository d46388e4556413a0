namespace Hexbanner;

/// <summary>
/// One hexagon of the field: the stack that stands on it, the bodies and objects that lie on it. How it is
/// highlighted is in <c>FieldTile.Accent.cs</c>, what is shown above it in <c>FieldTile.Indicators.cs</c>.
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

    public IntVector2 index => new(tileX, tileY);

    /// <summary>The objects on the tile, in the order in which they came.</summary>
    public IReadOnlyList<Placeable> placeables => _placeables ?? (IReadOnlyList<Placeable>)[];

    /// <summary>An object on the tile covers it wholly.</summary>
    public bool isHidden { get; private set; }

    /// <summary>Whether walkers may cross the tile: nobody stands here, and nothing bars the way.</summary>
    public bool isPassableThrough2 => throw new NotImplementedException();

    public bool IsFreeFor(FieldObject? obj) => IsFreeForObject(obj);

    /// <summary>Whether the object may be put on the tile; without an object, whether a stack may stand here.</summary>
    public bool IsFreeForObject(FieldObject? obj) => throw new NotImplementedException();

    public bool IsFreeForCreature(Creature? creature) => IsFreeForObject(null);

    /// <summary>Whether an object here makes the moving stack stop.</summary>
    public bool shouldStop(CreatureStack stack) => throw new NotImplementedException();

    public Activatable? GetActivatable() => throw new NotImplementedException();

    /// <summary>Moves the stack here in the field's books; the caller moves its picture.</summary>
    public void AttachStack(CreatureStack stack) => throw new NotImplementedException();

    /// <summary>Puts an object here. What can be replaced makes way and is destroyed.</summary>
    public void AttachPlaceable(Placeable placeable) => throw new NotImplementedException();

    public void DetachPlaceable(Placeable? placeable) => throw new NotImplementedException();

    /// <summary>Only the body that came last is seen.</summary>
    public void AddDeadCreature(CreatureStack stack) => throw new NotImplementedException();

    public void RemoveDeadCreature(CreatureStack stack) => throw new NotImplementedException();

    /// <summary>The body that is seen, if it can still be raised.</summary>
    public CreatureStack? GetTopDeadCreature() => throw new NotImplementedException();

    /// <summary>Loops over the neighbours that exist, in the order of <see cref="Utilities.Directions"/>.</summary>
    public NeighbourEnumerator GetEnumerator() => new(this);

    public struct NeighbourEnumerator(FieldTile tile)
    {
        private int direction = -1;

        public FieldTile Current { get; private set; } = null!;

        public bool MoveNext()
        {
            while (++direction < Utilities.Directions.Length)
            {
                if (tile.field.GetTileAtIndex(tile.index + Utilities.Directions[direction]) is not { } next)
                    continue;
                Current = next;
                return true;
            }
            return false;
        }
    }
}
