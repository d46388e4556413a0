/*
 * Keeps the visibility of a projectile and drives its visual, opacity and particles together.
 * Subclasses supply the visual through FindVisual, PlayVisual and ClearVisual, and may set _opaque
 * in FindVisual. FindVisual runs before the other two, because Show and Hide only record the wish
 * until WhenStarted applies it.
 */
namespace Hexbanner;

/// <summary>A projectile with an animation while it is visible, and particles that may remain longer.</summary>
public abstract class PlayedProjectile : ProjectileBase
{
    public ParticleReference[] particleReferences = [];

    protected IQvOpaque? _opaque;
    private bool _visible;
    private bool _started;

    /// <summary>Its own particle systems, besides the referenced ones.</summary>
    protected virtual ParticleSystem[]? ownParticles => null;

    /// <summary>
    /// Stop lets live particles run out, so this can stay true after the visual is cleared.
    /// </summary>
    public override bool isHiding => !_visible && ParticleGroup.IsAlive(ownParticles, particleReferences);

    protected abstract void FindVisual();

    protected abstract void PlayVisual();

    protected abstract void ClearVisual();

    protected override void WhenStarted()
    {
        _started = true;
        FindVisual();
        if (_visible)
            Show();
        else
            Hide();
    }

    public override void Show()
    {
        _visible = true;
        // The components aren't found yet; WhenStarted calls this again.
        if (!_started)
            return;
        if (_opaque is not null)
            _opaque.opacity = 1;
        PlayVisual();
        ParticleGroup.Play(ownParticles, particleReferences);
    }

    public override void Hide()
    {
        _visible = false;
        if (!_started)
            return;
        ParticleGroup.Stop(ownParticles, particleReferences);
        if (_opaque is not null)
            _opaque.opacity = 0;
        ClearVisual();
    }
}
