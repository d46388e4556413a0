/*
 * OnInitialize sets the action's lock from flagNotSet, except with arenaOnly or when the action's
 * owner belongs to a side other than Player; then the lock stays as it is. An action without an
 * owner or player counts as the player's own.
 */
namespace Hexbanner;

/// <summary>Locks or unlocks an action for the player's own creatures.</summary>
public sealed class UnlockCreatureSpecialAction : CreatureScript
{
    public ActionBase? action;
    public bool flagNotSet;
    public bool arenaOnly;

    private bool isOthers =>
        action!.owner != null && action.owner.player != null && action.owner.player.side != PlayerSide.Player;

    public bool GetIsLocked()
    {
        if (action != null && isOthers)
            return action.isLocked;
        return !arenaOnly && flagNotSet;
    }

    public override void OnInitialize()
    {
        if (action != null && !isOthers && !arenaOnly)
            action.isLocked = GetIsLocked();
    }
}
