using System.Collections;

namespace Hexbanner;

/// <summary>
/// Lets the player decide by touching the field and the buttons. Each pass handles one choice (the default action, a special
/// action, a spell); another choice starts a new pass.
/// </summary>
public sealed partial class WaitingForPlayerActionState : BattleStateBase
{
    /// <summary>The number of consecutive timeouts after which the player is considered absent.</summary>
    private const int TimeOutsOfAbsence = 4;

    public static readonly WaitingForPlayerActionState instance = new();

    /// <summary>The player is considered absent.</summary>
    public bool isAutoDefense;

    /// <summary>The result of this pass; None until a decision was made.</summary>
    private BattleDecision _decision;

    // The decision to execute when the stack has arrived at the tile from which it is possible.
    private BattleDecision _storedDecision;
    private IntVector2 _storedMovePoint;

    /// <summary>The choice for the next pass.</summary>
    private BattlePlayerDecision _targetDecision;

    private BattlePlayerDecision _currentDecision;
    private readonly Queue<BattleImmediateCommand> _pendingCommands = new();
    private PopupBase? _waitForPopup;
    private bool _finish;
    private bool _forceCancelBattle;
    private bool _tutorialStarted;

    /// <summary>The choice whose targets are highlighted.</summary>
    public BattlePlayerDecision currentDecision => _currentDecision;

    private CreatureStack stack => scene.actingStack;

    private BattlePlayerDecision defaultChoice => new(BattleDecisionType.DefaultAction, stack.creature.defaultAction);

    public override IEnumerator Logic(bool newCreature)
    {
        if (newCreature)
            _storedDecision = BattleDecision.None;
        RejectCommands();
        // An interrupted battle may have left a touch here whose end is never reported.
        (touch, _infoTouch) = (null, null);
        _showBarsByTap = false;
        _decision = BattleDecision.None;
        _targetDecision = defaultChoice;
        _tutorialStarted = false;
        var clock = scene.battleSceneTimer;
        while (_decision.type == BattleDecisionType.None)
        {
            if (_targetDecision.type == BattleDecisionType.None)
                _targetDecision = defaultChoice;
            if (clock != null)
                clock.Tick();
            using (var pass = new FlatRoutine(UILogic()))
                while (pass.MoveNext())
                {
                    if (clock != null && clock.isOver)
                    {
                        (pass.Current as BattleImmediateCommand)?.Complete(false);
                        RunOutOfTime(clock);
                        yield break;
                    }
                    yield return pass.Current;
                }
            if (clock != null)
            {
                clock.StopTick();
                clock.defenseCount = 0;
            }
            if (_decision.type == BattleDecisionType.None)
            {
                scene.RecalculateActionMap();
                // In this frame the buttons still report the tap that led here.
                yield return null;
            }
            else if (scene.tutorial is not null)
                yield return CheckWithTutorial(scene.tutorial);
        }
        scene.SetDecision(_decision);
    }

    private void RunOutOfTime(BattleSceneTimer clock)
    {
        scene.SetDecision(BattleDecision.Defend);
        clock.StopTick();
        isAutoDefense |= ++clock.defenseCount >= TimeOutsOfAbsence;
        RejectCommands();
        // An open spell book could still cast in a later turn.
        if (_waitForPopup != null)
            EngineObject.Destroy(_waitForPopup.gameObject);
        _waitForPopup = null;
    }

    /// <summary>Completes the commands that are no longer executed: a caller would wait forever, and his diamonds would be lost.</summary>
    private void RejectCommands()
    {
        while (_pendingCommands.TryDequeue(out var command))
            command.Complete(false);
    }

    /// <summary>A tutorial may reject the decision; the player then chooses again.</summary>
    private IEnumerator CheckWithTutorial(BattleTutorial tutorial)
    {
        var decided = new BattlePlayerDecision(_decision.type, _decision.GetAction(scene))
        {
            target = _decision.GetTarget(scene),
        };
        var answer = decided;
        while (tutorial.ProcessDecisionPhase(scene, BattleTutorialDecisionPhase.SelectEnd, ref answer))
            yield return null;
        if (!answer.cancel && IsSameChoice(answer, decided) && answer.target == decided.target)
            yield break;
        _targetDecision = _currentDecision;
        _decision = BattleDecision.None;
        ForgetStoredDecision();
        // Otherwise the same tap on a button would be rejected repeatedly within this frame.
        yield return null;
    }

    private static bool IsSameChoice(BattlePlayerDecision a, BattlePlayerDecision b) =>
        a.type == b.type && a.action == b.action;

    /// <summary>One pass: highlights the choice, and reads input until a decision or another choice was made.</summary>
    private IEnumerator UILogic()
    {
        _currentDecision = _targetDecision;
        if (TakeStoredDecision())
            yield break;
        try
        {
            if (SetButtons() is { } wait)
                yield return wait;
            StartPass();
            if (scene.tutorial is { } tutorial && !_tutorialStarted)
            {
                _tutorialStarted = true;
                while (tutorial.ProcessDecisionPhase(
                    scene, BattleTutorialDecisionPhase.SelectStart, ref _targetDecision))
                    yield return null;
                _targetDecision.target = null;
                _targetDecision.cancel = false;
                _finish = !IsSameChoice(_targetDecision, _currentDecision);
            }
            while (!_finish)
            {
                if (_pendingCommands.TryDequeue(out var command))
                    yield return command;
                if (ReadInput() is { } answer)
                    yield return answer;
                if (!_finish)
                    yield return null;
            }
            while (_pendingCommands.TryDequeue(out var command))
                yield return command;
            if (_decision.type == BattleDecisionType.None && scene.tutorial is { } listener)
                yield return AskToSwitch(listener);
        }
        finally
        {
            FinishLogic();
        }
    }

    /// <summary>The stack has arrived where the player wanted it to act, so he isn't asked again.</summary>
    private bool TakeStoredDecision()
    {
        if (_storedDecision.type != BattleDecisionType.None && stack.tile.index == _storedMovePoint)
            _decision = _storedDecision;
        _storedDecision = BattleDecision.None;
        return _decision.type != BattleDecisionType.None;
    }

    /// <summary>The stack only walks, and the player decides again afterwards.</summary>
    public void ForgetStoredDecision() => _storedDecision = BattleDecision.None;

    private IEnumerator AskToSwitch(BattleTutorial tutorial)
    {
        while (tutorial.ProcessDecisionPhase(scene, BattleTutorialDecisionPhase.SelectSwitch, ref _targetDecision))
            yield return null;
        if (_targetDecision.cancel)
            _targetDecision = _currentDecision;
    }

    /// <summary>Reads buttons and field. Returns a popup to wait for, or null.</summary>
    private IEnumerator? ReadInput()
    {
        if (_waitForPopup != null)
            return null;
        FollowPointer();
        _openPlayerSpecial = false;
        _finish |= ProcessUI();
        if (_finish)
            return null;
        if (_openPlayerSpecial)
            return OpenSpellBook();
        _finish |= ProcessTouch();
        return ProcessUnitInfoTouch() is { } creature ? Utilities.WaitForPopup(scene.ShowUnitInfoFull(creature)) : null;
    }

    /// <summary>Executes a command while the player is still deciding.</summary>
    public void RunCommand(BattleImmediateCommand command) => _pendingCommands.Enqueue(command);

    /// <summary>Ignores input while the popup is open.</summary>
    public void Wait(PopupBase? popup) => _waitForPopup = popup;

    public void ForceCancelBattle() => _forceCancelBattle = true;
}
