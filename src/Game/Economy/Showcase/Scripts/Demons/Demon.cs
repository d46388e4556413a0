/*
 * Plays a duel in which c only helps: the enemy wounds the ally, c's special puts the rage effect
 * and the sign on that ally, and he then kills the enemy. Both are created for horned, not for c,
 * so that they appear on him.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Enrages an ally, who then kills the attacker.</summary>
    public IEnumerator DemonAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var horned = Ally("Horned");
        var attackBuff = Sign(horned, "Offers/IconDamage", "Offers/ArrowUp");
        var buff = Effect("Offers/eff_demon_rage_offer", horned);
        while (NextPass())
        {
            yield return StepBack(c);
            yield return Wait(0.4f);
            yield return Enter((enemy, new(140, 0, -2)), (horned, new(-30, 0, 0)));
            yield return Wait(0.3f);
            yield return Walk(enemy, new(50, 0, -2), pace: 1.1f);
            yield return Wait(0.2f);
            yield return Act(enemy, Attack, On("!act", EnemyDamaged(horned)));
            yield return Wait(0.3f);
            yield return Act(c, Special, On("act", VampCoroutine(buff), MakeEffect(attackBuff, wait: true)));
            yield return Wait(0.3f);
            yield return Act(horned, Attack, On("act", MakeDead(enemy)));
            yield return Wait(0.3f);
            // The enemy has already been through MakeDead, so only the ally is left to fade out.
            yield return FadeOut(horned);
            yield return Wait(1);
        }
    }
}
