using System.Collections;

namespace Hexbanner;

/// <summary>Ends effects that are running, and waits until their last particles are gone.</summary>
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
