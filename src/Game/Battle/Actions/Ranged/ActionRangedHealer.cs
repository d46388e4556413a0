namespace Hexbanner;

/// <summary>May strip blessings from the target.</summary>
public sealed class ActionRangedHealer : ActionRanged
{
    public float dispelChance = 0.5f;
    public AnimationBase? dispelAnimation;
}
