/*
 * Takes half of the target's hit points as raw damage, then makes the normal melee strike with its
 * effects. MarkTarget and FindRefusal share the limit maxLeadership, so a stack that is too strong
 * can't be chosen and the player is told why.
 */
namespace Hexbanner;

/// <summary>Kills half of the target stack. The target's leadership is limited.</summary>
public sealed class ActionMeleeHalf : ActionMelee
{
    public GameObject? customIndicator;

    /// <summary>The limit of the target's leadership, as a multiple of the owner's.</summary>
    public int leadershipFactor = 2;

    private int maxLeadership => requiredOwner.power * leadershipFactor;

    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation)
    {
        var mark = base.MarkTarget(target, retaliation);
        return StackOn(target) is { } stack && stack.power <= maxLeadership ? mark : ActionTargetCheckInfo.None;
    }

    /// <summary>
    /// Asks the base class, since the override here already rejects strong stacks and would hide
    /// the reason. Passing int.MaxValue switches off the level check.
    /// </summary>
    protected override Refusal? FindRefusal(FieldTile tile) =>
        base.MarkTarget(tile, false) != ActionTargetCheckInfo.None && StackOn(tile) is { } stack
            ? Refusal.OfStrong(stack, int.MaxValue, maxLeadership)
            : null;

    /// <summary>
    /// Rounds down but takes at least 1: 7 hit points give 3, and 1 gives 1.
    /// </summary>
    private static int HalfOf(CreatureStack? stack) => stack is null ? 0 : Math.Max(1, stack.totalHitPoints / 2);

    public override void Apply(FieldTile? target)
    {
        var stack = StackOn(target);
        // Comes before the normal strike, so the half is measured on the hit points the stack had
        // before it.
        stack?.TakeRawDamage(owner, this, HalfOf(stack), true, true, animationSequence, customIndicator);
        base.Apply(target);
    }

    public override IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target) =>
        base.FindHits(from, target).Select(static hit => hit with { isPure = true });

    public override DamageInput GetDamageInput(FieldTile target)
    {
        var half = HalfOf(StackOn(target));
        return new()
        {
            type = ActionDamageType.Raw,
            minValue = half,
            maxValue = half,
            damageFactor = Fix64.One,
            flags = ActionDamageFlags.CriticalNotAllowedFlag | ActionDamageFlags.IgnoreStackCount,
        };
    }
}
