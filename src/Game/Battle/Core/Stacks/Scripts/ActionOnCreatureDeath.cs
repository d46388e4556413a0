namespace Hexbanner;

public enum ActionOnCreatureDeathTarget { Self, Killer }

/// <summary>The creature's last act: an action that it uses when it dies.</summary>
public sealed class ActionOnCreatureDeath : CreatureScript
{
    public ActionBase? action;
    public ActionOnCreatureDeathTarget target;
    public bool removeBody;

    /// <summary>The body stays until the action is done.</summary>
    public bool removeWaitForAction;
}
