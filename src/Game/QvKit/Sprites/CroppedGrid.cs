/*
 * Builds and updates the mesh of a sprite whose sides can be cut off. The constructor allocates 2
 * by 2 vertices, or 4 by 4 for a nine-slice sprite, and the number of lines stays fixed from then
 * on. Fit works out the uncropped lines, lets Crop push those outside the visible area to its
 * edges, and writes each pair of a column and a row as a vertex. Until Fit is called all vertices
 * lie at the origin, and the owner has to call Dispose to destroy the mesh.
 */
namespace Hexbanner;

/// <summary>
/// The mesh of a cropped sprite: a grid whose lines are moved inwards. The borders of a nine-slice sprite aren't scaled, so that
/// a bar keeps its round end at any length.
/// </summary>
internal sealed class CroppedGrid : IDisposable
{
    private static readonly int[] oneCell = NineSliceGrid.TrianglesBetween(2);

    private readonly QvSpriteInfo sprite;
    private readonly QvSpriteAtlas atlas;
    private readonly int lines;

    public readonly Mesh mesh;

    public CroppedGrid(QvSpriteInfo sprite, QvSpriteAtlas atlas)
    {
        this.sprite = sprite;
        this.atlas = atlas;
        lines = sprite.nineSlice > 0 ? NineSliceGrid.Lines : 2;
        var count = lines * lines;
        mesh = new Mesh { vertices = new Vector3[count], uv = new Vector2[count], colors = new Color32[count] };
        Array.Fill(mesh.colors, Color.white);
        mesh.SetTriangles(lines == 2 ? oneCell : NineSliceGrid.triangles);
    }

    /// <summary>The crop is in pixels of the unscaled sprite.</summary>
    public void Fit(Vector2 scale, RectOffset crop)
    {
        Span<float> columns = stackalloc float[lines], rows = stackalloc float[lines];
        Span<float> u = stackalloc float[lines], v = stackalloc float[lines];
        SetLines(columns, rows, u, v, scale);
        var size = sprite.spriteArea.size;
        // Pixels become shares of the unscaled size: 20 of 80 pixels on the left give 0.25 at any
        // scale.
        Crop(columns, u, crop.left / size.X, crop.right / size.X);
        Crop(rows, v, crop.bottom / size.Y, crop.top / size.Y);
        for (var i = 0; i < mesh.vertices.Length; i++)
        {
            // Vertices are numbered row by row: with 4 lines, vertex 6 is in column 2 of row 1.
            mesh.vertices[i] = new Vector3(columns[i % lines], rows[i / lines], 0);
            mesh.uv[i] = new Vector2(u[i % lines], v[i / lines]);
        }
        mesh.Apply();
    }

    public void SetAlpha(byte alpha)
    {
        for (var i = 0; i < mesh.colors.Length; i++)
            mesh.colors[i] = mesh.colors[i] with { a = alpha };
        mesh.Apply();
    }

    public void Dispose() => EngineObject.DestroyImmediate(mesh);

    private void SetLines(Span<float> columns, Span<float> rows, Span<float> u, Span<float> v, Vector2 scale)
    {
        if (lines == NineSliceGrid.Lines)
        {
            var slice = QvSpriteMesh.NineSliceOf(sprite, atlas);
            NineSliceGrid.SetPositions(columns, rows, sprite, slice, scale, Vector2.Zero);
            NineSliceGrid.SetTexturePlaces(u, v, sprite, slice);
            return;
        }
        var (area, uv) = (sprite.spriteArea, sprite.uvArea);
        QvGraphicsCore.current.CorrectSpriteArea(ref area);
        (columns[0], columns[1], rows[0], rows[1]) =
            (area.xMin * scale.X, area.xMax * scale.X, area.yMin * scale.Y, area.yMax * scale.Y);
        (u[0], u[1], v[0], v[1]) = (uv.xMin, uv.xMax, uv.yMin, uv.yMax);
    }

    /// <summary>Moves lines in the cropped parts to the edges of the visible area, with their texture coordinates.</summary>
    private static void Crop(Span<float> at, Span<float> places, float before, float after)
    {
        var (first, last) = (at[0], at[^1]);
        // For lines from 0 to 200, shares of 0.25 and 0.1 leave 50 to 180 visible.
        var (from, to) = (first + (last - first) * before, last - (last - first) * after);
        if (from == first && to == last)
            return;
        // PlaceAt needs the lines as they were, while the loop overwrites them.
        Span<float> oldAt = stackalloc float[at.Length], oldPlaces = stackalloc float[at.Length];
        at.CopyTo(oldAt);
        places.CopyTo(oldPlaces);
        for (var i = 0; i < at.Length; i++)
        {
            // A negative scale makes from larger than to, and Clamp throws when its minimum
            // exceeds its maximum.
            at[i] = Math.Clamp(at[i], Math.Min(from, to), Math.Max(from, to));
            places[i] = PlaceAt(at[i], oldAt, oldPlaces);
        }
    }

    private static float PlaceAt(float x, Span<float> at, Span<float> places)
    {
        for (var i = 1; i < at.Length; i++)
            if (at[i] != at[i - 1] && (x - at[i - 1]) / (at[i] - at[i - 1]) is >= 0 and <= 1 and var part)
                return places[i - 1] + (places[i] - places[i - 1]) * part;
        return places[0];
    }
}
