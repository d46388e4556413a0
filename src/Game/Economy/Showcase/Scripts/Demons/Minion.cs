/*
 * Has the enemy wound an ally, whom c then heals with its special. The healing effect belongs to
 * the ally, while the heart sign belongs to c, which pays the cost.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Heals an ally at the cost of its own hit points.</summary>
    public IEnumerator MinionAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var imp = Ally("Imp");
        var heal = Effect("Offers/BatVampiricOffer", imp);
        var heartBuff = Sign(c, "Offers/IconHeart", "Offers/ArrowOffer");
        // Done once before the loop, because c keeps its place through all passes.
        yield return StepBack(c);
        yield return Wait(0.8f);
        while (NextPass())
        {
            yield return Enter((enemy, new(100, 0, 0)), (imp, new(10, 0, 0)));
            yield return Wait(0.6f);
            yield return Act(enemy, Attack, On("!act", EnemyDamaged(imp)));
            yield return Wait(0.3f);
            yield return Act(c, Special, On("act", VampCoroutine(heal), MakeEffect(heartBuff, wait: true)));
            yield return Wait(0.6f);
            yield return FadeOut(enemy, imp);
            yield return Wait(1);
        }
    }
}
