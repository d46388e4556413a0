namespace Hexbanner.Engine;

/// <summary>Triangles with texture coordinates and colours, in local coordinates of the rendering object.</summary>
public sealed class Mesh : EngineObject
{
    private readonly List<int[]> triangles = [];

    public Vector3[] vertices { get; set; } = [];
    public Vector2[] uv { get; set; } = [];
    public Color32[] colors { get; set; } = [];

    /// <summary>Each submesh uses the material with the same index.</summary>
    public int subMeshCount => triangles.Count;

    public int vertexCount => vertices.Length;

    public Bounds bounds { get; private set; }

    public int[] GetTriangles(int subMesh = 0) => subMesh < triangles.Count ? triangles[subMesh] : [];

    public void SetTriangles(int[] indices, int subMesh = 0)
    {
        while (triangles.Count <= subMesh)
            triangles.Add([]);
        triangles[subMesh] = indices;
    }

    public void Clear()
    {
        vertices = [];
        uv = [];
        colors = [];
        triangles.Clear();
    }

    /// <summary>Call this after the arrays were changed; it computes the bounds.</summary>
    public void Apply()
    {
        if (vertices.Length == 0)
        {
            bounds = default;
            return;
        }
        var (min, max) = (vertices[0], vertices[0]);
        foreach (var vertex in vertices)
            (min, max) = (Vector3.Min(min, vertex), Vector3.Max(max, vertex));
        bounds = Bounds.MinMax(min, max);
    }
}
