/*
 * Plays the Druid's scene as an exchange of turns: thorn raised, thorn hit, thorn healed, enemy
 * strengthened, thorn killed. One thorn and one enemy serve all passes; the thorn emerges anew in
 * each pass because the previous one ended with its death.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Summons a thorn and heals it; the attacking enemy gets angrier and finally destroys it.</summary>
    public IEnumerator DruidAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var thorn = Ally("Thorn");
        var attackBuff = Sign(enemy, "Offers/IconDamage", "Offers/ArrowUp");
        var heal = Effect("Offers/BatVampiricOffer", thorn);
        while (NextPass())
        {
            yield return StepBack(c);
            yield return Wait(0.8f);
            yield return Enter(enemy, new(100, 0, 0));
            yield return Wait(0.7f);
            // The thorn has no Enter call; Emerge brings it up at x = 10, between the Druid and
            // the enemy at 100. It must be there before the enemy's first attack, which targets
            // it.
            yield return Act(c, "e_unit_special2", Hold("act", Emerge(thorn, new(10, 0, 0), "e_unit_moveEnd")));
            yield return Wait(0.3f);
            yield return Act(enemy, Attack, On("!act", EnemyDamaged(thorn)));
            yield return Wait(0.3f);
            yield return Act(c, "e_unit_special1", On("act", VampCoroutine(heal)));
            yield return Wait(0.3f);
            yield return Act(enemy, Special, On("!act", MakeEffect(attackBuff, wait: true)));
            yield return Wait(0.3f);
            yield return Act(enemy, "e_unit_attack2", On("!act", MakeDead(thorn)));
            yield return Wait(0.5f);
            yield return FadeOut(enemy);
            yield return Wait(1);
        }
    }
}
