namespace Hexbanner;

// Distances are steps over tiles that exist, never a formula. Neighbours are always visited in the order of
// Utilities.Directions, and the first one wins every tie: two devices must find the same ways.
public sealed partial class BattleScene
{
    /// <summary>The distance to a tile that can't be reached.</summary>
    public const int Unreachable = int.MaxValue;

    private readonly Stack<UtilityMap> _utilityMaps = new();

    /// <summary>Scratch paper for one search. Give it back with <see cref="ReleaseUtilityMap"/>, whatever happens.</summary>
    public UtilityMap AcquireUtilityMap() =>
        _utilityMaps.TryPop(out var pooled) ? pooled : new UtilityMap(mapWidth, mapHeight);

    public void ReleaseUtilityMap(UtilityMap utilityMap)
    {
        utilityMap.Clear();
        _utilityMaps.Push(utilityMap);
    }

    /// <summary>Fills a map with the steps from a place, -1 where none lead.</summary>
    public void MarkDistance(UtilityMap utilityMap, int x, int y, CreatureStack? stack)
    {
        var cells = utilityMap.map;
        for (var i = 0; i < mapWidth; i++)
            for (var j = 0; j < mapHeight; j++)
                (cells[i, j].marked, cells[i, j].value) = (false, -1);
        utilityMap.queue.Clear();
        utilityMap.Reach(new IntVector2(x, y), 0);
        while (utilityMap.queue.TryDequeue(out var at))
        {
            var steps = cells[at.x, at.y].value + 1;
            foreach (var direction in Utilities.Directions)
            {
                var next = at + direction;
                if (field.GetTileAtIndex(next) is { } tile && !cells[next.x, next.y].marked && CanCross(stack, tile))
                    utilityMap.Reach(next, steps);
            }
        }
    }

    private static bool CanCross(CreatureStack? stack, FieldTile tile) =>
        stack == null || stack.creature.CanPassThroughTile(tile);

    /// <summary>
    /// Steps from one tile to another; with a stack, over tiles that its creature can cross. The target
    /// itself may be occupied.
    /// </summary>
    public int GetDistance(IntVector2 a, IntVector2 b, CreatureStack? stack = null) =>
        GetDistance(a.x, a.y, b.x, b.y, stack);

    public int GetDistance(FieldTile from, FieldTile to, CreatureStack? stack = null) =>
        GetDistance(from.index, to.index, stack);

    public int GetDistance(int x0, int y0, int x1, int y1, CreatureStack? stack = null) =>
        GetDistance(x0, y0, x1, y1, out _, out _, null, stack);

    /// <summary>Also appends the way: the target first, the start left out.</summary>
    public int GetDistance(IntVector2 a, IntVector2 b, List<IntVector2>? path, CreatureStack? stack) =>
        GetDistance(a.x, a.y, b.x, b.y, out _, out _, path, stack);

    /// <summary>Also gives the tile from which the target is entered.</summary>
    public int GetDistance(IntVector2 a, IntVector2 b, out IntVector2 before, CreatureStack? stack)
    {
        var distance = GetDistance(a.x, a.y, b.x, b.y, out var x, out var y, null, stack);
        before = new IntVector2(x, y);
        return distance;
    }

    public int GetDistance(
        int x0, int y0, int x1, int y1, out int xBefore, out int yBefore, List<IntVector2>? path, CreatureStack? stack)
    {
        (xBefore, yBefore) = (x0, y0);
        var (start, target) = (new IntVector2(x0, y0), new IntVector2(x1, y1));
        if (start == target)
            return 0;
        var utilityMap = AcquireUtilityMap();
        var distance = Search(utilityMap, start, target, stack, out var before);
        if (distance != Unreachable)
        {
            (xBefore, yBefore) = (before.x, before.y);
            var at = target;
            for (var steps = distance; path is not null && steps > 0; steps--)
            {
                path.Add(at);
                at = StepBack(utilityMap, at, steps - 1);
            }
        }
        ReleaseUtilityMap(utilityMap);
        return distance;
    }

    /// <summary>
    /// Also gives the tile that lies <paramref name="trimDistance"/> steps along the way; a negative number
    /// counts back from the target.
    /// </summary>
    public int GetDistance(
        int x0, int y0, int x1, int y1, int trimDistance, out int xTrimmed, out int yTrimmed, CreatureStack? stack)
    {
        (xTrimmed, yTrimmed) = (x0, y0);
        var (start, target) = (new IntVector2(x0, y0), new IntVector2(x1, y1));
        if (start == target)
            return 0;
        var utilityMap = AcquireUtilityMap();
        var distance = Search(utilityMap, start, target, stack, out _);
        var kept = trimDistance < 0 ? trimDistance + distance : trimDistance;
        if (distance != Unreachable && kept > 0)
        {
            var at = target;
            for (var steps = distance; steps > kept; steps--)
                at = StepBack(utilityMap, at, steps - 1);
            (xTrimmed, yTrimmed) = (at.x, at.y);
        }
        ReleaseUtilityMap(utilityMap);
        return distance;
    }

    /// <summary>Walks outwards until a tile is found from which the stack can enter the target.</summary>
    private int Search(
        UtilityMap utilityMap, IntVector2 start, IntVector2 target, CreatureStack? stack, out IntVector2 before)
    {
        var cells = utilityMap.map;
        utilityMap.Reach(start, 0);
        while (utilityMap.queue.TryDequeue(out before))
        {
            var steps = cells[before.x, before.y].value + 1;
            foreach (var direction in Utilities.Directions)
            {
                var next = before + direction;
                if (field.GetTileAtIndex(next) is not { } tile)
                    continue;
                // The last tile before the target must be one where the stack can stand.
                if (next == target
                    && (stack == null || steps == 1 || field.GetTileAtIndex(before)!.IsFreeForObject(null)))
                    return steps;
                if (!cells[next.x, next.y].marked && CanCross(stack, tile))
                    utilityMap.Reach(next, steps);
            }
        }
        return Unreachable;
    }

    /// <summary>The first neighbour that the search reached after this number of steps.</summary>
    private IntVector2 StepBack(UtilityMap utilityMap, IntVector2 from, int steps)
    {
        foreach (var direction in Utilities.Directions)
        {
            var next = from + direction;
            if (field.GetTileAtIndex(next) is not null
                && utilityMap.map[next.x, next.y] is { marked: true } cell && cell.value == steps)
                return next;
        }
        return from;
    }
}
