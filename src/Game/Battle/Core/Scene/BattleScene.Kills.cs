/*
 * Carries out a decision to kill one stack or, without a target, the whole army of cpuPlayer by
 * dealing huge raw damage. The two public methods supply a function that names the next victim;
 * the shared loop strikes until it returns null, then waits for the animations.
 */
using System.Collections;

namespace Hexbanner;

// Forced kills, used by the developer tools and to end a live duel.
public sealed partial class BattleScene
{
    private static readonly ActionDamage deadlyDamage = new()
    {
        type = ActionDamageType.Raw,
        minValue = 10_000,
        maxValue = 10_000,
        criticalPercent = 100,
    };

    private IEnumerator ProcessKill()
    {
        field.ClearAccents();
        var target = _decision.target;
        var tile = _decision.GetTarget(this);
        // Cleared only after target and tile have been read from it.
        _decision = BattleDecision.None;
        if (target is null)
            yield return StartCoroutine(KillAll());
        else if (tile is not null && tile.creature != null && !tile.creature.isDead)
            yield return StartCoroutine(Kill(tile.creature));
        yield return ProcessActionQueue();
    }

    public IEnumerator Kill(CreatureStack stack) => Kill(() => stack.isDead ? null : stack);

    /// <summary>Kills every stack of the enemy.</summary>
    public IEnumerator KillAll() => Kill(() => cpuPlayer != null ? cpuPlayer.aliveArmy.FirstOrDefault() : null);

    private IEnumerator Kill(Func<CreatureStack?> nextVictim)
    {
        BeginAction();
        yield return null;
        var sequence = AnimationSequence.Acquire();
        // Asked again after each strike, so a stack that survives with fewer hit points is struck
        // again. Strike must lower the hit points or kill, or this loop would never end.
        while (nextVictim() is { } victim)
            Strike(victim, sequence);
        yield return Utilities.WaitForAnimationAndRelease(sequence);
        RestoreSpeed();
    }

    private static void Strike(CreatureStack victim, AnimationSequence sequence)
    {
        var before = victim.totalHitPoints;
        victim.TakeActionDamage(null, null, deadlyDamage, Fix64.One, sequence);
        // Effects can absorb all damage forever.
        if (!victim.isDead && victim.totalHitPoints >= before)
            victim.Die(sequence, null, null, null, ActionDamageFlags.None);
    }
}
