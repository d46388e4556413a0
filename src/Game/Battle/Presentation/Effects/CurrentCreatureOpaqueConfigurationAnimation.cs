namespace Hexbanner;

/// <summary>Lets fades work on the creature whose turn it is.</summary>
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
