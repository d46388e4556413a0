/*
 * Heals the living stack on the target tile by an amount fixed in advance. Configure looks it up
 * by the spell's level and then by the player's, and Apply and SetHealingValue only read it, so
 * Configure has to run before them.
 */
namespace Hexbanner;

/// <summary>Heals the target.</summary>
public class HealingApplicatorLevels : SpellApplicatorBase
{
    public CreatureStackHealing healingMode;
    public SpellLevelHealValue[] levels = [];

    protected int _value { get; private set; }

    public override void Configure(int level, BattlePlayerBase player) =>
        _value = levels.AtLevel(level).At(player.level);

    public override void Apply(FieldTile? tile) => Heal(FindLiving(tile), _value);

    /// <summary>
    /// Does nothing for null, so the result of FindLiving can be passed unchecked.
    /// </summary>
    protected void Heal(CreatureStack? stack, int value) =>
        stack?.TakeHealing(null, null, value, healingMode, spell.animationSequence);

    public override ActionFilterTargetReason CanAffect(FieldTile? tile) =>
        tile != null && tile.creature != null
        && tile.creature.GetEffectiveAttributes().Has(CreatureAttributes.CantHeal)
            ? ActionFilterTargetReason.Immunity
            : ActionFilterTargetReason.None;

    public override void SetHealingValue(ref HealingInput input) =>
        input = new() { mode = healingMode, value = _value };
}
