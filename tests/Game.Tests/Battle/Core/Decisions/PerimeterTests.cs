/*
 * Replaces the scene's field with a larger one, finds the border segments of a range and checks
 * that they join into a single line of the expected length.
 */
namespace Hexbanner.Tests;

public class PerimeterTests : BattleTest
{
    /// <summary>The outline is open where the range ends at the edge of the field.</summary>
    [Theory]
    [InlineData(4, 3, 1, 18, true)]
    [InlineData(0, 0, 1, 6, false)]
    public void TheOutlineEnclosesTheRange(int x, int y, int range, int sides, bool isClosed)
    {
        scene.field = new GameObject("Large").AddComponent<Field>(made =>
        {
            made.rows = 7;
            made.columns = 8;
            made.tileWidth = 112;
            made.tileHeight = 84;
            made.tileThickness = 44;
        });
        scene.AllocateMaps();
        // Seven tiles have 42 sides, of which 24 touch each other, leaving 18. From the corner (0,
        // 0) four tiles are in range, and 6 of their sides face other tiles of the field.
        var segments = WaitingForPlayerActionState.FindPerimeter(scene, new IntVector2(x, y), range);
        var line = Assert.Single(WaitingForPlayerActionState.JoinSegments(segments));
        Assert.Equal((sides, isClosed), (line.Line.Count, line.IsClosed));
    }
}
