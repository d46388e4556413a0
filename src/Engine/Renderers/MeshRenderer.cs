namespace Hexbanner.Engine;

/// <summary>Renders a mesh with one material for each submesh.</summary>
public sealed class MeshRenderer : Renderer
{
    public Mesh? mesh;

    public override Bounds bounds => mesh is null || mesh.vertexCount == 0
        ? new Bounds(transform.position, Vector3.Zero)
        : Bounds.Around(transform, mesh.bounds.min, mesh.bounds.max);

    protected internal override void Draw(DrawList list)
    {
        if (mesh is not { isDestroyed: false })
            return;
        for (var part = 0; part < mesh.subMeshCount && part < sharedMaterials.Count; part++)
        {
            if (sharedMaterials[part] is not { } surface)
                continue;
            list.Use(surface);
            list.Mesh(mesh, transform.matrix, part);
        }
    }
}
