namespace Hexbanner;

/// <summary>Scales the sprite on its object down to fit into a frame, whatever creature it shows. It never enlarges.</summary>
public class UnitSpriteScaler : Component
{
    /// <summary>The frame in the sprite's units.</summary>
    public Rect bounds;

    /// <summary>Centres the sprite in the frame; otherwise its origin stays in place.</summary>
    public bool changeSpriteCenter;

    public QvSprite? _sprite;
    private bool _started;

    public void ResetState()
    {
        if (_sprite != null)
            _sprite.SetScaleOffset(_sprite.startScale, _sprite.startOffset);
    }

    public void Scale()
    {
        if (_sprite == null)
            return;
        ResetState();
        var area = _sprite.GetSpriteArea(Vector2.One, Vector2.Zero);
        if (SpriteFit.FindScale(area, bounds, changeSpriteCenter) is not { } fit)
            return;
        var scale = Math.Min(_sprite.startScale.X, fit);
        var shift = bounds.center - area.center * scale;
        _sprite.SetScaleOffset(new Vector2(scale),
            new Vector2(MathF.Round(shift.X), changeSpriteCenter ? MathF.Round(shift.Y) : 0));
    }

    protected override void WhenStarted()
    {
        _started = true;
        Begin();
    }

    protected override void WhenEnabled()
    {
        if (_started)
            Begin();
    }

    protected override void WhenDisabled()
    {
        if (_sprite != null)
            _sprite.onAnimationChanged -= OnAnimationChanged;
    }

    private void Begin()
    {
        if (_sprite == null)
            _sprite = GetComponent<QvSprite>();
        if (_sprite == null)
            return;
        Scale();
        _sprite.onAnimationChanged -= OnAnimationChanged;
        _sprite.onAnimationChanged += OnAnimationChanged;
    }

    /// <summary>Another sprite may have another size.</summary>
    private void OnAnimationChanged(QvSprite sprite) => Scale();
}
