/*
 * Stages a thrown axe that slows the peasant, his approach and blow, and the minotaur's deadly
 * answer. The minotaur doesn't walk during a pass, so one StepBack is enough, while the killed
 * peasant has to enter anew each time.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Slows the enemy with his axe, and gets faster with every hit that he takes.</summary>
    public IEnumerator MinotaurAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var axe = Effect("Offers/MinotaurProjectileOfferPopup");
        var slower = Sign(enemy, "Offers/IconOffer", "Offers/ArrowOffer");
        var quicker = Sign(c, "Offers/IconOffer", "Offers/ArrowUp");
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, -1.5f));
            // In order, so that the hit and the sign follow the axe's flight instead of starting
            // with it.
            yield return Act(c, Special, On("act",
                InOrder(Shoot(axe, c, enemy), EnemyDamaged(enemy), MakeEffect(slower, wait: false))));
            yield return Wait(1.5f);
            // The low pace is what shows the slowing.
            yield return Walk(enemy, new(-70, 0, -1.5f), pace: 0.7f);
            yield return Wait(0.4f);
            yield return Act(enemy, Attack, On("!act", MakeEffect(quicker, wait: false), EnemyDamaged(c)));
            yield return Wait(0.8f);
            yield return Act(c, Attack, On("act", MakeDead(enemy)));
            yield return Wait(1.5f);
        }
    }
}
