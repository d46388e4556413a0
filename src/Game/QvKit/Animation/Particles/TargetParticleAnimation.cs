namespace Hexbanner;

/// <summary>Moves effects to the target, and back when their last particle has disappeared.</summary>
public sealed class TargetParticleAnimation : AnimationBase
{
    public ParticleSystem[]? particles;
    public ParticleReference[]? particleReferences;
    public bool destroyOnStop;
    public Vector2 offset;
    public string finishEvent = "";

    private Vector3? _origin;

    public override bool isFinished => !ParticleGroup.IsAlive(particles, particleReferences);
    public override string? currentEvent => finishEvent != "" && isFinished ? finishEvent : null;

    public override void Play()
    {
        if ((particles is null && particleReferences is null) || target == null)
            return;
        // When it is played again before it has returned, the original position is kept.
        _origin ??= transform.position;
        var place = target.transform.position + new Vector3(offset, 0);
        transform.position = place with { Z = target.field.GetZForY(place.Y) - 5 };
        ParticleGroup.Play(particles, particleReferences);
    }

    public override void ReleaseAnimationSequence(AnimationSequence sequence)
    {
        ParticleGroup.Stop(particles, particleReferences);
        if (destroyOnStop)
            Destroy(gameObject);
        if (_origin is { } origin)
            transform.position = origin;
        _origin = null;
    }
}
