/*
 * Checks where things are placed: children in a horizontal row, objects anchored to a screen edge,
 * and the points where rays leave a rectangle. Row builds real sprites of known widths, so that
 * the layout measures them as it would in the game. The expected positions can be worked out by
 * hand from those widths and the camera's aspect.
 */
namespace Hexbanner.Tests;

public class LayoutTests : GameTest
{
    private static QvHorizontalLayout Row(params float[] widths)
    {
        var row = new GameObject("row").AddComponent<QvHorizontalLayout>();
        foreach (var width in widths)
        {
            var sprite = new QvSpriteInfo { spriteArea = new Rect(0, 0, width, 10) };
            var atlas = TestSprites.Atlas([TestSprites.Animation("a")], [sprite]);
            new GameObject("child", row.transform).AddComponent<QvSprite>(
                it => (it.spriteBundle, it.startSprite) = (new QvSpriteBundle { atlases = [atlas] }, "a"));
        }
        return row;
    }

    /// <summary>
    /// With gaps of 5 the row is 10 + 5 + 20 + 5 + 30 = 70 wide and its children begin at 0, 15 and
    /// 40. The anchor shifts them all by its share of 70, so -0.5 gives -35.
    /// </summary>
    [Theory]
    [InlineData(0, new float[] { 0, 15, 40 })]
    [InlineData(-0.5f, new float[] { -35, -20, 5 })]
    [InlineData(-1, new float[] { -70, -55, -30 })]
    public void ARowIsAlignedToItsAnchor(float anchor, float[] places)
    {
        var row = Row(10, 20, 30);
        row.Layout([5, 5], anchor);
        Assert.Equal(places, Enumerable.Range(0, 3).Select(i => row.transform.GetChild(i).position.X));
        // Snapshot reads the gaps back from the placed children.
        Assert.Equal([5, 5], row.Snapshot()!);
    }

    [Fact]
    public void AnchorsKeepTheirDistanceToTheEdge()
    {
        var camera = TestSprites.Camera();
        // An aspect of 4/3 gives half a width of 512 for half a height of 384. Here it is 612, so
        // each side edge moves out by 100 and takes its objects from 200 to 100 or 300.
        camera.aspect = (512f + 100) / 384;
        Vector3 Anchored(QvAnchorHorizontal horizontal, out QvAnchor anchor)
        {
            var at = new GameObject("anchored");
            at.transform.localPosition = new Vector3(200, 50, 7);
            anchor = at.AddComponent<QvAnchor>(it => it.horizontal = horizontal);
            return at.transform.position;
        }
        Assert.Equal(100, Anchored(QvAnchorHorizontal.Left, out _).X, 3);
        Assert.Equal(new Vector3(200, 50, 7), Anchored(QvAnchorHorizontal.None, out _));
        Assert.Equal(300, Anchored(QvAnchorHorizontal.Right, out var right).X, 3);
        camera.aspect = 4f / 3;
        Run(2);
        Assert.Equal(200, right.transform.position.X, 3);
    }

    [Fact]
    public void RaysIntersectTheEdgesOfARectangle()
    {
        var area = new Rect(0, 0, 10, 10);
        Assert.True(QvGeometry.IntersectRayRect2D(new(5, 5), new(1, 1), area, out var t, out var side));
        // The ray leaves through the corner (10, 10), where two sides tie, and the right one is
        // reported.
        Assert.Equal((5f, QvRectSide.Right), (t, side));
        Assert.False(QvGeometry.IntersectRayRect2D(new(20, 20), new(1, 0), area, out _));
        Assert.False(QvGeometry.IntersectRays2D(new(0, 0), new(1, 0), new(0, 1), new(2, 0), out _, out _));
    }
}
