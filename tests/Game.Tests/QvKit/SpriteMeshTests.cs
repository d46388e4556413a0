/*
 * Checks the geometry that QvSpriteMesh builds from atlas data: nine-slice columns, scaled and
 * mirrored areas, and the rebuilding of an existing mesh. Sprites are described by hand-made
 * atlases, turned into a mesh in the constructor or by AdjustSprite, and compared by vertices,
 * bounds and triangle indices. No frames have to be run, as the mesh is ready after the call.
 */
namespace Hexbanner.Tests;

public class SpriteMeshTests : GameTest
{
    /// <summary>
    /// nineSlice = 1 refers to the first entry of spriteNineSlice, so these numbers count from one.
    /// </summary>
    private static QvSpriteAtlas Sliced(Rect area, Padding padding, Padding trim = default) => new()
    {
        sprites = [new QvSpriteInfo { spriteArea = area, uvArea = new Rect(0, 0, 1, 1), nineSlice = 1 }],
        spriteNineSlice = [new QvSpriteNineSliceInfo { padding = padding, trim = trim }],
    };

    /// <summary>
    /// The sprite is 40 wide. At scale 2 it becomes 80, with the borders of 10 ending at 10 and 70.
    /// At 0.25 it is 10, too narrow for both borders, so each gets 5. With trim -5 the frame runs
    /// from 5 to 35, scaled by 3 from 15 to 105, and the unscaled shadow widens that to 10 and 110.
    /// </summary>
    [Theory]
    [InlineData(2f, 10, 0, new float[] { 0, 10, 70, 80 })] // the middle stretches
    [InlineData(0.25f, 10, 0, new float[] { 0, 5, 5, 10 })] // the borders shrink
    [InlineData(2f, 0, 0, new float[] { 0, 0, 80, 80 })] // without borders everything stretches
    [InlineData(3f, 10, -5, new float[] { 10, 20, 100, 110 })] // a shadow of 5 around a frame of 30
    public void NineSliceBordersAreNotScaled(float scale, float border, float trim, float[] columns)
    {
        var atlas = Sliced(
            new Rect(0, 0, 40, 40), new Padding(10, border, 10, border), new Padding(0, trim, 0, trim));
        var mesh = new QvSpriteMesh(atlas.sprites[0], atlas, new Vector2(scale, 1), Vector2.Zero, Color.white).mesh!;
        // The first four vertices form one row of the 4 by 4 grid. Its nine cells of two triangles
        // need 54 indices, even where a column has no width.
        Assert.Equal(columns, mesh.vertices.Take(4).Select(vertex => vertex.X));
        Assert.Equal(54, mesh.GetTriangles().Length);
    }

    /// <summary>
    /// In the first case left is -10 * 2 + 1 = -19 and bottom is -5 + 1 = -4. In the mirrored case
    /// the old right edge becomes the left one, and the width stays positive.
    /// </summary>
    [Theory]
    [InlineData(2, 1, 1, 1, -19, -4, 40, 10)]
    [InlineData(-1, 1, 0, 0, -10, -5, 20, 10)]
    [InlineData(1, 1, 3, 4, -7, -1, 20, 10)]
    public void TheSpriteAreaMatchesTheMesh(
        float scaleX, float scaleY, float x, float y, float left, float bottom, float width, float height)
    {
        var atlas = new QvSpriteAtlas { sprites = [new QvSpriteInfo { spriteArea = new Rect(-10, -5, 20, 10) }] };
        var (scale, shift) = (new Vector2(scaleX, scaleY), new Vector2(x, y));
        var area = QvSpriteMesh.CalculateSpriteArea(atlas.sprites[0], atlas, scale, shift);
        Assert.Equal(new Rect(left, bottom, width, height), area);
        var bounds = new QvSpriteMesh(atlas.sprites[0], atlas, scale, shift, Color.white).mesh!.bounds;
        Assert.Equal((area.xMin, area.yMax), (bounds.min.X, bounds.max.Y));
    }

    [Fact]
    public void ALayoutChangeWithEqualVertexCountUpdatesTheTriangles()
    {
        // The nine-slice grid has 16 vertices, as many as the four separate pieces of 4 below. The
        // index counts differ, 54 against 24, so a check of the vertex count alone would keep
        // stale triangles.
        var atlas = Sliced(new Rect(0, 0, 40, 40), new Padding(10, 10, 10, 10));
        atlas.spriteAreas = [.. Enumerable.Range(0, 4).Select(i => new QvSpriteAreaInfo { meshArea = new Rect(i, 0, 1, 1) })];
        var pieces = new QvSpriteInfo { splitCount = 4 };
        var mesh = new QvSpriteMesh(atlas.sprites[0], atlas, Vector2.One, Vector2.Zero, Color.white);
        mesh.AdjustSprite(pieces, atlas, Vector2.One, Vector2.Zero, Color.white);
        Assert.Equal(24, mesh.mesh!.GetTriangles().Length);
        Assert.Equal(4, mesh.mesh.bounds.max.X);
        mesh.Dispose();
    }
}
