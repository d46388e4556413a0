namespace Hexbanner;

/// <summary>
/// The hexagonal grid of a battle. Tiles have pointed tops; x runs along the row, y counts rows from the
/// bottom, and one row up at the same x is half a tile to the left.
/// </summary>
public sealed partial class Field : SingletonBehaviour<Field>
{
    public float tileWidth;
    public float tileHeight;

    /// <summary>The length of a tile's upright sides.</summary>
    public float tileThickness;

    public int rows;

    /// <summary>Tiles in an odd row; even rows have one less.</summary>
    public int columns;

    /// <summary>How far a text must have flown before the next one starts on the same tile.</summary>
    public float newFlyoutDistance;

    public float newFlyoutHeight;
    public float indicatorYStep;
    public GameObject? tilePrototype;

    /// <summary>The tiles already stand below the field; none are made.</summary>
    public bool pregenerated;

    public int tilesWidth { get; private set; }
    public int tilesHeight { get; private set; }

    public FieldTile? GetTileAtIndex(IntVector2 index) => GetTileAtIndex(index.x, index.y);

    /// <summary>The tile, or null outside the field and in a hole.</summary>
    public FieldTile? GetTileAtIndex(int x, int y) => throw new NotImplementedException();

    public Vector3 GetPositionAtIndex(IntVector2 index) => GetPositionAtIndex(index.x, index.y);

    /// <summary>The place of a tile in the world, in whole units; also for tiles that don't exist.</summary>
    public Vector3 GetPositionAtIndex(int x, int y) => throw new NotImplementedException();

    public IntVector2 GetTileIndexAtPosition(float px, float py) => throw new NotImplementedException();

    public FieldTile? GetTileAtPosition(float px, float py) => GetTileAtIndex(GetTileIndexAtPosition(px, py));

    /// <summary>The depth at which things of this height on the screen are drawn.</summary>
    public float GetZForY(float y) => throw new NotImplementedException();

    /// <summary>Puts every stack of the scene on the tile under it.</summary>
    public void AssignStacks() => throw new NotImplementedException();

    /// <summary>Stands a stack on a tile, picture included. Its former tile isn't cleared.</summary>
    public void AssignStackToTile(CreatureStack stack, FieldTile tile) => throw new NotImplementedException();

    public void AssignPlaceables(Transform container) => throw new NotImplementedException();

    /// <summary>Puts an object on a tile and on the further tiles that it covers, without asking whether they are free.</summary>
    public void AssignPlaceable(Placeable placeable, FieldTile? tile) => throw new NotImplementedException();

    /// <summary>A corner of a tile, relative to its centre.</summary>
    public Vector2 GetBorderDot(int direction) => throw new NotImplementedException();

    /// <summary>The side of a tile that faces its neighbour in this direction.</summary>
    public void GetBorderLine(int direction, out Vector2 a, out Vector2 b) => throw new NotImplementedException();

    public float GetBorderLength(int direction) => throw new NotImplementedException();

    public void ClearAccents() => throw new NotImplementedException();

    /// <summary>Loops over all tiles that exist, by x and then by y.</summary>
    public TileEnumerator GetEnumerator() => new(this);

    public struct TileEnumerator(Field field)
    {
        private int x;
        private int y = -1;

        public FieldTile Current { get; private set; } = null!;

        public bool MoveNext()
        {
            while (true)
            {
                if (++y >= field.tilesHeight)
                {
                    y = 0;
                    x++;
                }
                if (x >= field.tilesWidth)
                    return false;
                if (field.GetTileAtIndex(x, y) is not { } next)
                    continue;
                Current = next;
                return true;
            }
        }
    }
}
