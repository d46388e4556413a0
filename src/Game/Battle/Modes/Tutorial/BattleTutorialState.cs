namespace Hexbanner;

/// <summary>When the round loop asks the tutorial.</summary>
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

/// <summary>When a person's choice is shown to the tutorial.</summary>
public enum BattleTutorialDecisionPhase
{
    SelectStart = 1,
    SpecialPopupStart,
    SpecialPopupEnd,
    SelectSwitch,
    SelectEnd,
}

/// <summary>
/// One step of a lesson. It answers what the battle reports: true holds the battle, which reports the same again in the
/// next frame; <c>done</c> hands the same report to the next step.
/// </summary>
public abstract class BattleTutorialState
{
    /// <summary>The person plays as he likes meanwhile.</summary>
    public virtual bool isFreePlay => false;

    public virtual bool ProcessPhase(BattleScene scene, BattleTutorialPhase phase, out bool done)
    {
        done = false;
        return false;
    }

    /// <param name="decision">What the person is choosing; its <c>cancel</c> refuses it.</param>
    public virtual bool ProcessDecisionPhase(
        BattleScene scene, BattleTutorialDecisionPhase phase, ref BattlePlayerDecision decision, out bool done)
    {
        done = false;
        return false;
    }
}

/// <summary>A step that holds the battle wherever it is.</summary>
public abstract class BattleTutorialPause : BattleTutorialState
{
    /// <summary>Asked once a frame.</summary>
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
