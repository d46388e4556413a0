namespace Hexbanner;

/// <summary>Something in the city that always moves, such as smoke. It begins at a random frame, so that no two do the same.</summary>
public sealed class CityMover : Component
{
    protected override void WhenEnabled()
    {
        var sprite = GetComponent<QvSprite>()!;
        sprite.Play(sprite.startSprite);
        sprite.SkipTo(GlobalRandom.Range(0, sprite.currentAnimation!.frameCount));
    }
}
