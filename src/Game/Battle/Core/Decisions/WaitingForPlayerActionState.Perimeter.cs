/*
 * Draws a dotted line around the tiles within a range. BuildPerimeter lets FindPerimeter collect
 * the border edges with a breadth-first search, JoinSegments chain them into lines, and DrawLine
 * space dots along each line. The dots hang below one object, _perimeter, so removing it removes
 * the whole outline.
 */
namespace Hexbanner;

// The dotted outline of an action's range.
public sealed partial class WaitingForPlayerActionState
{
    /// <summary>
    /// The least distance between dots; DrawLine widens it so that a whole number of steps fits the
    /// line.
    /// </summary>
    private const float DotDistance = 20;

    private static readonly Color dotColor = new(1, 0.4f, 0);

    private GameObject? _perimeter;

    /// <summary>One edge of a tile on the border of the range. Its neighbours on the outline follow from the grid.</summary>
    internal readonly record struct PerimeterSegment(IntVector2 tile, int direction)
    {
        /// <summary>The segment that continues the outline: on the same tile, or on a neighbouring one.</summary>
        public PerimeterSegment? FindNext(HashSet<PerimeterSegment> outline) => Find(outline, 1, 5);

        /// <summary>
        /// The same search with the turns swapped, so it walks the outline the other way.
        /// </summary>
        public PerimeterSegment? FindPrevious(HashSet<PerimeterSegment> outline) => Find(outline, 5, 1);

        /// <summary>
        /// Sides are numbered 0 to 5 around a tile, so adding 5 modulo 6 means one back. Going on
        /// from side 0, the outline either turns onto side 1 of the same tile or, if that isn't a
        /// border, continues on side 5 of the neighbour across side 1.
        /// </summary>
        private PerimeterSegment? Find(HashSet<PerimeterSegment> outline, int turn, int turnBack)
        {
            var side = (direction + turn) % 6;
            if (outline.Contains(new(tile, side)))
                return new(tile, side);
            var beside = new PerimeterSegment(tile + Utilities.Directions[side], (direction + turnBack) % 6);
            return outline.Contains(beside) ? beside : null;
        }
    }

    public bool isRangeShown => _perimeter != null;

    /// <summary>Shows the outline of the tiles within a range.</summary>
    public void BuildPerimeter(IntVector2 center, int range)
    {
        var segments = FindPerimeter(scene, center, range);
        // Leaves before RemovePerimeter, so an outline that is already shown stays when there is
        // nothing new to draw.
        if (segments.Count == 0 || scene.field.tilePrototype == null)
            return;
        RemovePerimeter();
        _perimeter = new GameObject("Perimeter", scene.field.transform);
        _perimeter.transform.localPosition = new Vector3(0, 0, -0.1f);
        foreach (var (line, isClosed) in JoinSegments(segments))
            DrawLine(line, isClosed);
    }

    private void RemovePerimeter()
    {
        if (_perimeter != null)
            EngineObject.Destroy(_perimeter);
        // isRangeShown depends on this field, so it is cleared together with the object.
        _perimeter = null;
    }

    /// <summary>The edges between the range and the rest of the field; the border of the field itself isn't drawn.</summary>
    internal static List<PerimeterSegment> FindPerimeter(BattleScene scene, IntVector2 center, int range)
    {
        var segments = new List<PerimeterSegment>();
        var utilityMap = scene.AcquireUtilityMap();
        utilityMap.Reach(center, 0);
        // Tiles come out in order of distance. By the time the first tile at full range is taken,
        // all tiles within the range are marked, so its unmarked neighbours are outside.
        while (utilityMap.queue.TryDequeue(out var at))
        {
            var distance = utilityMap[at].value;
            for (var direction = 0; direction < 6; direction++)
            {
                var next = at + Utilities.Directions[direction];
                // Places off the field produce no edge, which leaves gaps in the outline there.
                // Marked tiles belong to the range.
                if (scene.field.GetTileAtIndex(next) is not { } tile || utilityMap.IsMarked(tile))
                    continue;
                // For a range of 2, a tile at distance 1 passes on distance 2, while a tile at
                // distance 2 adds an edge. A range of 0 outlines the centre tile alone.
                if (distance < range)
                    utilityMap.Reach(next, distance + 1);
                else
                    segments.Add(new(at, direction));
            }
        }
        scene.ReleaseUtilityMap(utilityMap);
        return segments;
    }

    /// <summary>Joins the segments into lines; a line that returns to its start is closed.</summary>
    internal static List<(List<PerimeterSegment> Line, bool IsClosed)> JoinSegments(List<PerimeterSegment> segments)
    {
        var lines = new List<(List<PerimeterSegment>, bool)>();
        // Edges leave this set as they join a line, so none is used twice.
        var undrawn = new HashSet<PerimeterSegment>(segments);
        foreach (var segment in segments)
        {
            if (!undrawn.Contains(segment))
                continue;
            var first = segment;
            // Walks back to where an open line begins. In a closed one there is no beginning, and
            // the comparison with the starting segment stops the walk after one round.
            while (first.FindPrevious(undrawn) is { } previous && previous != segment)
                first = previous;
            var line = new List<PerimeterSegment>();
            // Must be found out before the loop below removes the edges, since it looks for the
            // predecessor among them.
            var isClosed = first.FindPrevious(undrawn) is not null;
            // FindNext runs after the removal, so a closed line stops when it gets back to its
            // first edge.
            for (PerimeterSegment? at = first; at is { } next; at = next.FindNext(undrawn))
            {
                line.Add(next);
                undrawn.Remove(next);
            }
            lines.Add((line, isClosed));
        }
        return lines;
    }

    /// <summary>Places dots evenly along the line.</summary>
    private void DrawLine(List<PerimeterSegment> line, bool isClosed)
    {
        var length = line.Sum(segment => scene.field.GetBorderLength(segment.direction));
        var steps = (int)(length / DotDistance);
        // A length of 130 gives 6 steps of about 21.7. An open line gets 7 dots, including one at
        // each end; a closed one gets 6, as a seventh would land on the first.
        var dots = isClosed ? steps : steps + 1;
        var (index, way) = (0, 0f);
        for (var i = 0; i < dots; i++)
        {
            // way is the distance from the start of the current segment, so each segment passed is
            // subtracted. The index stops at the last segment even if rounding carries way beyond
            // it.
            while (index < line.Count - 1 && way > scene.field.GetBorderLength(line[index].direction))
                way -= scene.field.GetBorderLength(line[index++].direction);
            DrawDot(line[index], way);
            // Keeps the divisor above zero for lines shorter than DotDistance; an open one gets a
            // single dot, a closed one none.
            way += length / Math.Max(1, steps);
        }
    }

    private void DrawDot(PerimeterSegment segment, float way)
    {
        var field = scene.field;
        field.GetBorderLine(segment.direction, out var from, out var to);
        // Capped so that a rounding error can't push the last dot past the end of its edge.
        var share = Math.Min(1, way / field.GetBorderLength(segment.direction));
        var place = field.GetPositionAtIndex(segment.tile) + new Vector3(Vector2.Lerp(from, to, share), 0);
        var dot = new GameObject("Dot", _perimeter!.transform);
        // The place is computed in world coordinates, while the dot's parent hangs below the
        // field, so the field's position is subtracted.
        dot.transform.localPosition = (place - field.transform.position) with { Z = 0 };
        dot.AddComponent<QvSprite>(sprite =>
        {
            sprite.spriteBundle = field.tilePrototype!.GetComponent<QvSprite>()?.spriteBundle;
            sprite.startSprite = "dot";
            sprite.color = dotColor;
            sprite.startOpacity = 0.8f;
        });
    }
}
