/*
 * Shows a projectile by playing an animation of its sprite, with particle systems of its own that
 * the base class plays and stops along with the referenced ones.
 */
namespace Hexbanner;

/// <summary>A projectile that is a sprite.</summary>
public sealed class SpriteProjectile : PlayedProjectile
{
    public ParticleSystem[] particles = [];

    /// <summary>By default the sprite's start animation.</summary>
    public string spriteAnimation = "";

    private QvSprite? _sprite;

    protected override ParticleSystem[] ownParticles => particles;

    public override void SetAnimation(string name) => spriteAnimation = name;

    protected override void FindVisual()
    {
        _sprite = GetComponent<QvSprite>();
        // An opacity controller takes precedence; without one the sprite itself is faded.
        _opaque = GetComponent<QvOpacityController>() ?? (IQvOpaque?)_sprite;
        // A name set before the start is kept; only an empty one is replaced.
        if (_sprite is not null)
            spriteAnimation = spriteAnimation.IfEmpty(_sprite.startSprite);
    }

    protected override void PlayVisual()
    {
        if (spriteAnimation != "")
            _sprite?.Play(spriteAnimation);
    }

    protected override void ClearVisual() => _sprite?.Play(null);
}
