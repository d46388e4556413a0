namespace Hexbanner;

/// <summary>Heals the owner by a share of the damage dealt.</summary>
public sealed class ActionMeleeVampiricAura : ActionMelee
{
    public float factorVampiric;
    public GameObject? healEffectPrototype;
}
