namespace Hexbanner;

/// <summary>
/// A melee attack on a stack. The owner must stand next to its target; the caller moves it there first. The subclasses in this
/// folder change single rules.
/// </summary>
public class ActionMelee : LegacyCreatureAction
{
    public ActionDamage damage;
    public ActionEffect[]? effects;

    /// <summary>The owner can retaliate with this action.</summary>
    public bool canRetaliate = true;

    /// <summary>The target can retaliate against this action.</summary>
    public bool canProvokeRetaliation = true;

    public ActionMelee()
    {
        targetType = ActionTargetType.Enemy;
        range = 1;
    }

    public override bool isTouchAttack => true;
    public override bool CanRetaliate() => canRetaliate;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => canProvokeRetaliation;

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        from = null;
        return owner != null ? Approach.FindPlaceToStrike(owner, tile, mayCrossTarget: false, out from) : -1;
    }

    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation)
    {
        // Checks the cheap condition first: most tiles are no targets, however they are reached.
        if (!IsTarget(target, retaliation))
            return ActionTargetCheckInfo.None;
        var steps = owner != null ? GetDistanceToAct(target, out _) : 0;
        if (steps != 0 && (retaliation || !CanWalk(steps)))
            return ActionTargetCheckInfo.None;
        return steps > 0 && target.creature != null ? ActionTargetCheckInfo.MoveAndAction : ActionTargetCheckInfo.Action;
    }

    private bool IsTarget(FieldTile tile, bool retaliation) =>
        tile.creature != null
            ? retaliation || targetRule.Accepts(owner, tile.creature)
            : targetType.HasFlag(ActionTargetType.FreeTile) && tile.IsFreeFor(null);

    /// <summary>The attack itself needs the last action point.</summary>
    protected bool CanWalk(int steps) => steps > 0 && steps < requiredOwner.GetActionPoints();

    public override ActionDamage GetDamageDisplayInfo() => damage.maxValue > 0 ? damage : default;
    protected override IEnumerable<ActionEffect> targetEffects => effects ?? [];

    public override DamageInput GetDamageInput(FieldTile target) => damage.CreateDamageInput(Fix64.One);

    public override void Apply(FieldTile? target) => Strike(StackOn(target), Fix64.One);

    protected void Strike(CreatureStack? stack, Fix64 factor)
    {
        Hit(stack, damage, factor);
        AddEffects(stack, effects);
    }
}
