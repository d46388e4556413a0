/*
 * Implements the creature's playback, opacity and facing on top of a single sprite. Play starts an
 * animation, GetAnimation hands out a handle to it, and SetFinishedEvent makes the creature return
 * to idle at its end.
 */
namespace Hexbanner;

/// <summary>A creature rendered as a sprite.</summary>
public sealed class CreatureSprite : Creature
{
    public QvSprite sprite;

    private IQvOpaque? _opaque;

    /// <summary>
    /// Chosen at the first read and then kept, so a controller set later doesn't replace it.
    /// </summary>
    public override IQvOpaque opaque => _opaque ??= opacityController != null ? opacityController : sprite;

    public override float opacityPhantom => 1;

    public override float GetStartOpacity() =>
        opacityController != null ? opacityController.startOpacity : sprite != null ? sprite.startOpacity : 1;

    public override void Play(string name) => sprite.Play(name);

    public override void SetFps(float fps) => sprite.Fps(fps);

    public override void SetOpacityController(QvOpacityController? controller)
    {
        // Leaves the old controller before joining the new one, so that the sprite isn't
        // registered with both. Null only detaches it.
        if (sprite.opacityController != null)
            sprite.opacityController.Unregister(sprite);
        sprite.opacityController = controller;
        if (controller != null)
            controller.Register(sprite);
    }

    public override void SetMaterial(Material? material)
    {
        if (material != null)
            sprite.ChangeMaterial(material, true);
    }

    /// <summary>The animation is released automatically, unless the caller adds it to a sequence in the same frame.</summary>
    public override IAnimation? GetAnimation() => SpriteAnimation.Acquire(sprite)?.AutoRelease();

    public override void SetFinishedEvent() => sprite.Event(QvSprite.FinishedEvent, (_, _) =>
    {
        // A creature that is no longer idle when the event fires keeps its current action.
        if (!isIdle)
            return;
        isIdle = false;
        SetIdle();
    });

    public override void OnAwake()
    {
        if (sprite != null && sprite.spriteBundle != null)
            sprite.spriteBundle.Preload();
    }

    public override void OnStart() { }

    public override void Look(bool left)
    {
        if (fixedOrientation && stack.player != null)
            left = stack.player.lookLeft;
        // The flip below multiplies the scale, so repeating it for the same side would turn the
        // sprite the wrong way.
        if (left == isLookingLeft)
            return;
        isLookingLeft = left;
        sprite.scale *= new Vector2(-1, 1);
    }
}
