/*
 * Adds fear to each tile's hit; a wave whose maximum damage is 0 frightens nobody.
 */
namespace Hexbanner;

/// <summary>Also frightens enemies of low levels.</summary>
public sealed class ActionWaveFear : ActionWave
{
    public int maxFearLevel;
    public AnimationBase? fearAnimation;
    public FieldTileIndicator? fearIndicator;

    protected override void ApplyPerTarget(FieldTile tile)
    {
        base.ApplyPerTarget(tile);
        // Stacks hit only because of their patron are not frightened.
        if (StackOn(tile) is { } stack && stack.creature.metadata.level <= maxFearLevel && IsHostile(stack))
            ActionMeleeFear.Frighten(stack, this, fearAnimation, fearIndicator);
    }
}
