/*
 * Fades a projectile through its opacity controller and switches its movement component on and off
 * with it. Show and Hide both go through SetVisible, which starts a Fade routine in place of the
 * running one. Before the component has started, they set the opacity at once and no routine runs.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>A projectile that fades in and out, with its own movement while it is visible.</summary>
public sealed class HeroHealBoxProjectile : ProjectileBase
{
    public QvOpacityController opacityController;

    /// <summary>The component that moves it; enabled only while it is visible.</summary>
    public Component? animator;

    /// <summary>Seconds.</summary>
    public float appearTime = 0.5f;

    private bool _visible;
    private bool _started;
    private Routine? _animation;

    /// <summary>
    /// False before the first fade, as there is no routine yet, and false again once a fade out is
    /// done.
    /// </summary>
    public override bool isHiding => !_visible && _animation is { isDone: false };

    protected override void WhenStarted()
    {
        _started = true;
        // A Show that came before the start has already set opacity and movement, so they must not
        // be reset here.
        if (_visible)
            return;
        opacityController.opacity = 0;
        Animate(false);
    }

    public override void Show() => SetVisible(true);

    public override void Hide() => SetVisible(false);

    private void SetVisible(bool isVisible)
    {
        if (_visible == isVisible)
            return;
        _visible = isVisible;
        Animate(isVisible);
        StopCoroutine(_animation);
        if (_started)
            _animation = StartCoroutine(Fade(isVisible ? 1 : 0));
        else
            opacityController.opacity = isVisible ? 1 : 0;
    }

    private void Animate(bool isOn)
    {
        if (animator != null)
            animator.enabled = isOn;
    }

    private IEnumerator Fade(float target)
    {
        while (opacityController.opacity != target && appearTime > 0)
        {
            yield return null;
            // With an appearTime of 0.5, a frame of 0.02 s changes the opacity by 0.04.
            opacityController.opacity += (target > 0 ? Time.delta : -Time.delta) / appearTime;
        }
        opacityController.opacity = target;
    }
}
