namespace Hexbanner;

/// <summary>Heals the shooter by a share of the damage dealt.</summary>
public sealed class ActionRangedVampiricHeal : ActionRanged
{
    public float factorVampiric;
    public GameObject? healEffectPrototype;

    /// <summary>Neither the distance nor adjacent enemies reduce the damage.</summary>
    protected override Fix64 GetDamageFactor(FieldTile? target) => Fix64.One;

    public override void Apply(FieldTile? target)
    {
        if (StackOn(target) is not { } stack)
            return;
        if (damage.maxValue > 0)
            DrainLife(stack, Hit(stack, damage, Fix64.One), factorVampiric, healEffectPrototype);
        AddEffects(stack, effects);
    }
}
