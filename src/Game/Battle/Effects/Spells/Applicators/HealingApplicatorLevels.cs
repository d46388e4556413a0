namespace Hexbanner;

/// <summary>Heals the target.</summary>
public partial class HealingApplicatorLevels : SpellApplicatorBase
{
    public CreatureStackHealing healingMode;
    public SpellLevelHealValue[] levels = [];
}
