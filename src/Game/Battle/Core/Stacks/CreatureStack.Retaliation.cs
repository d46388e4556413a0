namespace Hexbanner;

public sealed partial class CreatureStack
{
    /// <summary>The action with which the stack can retaliate, or null.</summary>
    public CreatureAction? CheckRetaliate(CreatureStack? retaliationTarget, bool checkProximity, bool checkConsumed)
    {
        if (retaliationTarget == null || retaliationTarget.isDead || isDead
            || !MayRetaliateAgainst(retaliationTarget, checkConsumed)
            || (checkProximity && !this.IsNextTo(retaliationTarget)))
            return null;
        var action = creature.GetDefaultAction();
        if (action == null)
            return null;
        action.UpdateState();
        return action.CanRetaliate() && !action.Spares(retaliationTarget) ? action : null;
    }

    private bool MayRetaliateAgainst(CreatureStack attacker, bool checkConsumed)
    {
        // No retaliation against an ally, unless he attacked because he is berserk.
        if (attacker.player == player && !attacker.GetEffectiveAttributes().Has(CreatureAttributes.Berserk))
            return false;
        var own = GetEffectiveAttributes();
        if (checkConsumed && retaliated > 0 && !own.Has(CreatureAttributes.AlwaysRetaliate))
            return false;
        return !own.Has(CreatureAttributes.SkipTurn) && !HasPerActionData(DontRetaliateKey);
    }

    /// <summary>Registers a retaliation. Returns the action to execute, or null.</summary>
    public CreatureAction? Retaliate(CreatureStack retaliationTarget, bool checkConsumed)
    {
        var action = CheckRetaliate(retaliationTarget, true, checkConsumed);
        if (action == null || !action.IsAvailable() || !action.CanTarget(retaliationTarget.tile, true))
            return null;
        retaliated++;
        return action;
    }
}
