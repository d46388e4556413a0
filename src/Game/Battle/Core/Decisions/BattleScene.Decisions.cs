/*
 * Carries out the decision held in _decision and records in _logicEndTurn and _logicEndBattle
 * whether the turn or the battle is over. ProcessDecision first deals with the types that need no
 * further steps here, then yields the routine for the type. Most routines that play something
 * bracket it between BeginAction and RestoreSpeed, and those that can set off further actions
 * drain _actionQueue through ProcessActionQueue. A routine that returns without setting a flag
 * leaves the turn running.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>Executes the current decision, and determines whether it ends the turn or the battle.</summary>
    public IEnumerator ProcessDecision()
    {
        // Actions left over from an earlier decision would otherwise run with this one, since the
        // routines below process the whole queue.
        _actionQueue.Clear();
        if (_decision.type is BattleDecisionType.None or BattleDecisionType.Nop)
            yield break;
        if (_decision.type == BattleDecisionType.Skip)
        {
            SkipTurn();
            yield break;
        }
        if (_decision.type == BattleDecisionType.Kill)
        {
            yield return ProcessKill();
            yield break;
        }
        DisableBottomButtons();
        // Leave and StopBattle do their work while the switch is evaluated and return null. Only
        // the default action, special actions and spells reach the last arm.
        yield return _decision.type switch
        {
            BattleDecisionType.Exit => Leave(BattleWinMode.Surrender),
            BattleDecisionType.CancelBattle => Leave(BattleWinMode.CancelBattle),
            BattleDecisionType.EndBattle => StopBattle(),
            BattleDecisionType.Wait => ProcessWait(),
            BattleDecisionType.Move => ProcessMove(),
            BattleDecisionType.Defend => ProcessDefend(),
            BattleDecisionType.Activate => ProcessActivate(),
            _ => ProcessAction(),
        };
    }

    /// <summary>The callbacks for a finished turn aren't called either.</summary>
    private void SkipTurn()
    {
        // An empty line, or one headed by another actor, stays as it is, so nobody else loses a
        // turn.
        if (initiativeLine.Count > 0 && initiativeLine[0] == currentActor)
            initiativeLine.RemoveAt(0);
        _logicEndTurn = true;
    }

    private IEnumerator? Leave(BattleWinMode mode)
    {
        Exit(mode);
        // Read after Exit, because the result depends on whether that call has ended the battle.
        _logicEndBattle = isOver;
        // Sides that can't decide the battle simply do nothing.
        if (!isOver)
            SkipTurn();
        return null;
    }

    private IEnumerator? StopBattle()
    {
        _logicEndBattle = true;
        hideWinPopup = true;
        // Started but not yielded, so the decision completes without waiting for this coroutine.
        StartCoroutine(Win(null, BattleWinMode.CancelBattle));
        return null;
    }

    private IEnumerator ProcessWait()
    {
        // A stack can wait only once: on a second Wait, isWaiting is already true and the decision
        // is replaced by Defend. _decision is overwritten too, so later readers see what was
        // really done.
        if (currentActor is not CreatureStack || actingStack.isWaiting)
        {
            _decision = BattleDecision.Defend;
            yield return ProcessDefend();
            yield break;
        }
        field.ClearAccents();
        _logicEndTurn = true;
        actingStack.isWaiting = true;
        // The turn has already been ended above, and BeginAction hasn't run yet, so no
        // RestoreSpeed is owed here.
        if (actingStack.creature.hideWaitAndDefend)
            yield break;
        BeginAction();
        yield return null;
        var sequence = AnimationSequence.Acquire();
        sequence.Play(AnimationBase.GetAnimation(waitAnimation), null, actingStack.tile);
        yield return Utilities.WaitForAnimationAndRelease(sequence);
        RestoreSpeed();
    }

    private IEnumerator ProcessMove()
    {
        BeginAction();
        yield return null;
        // The state object is a shared instance, so the flag is set before each use here and
        // doesn't depend on what its last user left.
        MoveToTileState.instance.useActionPoints = true;
        yield return ProcessState(MoveToTileState.instance);
        yield return ProcessActionQueue();
        // With a speed of 5, a stack that has spent 3 points keeps its turn and can get another
        // decision; at 5 it leaves the line and the turn ends.
        if (actingStack.actionPointsSpent >= actingStack.GetEffectiveAttributes().effectiveSpeed)
        {
            LeaveInitiativeLine();
            _logicEndTurn = true;
        }
        RestoreSpeed();
    }

    private IEnumerator ProcessDefend()
    {
        BeginAction();
        yield return null;
        yield return TakeDefenseStance();
        RestoreSpeed();
        _logicEndTurn = true;
    }

    /// <summary>The acting stack casts the defence spell on itself, which ends its turn.</summary>
    private IEnumerator TakeDefenseStance()
    {
        var stack = actingStack;
        // The scene has one defence spell for its stacks, so the owner must be set before the
        // state is updated for it.
        defenseSpell.SetOwner(stack);
        defenseSpell.UpdateState();
        SpendAllPoints();
        field.ClearAccents();
        var animation = defenseSpell.actionAnimation;
        // Blanked for this cast only and restored below; otherwise later defenders would lose the
        // animation as well.
        if (stack.creature.hideWaitAndDefend)
            defenseSpell.actionAnimation = null;
        yield return StartCoroutine(defenseSpell.Logic(stack.tile));
        defenseSpell.actionAnimation = animation;
        LeaveInitiativeLine();
    }

    private IEnumerator ProcessAction()
    {
        var action = _decision.GetAction(this);
        // Happens for example when a special action's index is out of range or the spell isn't
        // found. Nothing is consumed and the turn goes on.
        if (action == null)
            yield break;
        field.ClearAccents();
        // The action reports whether using it ends the turn; the |= keeps a flag that is already
        // set.
        _logicEndTurn |= action.Consume();
        if (userPlayer != null)
            userPlayer.RefreshSpecialButton();
        if (_logicEndTurn)
            EndTurn();
        BeginAction();
        yield return null;
        // The tile is null for a spell cast without a target.
        _actionQueue.Add(new ActionData
        {
            logic = RunCreatureAction(),
            action = action,
            tile = _decision.GetTarget(this),
        });
        if (_decision.type == BattleDecisionType.SpellAction)
        {
            actingSide.CastSpellAnimation(action as Spell);
            // The cast animation isn't waited for; this gives it half a second before the action
            // itself starts.
            yield return new WaitSeconds(0.5f);
        }
        yield return ProcessActionQueue();
        RestoreSpeed();
        UpdateInitiativeLine();
    }

    private IEnumerator ProcessActivate()
    {
        // Without anything to activate, the method leaves before EndTurn, so the turn isn't used
        // up.
        if (_decision.GetTarget(this) is not { } tile || tile.GetActivatable() is not { } activatable)
            yield break;
        field.ClearAccents();
        EndTurn();
        BeginAction();
        yield return null;
        var sequence = AnimationSequence.Acquire();
        // Activate may return a routine, fill the sequence, or both; the routine is finished
        // before the sequence is waited for.
        if (activatable.Activate(sequence, currentStack) is { } routine)
            yield return routine;
        yield return Utilities.WaitForAnimationAndRelease(sequence);
        yield return ProcessActionQueue();
        RestoreSpeed();
        _logicEndTurn = true;
    }

    /// <summary>Turns all stacks towards the enemy again.</summary>
    public void RealignStacks()
    {
        for (var i = totalCreatures.Count - 1; i >= 0; i--)
            if (!totalCreatures[i].isDead)
                totalCreatures[i].creature.LookDefault();
    }
}
