namespace Hexbanner;

public sealed partial class CreatureStack
{
    /// <summary>The action with which the stack may strike back, or null.</summary>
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
        return action.CanRetaliate() ? action : null;
    }

    private bool MayRetaliateAgainst(CreatureStack attacker, bool checkConsumed)
    {
        // An ally isn't struck back, unless rage has made him attack.
        if (attacker.player == player && !attacker.GetEffectiveAttributes().Has(CreatureAttributes.Berserk))
            return false;
        var own = GetEffectiveAttributes();
        if (checkConsumed && retaliated > 0 && !own.Has(CreatureAttributes.AlwaysRetaliate))
            return false;
        return !own.Has(CreatureAttributes.SkipTurn) && !HasPerActionData(DontRetaliateKey);
    }

    /// <summary>Grants and counts a retaliation: the action to run, or null.</summary>
    public CreatureAction? Retaliate(CreatureStack retaliationTarget, bool checkConsumed)
    {
        var action = CheckRetaliate(retaliationTarget, true, checkConsumed);
        if (action == null || !action.IsAvailable() || !action.CanTarget(retaliationTarget.tile, true))
            return null;
        retaliated++;
        return action;
    }
}
