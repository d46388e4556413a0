namespace Hexbanner;

/// <summary>Destroys its own object.</summary>
public sealed class DestroyObjectAnimation : AnimationBase
{
    public override void Play() => Destroy(gameObject);
}
