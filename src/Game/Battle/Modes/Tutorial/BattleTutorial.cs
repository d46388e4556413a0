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

/// <summary>A lesson within a battle.</summary>
public partial class BattleTutorial
{
    public BattleTutorialLogic? logicComponent;

    /// <summary>True while the tutorial holds the phase; ask again in the next frame.</summary>
    public virtual bool ProcessPhase(BattleScene scene, BattleTutorialPhase phase) => false;

    public virtual bool ProcessDecisionPhase(
        BattleScene scene, BattleTutorialDecisionPhase phase, ref BattlePlayerDecision decision) => false;
}
