/*
 * Points the listed opacity animations at the acting creature when played, without starting them;
 * with no acting stack they keep their previous object.
 */
namespace Hexbanner;

/// <summary>Applies fade animations to the acting creature.</summary>
public sealed class CurrentCreatureOpaqueConfigurationAnimation : AnimationBase
{
    public OpacityAnimation[] animations = [];

    public override void Play()
    {
        if (BattleScene.current.currentStack is not { } current || current == null)
            return;
        foreach (var animation in animations)
            animation.opaque = current.creature.opaque as Component;
    }
}
