using System.Collections;

namespace Hexbanner;

// Turns the chosen option into battle decisions.
public partial class AILogicState
{
    /// <summary>
    /// Each step of the enumerator sets one decision. After a move it continues when the stack decides again in the same turn.
    /// </summary>
    private IEnumerator ProcessAction(PossibleAction action)
    {
        if (DecideAtOnce(action))
            yield break;
        var start = scene.actingStack.tile;
        if (action.moveTo != null && action.moveTo != scene.actingStack.tile)
        {
            if (!TryMoveTo(action.moveTo))
                yield break;
            yield return null;
        }
        if (action.target == null)
        {
            if (action.moveTo == null)
                Skip();
            else
                yield return marker;
            yield break;
        }
        var act = FindAbility(action, out var special);
        if (!FindPlaceToAct(action, act, special, out var from))
            yield break;
        if (from != null && FindStop(from) is { } stop)
        {
            scene.SetDecision(BattleDecision.Move(stop.index));
            yield return null;
        }
        Act(special, action.target, hasMoved: scene.actingStack.tile != start);
    }

    /// <summary>Sets the decision for options without a move or an ability. Returns false for all others.</summary>
    private bool DecideAtOnce(in PossibleAction action)
    {
        switch (action.special)
        {
            case PossibleActionSpecial.Spell:
                scene.SetDecision(BattleDecision.SpellAction(action.action!.className, action.target?.index));
                return true;
            case PossibleActionSpecial.Defend:
                scene.SetDecision(BattleDecision.Defend);
                return true;
            case PossibleActionSpecial.Wait:
                scene.SetDecision(BattleDecision.Wait);
                return true;
            case PossibleActionSpecial.Escape:
                _escaped = true;
                return false;
            default:
                return false;
        }
    }

    /// <summary>Moves as far towards the tile as possible, or skips the turn when no move is possible.</summary>
    private bool TryMoveTo(FieldTile tile)
    {
        if (FindStop(tile) is { } stop && stop.IsFreeFor(scene.currentStack))
        {
            scene.SetDecision(BattleDecision.Move(stop.index));
            return true;
        }
        Skip();
        return false;
    }

    /// <summary>The farthest tile on the path that the stack can reach in this turn, or null.</summary>
    private FieldTile? FindStop(FieldTile tile)
    {
        var stack = scene.actingStack;
        var (x, y) = (tile.tileX, tile.tileY);
        return scene.TrimPath(stack, ref x, ref y, stack.GetActionPoints()) >= 1
            ? scene.field.GetTileAtIndex(x, y)
            : null;
    }

    /// <summary>The ability to use, and its index in <see cref="Creature.specialActions"/>, or -1 for the default action.</summary>
    private ActionBase? FindAbility(in PossibleAction action, out int special)
    {
        var creature = scene.actingStack.creature;
        special = action.action is CreatureAction wanted ? Array.LastIndexOf(creature.specialActions ?? [], wanted) : -1;
        return special >= 0 ? action.action : creature.defaultAction;
    }

    /// <summary>
    /// Finds the tile from which the ability can be used; null for the current one. Returns false when it can't be used, after
    /// setting another decision.
    /// </summary>
    private bool FindPlaceToAct(in PossibleAction action, ActionBase? act, int special, out FieldTile? from)
    {
        var (stack, target) = (scene.actingStack, action.target!);
        from = null;
        if (target.creature == null && special < 0)
        {
            WalkOnto(target);
            return false;
        }
        if (act != null)
            act.UpdateState();
        var steps = act != null ? act.GetDistanceToAct(target, out from) : -1;
        if (steps < 0)
        {
            Skip();
            return false;
        }
        var isFar = steps >= stack.GetActionPoints();
        var canActNow = isFar && act!.IsAvailable() && act.CanTarget(target, false);
        if (isFar && !canActNow && action.special == PossibleActionSpecial.None && LetsComeAfterEscape(stack, target))
        {
            scene.SetDecision(BattleDecision.Wait);
            return false;
        }
        if (steps < 1 || canActNow)
            from = null;
        return true;
    }

    /// <summary>Moves to a tile without a stack.</summary>
    private void WalkOnto(FieldTile tile)
    {
        if (tile.IsFreeFor(scene.currentStack))
            TryMoveTo(tile);
        else
            Skip();
    }

    /// <summary>After a retreat the stack waits for a target that still acts in this round.</summary>
    private bool LetsComeAfterEscape(CreatureStack stack, FieldTile target) =>
        _escaped && !stack.isWaiting && target.creature != null && !target.creature.isWaiting
        && scene.initiativeLine.IndexOf(target.creature) >= 1;

    private void Act(int special, FieldTile target, bool hasMoved)
    {
        scene.SetDecision(special >= 0
            ? BattleDecision.SpecialAction(special, target.index)
            : BattleDecision.DefaultAction(target.index));
        if (scene.decision.Verify(scene))
            return;
        // The default action serves as a reason to walk up to an enemy, and a move may have changed the situation.
        if (special >= 0 && !hasMoved)
            Log.ErrorOnce($"The AI wastes a turn of {Name(scene.actingStack)}: its rule for "
                + $"{scene.decision.GetAction(scene)!.className} chooses targets on which the ability can't be used.");
        Skip();
    }
}
