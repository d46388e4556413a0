/*
 * Shows a spell that hits two enemies at once, and then an escape by teleport. Each enemy has an
 * effect and a sign of his own, so both sets can play on the same "act" moment. The peasant
 * survives to walk up to c, while the archer's death frees the place that c teleports to.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Burns two enemies at a time, and teleports away from an attacker.</summary>
    public IEnumerator ArchdemonAnimation(Creature c)
    {
        Vector3 enemyArcherPos = new(150, 0, 0);
        var enemy = Extra("Peasant");
        var enemyArcher = Extra("Archer");
        var buff_1 = Effect("Offers/eff_spell_fire_infernal_offer", enemy);
        var buff_2 = Effect("Offers/eff_spell_fire_infernal_offer", enemyArcher);
        var damageBuff_1 = Sign(enemy, "Offers/IconDamage", "Offers/ArrowOffer");
        var damageBuff_2 = Sign(enemyArcher, "Offers/IconDamage", "Offers/ArrowOffer");
        while (NextPass())
        {
            yield return StepBack(c, pace: 1.23f);
            yield return Wait(0.6f);
            yield return Enter((enemy, new(50, 0, 0)), (enemyArcher, enemyArcherPos));
            yield return Wait(0.3f);
            yield return Act(c, Special, On("act",
                VampCoroutine(buff_1), MakeEffect(damageBuff_1, wait: false), EnemyDamaged(enemy),
                VampCoroutine(buff_2), MakeEffect(damageBuff_2, wait: false), MakeDead(enemyArcher)));
            yield return Wait(0.6f);
            yield return Walk(enemy, new(-80, 0, 0), pace: 1.23f);
            yield return Wait(0.4f);
            yield return Act(c, "e_unit_teleport_in");
            // Moves c between the two teleport actions, to the spot where the archer died.
            Place(c, enemyArcherPos);
            yield return Act(c, "e_unit_teleport_out");
            yield return Wait(0.5f);
            yield return FadeOut(enemy, c);
            // Returns c while it is faded out, so the jump back is not seen.
            Place(c, post);
            yield return Wait(0.8f);
            yield return FadeIn(c);
        }
    }
}
