namespace Hexbanner;

/// <summary>A looped animation such as smoke. It starts at a random frame, so that copies aren't synchronous.</summary>
public sealed class CityMover : Component
{
    protected override void WhenEnabled()
    {
        var sprite = GetComponent<QvSprite>()!;
        sprite.Play(sprite.startSprite);
        sprite.SkipTo(GlobalRandom.Range(0, sprite.currentAnimation!.frameCount));
    }
}
