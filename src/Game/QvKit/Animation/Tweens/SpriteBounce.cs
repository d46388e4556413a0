/*
 * Plays the timeline in a coroutine, Bounce, and after each frame lets Follow carry animatedScale
 * over to the sprite. Opacity reports from the sprite's controller start it when the value rises
 * above 0, and stop it and restore the scale when the value falls to 0.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Scales the sprite of its object by a timeline, which restarts whenever the sprite becomes visible.</summary>
public sealed class SpriteBounce : Component, IQvOpacityControllable
{
    /// <summary>Set by the timeline.</summary>
    public Vector2 animatedScale;

    private QvSprite _sprite;
    private Timeline timeline;
    private Routine? _animation;
    /// <summary>
    /// The scale last agreed between timeline and sprite; Follow compares both with it to see which
    /// one has changed.
    /// </summary>
    private Vector2 _scale;
    private Vector2 _originalScale;
    private bool? _state;

    public void StartAnimate() => StartCoroutine(Bounce());

    public void ControllerOpacityChanged(float value)
    {
        // _state is null before the first report, so that one passes whatever its value; later
        // ones count only when visibility flips.
        if (_state == value > 0)
            return;
        _state = value > 0;
        if (_state == true && gameObject.activeInHierarchy)
        {
            _sprite.scale = _originalScale;
            _animation = StartCoroutine(Bounce());
        }
        else if (_animation is { isDone: false })
        {
            StopCoroutine(_animation);
            timeline.Stop();
            _sprite.scale = _originalScale;
        }
    }

    protected override void WhenStarted()
    {
        _sprite = GetComponent<QvSprite>()!;
        timeline = GetComponent<Timeline>()!;
        _originalScale = _scale = _sprite.scale;
        if (_sprite.opacityController != null)
            _sprite.opacityController.Register(this);
    }

    protected override void WhenDestroyed()
    {
        if (_sprite != null && _sprite.opacityController != null)
            _sprite.opacityController.Unregister(this);
    }

    private IEnumerator Bounce()
    {
        timeline.Play();
        for (; timeline.isPlaying; Follow())
            yield return null;
    }

    /// <summary>
    /// With _scale at 1, a timeline value of 1.2 goes to the sprite; if only the sprite was set to
    /// 2, that is adopted instead. If both changed, the timeline wins.
    /// </summary>
    private void Follow()
    {
        // Other code may have scaled the sprite while the timeline wasn't playing.
        if (QvMath.AreSame(animatedScale, _scale) && !QvMath.AreSame(_sprite.scale, _scale))
            _scale = animatedScale = _sprite.scale;
        if (!QvMath.AreSame(animatedScale, _scale))
            _scale = _sprite.scale = animatedScale;
    }
}
