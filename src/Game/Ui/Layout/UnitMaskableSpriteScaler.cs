namespace Hexbanner;

/// <summary>Like <see cref="UnitSpriteScaler"/> for a sprite in a scrolling list, where the object itself is scaled.</summary>
public class UnitMaskableSpriteScaler : Component
{
    /// <summary>The frame in the sprite's units.</summary>
    public Rect bounds;

    public QvMaskableSprite? _sprite;
    private bool _started;

    public void Scale()
    {
        if (_sprite == null
            || SpriteFit.FindScale(_sprite.GetSpriteArea(Vector2.One, Vector2.Zero), bounds, false) is not { } fit)
            return;
        var scale = Math.Min(_sprite.startScale.X, fit);
        transform.localScale = new Vector3(scale, scale, transform.localScale.Z);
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

    private void Begin()
    {
        if (_sprite == null)
            _sprite = GetComponent<QvMaskableSprite>();
        Scale();
    }
}
