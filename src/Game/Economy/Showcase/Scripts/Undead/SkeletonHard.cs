/*
 * Lets a peasant kill a bat and a skeleton rise to avenge it; the leach scene runs the same
 * Replace routine. The bat and the skeleton are allies created once. Each pass ends with the
 * peasant dead and the skeleton hidden, so that the story can start over.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Raises a skeleton from a killed creature.</summary>
    public IEnumerator SkeletonHardAnimation(Creature c) => Replace(c);

    /// <summary>An enemy kills the bat, and another creature rises in its place to fight him.</summary>
    private IEnumerator Replace(Creature c)
    {
        var enemy = Extra("Peasant");
        var bat = Ally("Bat");
        var skeleton = Ally("Skeleton");
        var eff = Effect("Offers/resurrect_eff_offer", bat);
        yield return Wait(0.5f);
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(bat, Vector3.Zero);
            yield return Enter(enemy, new(150, 0, 0));
            // Timed by the step back of c, not by the enemy's own speed.
            yield return Stroll(enemy, new(85, 0, 1), StepBackSeconds(c));
            // The body stays visible, because the special action below fades it out while the
            // skeleton rises.
            yield return Act(enemy, Attack, On("!act", MakeDeadVisible(bat)));
            yield return Wait(0.8f);
            yield return Act(c, Special, On("!act", VampCoroutine(eff), FadeOut(bat), Resurrect(skeleton)));
            yield return Wait(1);
            yield return Act(skeleton, Attack, On("!act", MakeDead(enemy)));
            yield return Wait(1);
            yield return EnemyHide(skeleton);
            yield return Wait(0.5f);
        }
    }
}
