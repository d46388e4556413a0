/*
 * Checks the path search of the scene and what is built on it: distances, trimmed paths and the
 * map of possible actions. Without a stack as an argument, a search ignores who stands in the way;
 * with one, the stack's way of moving decides what blocks it. Tests place blockers step by step
 * and search again after each change. The rows of the field are skewed, so a step may change both
 * coordinates at once.
 */
namespace Hexbanner.Tests;

public class DistanceTests : BattleTest
{
    /// <summary>
    /// (1, 1) is a neighbour of (0, 0), but (0, 1) isn't one of (1, 0), which is why that way takes
    /// 2 steps. To (4, 3) it takes three diagonal steps and one sideways. A place is at distance 0
    /// from itself even if it can't be reached from the field.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0, 0)]
    [InlineData(0, 0, 1, 1, 1)]
    [InlineData(1, 0, 0, 1, 2)]
    [InlineData(0, 0, 4, 3, 4)]
    [InlineData(9, 9, 9, 9, 0)]
    [InlineData(0, 0, 9, 9, BattleScene.Unreachable)]
    public void DistancesAreCountedInSteps(int x0, int y0, int x1, int y1, int expected) =>
        Assert.Equal(expected, scene.GetDistance(x0, y0, x1, y1));

    [Fact]
    public void AWalkingStackNeedsAFreeTileNextToItsTarget()
    {
        var walker = Stack(0, 0);
        var enemy = Stack(2, 0);
        // The distance includes the step onto the enemy's tile, while the out value is the tile
        // before it, where the walker would stop.
        Assert.Equal(2, scene.GetDistance(walker.tile.index, enemy.tile.index, out var before, walker));
        Assert.Equal(new IntVector2(1, 0), before);
        Stack(1, 0);
        // With (1, 0) taken, the way leads over (1, 1) and (2, 1).
        Assert.Equal(3, scene.GetDistance(walker.tile, enemy.tile, walker));
        Stack(0, 1);
        Stack(1, 1);
        // The corner (0, 0) has three neighbours, and now all are occupied.
        Assert.Equal(BattleScene.Unreachable, scene.GetDistance(walker.tile, enemy.tile, walker));
        Assert.Equal(2, scene.GetDistance(walker.tile, enemy.tile));
        // The target itself may be occupied, so an adjacent stack is one step away even for an
        // enclosed walker.
        Assert.Equal(1, scene.GetDistance(walker.tile, Tile(1, 0), walker));
    }

    [Fact]
    public void MovementTypesCrossDifferentObstacles()
    {
        var flier = Stack(0, 0, moveType: MoveType.Fly);
        Stack(0, 1);
        Stack(1, 1);
        // The two stacks leave (1, 0) as the way out of the corner, so each result below depends
        // on what stands there. An obstacle doesn't stop a flier, a stack does unless it is
        // flyable, and a teleporting stack passes either way.
        Put<Obstacle>(1, 0);
        Assert.Equal(3, scene.GetDistance(flier.tile, Tile(3, 0), flier));
        var stone = Stack(1, 0);
        Assert.Equal(BattleScene.Unreachable, scene.GetDistance(flier.tile, Tile(3, 0), flier));
        stone.isFlyable = true;
        Assert.Equal(3, scene.GetDistance(flier.tile, Tile(3, 0), flier));
        stone.isFlyable = false;
        flier.creature.moveType = MoveType.Teleport;
        Assert.Equal(3, scene.GetDistance(flier.tile, Tile(3, 0), flier));
    }

    [Fact]
    public void AmongEqualPathsTheFirstDirectionWins()
    {
        // On the way back from (2, 1), both (1, 1) and (1, 0) are one step from the start; the left one comes first.
        var path = new List<IntVector2>();
        Assert.Equal(2, scene.GetDistance(new(0, 0), new(2, 1), path, null));
        // The path is listed from the target backwards and leaves out the start.
        Assert.Equal([new(2, 1), new(1, 1)], path);
    }

    [Theory]
    [InlineData(2, 2, 0)]
    [InlineData(-1, 2, 0)]
    [InlineData(0, 0, 0)]
    [InlineData(-7, 0, 0)]
    [InlineData(9, 3, 0)]
    public void APathCanBeTrimmedToTheAvailableSteps(int trim, int x, int y)
    {
        // A positive trim is the number of steps to keep, a negative one the number to drop from
        // the end: of 3 steps, both 2 and -1 leave (2, 0). Values beyond the length are clamped to
        // the start or the target. The returned distance remains that of the whole path.
        Assert.Equal(3, scene.GetDistance(0, 0, 3, 0, trim, out var trimmedX, out var trimmedY, null));
        Assert.Equal((x, y), (trimmedX, trimmedY));
    }

    [Fact]
    public void TheActionMapContainsAllPossibleMoves()
    {
        scene.currentStack = Stack(0, 0);
        Stack(1, 1);
        Put<FieldChest>(0, 1);
        Put<Loot>(2, 0);
        scene.CalculateActionMap(2);
        scene.CalculateActionMapOther(2);
        (int X, int Y, BattleTileType Type, int Value)[] expected =
        [
            (0, 0, BattleTileType.Self, 0),
            (1, 0, BattleTileType.Move, 1),
            (0, 1, BattleTileType.Activate, -1),
            (1, 1, BattleTileType.None, -1),
            (2, 1, BattleTileType.MoveLast, 2),
            (2, 0, BattleTileType.MoveActivate, 2),
            (3, 0, BattleTileType.None, 3),
        ];
        // Tiles that can't be entered have the value -1. (3, 0) has its distance of 3 but no type,
        // because it lies beyond the 2 steps available.
        foreach (var (x, y, type, value) in expected)
            Assert.Equal((x, y, type, value), (x, y, scene.map[x, y].type, scene.map[x, y].value));

        var (toX, toY) = (3, 1);
        // The way to (3, 1) takes 3 steps, so the target is changed in place to the tile reached
        // after 2.
        Assert.Equal(2, scene.TrimPath(scene.currentStack, ref toX, ref toY, 2));
        Assert.Equal((2, 1), (toX, toY));
        toX = 0;
        toY = 1;
        // The chest's tile can't be entered, so no path exists to be trimmed.
        Assert.Equal(-1, scene.TrimPath(scene.currentStack, ref toX, ref toY, 2));
    }

    /// <summary>Neither on loot nor on a trap that looks like a free tile.</summary>
    [Fact]
    public void AStackCannotStopBelowAFlyingOneThatHoversOverAnObject()
    {
        scene.currentStack = Stack(0, 0, moveType: MoveType.Fly);
        scene.currentPlayer = Side(PlayerSide.Player);
        Put<Trap>(1, 0, trap => trap.gameObject.name = "FireTrap");
        Put<Loot>(0, 1);
        scene.CalculateActionMap(2);
        Assert.Equal((BattleTileType.Move, BattleTileType.MoveActivate), (scene.map[1, 0].type, scene.map[0, 1].type));
        // A flyable stack lets the flier pass, but its tile is still taken, so it must not be
        // offered as a place to stop.
        Stack(1, 0, moveType: MoveType.Fly).isFlyable = true;
        Stack(0, 1, moveType: MoveType.Fly).isFlyable = true;
        scene.CalculateActionMap(2);
        Assert.Equal((BattleTileType.None, BattleTileType.None), (scene.map[1, 0].type, scene.map[0, 1].type));
    }

    [Fact]
    public void PathSearchesDoNotAllocate()
    {
        var walker = Stack(0, 0);
        // One search runs before the measurement, so that allocations made once on first use
        // aren't counted.
        scene.GetDistance(walker.tile, Tile(4, 3), walker);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            scene.GetDistance(walker.tile, Tile(4, 3), walker);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }
}
