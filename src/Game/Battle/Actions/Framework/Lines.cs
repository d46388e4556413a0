namespace Hexbanner;

/// <summary>Straight lines between tiles.</summary>
internal static class Lines
{
    /// <summary>
    /// The direction from one tile towards another, or -1. Exact for tiles on one line; for some others it is the nearest
    /// direction.
    /// </summary>
    public static int GetDirection(FieldTile from, FieldTile to)
    {
        var offset = to.index - from.index;
        return Array.IndexOf(Utilities.Directions, new(Math.Sign(offset.x), Math.Sign(offset.y)));
    }

    /// <summary>The number of steps between two tiles on one line; 0 when they aren't on one.</summary>
    public static int CountSteps(FieldTile from, FieldTile to)
    {
        var offset = to.index - from.index;
        return offset.x == 0 || offset.y == 0 || offset.x == offset.y
            ? Math.Max(Math.Abs(offset.x), Math.Abs(offset.y))
            : 0;
    }

    /// <summary>
    /// The direction that leads from a tile straight to a stack, when every tile between them is open; else -1.
    /// </summary>
    public static int FindOpenLine(FieldTile from, CreatureStack stack, Predicate<FieldTile> isOpen)
    {
        var direction = GetDirection(from, stack.tile);
        if (direction < 0)
            return -1;
        var step = Utilities.Directions[direction];
        for (var at = stack.tile.index - step; at != from.index; at -= step)
            if (from.field.GetTileAtIndex(at) is not { } tile || !isOpen(tile))
                return -1;
        return direction;
    }
}
