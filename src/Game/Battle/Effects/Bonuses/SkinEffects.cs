/*
 * Adds a skin's bonus to the damage or hit points of a stack. Despite their names, the percentages
 * are used as fractions: 0.1 adds 0.1 to the damage factor.
 */
namespace Hexbanner;

public sealed partial class SkinEffectAttack
{
    public sealed class Effect(SkinEffectAttack data, SkinMetadata skin) : SkinEffect<SkinEffectAttack>(data, skin)
    {
        public override void Affect(CreatureAttributes attributes) =>
            attributes.damageFactor += Utilities.ToFix64(data.attackBonusPercentage);
    }
}

public sealed partial class SkinEffectHealth
{
    public sealed class Effect(SkinEffectHealth data, SkinMetadata skin) : SkinEffect<SkinEffectHealth>(data, skin)
    {
        /// <summary>
        /// The share is taken from the current maximum and rounded to whole points: 40 with 0.1
        /// gives 44.
        /// </summary>
        public override void Affect(CreatureAttributes attributes) => attributes.maxHitPoints +=
            (int)Fix64.Round(attributes.maxHitPoints * Utilities.ToFix64(data.healthBonusPercentage));
    }
}
