namespace Hexbanner;

/// <summary>Straight lines over the field.</summary>
internal static class Lines
{
    /// <summary>
    /// The direction that leads from a tile straight to a stack, when every tile between them is open; else -1.
    /// </summary>
    public static int FindOpenLine(FieldTile from, CreatureStack stack, Predicate<FieldTile> isOpen)
    {
        var offset = stack.tile.index - from.index;
        var direction = Array.IndexOf(Utilities.Directions, new(Math.Sign(offset.x), Math.Sign(offset.y)));
        if (direction < 0)
            return -1;
        var step = Utilities.Directions[direction];
        for (var at = stack.tile.index - step; at != from.index; at -= step)
            if (from.field.GetTileAtIndex(at) is not { } tile || !isOpen(tile))
                return -1;
        return direction;
    }
}
