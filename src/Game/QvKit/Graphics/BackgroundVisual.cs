/*
 * Renders one textured rectangle whose bounds and texture part come from area and shownUV.
 * Enabling runs Init, which chooses a material, gives it to the renderer and lets Fit acquire the
 * quad or adjust the existing one. Disabling gives back the quad and the reference-counted
 * material and destroys the object's own copy, so the next enabling chooses again.
 */
namespace Hexbanner;

/// <summary>The base of large images: one rectangle with a texture from a material, a bundle or a texture reference.</summary>
public abstract class BackgroundVisual : ControllableVisualObject
{
    public Texture? texture;
    public QvTextureBundleBase? textureBundle;
    public Material? material;
    public Vector2 size;

    /// <summary>Reference-counted: from the bundle, or set from outside.</summary>
    protected QvMaterial? _ppmaterial;

    /// <summary>
    /// A copy made here for texture and destroyed by ReleaseOwnMaterial; kept apart from material,
    /// which this class doesn't destroy.
    /// </summary>
    private Material? _ownMaterial;
    private QvQuadMesh? _mesh;
    private MeshRenderer? _renderer;

    public Vector2 backgroundSize
    {
        get => size;
        set
        {
            if (QvMath.AreSame(value, size))
                return;
            size = value;
            RecalculateSize();
        }
    }

    protected abstract Rect area { get; }

    protected virtual Rect shownUV => new(0, 0, 1, 1);

    protected bool hasQuad => _mesh is not null;

    /// <summary>Selects the texture and builds the rectangle; without a texture nothing is rendered.</summary>
    public void Init()
    {
        var shown = ChooseMaterial();
        ShowMaterial(shown);
        if (shown != null)
            Fit();
    }

    public void RecalculateSize()
    {
        // Without a quad the new size is only stored; the Fit that builds the quad reads it
        // through area if the subclass uses it there.
        if (hasQuad)
            Fit();
    }

    protected void Fit()
    {
        var snapped = area;
        QvGraphicsCore.current.CorrectSpriteArea(ref snapped);
        if (_mesh is not null)
        {
            _mesh.Adjust(snapped, Vector2.One, Vector2.Zero, shownUV);
            return;
        }
        _mesh = QvQuadMeshFactory.Acquire(snapped, Vector2.One, Vector2.Zero, shownUV);
        // SetOpacity reaches only a mesh that exists, so a new one has to be given the current
        // opacity here.
        _mesh.SetAlpha(QvMath.AlphaOf(_effectiveOpacity));
        EnsureRenderer().mesh = _mesh.Mesh;
    }

    /// <summary>Shows another part of the texture without resizing the rectangle.</summary>
    public void UpdateUV() => _mesh?.AdjustUV(shownUV);

    protected void ShowMaterial(Material? shown) => EnsureRenderer().sharedMaterial = shown;

    protected override void WhenEnabled()
    {
        // Without this, Fit would adjust an old quad instead of acquiring one, and an old quad
        // would remain if no material is found.
        ReleaseQuad();
        Init();
    }

    protected override void WhenDisabled()
    {
        // The renderer lets go of the material before it is released or destroyed below.
        if (_renderer != null)
            _renderer.sharedMaterial = null;
        ReleaseQuad();
        _ppmaterial?.Release();
        _ppmaterial = null;
        ReleaseOwnMaterial();
    }

    protected override void SetOpacity(float value)
    {
        // At 0 only the renderer is switched off and the mesh keeps its last alpha; any other
        // value switches it on and updates the alpha.
        if (_renderer != null)
            _renderer.enabled = value != 0;
        if (value != 0)
            _mesh?.SetAlpha(QvMath.AlphaOf(value));
    }

    protected void ReleaseOwnMaterial()
    {
        DestroyImmediate(_ownMaterial);
        _ownMaterial = null;
    }

    protected virtual void WhenMaterialAcquired(QvMaterial acquired) { }

    private void ReleaseQuad()
    {
        QvQuadMeshFactory.Release(_mesh);
        _mesh = null;
        if (_renderer != null)
            _renderer.mesh = null;
    }

    private MeshRenderer EnsureRenderer()
    {
        if (_renderer == null)
            _renderer = GetComponent<MeshRenderer>() ?? gameObject.AddComponent<MeshRenderer>();
        return _renderer;
    }

    private Material? ChooseMaterial()
    {
        // The first source that is set wins: _ppmaterial, material, bundle, texture. As an
        // acquired material stays in _ppmaterial, calling Init again takes no second reference.
        if (_ppmaterial is not null)
            return _ppmaterial.material;
        if (material != null)
            return material;
        if (textureBundle != null)
        {
            _ppmaterial = textureBundle.AcquireMaterial();
            if (_ppmaterial is not null)
                WhenMaterialAcquired(_ppmaterial);
            // A bundle that yields no material ends the search with null; texture isn't tried.
            return _ppmaterial?.material;
        }
        if (texture == null)
            return null;
        // The texture is set on a copy, so the default material stays unchanged; later calls reuse
        // the copy.
        if (_ownMaterial == null)
            _ownMaterial = QvGraphicsCore.current.configuration.GetDefaultMaterial().Copy();
        _ownMaterial.mainTexture = texture;
        return _ownMaterial;
    }
}
