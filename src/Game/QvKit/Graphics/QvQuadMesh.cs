/*
 * Keeps the corner positions, colours and texture coordinates of a rectangle in arrays and shows
 * them through a mesh. Changes rewrite the arrays in place and then call Apply on the mesh. The
 * factory creates a new mesh on Acquire and destroys it on Release, without pooling. After Dispose
 * the mesh is null, and changes reach only the arrays.
 */
namespace Hexbanner;

/// <summary>One textured rectangle. Corners: upper left, lower left, lower right, upper right.</summary>
public sealed class QvQuadMesh : IDisposable
{
    /// <summary>
    /// Both triangles share the diagonal from corner 0 to corner 2 and run clockwise with y
    /// pointing up, so they face the same way.
    /// </summary>
    private static readonly int[] triangles = [0, 2, 1, 0, 3, 2];

    public static int loadedMeshes;

    public readonly Vector3[] Vertices = new Vector3[4];
    public readonly Color32[] Colors = new Color32[4];
    public readonly Vector2[] UVs = new Vector2[4];

    public Mesh? Mesh { get; private set; }

    public QvQuadMesh(Rect spriteArea, Vector2 scale, Vector2 shift, Rect uvArea, Color32 color)
    {
        loadedMeshes++;
        Array.Fill(Colors, color);
        Mesh = new Mesh { vertices = Vertices, uv = UVs, colors = Colors };
        Mesh.SetTriangles(triangles);
        Adjust(spriteArea, scale, shift, uvArea);
    }

    public void Adjust(Rect spriteArea, Vector2 scale, Vector2 shift, Rect uvArea)
    {
        SetCorners(UVs, uvArea);
        Span<Vector2> corners = stackalloc Vector2[4];
        SetCorners(corners, spriteArea);
        // Scale applies before shift: with x from 0 to 10, scale 2 and shift 5, the corners lie at
        // 5 and 25.
        for (var i = 0; i < 4; i++)
            Vertices[i] = new Vector3(shift + scale * corners[i], 0);
        Mesh?.Apply();
    }

    public void AdjustUV(Rect uvArea)
    {
        SetCorners(UVs, uvArea);
        Mesh?.Apply();
    }

    public void SetAlpha(byte alpha)
    {
        for (var i = 0; i < 4; i++)
            Colors[i] = Colors[i] with { a = alpha };
        Mesh?.Apply();
    }

    public void Dispose()
    {
        // A second call returns here, so loadedMeshes drops only once per mesh.
        if (Mesh == null)
            return;
        loadedMeshes--;
        EngineObject.DestroyImmediate(Mesh);
        Mesh = null;
    }

    private static void SetCorners(Span<Vector2> corners, Rect area)
    {
        corners[0] = new Vector2(area.xMin, area.yMax);
        corners[1] = new Vector2(area.xMin, area.yMin);
        corners[2] = new Vector2(area.xMax, area.yMin);
        corners[3] = new Vector2(area.xMax, area.yMax);
    }
}

public static class QvQuadMeshFactory
{
    /// <summary>Creates an opaque white rectangle.</summary>
    public static QvQuadMesh Acquire(Rect spriteArea, Vector2 scale, Vector2 offset, Rect uvArea) =>
        new(spriteArea, scale, offset, uvArea, Color.white);

    public static void Release(QvQuadMesh? mesh) => mesh?.Dispose();
}
