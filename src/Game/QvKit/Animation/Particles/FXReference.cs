/*
 * Extends the particle effect with its trail renderers. The overridden hooks call the base for the
 * particles first and then handle the trails, which are collected when the effect is loaded.
 * Playing or stopping switches the renderers on or off, and clearing empties them.
 */
namespace Hexbanner;

/// <summary>A <see cref="ParticleReference"/> for effects that also have trails.</summary>
public class FXReference : ParticleReference
{
    private TrailRenderer[] _trails = [];

    public IReadOnlyList<TrailRenderer> trails
    {
        get
        {
            // Loads the effect as a side effect.
            _ = particles;
            return _trails;
        }
    }

    protected override void LoadObjects(EngineObject effect)
    {
        base.LoadObjects(effect);
        _trails = Collect<TrailRenderer>(effect);
    }

    protected override void LoadSetPlaying()
    {
        base.LoadSetPlaying();
        Enable(_effectivePlaying);
    }

    protected override void PlayInternal()
    {
        base.PlayInternal();
        Enable(true);
    }

    protected override void StopInternal()
    {
        base.StopInternal();
        Enable(false);
    }

    protected override void ClearInternal()
    {
        base.ClearInternal();
        foreach (var trail in _trails)
            if (trail != null)
                trail.Clear();
    }

    /// <summary>
    /// A living trail counts too, so a change of opacity doesn't treat the effect as ended when
    /// just its particles are gone.
    /// </summary>
    protected override bool IsAliveOrLoop() =>
        base.IsAliveOrLoop() || Array.Exists(_trails, static trail => trail != null && trail.IsAlive());

    private void Enable(bool isOn)
    {
        foreach (var trail in _trails)
            if (trail != null)
                trail.enabled = isOn;
    }
}
