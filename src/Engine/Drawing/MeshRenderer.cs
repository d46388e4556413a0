namespace Hexbanner.Engine;

/// <summary>Draws a mesh with one material for each of its parts.</summary>
public sealed class MeshRenderer : Renderer
{
    private bool ownsMaterial;

    public Mesh? mesh;

    /// <summary>Materials that others may use too.</summary>
    public List<Material?> sharedMaterials = [];

    public Material? sharedMaterial
    {
        get => sharedMaterials.Count > 0 ? sharedMaterials[0] : null;
        set
        {
            ownsMaterial = false;
            if (sharedMaterials.Count == 0)
                sharedMaterials.Add(value);
            else
                sharedMaterials[0] = value;
        }
    }

    /// <summary>The first material, as a copy of its own from the first reading on.</summary>
    public Material? material
    {
        get
        {
            if (!ownsMaterial && sharedMaterial is { } shared)
            {
                sharedMaterial = shared.Copy();
                ownsMaterial = true;
            }
            return sharedMaterial;
        }
        set => sharedMaterial = value;
    }

    public override Bounds bounds
    {
        get
        {
            if (mesh is null || mesh.vertexCount == 0)
                return new Bounds(transform.position, Vector3.Zero);
            var (low, high) = (mesh.bounds.min, mesh.bounds.max);
            var a = transform.TransformPoint(low);
            var b = transform.TransformPoint(high);
            var c = transform.TransformPoint(new Vector3(low.X, high.Y, low.Z));
            var d = transform.TransformPoint(new Vector3(high.X, low.Y, high.Z));
            return Bounds.MinMax(
                Vector3.Min(Vector3.Min(a, b), Vector3.Min(c, d)),
                Vector3.Max(Vector3.Max(a, b), Vector3.Max(c, d)));
        }
    }
}
