namespace Hexbanner;

/// <summary>An effect that a passive ability of one stack puts on another; it stays until its source removes it.</summary>
public abstract class AuraEffect : CreatureStackEffect
{
    public override bool isActive => true;
    public override bool canDispell => false;
    public override CreatureStackEffectType type => CreatureStackEffectType.MechanicsHighlighted;
}
