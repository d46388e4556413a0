/*
 * Plays the Satyr's scene in two stages: the melody takes effect from a distance, then the Satyr
 * walks from its place to 80, which is 70 short of the enemy, and kills him. StepBack opens the
 * pass to undo that walk.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>A melody that disables an enemy's ability.</summary>
    public IEnumerator SatyrAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var aim = EffectAbove("Offers/eff_calypso_hypnosis_offer", enemy);
        yield return Wait(0.5f);
        while (NextPass())
        {
            yield return StepBack(c);
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, Special, On("act", VampCoroutine(aim), EnemyDamaged(enemy)));
            yield return Wait(0.5f);
            yield return Walk(c, new(80, 0, -1));
            yield return Act(c, Attack, On("act", MakeDead(enemy)));
            yield return Wait(1);
        }
    }
}
