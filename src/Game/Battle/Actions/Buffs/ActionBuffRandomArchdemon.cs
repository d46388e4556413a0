/*
 * Hits random enemies, but counts a stack only if at least one effect can apply to it. IsPossible
 * carries that rule into the availability, its explanation and the choice of targets, and Apply
 * asks about the effects once more.
 */
namespace Hexbanner;

/// <summary>Targets only enemies that aren't immune to its effects.</summary>
public sealed class ActionBuffRandomArchdemon : ActionBuffRandom
{
    public override bool IsAvailable() => base.IsAvailable() && HasPossibleTargets();

    public bool HasPossibleTargets() => BattleScene.current.aliveCreatures.Exists(IsPossible);

    private bool IsPossible(CreatureStack stack) =>
        stack != owner && BattleScene.IsEnemy(owner, player, stack, null) && TakesEffect(stack);

    /// <summary>
    /// One applicable effect of several is enough; without effects nobody is a target.
    /// </summary>
    private bool TakesEffect(CreatureStack stack) => Array.Exists(effects ?? [], effect => effect.CanApply(stack));

    public override bool AppliesTo(CreatureStack stack) => base.AppliesTo(stack) && IsPossible(stack);

    /// <summary>
    /// While the cooldown runs, missing targets aren't reported and the base class decides.
    /// </summary>
    public override bool HasAvailabilityDescription() =>
        (GetCooldown() == 0 && !HasPossibleTargets()) || base.HasAvailabilityDescription();

    public override string? GetAvailabilityDescription() =>
        base.GetAvailabilityDescription() ?? Localization.GetMessage("ActionBuffRandomArchdemon.NoTarget");

    public override void Apply(FieldTile? target)
    {
        if (StackOn(target) is not { } stack || effects is not { Length: > 0 })
            return;
        // A stack that by now accepts none of the effects takes no damage either.
        if (TakesEffect(stack))
            Hit(stack, damage, Fix64.One);
        effects.Apply(player, StackOn(target), casterCount, animationSequence);
    }
}
