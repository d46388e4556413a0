using System.Collections;

namespace Hexbanner;

// An attack and the retaliation against it.
public sealed partial class BattleScene
{
    /// <summary>Executes the decided action, with the decision's current values when its turn in the queue comes.</summary>
    private IEnumerator RunCreatureAction()
    {
        var stack = currentStack;
        var action = _decision.GetAction(this);
        if (stack == null || stack.isDead || MustSkipTurn(stack) || action == null)
            yield break;
        var target = _decision.GetTarget(this);
        var defender = target is not null ? target.creature : null;
        var defenderIsFirst =
            defender != null && defender.GetEffectiveAttributes().Has(CreatureAttributes.BeforeActionRetaliate);
        if (defenderIsFirst)
        {
            yield return StartCoroutine(Retaliate(defender!, true));
            if (stack.isDead)
                yield break;
        }
        yield return StartCoroutine(action.Logic(action.TileCorrection(target)));
        if (defender != null && !defenderIsFirst)
            AddRetaliateAction(defender, true);
    }

    private IEnumerator Retaliate(CreatureStack defender, bool checkConsumed)
    {
        if (!MayRetaliate(defender))
            yield break;
        var attacker = actingStack;
        var sequence = AnimationSequence.Acquire();
        var isSpared = false;
        for (var i = 0; i < attacker.effects.Count && !isSpared; i++)
            isSpared = !attacker.effects[i].ShouldReceiveRetaliation(defender, sequence);
        yield return Utilities.WaitForAnimationAndRelease(sequence);
        if (isSpared || defender.Retaliate(attacker, checkConsumed) is not { } answer)
            yield break;
        answer.Consume();
        retaliation = answer;
        yield return StartCoroutine(answer.Logic(attacker.tile));
        retaliation = null;
    }

    /// <summary>Only the surviving target of a surviving attacker may retaliate, unless one of them prevents it.</summary>
    private bool MayRetaliate(CreatureStack defender)
    {
        var attacker = currentStack;
        var action = _decision.GetAction(this);
        return defender != null && !defender.isDead && attacker != null && !attacker.isDead
            && _decision.GetTarget(this) is { } target && target.creature == defender
            && action != null && AllowsRetaliation(defender, attacker, action);
    }

    /// <summary>
    /// The damage with which a watchful stack answers an action before it; null when it doesn't. Changes nothing in the battle.
    /// </summary>
    public ExpectedDamage? ForeseeFirstStrike(CreatureStack defender, CreatureStack attacker, ActionBase action)
    {
        if (!defender.GetEffectiveAttributes().Has(CreatureAttributes.BeforeActionRetaliate)
            || !AllowsRetaliation(defender, attacker, action)
            || defender.CheckRetaliate(attacker, checkProximity: false, checkConsumed: true) is not { } answer
            || !answer.IsAvailable())
            return null;
        // Some effects only count for retaliations.
        var current = retaliation;
        retaliation = answer;
        answer.UpdateState();
        var strike = answer.Foresee(defender.tile, attacker.tile).Find(hit => hit.stack == attacker);
        retaliation = current;
        answer.UpdateState();
        return strike.stack == null ? null : strike;
    }

    /// <summary>Whether the action and both stacks allow a retaliation.</summary>
    public static bool AllowsRetaliation(CreatureStack defender, CreatureStack attacker, ActionBase action) =>
        action.owner == attacker && action.CanProvokeRetaliation(defender)
        && !defender.GetEffectiveAttributes().Has(CreatureAttributes.CantRetaliate)
        && !attacker.GetEffectiveAttributes().Has(CreatureAttributes.NoEnemyRetaliation);
}
