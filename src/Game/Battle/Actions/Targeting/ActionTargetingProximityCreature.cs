/*
 * Marks a free tile as a target when the stack whose turn it is fits there, has speed left, isn't
 * controlled by another side and is near enough. The allowed distance comes from the table that
 * Configure picks for the spell's level. Until Configure finds such a table, `_level` has no
 * entries and `proximity` applies.
 */
namespace Hexbanner;

/// <summary>Free tiles near the stack whose turn it is, to which that stack can move.</summary>
public sealed class ActionTargetingProximityCreature : ActionTargetingBase, ISpellComponent
{
    public int proximity = 1;

    /// <summary>The distance for each level of the spell, instead of the constant.</summary>
    public SpellProximityValue[]? levels;

    private SpellProximityValue _level;

    public void Configure(int level, BattlePlayerBase player)
    {
        if (levels is { Length: > 0 })
            _level = levels.AtLevel(level);
    }

    public override ActionTargetType GetTargetType() => ActionTargetType.FreeTile;

    public override ActionTargetCheckInfo CheckTarget(FieldTile target)
    {
        var stack = BattleScene.current.currentStack;
        return player != null && stack != null && target.IsFreeForCreature(stack.creature)
            && stack.GetEffectiveAttributes().effectiveSpeed != 0 && !stack.IsControlled()
            && ActionTargetingProximity.IsNear(stack, target, GetProximity(stack))
                ? ActionTargetCheckInfo.Action
                : ActionTargetCheckInfo.None;
    }

    /// <summary>
    /// Creature levels count from 1 and the table from 0, so a creature of level 3 asks for entry
    /// 2.
    /// </summary>
    private int GetProximity(CreatureStack stack) =>
        _level.lvls is { Length: > 0 } byCreatureLevel
            ? byCreatureLevel.AtLevel(stack.creature.metadata.level - 1)
            : proximity;

    protected override Refusal? FindRefusal(FieldTile tile) =>
        tile.creature != null && tile.creature.IsControlled() ? Refusal.Controlled : null;
}
