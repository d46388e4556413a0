/*
 * Draws a rectangle with a mesh from QvQuadMeshFactory and a MeshRenderer that is found or added
 * on first need. Subclasses call ShowQuad to acquire the mesh or adjust the one they hold, and
 * ReleaseQuad to give it back. Opacity changes reach the mesh as alpha.
 */
namespace Hexbanner;

/// <summary>A visual that is one textured rectangle.</summary>
public abstract class QuadVisual : ControllableVisualObject
{
    private QvQuadMesh? _mesh;
    private MeshRenderer? _renderer;

    protected bool hasQuad => _mesh is not null;

    protected void ShowQuad(Rect area, Vector2 scale, Rect uvArea)
    {
        if (_mesh is not null)
        {
            _mesh.Adjust(area, scale, Vector2.Zero, uvArea);
            return;
        }
        _mesh = QvQuadMeshFactory.Acquire(area, scale, Vector2.Zero, uvArea);
        // A new mesh has missed the earlier SetOpacity calls, so it takes the current opacity
        // here.
        _mesh.SetAlpha(QvMath.AlphaOf(_effectiveOpacity));
        EnsureRenderer().mesh = _mesh.Mesh;
    }

    protected void ShowUV(Rect uvArea) => _mesh?.AdjustUV(uvArea);

    protected void ShowMaterial(Material? material) => EnsureRenderer().sharedMaterial = material;

    protected void ReleaseQuad()
    {
        QvQuadMeshFactory.Release(_mesh);
        _mesh = null;
        if (_renderer != null)
            _renderer.mesh = null;
    }

    protected override void SetOpacity(float value)
    {
        // At 0 only the renderer is switched off and the mesh keeps its last alpha; the next other
        // value updates both.
        EnsureRenderer().enabled = value != 0;
        if (value != 0)
            _mesh?.SetAlpha(QvMath.AlphaOf(value));
    }

    private MeshRenderer EnsureRenderer()
    {
        if (_renderer == null)
            _renderer = GetComponent<MeshRenderer>() ?? gameObject.AddComponent<MeshRenderer>();
        return _renderer;
    }
}
