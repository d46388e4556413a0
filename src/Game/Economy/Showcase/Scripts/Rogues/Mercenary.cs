/*
 * Plays a rage, then a duel at close range: the mercenary hits, the peasant hits back, and the
 * second blow kills him. The actions are awaited one by one, which keeps the blows in turn.
 * StepBack closes the pass, so that the next one starts from a distance.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Attacks quickly several times.</summary>
    public IEnumerator MercenaryAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        // Made for c, so it shows on the mercenary and not on the enemy.
        var silence = Effect("Offers/eff_merc_rage_offer", c);
        yield return Wait(0.5f);
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, Special, On("!act", VampCoroutine(silence)));
            yield return Wait(0.25f);
            yield return Walk(c, new(70, 0, -1));
            yield return Act(c, Attack, On("!act", EnemyDamaged(enemy)));
            yield return Act(enemy, Attack, On("!act", EnemyDamaged(c)));
            yield return Act(c, Attack, Hold("!act", MakeDead(enemy)));
            yield return StepBack(c);
            yield return Wait(0.5f);
        }
    }
}
