/*
 * Finds the world box of a mesh and adds its parts to the draw list, pairing part and material by
 * index.
 */
namespace Hexbanner.Engine;

/// <summary>Draws a mesh with one material for each of its parts.</summary>
public sealed class MeshRenderer : Renderer
{
    public Mesh? mesh;

    public override Bounds bounds
    {
        get
        {
            if (mesh is null || mesh.vertexCount == 0)
                return new Bounds(transform.position, Vector3.Zero);
            var (low, high) = (mesh.bounds.min, mesh.bounds.max);
            // Two opposite corners aren't enough once the object turns: for a square turned by 45
            // degrees about z they lie above each other, giving width 0.
            var a = transform.TransformPoint(low);
            var b = transform.TransformPoint(high);
            var c = transform.TransformPoint(new Vector3(low.X, high.Y, low.Z));
            var d = transform.TransformPoint(new Vector3(high.X, low.Y, high.Z));
            return Bounds.MinMax(
                Vector3.Min(Vector3.Min(a, b), Vector3.Min(c, d)),
                Vector3.Max(Vector3.Max(a, b), Vector3.Max(c, d)));
        }
    }

    protected internal override void Draw(DrawList list)
    {
        // Fails for null as well as for a destroyed mesh.
        if (mesh is not { isDestroyed: false })
            return;
        // Stops at the shorter list: 3 parts with 2 materials draw parts 0 and 1.
        for (var part = 0; part < mesh.subMeshCount && part < sharedMaterials.Count; part++)
        {
            if (sharedMaterials[part] is not { } surface)
                continue;
            list.Use(surface);
            list.Mesh(mesh, transform.matrix, part);
        }
    }
}
