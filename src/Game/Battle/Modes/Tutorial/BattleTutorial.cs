namespace Hexbanner;

/// <summary>Leads through a lesson within a battle: gives what the battle reports to the step that is due.</summary>
public sealed partial class BattleTutorial(BattleTutorialLogic _logicComponent)
{
    private IEnumerator<BattleTutorialState?>? _logic;
    private bool _logicStarted;
    private BattleTutorialState? _state;

    public BattleTutorialLogic logicComponent => _logicComponent;

    /// <summary>The lesson has begun, and has steps left.</summary>
    public bool isRunning => _logic is not null;

    public bool isOver => _logicStarted && !isRunning;

    /// <summary>It tells the person what to do, and doesn't only wait for its next moment.</summary>
    public bool hasWord => isRunning && _state is not { isFreePlay: true };

    /// <summary>True while the tutorial holds the phase; ask again in the next frame.</summary>
    public bool ProcessPhase(BattleScene scene, BattleTutorialPhase phase)
    {
        while (FindState() is { } state)
        {
            var holds = state.ProcessPhase(scene, phase, out var done);
            if (holds || !done)
                return holds;
            _state = null;
        }
        return isRunning;
    }

    /// <summary>The same for a person's choice, which the lesson may refuse.</summary>
    public bool ProcessDecisionPhase(BattleScene scene, BattleTutorialDecisionPhase phase, ref BattlePlayerDecision decision)
    {
        if (decision.type is BattleDecisionType.Exit or BattleDecisionType.CancelBattle)
            Abandon();
        while (FindState() is { } state)
        {
            var holds = state.ProcessDecisionPhase(scene, phase, ref decision, out var done);
            if (decision.cancel && phase != BattleTutorialDecisionPhase.SelectStart)
                BattleTutorialMessage.all.ForEach(bubble => bubble.Insist());
            if (holds || !done)
                return holds;
            _state = null;
        }
        return isRunning;
    }

    /// <summary>Null when the lesson is over, or lets a frame pass.</summary>
    private BattleTutorialState? FindState()
    {
        if (!_logicStarted)
            (_logicStarted, _logic) = (true, logicComponent.Logic().GetEnumerator());
        if (_state is not null || _logic is null)
            return _state;
        if (_logic.MoveNext())
            return _state = _logic.Current;
        _logic = null;
        logicComponent.MarkAsGiven();
        return null;
    }

    /// <summary>No lesson keeps somebody in a battle who wants to leave it. It is given again in a later one.</summary>
    private void Abandon()
    {
        _logicStarted = true;
        _logic = null;
        _state = null;
        BattleTutorialMessage.all.ForEach(bubble => bubble.Close());
    }
}
