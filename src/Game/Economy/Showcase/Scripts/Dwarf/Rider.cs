/*
 * Runs the boost and the charge as two steps: the special plays the effect and the sign on c, and
 * only then does c walk to x = 65 at a pace of 1.6 and kill the enemy.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Uses an elixir for himself and one for his mount, then charges.</summary>
    public IEnumerator RiderAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var heal = Effect("Offers/eff_elixir_speed_offer", c);
        var boot = Sign(c, "Offers/IconDamage", "Offers/ArrowUp");
        yield return Wait(0.5f);
        while (NextPass())
        {
            // Needed in each pass, because the last one left c at x = 65.
            yield return StepBack(c, pace: 1.23f);
            yield return Wait(0.8f);
            yield return Enter(enemy, new(150, 0, 0));
            yield return Wait(0.5f);
            yield return Act(c, Special, On("act", MakeEffect(boot, wait: false), VampCoroutine(heal)));
            yield return Wait(0.2f);
            yield return Walk(c, new(65, 0, 0), pace: 1.6f);
            yield return Act(c, Attack, On("act", MakeDead(enemy)));
            yield return Wait(1);
        }
    }
}
