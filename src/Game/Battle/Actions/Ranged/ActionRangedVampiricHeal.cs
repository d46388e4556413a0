namespace Hexbanner;

/// <summary>Heals the shooter by a share of the damage dealt.</summary>
public sealed class ActionRangedVampiricHeal : ActionRanged
{
    public float factorVampiric;
    public GameObject? healEffectPrototype;
}
