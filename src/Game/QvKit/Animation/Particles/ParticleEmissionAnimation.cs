/*
 * Saves both multipliers, scales them, waits for the given time and writes the saved values back;
 * with rate 2 and factor 3 the effect runs at 6 and then returns to 2.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Temporarily changes the emission rate and particle speed of an effect.</summary>
public sealed class ParticleEmissionAnimation : TimedAnimation
{
    public ParticleSystem particles;
    public float rateFactor = 1;
    public float speedFactor = 1;

    /// <summary>Seconds.</summary>
    public float time;

    private float _originalRate;
    private float _originalSpeed;

    protected override IEnumerator Animate()
    {
        _originalRate = particles.rateMultiplier;
        _originalSpeed = particles.speedMultiplier;
        particles.rateMultiplier *= rateFactor;
        particles.speedMultiplier *= speedFactor;
        for (var left = time; left > 0; left -= Time.delta)
            yield return null;
        Restore();
    }

    /// <summary>
    /// Writes absolute values, so Animate must have saved them first, and a repeated call gives the
    /// same result.
    /// </summary>
    protected override void Restore() =>
        (particles.rateMultiplier, particles.speedMultiplier) = (_originalRate, _originalSpeed);
}
