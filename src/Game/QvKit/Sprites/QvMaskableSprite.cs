namespace Hexbanner;

/// <summary>A static sprite in a scrolling list, clipped by a <see cref="RectMask"/> above it.</summary>
public class QvMaskableSprite : Component
{
    public QvSpriteBundle? spriteBundle;
    public string startSprite = "";
    public Vector2 startScale = Vector2.One;
    public Vector2 startOffset;

    private QvSpriteInfo? _sprite;
    private QvSpriteAtlas? _atlas;
    private QvSpriteMesh? _mesh;
    private QvMaterial? _material;

    /// <summary>Shows the first frame of another animation; unknown names are ignored.</summary>
    public void SetSprite(string name)
    {
        startSprite = name;
        if (isActiveAndEnabled)
            Init();
    }

    /// <summary>False when the bundle is the same as before. The sprite changes with the next <see cref="SetSprite"/>.</summary>
    public bool ChangeBundle(QvSpriteBundle? bundle)
    {
        if (spriteBundle == bundle)
            return false;
        spriteBundle = bundle;
        return true;
    }

    public Rect GetSpriteArea(Vector2 scale, Vector2 offset) => _sprite is not null && _atlas != null
        ? QvSpriteMesh.CalculateSpriteArea(_sprite, _atlas, scale, offset)
        : default;

    protected override void WhenEnabled() => Init();

    protected override void WhenDisabled()
    {
        if (GetComponent<MeshRenderer>() is { } renderer)
        {
            renderer.mesh = null;
            renderer.sharedMaterial = null;
        }
        _mesh?.Dispose();
        _material?.Release();
        _mesh = null;
        _material = null;
    }

    private void Init()
    {
        if (spriteBundle != null && spriteBundle.FindAnimation(startSprite, out var animation))
            (_atlas, _sprite) = (animation.atlas, animation.FrameAt(0));
        if (_atlas == null || _sprite is null)
            return;
        _mesh?.Dispose();
        _mesh = new QvSpriteMesh(_sprite, _atlas, startScale, startOffset, Color.white);
        var acquired = _atlas.AcquireMaterial();
        _material?.Release();
        _material = acquired;
        var renderer = GetComponent<MeshRenderer>() ?? gameObject.AddComponent<MeshRenderer>();
        renderer.mesh = _mesh.mesh;
        renderer.sharedMaterial = acquired.material;
    }
}
