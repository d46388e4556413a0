namespace Hexbanner;

public sealed partial class Field
{
    /// <summary>The depth of a standing stack.</summary>
    public const float StackDepth = 45;

    /// <summary>The template of a tile; without it the tiles are invisible.</summary>
    public GameObject? tilePrototype;

    /// <summary>The tiles already exist below the field and aren't created.</summary>
    public bool pregenerated;

    protected override void DoAwake()
    {
        Init(false);
        if (pregenerated)
            AttachPregeneratedTiles();
        else
            GenerateTiles();
    }

    /// <summary>Registers the tiles that the arena contains. Tiles outside the grid and duplicates are destroyed.</summary>
    public void AttachPregeneratedTiles()
    {
        // The field wakes before its children, so only the tiles' own active flags tell which ones exist.
        foreach (var tile in GetComponentsInChildren<FieldTile>(includeInactive: true))
        {
            if (!tile.gameObject.activeSelf)
                continue;
            var isInside = (uint)tile.tileX < (uint)tilesWidth && (uint)tile.tileY < (uint)tilesHeight;
            if (isInside && tiles[tile.tileX, tile.tileY] is null)
                Add(tile);
            else
                Destroy(tile.gameObject);
        }
    }

    public void GenerateTiles()
    {
        for (var y = 0; y < rows; y++)
        {
            var length = IsOdd(y) ? columns : columns - 1;
            for (var c = 0; c < length; c++)
            {
                var tile = MakeTile();
                tile.tileX = y / 2 + c;
                tile.tileY = y;
                tile.transform.position = new Vector3(
                    start.X + tileWidth * c + (IsOdd(y) ? 0 : offset.X), start.Y + offset.Y * y, start.Z);
                Add(tile);
            }
        }
    }

    private FieldTile MakeTile()
    {
        if (tilePrototype == null)
            return new GameObject("Tile", transform).AddComponent<FieldTile>();
        var made = Instantiate(tilePrototype, transform);
        made.SetActive(true);
        return made.GetComponent<FieldTile>()!;
    }

    private void Add(FieldTile tile)
    {
        tile.field = this;
        tile.number = tileCount++;
        tiles[tile.tileX, tile.tileY] = tile;
    }

    /// <summary>
    /// Assigns every stack of the scene to the tile below it. Stacks without a side or a free tile are destroyed.
    /// </summary>
    public void AssignStacks()
    {
        foreach (var stack in FindObjectsOfType<CreatureStack>())
        {
            var place = stack.transform.position;
            var tile = GetTileAtPosition(place.X, place.Y);
            if (stack.player != null && tile is not null && tile.IsFreeForObject(stack))
                AssignStackToTile(stack, tile);
            else
                Destroy(stack.gameObject);
        }
    }

    /// <summary>Places a stack and its visuals on a tile. Its previous tile isn't cleared.</summary>
    public void AssignStackToTile(CreatureStack stack, FieldTile tile)
    {
        var place = tile.transform.position;
        var (x, y) = (MathF.Round(place.X), MathF.Round(place.Y));
        stack.transform.position = new Vector3(x, y, StackDepth);
        stack.creature.SetZ(GetZForY(y), false);
        tile.creature = stack;
        stack.tiles.Clear();
        stack.tiles.Add(tile);
    }

    /// <summary>Assigns the arena's own objects to the tiles below them.</summary>
    public void AssignPlaceables(Transform container)
    {
        var offsets = new List<IntVector2>();
        foreach (var placeable in container.gameObject.GetComponentsInChildren<Placeable>())
        {
            var place = placeable.transform.position;
            AssignPlaceable(placeable, GetTileAtPosition(place.X, place.Y), offsets);
        }
    }

    /// <summary>
    /// Assigns an object to a tile and to the further tiles that it covers, without checking whether they are free.
    /// </summary>
    public void AssignPlaceable(Placeable placeable, FieldTile? tile) => AssignPlaceable(placeable, tile, []);

    private void AssignPlaceable(Placeable placeable, FieldTile? tile, List<IntVector2> offsetsCache)
    {
        if (tile is null)
            return;
        // Behind the largest figure: on the same tile, or for an obstacle in the row in front of it.
        var depth = LargestRecess + 0.5f - (placeable.isPassable ? 0 : RowDepth);
        placeable.transform.position = GetPositionAtIndex(tile.index) + new Vector3(0, 0, depth);
        offsetsCache.Clear();
        placeable.FillOccupiedTiles(offsetsCache);
        foreach (var covered in offsetsCache)
            GetTileAtIndex(tile.index + covered)?.AttachPlaceable(placeable);
    }
}
