/*
 * Lets the effects of a stack work before or after its turn. TickEffects picks the effects of the
 * phase, and Tick takes one of them through its two hooks, with the ageing of its cookies in
 * between, waiting for the shared animation sequence after each hook. The two list fields are
 * reused buffers that must be empty again after use, so two runs must not overlap.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class BattleScene
{
    private readonly List<CreatureStackEffect> _utilityEffectList = new(3);
    private readonly List<CreatureStackEffectCookie> _utilityEffectCookieList = new(3);

    /// <summary>
    /// Runs and ages the effects of a stack, some before its turn and the others after it. Effects that are added or removed
    /// meanwhile don't change whose turn it is.
    /// </summary>
    private IEnumerator TickEffects(CreatureStack stack, bool beforeTurn)
    {
        SpeedUp();
        var sequence = AnimationSequence.Acquire();
        var hasChanged = false;
        // A copy, because AgeCookies may remove an effect from the stack's own list during the
        // loop.
        _utilityEffectList.AddRange(stack.effects);
        try
        {
            for (var i = 0; i < _utilityEffectList.Count; i++)
            {
                var effect = _utilityEffectList[i];
                // StartsNow also marks the effect as run, so it is asked last, and only for
                // effects of this phase. Effects after the turn aren't checked against the round.
                if (effect.activateBeforeTurn != beforeTurn || (beforeTurn && !StartsNow(effect, stack)))
                    continue;
                hasChanged = true;
                yield return Tick(effect, sequence);
            }
            if (hasChanged)
                stack.RefreshEffectIndication();
            while (!sequence.CheckFinished())
                yield return null;
        }
        finally
        {
            // Also reached when an exception ends the loop; leftovers would otherwise tick in the
            // next stack's turn.
            _utilityEffectList.Clear();
            sequence.Release();
            Time.scale = 1;
        }
    }

    /// <summary>Effects run once per round; for a stack that has waited, only if the effect says so.</summary>
    private bool StartsNow(CreatureStackEffect effect, CreatureStack stack)
    {
        // An effect that ran in round 3 before its stack waited is refused when the stack comes up
        // again in round 3, even with activateOnWaiting.
        if ((stack.isWaiting && !effect.activateOnWaiting) || effect.lastRoundActivated == currentRound)
            return false;
        effect.lastRoundActivated = currentRound;
        return true;
    }

    private IEnumerator Tick(CreatureStackEffect effect, AnimationSequence sequence)
    {
        if (effect.OnBeforeNewTurn(sequence) is { } before)
            yield return before;
        while (!sequence.CheckFinished())
            yield return null;
        // Ageing comes before OnNewTurn, so an effect that it leaves inactive doesn't act once
        // more.
        AgeCookies(effect);
        if (!effect.isActive)
            yield break;
        if (effect.OnNewTurn(sequence) is { } routine)
            yield return routine;
        while (!sequence.CheckFinished())
            yield return null;
    }

    private void AgeCookies(CreatureStackEffect effect)
    {
        effect.FillCookies(_utilityEffectCookieList);
        foreach (var cookie in _utilityEffectCookieList)
        {
            // The round number lets a cookie age once per round, even if its effect is ticked
            // again.
            if (cookie.effect is null || cookie.roundProcessed == currentRound)
                continue;
            cookie.roundProcessed = currentRound;
            cookie.OnNewTurn();
            if (!cookie.IsOver())
                continue;
            effect.RemoveCookie(cookie);
            if (!effect.isActive)
                effect.target.effects.Remove(effect);
        }
        _utilityEffectCookieList.Clear();
    }
}
