/*
 * Shows and hides a sprite together with its particles and remembers the wanted state in _visible.
 * Show and Hide may come before the components are looked up; they then just store the wish, and
 * WhenStarted applies it. After Hide, isHiding stays true while particles are alive, which lets a
 * flight wait for them.
 */
namespace Hexbanner;

/// <summary>A projectile that is a sprite, with particles.</summary>
public sealed class SpriteProjectile : ProjectileBase
{
    public ParticleSystem[] particles = [];
    public ParticleReference[] particleReferences = [];

    /// <summary>Without one, the sprite's own start animation.</summary>
    public string spriteAnimation = "";

    private QvSprite? _sprite;
    private IQvOpaque? _opaque;
    private bool _visible;
    private bool _started;

    public override bool isHiding => !_visible && ParticleGroup.IsAlive(particles, particleReferences);

    public override void SetAnimation(string name) => spriteAnimation = name;

    protected override void WhenStarted()
    {
        _started = true;
        _sprite = GetComponent<QvSprite>();
        _opaque = GetComponent<QvOpacityController>() ?? (IQvOpaque?)_sprite;
        // A name set before the start wins over the sprite's own. This has to precede Show, which
        // skips an empty name.
        if (_sprite is not null)
            spriteAnimation = spriteAnimation.IfEmpty(_sprite.startSprite);
        if (_visible)
            Show();
        else
            Hide();
    }

    public override void Show()
    {
        _visible = true;
        if (!_started)
            return;
        if (_opaque is not null)
            _opaque.opacity = 1;
        if (spriteAnimation != "")
            _sprite?.Play(spriteAnimation);
        ParticleGroup.Play(particles, particleReferences);
    }

    public override void Hide()
    {
        _visible = false;
        if (!_started)
            return;
        ParticleGroup.Stop(particles, particleReferences);
        if (_opaque is not null)
            _opaque.opacity = 0;
        _sprite?.Play(null);
    }
}
