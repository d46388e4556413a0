namespace Hexbanner;

// Path lengths on the field. They are always found by a breadth-first search, never by a formula. Neighbours are visited in the
// order of Utilities.Directions and ties go to the first one: both devices of a duel must find the same paths.
public sealed partial class BattleScene
{
    /// <summary>The distance to a tile that can't be reached.</summary>
    public const int Unreachable = int.MaxValue;

    private readonly Stack<UtilityMap> _utilityMaps = new();

    // Cached searches by kind of movement and number of the start tile. Row 0 is for searches that ignore obstacles.
    private DistanceMap?[,] _distanceMaps = new DistanceMap?[0, 0];
    private DistanceMap? _distancesAround;

    /// <summary>
    /// Takes a reusable buffer for one search. Return it with <see cref="ReleaseUtilityMap"/>, even after an exception.
    /// </summary>
    public UtilityMap AcquireUtilityMap() =>
        _utilityMaps.TryPop(out var pooled) ? pooled : new UtilityMap(mapWidth, mapHeight);

    public void ReleaseUtilityMap(UtilityMap utilityMap)
    {
        utilityMap.Clear();
        _utilityMaps.Push(utilityMap);
    }

    /// <summary>
    /// The distances from a tile, over all tiles or over those that a stack can cross. The search is cached until something on
    /// the field changes.
    /// </summary>
    public DistanceMap GetDistances(FieldTile start, CreatureStack? walker = null)
    {
        var kind = walker == null ? 0 : 1 + (int)walker.creature.moveType;
        ref var distances = ref _distanceMaps[kind, start.number];
        // Searches that ignore obstacles never become outdated.
        if (distances is not null && (kind == 0 || distances.version == field.version))
            return distances;
        distances ??= new DistanceMap(field);
        distances.Search(start, walker, null);
        distances.version = field.version;
        return distances;
    }

    /// <summary>The distances for a stack that can't enter one of the tiles. Valid until the next call.</summary>
    public DistanceMap GetDistancesAround(FieldTile closed, CreatureStack walker)
    {
        _distancesAround ??= new DistanceMap(field);
        _distancesAround.Search(walker.tile, walker, closed);
        return _distancesAround;
    }

    /// <summary>Fills a map with the number of steps from a tile, -1 where no path leads.</summary>
    public void MarkDistance(UtilityMap utilityMap, int x, int y, CreatureStack? stack)
    {
        var distances = GetDistances(field.GetTileAtIndex(x, y)!, stack);
        utilityMap.queue.Clear();
        foreach (var tile in field)
        {
            ref var cell = ref utilityMap[tile];
            cell.marked = distances.CanReach(tile);
            cell.value = cell.marked ? distances.GetSteps(tile) : -1;
        }
    }

    /// <summary>
    /// The number of steps from one tile to another; with a stack, over tiles that its creature can cross. The target itself may
    /// be occupied.
    /// </summary>
    public int GetDistance(FieldTile from, FieldTile to, CreatureStack? stack = null) =>
        stack == null ? GetDistances(from).GetSteps(to) : FindPath(from, to, stack, out _);

    public int GetDistance(IntVector2 a, IntVector2 b, CreatureStack? stack = null) =>
        GetDistance(a.x, a.y, b.x, b.y, stack);

    public int GetDistance(int x0, int y0, int x1, int y1, CreatureStack? stack = null) =>
        GetDistance(x0, y0, x1, y1, out _, out _, null, stack);

    /// <summary>Also appends the path: the target first, without the start.</summary>
    public int GetDistance(IntVector2 a, IntVector2 b, List<IntVector2>? path, CreatureStack? stack) =>
        GetDistance(a.x, a.y, b.x, b.y, out _, out _, path, stack);

    /// <summary>Also returns the last tile before the target.</summary>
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
        if ((x0, y0) == (x1, y1))
            return 0;
        if (field.GetTileAtIndex(x0, y0) is not { } start || field.GetTileAtIndex(x1, y1) is not { } target)
            return Unreachable;
        var distance = FindPath(start, target, stack, out var before);
        if (before is null)
            return distance;
        (xBefore, yBefore) = (before.tileX, before.tileY);
        if (path is not null)
            for (var (at, steps) = (target, distance); steps > 0; at = StepBack(GetDistances(start, stack), at, --steps))
                path.Add(at.index);
        return distance;
    }

    /// <summary>
    /// Also returns the tile <paramref name="trimDistance"/> steps along the path; a negative number counts back from the target.
    /// </summary>
    public int GetDistance(
        int x0, int y0, int x1, int y1, int trimDistance, out int xTrimmed, out int yTrimmed, CreatureStack? stack)
    {
        var path = new List<IntVector2>();
        var distance = GetDistance(x0, y0, x1, y1, out _, out _, path, stack);
        var kept = trimDistance < 0 ? trimDistance + path.Count : trimDistance;
        var end = path.Count == 0 || kept <= 0 ? new IntVector2(x0, y0) : path[Math.Max(0, path.Count - kept)];
        xTrimmed = end.x;
        yTrimmed = end.y;
        return distance;
    }

    /// <summary>
    /// The number of steps to the target, and the last tile before it, on which the stack must be able to stand.
    /// </summary>
    private int FindPath(FieldTile start, FieldTile target, CreatureStack? stack, out FieldTile? before)
    {
        before = null;
        if (start == target)
            return 0;
        var distances = GetDistances(start, stack);
        before = distances.GetEntrance(target);
        return before is null ? Unreachable : distances.GetSteps(before) + 1;
    }

    /// <summary>The first neighbour that is this number of steps away from the start.</summary>
    private static FieldTile StepBack(DistanceMap distances, FieldTile from, int steps)
    {
        foreach (var next in from)
            if (distances.GetSteps(next) == steps)
                return next;
        return from;
    }
}
