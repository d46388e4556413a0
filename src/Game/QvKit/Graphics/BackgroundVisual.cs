namespace Hexbanner;

/// <summary>What large pictures share: a size, and a picture from a material, a bundle or a texture.</summary>
public abstract class BackgroundVisual : QuadVisual
{
    public Texture? texture;
    public QvTextureBundleBase? textureBundle;
    public Material? material;
    public Vector2 size;

    /// <summary>Counted: from the bundle, or given from outside.</summary>
    protected QvMaterial? _ppmaterial;

    private Material? _ownMaterial;

    public Vector2 backgroundSize
    {
        get => size;
        set
        {
            if (QvMath.AreSame(value, size))
                return;
            size = value;
            if (_started)
                RecalculateSize();
        }
    }

    protected abstract Rect area { get; }

    protected virtual Rect shownUV => new(0, 0, 1, 1);

    /// <summary>Chooses the picture and builds the rectangle; without a picture nothing is drawn.</summary>
    public void Init()
    {
        var shown = ChooseMaterial();
        ShowMaterial(shown);
        if (shown != null)
            Fit();
    }

    public void RecalculateSize()
    {
        if (hasQuad)
            Fit();
    }

    protected void Fit()
    {
        var snapped = area;
        QvGraphicsCore.current.CorrectSpriteArea(ref snapped);
        ShowQuad(snapped, Vector2.One, shownUV);
    }

    protected override void WhenEnabled()
    {
        ReleaseQuad();
        Init();
    }

    protected override void WhenDisabled()
    {
        ShowMaterial(null);
        ReleaseQuad();
        _ppmaterial?.Release();
        _ppmaterial = null;
        ReleaseOwnMaterial();
    }

    protected void ReleaseOwnMaterial()
    {
        DestroyImmediate(_ownMaterial);
        _ownMaterial = null;
    }

    protected virtual void WhenMaterialAcquired(QvMaterial acquired) { }

    private Material? ChooseMaterial()
    {
        if (_ppmaterial is not null)
            return _ppmaterial.material;
        if (material != null)
            return material;
        if (textureBundle != null)
        {
            _ppmaterial = textureBundle.AcquireMaterial();
            if (_ppmaterial is not null)
                WhenMaterialAcquired(_ppmaterial);
            return _ppmaterial?.material;
        }
        if (texture == null)
            return null;
        if (_ownMaterial == null)
            _ownMaterial = QvGraphicsCore.current.configuration.GetDefaultMaterial().Copy();
        _ownMaterial.mainTexture = texture;
        return _ownMaterial;
    }
}
