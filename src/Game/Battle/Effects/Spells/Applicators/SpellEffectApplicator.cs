/*
 * Puts an effect on a stack in two phases. PreApply decides the outcome and keeps it in
 * _applyData; Apply carries it out and clears it, so one PreApply serves one Apply.
 */
namespace Hexbanner;

/// <summary>Puts an effect on the target. Its chance is rolled before the other steps are executed.</summary>
public class SpellEffectApplicator : SpellApplicatorBase
{
    public ActionEffect effect;

    /// <summary>Sets the strength of the effect for the spell's level.</summary>
    public SpellEffectConfigurator? effectConfigurator;

    private ActionEffectApplyData? _applyData;

    /// <summary>
    /// Later than steps of order 0 or below, so a dispel in the same spell runs before the new
    /// effect is added.
    /// </summary>
    public override int order => 1;

    public override void Configure(int level, BattlePlayerBase player)
    {
        if (effectConfigurator != null)
            effectConfigurator.Configure(level, player, ref effect);
    }

    protected virtual bool Reaches(CreatureStack stack) => true;

    /// <summary>
    /// Null, when no living stack is there or Reaches refuses it, turns the following Apply into a
    /// no-op.
    /// </summary>
    public override void PreApply(FieldTile? tile) => _applyData =
        FindLiving(tile) is { } stack && Reaches(stack) ? effect.PreAnimate(stack, spell.animationSequence) : null;

    public override void Apply(FieldTile? tile)
    {
        if (_applyData is { } rolled && tile != null)
            rolled.Apply(spell.player, tile.creature, 1, spell.animationSequence);
        _applyData = null;
    }

    public override ActionFilterTargetReason CanAffect(FieldTile? tile)
    {
        if (tile == null || tile.creature == null || effect.effect == null)
            return ActionFilterTargetReason.Unknown;
        if (!effect.effect.CanAffect(tile.creature))
            return ActionFilterTargetReason.Immunity;
        // The first effect on the stack that objects determines the reason.
        foreach (var other in tile.creature.effects)
            if (other.CheckIncomingEffect(effect.effect) is not ActionFilterTargetReason.None and var reason)
                return reason;
        return ActionFilterTargetReason.None;
    }
}
