/*
 * Starts a group of effects, moved to the target first if wanted, and counts as finished whenever
 * none of them is alive, even before Play.
 */
namespace Hexbanner;

/// <summary>Plays particle effects at the target until the last particle has disappeared.</summary>
public class ParticleAnimation : AnimationBase
{
    public ParticleSystem[]? particles;
    public ParticleReference[]? particleReferences;
    public bool destroyOnStop;
    public bool moveToTarget = true;
    public CreatureStackAnimationLocation moveLocation;
    public Vector3 moveOffset;

    protected bool isAlive => ParticleGroup.IsAlive(particles, particleReferences);

    public override bool isFinished => !isAlive;

    public override void Play()
    {
        if (target != null && moveToTarget)
            transform.MoveTo(target, moveLocation, moveOffset);
        ParticleGroup.Play(particles, particleReferences);
    }

    /// <summary>
    /// ReleaseAnimationSequence calls this too, so destroyOnStop also removes the object when the
    /// effect has ended normally.
    /// </summary>
    public override void Stop()
    {
        ParticleGroup.Stop(particles, particleReferences);
        if (destroyOnStop)
            Destroy(gameObject);
    }

    public override void ReleaseAnimationSequence(AnimationSequence sequence) => Stop();
}
