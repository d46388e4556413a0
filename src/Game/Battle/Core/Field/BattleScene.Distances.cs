namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>The distance to a tile that can't be reached.</summary>
    public const int Unreachable = int.MaxValue;

    /// <summary>Scratch paper for one search. Give it back with <see cref="ReleaseUtilityMap"/>, whatever happens.</summary>
    public UtilityMap AcquireUtilityMap() => throw new NotImplementedException();

    public void ReleaseUtilityMap(UtilityMap utilityMap) => throw new NotImplementedException();

    /// <summary>Fills a map with the steps from a place, -1 where none lead.</summary>
    public void MarkDistance(UtilityMap utilityMap, int x, int y, CreatureStack? stack) =>
        throw new NotImplementedException();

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
        int x0, int y0, int x1, int y1, out int xBefore, out int yBefore, List<IntVector2>? path, CreatureStack? stack) =>
        throw new NotImplementedException();

    /// <summary>
    /// Also gives the tile that lies <paramref name="trimDistance"/> steps along the way; a negative number
    /// counts back from the target.
    /// </summary>
    public int GetDistance(
        int x0, int y0, int x1, int y1, int trimDistance, out int xTrimmed, out int yTrimmed, CreatureStack? stack) =>
        throw new NotImplementedException();
}
