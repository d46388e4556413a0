namespace Hexbanner;

/// <summary>Throws something that heals whoever reaches it.</summary>
public sealed class ActionTargetedPlaceHealingItem : TargetedCreatureAction
{
    /// <summary>For each creature of the owner.</summary>
    public int healing;

    public CreatureStackHealing mode;
    public ProjectileBase? spriteProjectile;
    public AnimatedActivatable? itemPrototype;

    /// <summary>Pictures of a small, a middling and a large item.</summary>
    public string[]? variations;

    public override bool CanRetaliate() => false;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => false;
    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
