/*
 * Checks the grid of tiles: which indices exist, how they correspond to positions, and what may
 * share a tile. The tests of the geometry create a grid of their own, mostly with MakeField, while
 * the others use the field of the base class. Several tests attach pieces and then look at both
 * the tile and the piece, because each refers to the other and the two must stay in agreement.
 */
namespace Hexbanner.Tests;

public class FieldTests : BattleTest
{
    private Field MakeField(int rows, int columns) => new GameObject("Other").AddComponent<Field>(made =>
    {
        made.rows = rows;
        made.columns = columns;
        made.tileWidth = 101;
        made.tileHeight = 84;
        made.tileThickness = 43;
    });

    [Fact]
    public void OddAndEvenRowsAreOffsetByHalfATile()
    {
        var grid = MakeField(5, 9);
        // The x index is skewed, so its range is wider than the 9 columns: row 0 begins at 0, but
        // row 4 at 2.
        Assert.Equal((11, 5), (grid.tilesWidth, grid.tilesHeight));
        (int First, int Last)[] expected = [(0, 7), (0, 8), (1, 8), (1, 9), (2, 9)];
        // Even rows have 8 tiles and odd ones 9. The inner loop also asks for indices outside the
        // grid on both sides, which must give null.
        for (var y = 0; y < 5; y++)
            for (var x = -1; x <= 11; x++)
                Assert.Equal(
                    expected[y].First <= x && x <= expected[y].Last, grid.GetTileAtIndex(x, y) is not null);
    }

    [Fact]
    public void EveryPointInsideATileIsMappedToIt()
    {
        var grid = MakeField(7, 8);
        foreach (var tile in grid)
        {
            var centre = tile.transform.position;
            // The middle of a side is moved a tenth inwards, where it must belong to this tile,
            // and a tenth outwards, where it must belong to the neighbour. This needs border lines
            // and directions in the same order. At the edge of the grid both lookups give null,
            // which also counts as the same.
            for (var direction = 0; direction < 6; direction++)
            {
                grid.GetBorderLine(direction, out var a, out var b);
                var (inner, outer) = ((a + b) / 2 * 0.9f, (a + b) / 2 * 1.1f);
                Assert.Same(tile, grid.GetTileAtPosition(centre.X + inner.X, centre.Y + inner.Y));
                Assert.Same(
                    grid.GetTileAtIndex(tile.index + Utilities.Directions[direction]),
                    grid.GetTileAtPosition(centre.X + outer.X, centre.Y + outer.Y));
            }
        }
    }

    [Fact]
    public void TilePositionsAreIntegersAndLowerRowsAreInFront()
    {
        var grid = MakeField(2, 2);
        // The lower row is half of (84 + 43) / 2 below the centre: at -31.75. Halves are rounded to the even number.
        Assert.Equal(new Vector3(0, -32, 110 + 10 - 10), grid.GetPositionAtIndex(0, 0));
        // The upper row has two tiles, half of 101 to the left and right of the centre: -50.5 and
        // 50.5 become -50 and 50. Its greater depth puts it behind the lower row.
        Assert.Equal(new Vector3(-50, 32, 120), grid.GetPositionAtIndex(0, 1));
        Assert.Equal(new Vector3(50, 32, 120), grid.GetPositionAtIndex(1, 1));
    }

    [Fact]
    public void ExistingTilesAreRegisteredAndDuplicatesDestroyed()
    {
        var root = new GameObject("Arena");
        // The arena stays inactive until the tiles have their indices and the field its size, so
        // that nothing starts with unfinished values.
        root.SetActive(false);
        FieldTile Make(int x, int y)
        {
            var tile = new GameObject("Tile", root.transform).AddComponent<FieldTile>();
            tile.tileX = x;
            tile.tileY = y;
            return tile;
        }
        var (first, second, outside) = (Make(1, 0), Make(1, 0), Make(0, 9));
        var grid = root.AddComponent<Field>(made =>
        {
            made.rows = 3;
            made.columns = 3;
            made.pregenerated = true;
        });
        root.SetActive(true);
        Run(1);
        Assert.Same(first, grid.GetTileAtIndex(1, 0));
        // The gap isn't filled with a new tile, since the field is marked as pregenerated.
        Assert.Null(grid.GetTileAtIndex(0, 0));
        // The comparison with == is needed here: it treats destroyed objects as null, although the
        // references themselves aren't.
        Assert.True(second == null && outside == null);
    }

    /// <summary>Whether a stack may stop on a tile with the object, cross it on foot, and be joined by a trap.</summary>
    [Theory]
    [InlineData(typeof(Obstacle), false, false, false)]
    [InlineData(typeof(FieldChest), false, false, false)]
    [InlineData(typeof(Loot), true, true, false)]
    [InlineData(typeof(Trap), true, true, true)]
    [InlineData(typeof(JungleTrap), true, true, false)]
    [InlineData(typeof(PlaceablePoison), true, true, false)]
    public void ObjectsDefineWhatMayShareTheirTile(Type type, bool canStop, bool canCross, bool takesTrap)
    {
        var placeable = (Placeable)new GameObject("Object").AddComponent(type);
        field.AssignPlaceable(placeable, Tile(1, 1));
        Assert.Equal(canStop, Tile(1, 1).IsFreeForCreature(null));
        Assert.Equal(canCross, Tile(1, 1).isPassableThrough2);
        // A trap that is accepted replaces the object on the tile, so the same flag tells below
        // whether the old object was destroyed.
        Assert.Equal(takesTrap, scene.PlaceObject(new GameObject("New").AddComponent<Trap>(), Tile(1, 1)));
        Run(1);
        Assert.Equal(takesTrap, placeable == null);
    }

    [Fact]
    public void ALargeObjectIsRemovedFromAllItsTiles()
    {
        // Additional tiles are offsets from the main one: (1, 0) leads to (2, 1), and (0, 9) leads
        // out of the field and is left out.
        var trap = Put<Trap>(1, 1, made => made.additionalTiles = [new(1, 0), new(0, 9)]);
        Assert.Equal([Tile(1, 1), Tile(2, 1)], trap.tiles);
        // The new trap takes over one of the two tiles, and the large one must disappear from the
        // other as well.
        Put<Trap>(2, 1);
        Assert.Empty(Tile(1, 1).placeables);
        Assert.Single(Tile(2, 1).placeables);
    }

    [Fact]
    public void ATileIsFreeForTheStackThatOccupiesIt()
    {
        var stack = Stack(1, 1);
        Assert.True(Tile(1, 1).IsFreeFor(stack));
        Assert.False(Tile(1, 1).IsFreeFor(Stack(2, 1)));
        // Attaching a stack elsewhere also clears the tile it leaves.
        Tile(1, 2).AttachStack(stack);
        Assert.Null(Tile(1, 1).creature);
        Assert.Same(Tile(1, 2), stack.tile);
    }

    [Fact]
    public void TwoStacksCanSwapTiles()
    {
        var (one, other) = (Stack(1, 1), Stack(2, 1));
        Tile(2, 1).AttachStack(one);
        // At this point the other stack still refers to (2, 1), which already holds the first one.
        // Leaving it must not clear the tile for its new owner.
        Tile(1, 1).AttachStack(other);
        Assert.Equal((other, one), (Tile(1, 1).creature, Tile(2, 1).creature));
    }

    [Fact]
    public void IndicatorsOfATileAreStacked()
    {
        field.indicatorYStep = 24;
        float Add(out FieldTileIndicator made)
        {
            made = new GameObject("Number").AddComponent<FieldTileIndicator>();
            Tile(1, 1).AddIndicator(made, 100);
            return made.transform.position.Y - Tile(1, 1).transform.position.Y;
        }
        Assert.Equal(100, Add(out var first));
        Assert.Equal(124, Add(out _));
        // Releasing the first indicator frees the lowest place. The next one takes it at 100, and
        // the one after that goes to 100 + 2 * 24 = 148, because 124 is still in use.
        first.ReleaseAnimation();
        Assert.Equal(100, Add(out _));
        Assert.Equal(148, Add(out _));
    }
}
