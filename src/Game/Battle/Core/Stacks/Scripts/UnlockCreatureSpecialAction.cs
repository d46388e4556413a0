namespace Hexbanner;

/// <summary>Locks or unlocks an action for the player's own creatures.</summary>
public sealed class UnlockCreatureSpecialAction : CreatureScript
{
    public ActionBase? action;
    public bool flagNotSet;
    public bool arenaOnly;

    public bool GetIsLocked() => throw new NotImplementedException();
}
