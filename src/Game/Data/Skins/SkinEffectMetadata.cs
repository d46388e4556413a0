/*
 * Describes a skin's battle bonuses as data: CreateEffect turns an entry into a live effect tied
 * to the skin, CanAffect limits it to stacks of the skin's faction, and GetDescription words it
 * for display.
 */
namespace Hexbanner;

/// <summary>The bonus of a skin for creatures of its hero's faction.</summary>
public abstract class SkinEffectMetadata : Component
{
    public abstract SkinEffect CreateEffect(SkinMetadata skin);

    public abstract string GetDescription();

    public virtual bool CanAffect(SkinMetadata skin, CreatureStack stack) =>
        stack.creature.metadata.faction == skin.faction;

    /// <summary>
    /// Rounds before the cast, which alone would cut a product just under a whole number: 0.1 gives
    /// 10, and 0.125 gives 12 because halves go to even.
    /// </summary>
    protected static string Describe(string key, float part) =>
        Localization.GetMessageFormat(key, (int)MathF.Round(part * 100));
}

public sealed partial class SkinEffectAttack : SkinEffectMetadata
{
    /// <summary>0.1 means 10 %.</summary>
    public float attackBonusPercentage;

    public override SkinEffect CreateEffect(SkinMetadata skin) => new Effect(this, skin);

    public override string GetDescription() => Describe("SkinEffectAttack.Damage", attackBonusPercentage);
}

public sealed partial class SkinEffectHealth : SkinEffectMetadata
{
    /// <summary>0.1 means 10 %.</summary>
    public float healthBonusPercentage;

    public override SkinEffect CreateEffect(SkinMetadata skin) => new Effect(this, skin);

    public override string GetDescription() => Describe("SkinEffectHealth.Health", healthBonusPercentage);
}
