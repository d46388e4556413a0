/*
 * Turns the areas of a sprite into the vertices, texture coordinates, colors and triangles of an
 * engine mesh. AdjustSprite chooses the layout, rebuilds the arrays only if the layout or the
 * vertex count differs, and then writes positions and texture coordinates. AdjustSize and
 * AdjustColor change the existing arrays in place and build on an earlier AdjustSprite, which the
 * constructor calls. CalculateSpriteArea needs no mesh.
 */
namespace Hexbanner;

/// <summary>
/// The mesh of one sprite: a rectangle, several of them for a split sprite, or a nine-slice grid. It is reused as long as the
/// layout stays the same.
/// </summary>
public sealed class QvSpriteMesh : IDisposable
{
    public static int loadedMeshes;

    private enum Layout { Simple, Split, NineSlice }

    /// <summary>
    /// Keyed by vertex count and shared by all meshes made of rectangles, so the arrays must not be
    /// modified.
    /// </summary>
    private static readonly Dictionary<int, int[]> triangles = [];

    private Layout layout;
    private Vector3[] vertices = [];
    private Vector2[] uvs = [];
    private Color32[] colors = [];

    public Mesh? mesh { get; private set; }

    public QvSpriteMesh(QvSpriteInfo sprite, QvSpriteAtlas atlas, Vector2 scale, Vector2 shift, Color color) =>
        AdjustSprite(sprite, atlas, scale, shift, color);

    private static Layout LayoutOf(QvSpriteInfo sprite) =>
        sprite.splitCount >= 1 ? Layout.Split : sprite.nineSlice >= 1 ? Layout.NineSlice : Layout.Simple;

    public void AdjustSprite(QvSpriteInfo sprite, QvSpriteAtlas atlas, Vector2 scale, Vector2 shift, Color color)
    {
        var wanted = LayoutOf(sprite);
        // A nine-slice grid has 4 by 4 vertices and a rectangle has 4: a splitCount of 3 gives 12,
        // and 0 still gives 4.
        var count = wanted == Layout.NineSlice ? 16 : 4 * Math.Max(1, sprite.splitCount);
        if (mesh == null)
        {
            mesh = new Mesh();
            loadedMeshes++;
        }
        // The count alone isn't enough: four split rectangles also have 16 vertices, like a
        // nine-slice grid, but need other triangles. The color is used only on this path;
        // otherwise the present colors stay.
        if (vertices.Length != count || layout != wanted)
            Rebuild(wanted, count, color);
        WritePositions(sprite, atlas, scale, shift);
        WriteTexturePlaces(sprite, atlas);
        mesh.Apply();
    }

    /// <summary>Only moves the vertices.</summary>
    public void AdjustSize(QvSpriteInfo sprite, QvSpriteAtlas atlas, Vector2 scale, Vector2 shift)
    {
        // The sprite must have the layout and split count of the last AdjustSprite, as neither is
        // checked here.
        WritePositions(sprite, atlas, scale, shift);
        mesh?.Apply();
    }

    public void AdjustColor(Color color)
    {
        Array.Fill(colors, color);
        mesh?.Apply();
    }

    public void Dispose()
    {
        if (mesh == null)
            return;
        loadedMeshes--;
        EngineObject.DestroyImmediate(mesh);
        mesh = null;
    }

    /// <summary>The area in which a sprite would be rendered.</summary>
    public static Rect CalculateSpriteArea(QvSpriteInfo sprite, QvSpriteAtlas atlas, Vector2 scale, Vector2 shift)
    {
        var area = sprite.spriteArea;
        // Expresses the target size as a factor of the sprite's own size, so that the
        // multiplication below yields exactly that size.
        if (LayoutOf(sprite) == Layout.NineSlice)
            scale = NineSliceGrid.TargetSize(sprite, NineSliceOf(sprite, atlas), scale) / area.size;
        // A negative scale mirrors the area, so its far edge becomes the near one: x 1 and width 3
        // at scale -2 give x -8 and width 6.
        if (!QvMath.AreSame(scale, Vector2.One))
            area = new Rect(
                scale.X > 0 ? scale.X * area.x : scale.X * area.xMax,
                scale.Y > 0 ? scale.Y * area.y : scale.Y * area.yMax,
                MathF.Abs(scale.X) * area.width,
                MathF.Abs(scale.Y) * area.height);
        return area with { x = area.x + shift.X, y = area.y + shift.Y };
    }

    /// <summary>
    /// The index counts from 1, so this must not be called for a sprite with nineSlice 0.
    /// </summary>
    internal static QvSpriteNineSliceInfo NineSliceOf(QvSpriteInfo sprite, QvSpriteAtlas atlas) =>
        atlas.spriteNineSlice[sprite.nineSlice - 1];

    private void Rebuild(Layout wanted, int count, Color color)
    {
        layout = wanted;
        vertices = new Vector3[count];
        uvs = new Vector2[count];
        colors = new Color32[count];
        Array.Fill(colors, color);
        mesh!.Clear();
        // The mesh gets the arrays only here; later changes are written into the same arrays and
        // followed by Apply.
        mesh.vertices = vertices;
        mesh.uv = uvs;
        mesh.colors = colors;
        mesh.SetTriangles(wanted == Layout.NineSlice ? NineSliceGrid.triangles : TrianglesOfRectangles(count));
    }

    private void WritePositions(QvSpriteInfo sprite, QvSpriteAtlas atlas, Vector2 scale, Vector2 shift)
    {
        if (layout == Layout.NineSlice)
        {
            Span<float> columns = stackalloc float[NineSliceGrid.Lines];
            Span<float> rows = stackalloc float[NineSliceGrid.Lines];
            NineSliceGrid.SetPositions(columns, rows, sprite, NineSliceOf(sprite, atlas), scale, shift);
            // The grid is filled row by row: vertex 6 is in column 2 of row 1.
            for (var i = 0; i < vertices.Length; i++)
                vertices[i] = new Vector3(columns[i % 4], rows[i / 4], 0);
            return;
        }
        Span<Vector2> corners = stackalloc Vector2[4];
        for (var i = 0; i < vertices.Length; i++)
        {
            // The corners are fetched once per rectangle: vertex 5 of a split sprite is corner 1
            // of its second area.
            if (i % 4 == 0)
                SetCorners(corners, layout == Layout.Split
                    ? atlas.spriteAreas[sprite.splitStart + i / 4].meshArea
                    : sprite.spriteArea);
            vertices[i] = new Vector3(shift + scale * corners[i % 4], 0);
        }
    }

    private void WriteTexturePlaces(QvSpriteInfo sprite, QvSpriteAtlas atlas)
    {
        if (layout == Layout.NineSlice)
        {
            Span<float> columns = stackalloc float[NineSliceGrid.Lines];
            Span<float> rows = stackalloc float[NineSliceGrid.Lines];
            NineSliceGrid.SetTexturePlaces(columns, rows, sprite, NineSliceOf(sprite, atlas));
            for (var i = 0; i < uvs.Length; i++)
                uvs[i] = new Vector2(columns[i % 4], rows[i / 4]);
            return;
        }
        for (var i = 0; i < uvs.Length; i += 4)
            SetCorners(uvs.AsSpan(i, 4), layout == Layout.Split
                ? atlas.spriteAreas[sprite.splitStart + i / 4].uvArea
                : sprite.uvArea);
    }

    /// <summary>Lower left, upper left, upper right, lower right.</summary>
    private static void SetCorners(Span<Vector2> corners, Rect area)
    {
        // Positions and texture coordinates must share this order, and TrianglesOfRectangles
        // relies on it.
        corners[0] = new Vector2(area.xMin, area.yMin);
        corners[1] = new Vector2(area.xMin, area.yMax);
        corners[2] = new Vector2(area.xMax, area.yMax);
        corners[3] = new Vector2(area.xMax, area.yMin);
    }

    private static int[] TrianglesOfRectangles(int vertexCount)
    {
        if (triangles.TryGetValue(vertexCount, out var known))
            return known;
        var made = new List<int>();
        // Two triangles for each rectangle, divided from lower left to upper right: 8 vertices
        // give 0 1 2, 0 2 3, 4 5 6 and 4 6 7.
        for (var corner = 0; corner < vertexCount; corner += 4)
            made.AddRange([corner, corner + 1, corner + 2, corner, corner + 2, corner + 3]);
        return triangles[vertexCount] = [.. made];
    }
}
