/*
 * Copies opacity and scale between the public fields and the QvSprite of the same object, late in
 * each frame; the values of the last copy tell which side has changed since.
 */
namespace Hexbanner;

/// <summary>Connects a timeline with the sprite on its object: a change of either value updates the other one.</summary>
public class QvSpriteAnimator : Component
{
    public float opacity;
    public Vector2 scale;

    private QvSprite? _sprite;
    private Vector2 _prevScale;
    private float _prevOpacity;

    public Vector2 spriteScale
    {
        get => _sprite != null ? _sprite.scale : Vector2.One;
        set
        {
            if (_sprite != null)
                _sprite.scale = value;
        }
    }

    /// <summary>Called by events of timelines.</summary>
    public void DestroyObject() => Destroy(gameObject);

    protected override void WhenEnabled() => Follow();

    protected override void WhenStarted() => Follow();

    protected override void LateInFrame()
    {
        if (_sprite == null)
            return;
        // The field wins if both sides have changed. With 1 stored, a field set to 0.5 goes to the
        // sprite; if the sprite is later set to 0.8, the unchanged field takes that over.
        if (opacity != _prevOpacity)
            _sprite.opacity = _prevOpacity = opacity;
        else if (_sprite.opacity != opacity)
            opacity = _prevOpacity = _sprite.opacity;
        if (!QvMath.AreSame(scale, _prevScale))
            _sprite.scale = _prevScale = scale;
        else if (!QvMath.AreSame(_sprite.scale, scale))
            scale = _prevScale = _sprite.scale;
    }

    /// <summary>
    /// The sprite's values win here, so values set in the fields before enabling are overwritten.
    /// </summary>
    private void Follow()
    {
        if (_sprite == null)
            _sprite = GetComponent<QvSprite>();
        if (_sprite == null)
            return;
        opacity = _prevOpacity = _sprite.opacity;
        scale = _prevScale = _sprite.scale;
    }
}
