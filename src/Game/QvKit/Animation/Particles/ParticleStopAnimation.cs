using System.Collections;

namespace Hexbanner;

/// <summary>Stops running effects, and waits until their last particles have disappeared.</summary>
public sealed class ParticleStopAnimation : TimedAnimation
{
    public ParticleSystem[]? particles;
    public ParticleReference[]? particleReferences;

    protected override IEnumerator Animate()
    {
        ParticleGroup.Stop(particles, particleReferences);
        while (ParticleGroup.IsAlive(particles, particleReferences))
            yield return null;
    }
}
