namespace Hexbanner;

/// <summary>How many pixels are cut off each side.</summary>
public sealed class RectOffset
{
    public int left;
    public int right;
    public int top;
    public int bottom;
}

/// <summary>A picture with some pixels cut off its sides: bars fill by it.</summary>
public class QvCroppedSprite : QuadVisual
{
    public QvSpriteBundle? spriteBundle;
    public string startSprite = "";
    public int startFrame;
    public Vector2 startScale = Vector2.One;

    /// <summary>To be followed by <see cref="UpdateCrop"/>.</summary>
    public RectOffset crop = new();

    private Vector2? _scale;
    private QvMaterial? _material;
    private QvSpriteInfo? _spriteInfo;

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

    /// <summary>Of the whole picture, neither cropped nor scaled.</summary>
    public Rect GetSpriteArea()
    {
        EnsureStarted();
        return _spriteInfo?.spriteArea ?? default;
    }

    public void UpdateCrop()
    {
        if (_spriteInfo is not { } sprite)
            return;
        var (area, uv) = (sprite.spriteArea, sprite.uvArea);
        QvGraphicsCore.current.CorrectSpriteArea(ref area);
        var perPixel = uv.size / area.size;
        ShowQuad(Crop(area, Vector2.One), scale, Crop(uv, perPixel));
    }

    private Rect Crop(Rect area, Vector2 perPixel) => Rect.MinMax(
        area.xMin + crop.left * perPixel.X,
        area.yMin + crop.bottom * perPixel.Y,
        area.xMax - crop.right * perPixel.X,
        area.yMax - crop.top * perPixel.Y);

    public void Preload()
    {
        if (spriteBundle != null && startSprite != "")
            spriteBundle.PreloadAnimation(startSprite);
    }

    protected override void OnStart()
    {
        if (spriteBundle == null || !spriteBundle.FindAnimation(startSprite, out var animation))
            return;
        _material = animation.atlas.AcquireMaterial();
        ShowMaterial(_material.material);
        _spriteInfo = animation.FrameAt(startFrame);
        UpdateCrop();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        ReleaseQuad();
        _material?.Release();
        _material = null;
    }
}
