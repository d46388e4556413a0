namespace Hexbanner.Engine;

/// <summary>Triangles with texture places and colours, in the coordinates of the object that shows them.</summary>
public sealed class Mesh : EngineObject
{
    private readonly List<int[]> triangles = [];

    public Vector3[] vertices { get; set; } = [];
    public Vector2[] uv { get; set; } = [];
    public Color32[] colors { get; set; } = [];

    /// <summary>Each part is drawn with the material of the same number.</summary>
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

    /// <summary>To be called after the arrays have been written: finds the bounds.</summary>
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
