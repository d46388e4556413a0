namespace Hexbanner;

/// <summary>The moments of a round at which the battle calls the tutorial.</summary>
public enum BattleTutorialPhase
{
    BattleStart = 1,
    RoundStart,
    TurnStart,
    Decide,
    Decided,
    ActionEnd,
    TurnEnd,
    RoundEnd,
    BattleEnd,
}

/// <summary>The moments of a player's decision at which the tutorial is called.</summary>
public enum BattleTutorialDecisionPhase
{
    SelectStart = 1,
    SpecialPopupStart,
    SpecialPopupEnd,
    SelectSwitch,
    SelectEnd,
}

/// <summary>
/// One step of a tutorial, called for each phase of the battle. A result of true pauses the battle, which reports the same phase
/// again in the next frame. <c>done</c> ends the state and passes the same phase to the next one.
/// </summary>
public abstract class BattleTutorialState
{
    /// <summary>True if the player can act freely during this state.</summary>
    public virtual bool isFreePlay => false;

    public virtual bool ProcessPhase(BattleScene scene, BattleTutorialPhase phase, out bool done)
    {
        done = false;
        return false;
    }

    /// <param name="decision">The player's decision; the state rejects it by setting <c>cancel</c>.</param>
    public virtual bool ProcessDecisionPhase(
        BattleScene scene, BattleTutorialDecisionPhase phase, ref BattlePlayerDecision decision, out bool done)
    {
        done = false;
        return false;
    }
}

/// <summary>A state that pauses the battle in any phase.</summary>
public abstract class BattleTutorialPause : BattleTutorialState
{
    /// <summary>Called once per frame; returns true to resume the battle.</summary>
    protected abstract bool IsOver();

    public sealed override bool ProcessPhase(BattleScene scene, BattleTutorialPhase phase, out bool done) => Hold(out done);

    public sealed override bool ProcessDecisionPhase(
        BattleScene scene, BattleTutorialDecisionPhase phase, ref BattlePlayerDecision decision, out bool done) => Hold(out done);

    private bool Hold(out bool done)
    {
        done = IsOver();
        return !done;
    }
}
