namespace Hexbanner;

/// <summary>What the passive of one stack does to another: it stays until its source takes it away.</summary>
public abstract class AuraEffect : CreatureStackEffect
{
    public override bool isActive => true;
    public override bool canDispell => false;
    public override CreatureStackEffectType type => CreatureStackEffectType.MechanicsHighlighted;
}
