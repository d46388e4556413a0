/*
 * Shows one frame of a bundle's animation with its sides cut off by whole pixels. OnStart looks up
 * the frame, acquires the material and creates a CroppedGrid, which computes the mesh; UpdateCrop
 * fits that grid again when the scale or the crop has changed. An unknown name leaves the object
 * empty. Mesh and material are held from the start until WhenDestroyed, even while the object is
 * disabled.
 */
namespace Hexbanner;

/// <summary>The number of pixels that are cropped on each side.</summary>
public sealed class RectOffset
{
    public int left;
    public int right;
    public int top;
    public int bottom;
}

/// <summary>A sprite with cropped sides, used for progress bars.</summary>
public class QvCroppedSprite : ControllableVisualObject
{
    public QvSpriteBundle? spriteBundle;
    public string startSprite = "";
    public int startFrame;
    public Vector2 startScale = Vector2.One;

    /// <summary>Call <see cref="UpdateCrop"/> after a change.</summary>
    public RectOffset crop = new();

    private Vector2? _scale;
    private QvMaterial? _material;
    private QvSpriteInfo? _spriteInfo;
    private CroppedGrid? _mesh;
    private MeshRenderer? _meshRenderer;

    /// <summary>
    /// 0 until the start: unlike GetSpriteArea, this doesn't start the sprite.
    /// </summary>
    public float width => _spriteInfo?.spriteArea.width ?? 0;
    public float height => _spriteInfo?.spriteArea.height ?? 0;

    public Vector2 scale
    {
        get => _scale ?? startScale;
        set
        {
            if (QvMath.AreSame(value, scale))
                return;
            _scale = value;
            UpdateCrop();
        }
    }

    /// <summary>The area of the whole sprite, neither cropped nor scaled.</summary>
    public Rect GetSpriteArea()
    {
        EnsureStarted();
        return _spriteInfo?.spriteArea ?? default;
    }

    /// <summary>
    /// Does nothing before the start, as OnStart calls it once the grid exists.
    /// </summary>
    public void UpdateCrop() => _mesh?.Fit(scale, crop);

    public void Preload()
    {
        if (spriteBundle != null && startSprite != "")
            spriteBundle.PreloadAnimation(startSprite);
    }

    protected override void OnStart()
    {
        if (spriteBundle == null || !spriteBundle.FindAnimation(startSprite, out var animation))
            return;
        _spriteInfo = animation.FrameAt(startFrame);
        _material = animation.atlas.AcquireMaterial();
        _mesh = new CroppedGrid(_spriteInfo, animation.atlas);
        _meshRenderer = GetComponent<MeshRenderer>() ?? gameObject.AddComponent<MeshRenderer>();
        _meshRenderer.mesh = _mesh.mesh;
        _meshRenderer.sharedMaterial = _material.material;
        UpdateCrop();
    }

    protected override void SetOpacity(float value)
    {
        if (_meshRenderer != null)
            _meshRenderer.enabled = value != 0;
        // At 0 it is enough to turn off the renderer; the next other value writes the alpha.
        if (value != 0)
            _mesh?.SetAlpha(QvMath.AlphaOf(value));
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        // The grid belongs to this sprite and is destroyed, while the material came from the atlas
        // and is handed back.
        _mesh?.Dispose();
        _material?.Release();
        _mesh = null;
        _material = null;
    }
}
