namespace Hexbanner;

/// <summary>Heals the owner by a share of the damage dealt.</summary>
public sealed class ActionMeleeVampiricAura : ActionMelee
{
    public float factorVampiric;
    public GameObject? healEffectPrototype;

    public override void Apply(FieldTile? target)
    {
        if (StackOn(target) is not { } stack)
            return;
        if (damage.maxValue > 0)
            DrainLife(stack, Hit(stack, damage, Fix64.One), factorVampiric, healEffectPrototype);
        AddEffects(stack, effects);
    }
}
