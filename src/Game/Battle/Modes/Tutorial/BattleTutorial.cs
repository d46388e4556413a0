namespace Hexbanner;

/// <summary>Runs a tutorial within a battle: passes each phase that the battle reports to the current state.</summary>
public sealed partial class BattleTutorial(BattleTutorialLogic _logicComponent)
{
    private IEnumerator<BattleTutorialState?>? _logic;
    private bool _logicStarted;
    private BattleTutorialState? _state;

    public BattleTutorialLogic logicComponent => _logicComponent;

    /// <summary>True while the tutorial has begun and isn't finished.</summary>
    public bool isRunning => _logic is not null;

    public bool isOver => _logicStarted && !isRunning;

    /// <summary>True while the tutorial tells the player what to do; false while it only waits for a certain moment.</summary>
    public bool isInstructing => isRunning && _state is not { isFreePlay: true };

    /// <summary>
    /// Returns true while the tutorial pauses the battle; the battle then reports the same phase again in the next frame.
    /// </summary>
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

    /// <summary>The same for a decision of the player, which the tutorial can reject.</summary>
    public bool ProcessDecisionPhase(BattleScene scene, BattleTutorialDecisionPhase phase, ref BattlePlayerDecision decision)
    {
        if (decision.type is BattleDecisionType.Exit or BattleDecisionType.CancelBattle)
            Abandon();
        while (FindState() is { } state)
        {
            var holds = state.ProcessDecisionPhase(scene, phase, ref decision, out var done);
            if (decision.cancel && phase != BattleTutorialDecisionPhase.SelectStart)
                BattleTutorialMessage.all.ForEach(bubble => bubble.Shake());
            if (holds || !done)
                return holds;
            _state = null;
        }
        return isRunning;
    }

    /// <summary>Returns the current state; null when the tutorial is finished, or pauses for one frame.</summary>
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

    /// <summary>Cancels the tutorial when the player leaves the battle. It starts again in a later battle.</summary>
    private void Abandon()
    {
        _logicStarted = true;
        _logic = null;
        _state = null;
        BattleTutorialMessage.all.ForEach(bubble => bubble.Close());
    }
}
