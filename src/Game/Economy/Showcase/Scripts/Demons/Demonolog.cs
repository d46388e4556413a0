/*
 * Brings an ally on stage in the middle of the scene, then lets him trade one blow with the enemy.
 * Nobody dies, so both are faded out before the next pass.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Summons a demon that fights for him.</summary>
    public IEnumerator DemonologAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var horned = Ally("Horned");
        var spawnEffect = Effect("Offers/eff_mage_spawn_demonolog_offer", horned);
        while (NextPass())
        {
            yield return StepBack(c);
            yield return Wait(0.5f);
            yield return Enter(enemy, new(100, 0, 0));
            yield return Wait(0.7f);
            // The ally is left out of the first Enter and comes in here, at the same moment as the
            // spawn effect.
            yield return Act(c, Special, On("act", VampCoroutine(spawnEffect), Enter(horned, new(10, 0, 0))));
            yield return Wait(0.6f);
            yield return Act(enemy, Attack, On("!act", EnemyDamaged(horned)));
            yield return Wait(0.5f);
            yield return Act(horned, Attack, On("act", EnemyDamaged(enemy)));
            yield return Wait(0.8f);
            yield return FadeOut(enemy, horned);
            yield return Wait(1);
        }
    }
}
