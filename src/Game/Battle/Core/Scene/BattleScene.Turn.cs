using System.Collections;

namespace Hexbanner;

// The turn of one entry of the initiative line.
public sealed partial class BattleScene
{
    /// <summary>Far more decisions than a stack needs: when the AI makes no progress, the stack defends itself.</summary>
    private const int MaxDecisionsOfAi = 30;

    private BattleStateBase? _turnState;
    private bool _newTurn;

    // The result of executing a decision: the turn is over.
    private bool _logicEndTurn;
    private bool _logicEndBattle;

    private IEnumerator Turn()
    {
        _turnState = null;
        _newTurn = true;
        if (EndIfWon())
            yield break;
        var stack = actingStack;
        currentActor!.StartTurn();
        var isRegular = currentActor.type == BattleSceneActorType.Creature;
        if (isRegular && stack.hasEffects)
        {
            yield return TickEffects(stack, beforeTurn: true);
            if (stack.isDead)
                LeaveInitiativeLine();
            if (stack.isDead || EndIfWon())
                yield break;
        }
        if (isRegular && !stack.isWaiting)
            stack.InitializeTurn();
        yield return ActOrSkip(stack);
        if (hasEnded)
            yield break;
        while (IsHeldByTutorial(BattleTutorialPhase.TurnEnd))
            yield return null;
        if (isRegular && stack.hasFinishedTurn && stack.hasEffects)
            yield return TickEffects(stack, beforeTurn: false);
    }

    private IEnumerator ActOrSkip(CreatureStack stack)
    {
        skipPhase = false;
        var mustSkip = MustSkipTurn(stack);
        while (!mustSkip && IsHeldByTutorial(BattleTutorialPhase.TurnStart))
            yield return null;
        if (mustSkip || skipPhase)
        {
            EndTurn();
            yield break;
        }
        yield return Act();
        if (!hasEnded)
            yield return RunScripts(script => script.OnEndTurn(actingStack));
    }

    private static bool MustSkipTurn(CreatureStack stack) => stack.GetEffectiveAttributes().Has(CreatureAttributes.SkipTurn);

    /// <summary>Ends the turn of the acting entry for this round.</summary>
    private void EndTurn()
    {
        SpendAllPoints();
        LeaveInitiativeLine();
    }

    private void SpendAllPoints() =>
        actingStack.actionPointsSpent = actingStack.GetEffectiveAttributes().effectiveSpeed;

    private void LeaveInitiativeLine()
    {
        initiativeLine.Remove(currentActor!);
        currentActor!.FinishTurn();
    }

    /// <summary>The stack decides and acts until its turn is over.</summary>
    private IEnumerator Act()
    {
        BeginActing(actingStack);
        if (hasHud)
            ShowActingIndication();
        yield return RunScripts(script => script.OnStartTurn(actingStack));
        StartClock();
        for (var decisions = 1; !EndIfWon() && !actingStack.isDead; decisions++)
        {
            var frame = Time.frameCount;
            yield return PrepareDecision();
            yield return Decide(decisions);
            while (IsHeldByTutorial(BattleTutorialPhase.Decided))
                yield return null;
            if (isOver)
                yield break;
            yield return ExecuteDecision();
            while (IsHeldByTutorial(BattleTutorialPhase.ActionEnd))
                yield return null;
            if (hasEnded || _logicEndTurn)
                yield break;
            if (actingStack.skipTurn || MustSkipTurn(actingStack))
            {
                EndTurn();
                yield break;
            }
            // A side that repeatedly decides nothing mustn't freeze the program.
            if (Time.frameCount == frame)
                yield return null;
        }
    }

    private void BeginActing(CreatureStack stack)
    {
        RealignStacks();
        for (var i = aliveCreatures.Count - 1; i >= 0; i--)
            aliveCreatures[i].NextCreatureTurn(stack);
        stack.skipTurn = false;
        stack.StartTurn();
        _decision = BattleDecision.None;
        stack.creature.SetIdle();
        ShowActionButtons(stack.creature);
    }

    private IEnumerator PrepareDecision()
    {
        SettleAttributes();
        var stack = actingStack;
        // An effect may have given the stack to another side.
        currentPlayer = stack.player;
        ShowSideOnClock();
        actionNumber++;
        RecalculateActionMap();
        UpdateActions();
        EnableBottomButtons(out var wait);
        if (wait is not null)
        {
            PauseBottomButtons();
            yield return wait;
            EnableBottomButtons(out _);
        }
        _decision = BattleDecision.None;
        skipPhase = false;
        while (IsHeldByTutorial(BattleTutorialPhase.Decide))
            yield return null;
    }

    /// <summary>
    /// Recomputes the attributes, which may change hit points and sides, before a side decides: only the deciding device would
    /// compute them otherwise, and the other one only receives the decision.
    /// </summary>
    private void SettleAttributes()
    {
        for (var i = 0; i < aliveCreatures.Count; i++)
            aliveCreatures[i].GetEffectiveAttributes();
    }

    /// <summary>
    /// Updates the cached neighbourhood of all stacks, on which retaliations depend. Otherwise it would only be updated on the
    /// device that decides.
    /// </summary>
    private void UpdateActions()
    {
        for (var i = 0; i < aliveCreatures.Count; i++)
        {
            var creature = aliveCreatures[i].creature;
            if (creature.defaultAction != null)
                creature.defaultAction.UpdateState();
            foreach (var action in creature.specialActions ?? [])
                if (action != null)
                    action.UpdateState();
        }
    }

    /// <summary>Runs the decision of the acting side, and executes its immediate commands.</summary>
    private IEnumerator Decide(int decisions)
    {
        var berserk = actingStack.GetEffectiveAttributes().Has(CreatureAttributes.Berserk);
        var state = actingSide.GetDecisionState(this, actingStack, berserk);
        if (state != _turnState)
        {
            _turnState = state;
            _newTurn = true;
        }
        if (state is AILogicState && decisions > MaxDecisionsOfAi)
        {
            _decision = BattleDecision.Defend;
            yield break;
        }
        if (!skipPhase)
            yield return RunState(state);
        skipPhase = false;
    }

    private IEnumerator RunState(BattleStateBase state)
    {
        processingPlayerInput = true;
        using var steps = new FlatRoutine(ProcessState(state, ref _newTurn));
        // The battle may end while a side is still deciding.
        while (!isOver && steps.MoveNext())
        {
            if (steps.Current is not BattleImmediateCommand command)
            {
                yield return steps.Current;
                continue;
            }
            if (actingSide.OnBeforeProcessCommand(this, state, command) is { } before)
                yield return before;
            if (ProcessCommand(command) is { } routine)
                yield return routine;
        }
        processingPlayerInput = false;
    }

    private IEnumerator ExecuteDecision()
    {
        _logicEndTurn = false;
        _logicEndBattle = false;
        if (actingSide.OnBeforeProcessDecision(this, _turnState, ref _decision) is { } before)
            yield return before;
        var decided = _decision;
        yield return ProcessDecision();
        record?.Add(this, decided);
    }

    /// <summary>Runs a decision state as a coroutine of the scene.</summary>
    public Routine ProcessState(BattleStateBase state)
    {
        state.scene = this;
        return StartCoroutine(state.Logic(false));
    }

    /// <summary>The coroutine of a decision state. Only the first one in a turn is told that the turn is new.</summary>
    public IEnumerator ProcessState(BattleStateBase state, ref bool newTurn)
    {
        state.scene = this;
        var routine = state.Logic(newTurn);
        newTurn = false;
        return routine;
    }
}
