namespace Hexbanner;

/// <summary>Removes the object on which it lies.</summary>
public sealed class DestroyObjectAnimation : AnimationBase
{
    public override void Play() => Destroy(gameObject);
}
