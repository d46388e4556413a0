/*
 * Plays the Bear's scene: it heals, sleeps, is struck, grows angry and kills the attacker. Sleep
 * is a changed idle animation, which stays until it is set back.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Sleeps to regenerate, and wakes up angry when it is attacked.</summary>
    public IEnumerator BearAnimation(Creature c)
    {
        var heal = Effect("Offers/BatVampiricOffer", c);
        var angry = Sign(c, "Offers/IconDamage", "Offers/ArrowUp");
        var enemy = Extra("Peasant");
        yield return Wait(0.5f);
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Act(c, "e_unit_special2", On("!act", VampCoroutine(heal)));
            c.SetIdleAnimation("e_unit_idle2", "");
            yield return Enter(enemy, new(150, 0, 0));
            yield return Walk(enemy, new(-65, 0, 0));
            // A plain callback, not a coroutine: the idle animation is restored at the very moment
            // of the hit, so the bear wakes from the blow. A lambda cannot yield, hence Begin for
            // the damage.
            yield return Act(enemy, Attack, On("!act", () =>
            {
                c.SetIdleAnimation("e_unit_idle", "");
                Begin(EnemyDamaged(c));
            }));
            yield return Wait(0.5f);
            yield return Act(c, Special, On("!act", MakeEffect(angry, wait: false)));
            yield return Wait(0.2f);
            yield return Act(c, Attack, On("!act", MakeDead(enemy)));
            yield return Wait(1);
        }
    }
}
