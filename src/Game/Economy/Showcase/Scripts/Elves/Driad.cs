/*
 * Plays the Dryad's scene: a shot at range, then a sleep spell once the enemy has walked from 140
 * to 40. Sleep changes the enemy's idle animation and starts a looping-scene effect above him, and
 * both belong to state that outlives the pass, so Recover has to follow the fade-out.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Shoots at an enemy, and puts it to sleep when it comes too close.</summary>
    public IEnumerator DriadAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var particleSleepSpell = Effect("Offers/eff_spell_driad_sleep_offer", enemy);
        var particleSleep = EffectAbove("Offers/eff_sleep_offer", enemy);
        var projectile = Effect("Offers/DriadProjectileOfferPopup");

        // Captures the enemy and both effects. The idle animation and the sleep sign are set
        // first, so they are already in place while the spell effect is being waited for.
        IEnumerator FallAsleep()
        {
            enemy.SetIdleAnimation("e_unit_idle2", "");
            particleSleep.Play();
            yield return VampCoroutine(particleSleepSpell);
        }

        while (NextPass())
        {
            yield return StepBack(c);
            yield return Wait(0.8f);
            yield return Enter(enemy, new(140, 0, 0));
            yield return Wait(0.3f);
            yield return Act(c, Attack, On("act", ProjectileSniperAnimate(c, enemy, projectile)));
            yield return Wait(0.3f);
            yield return Walk(enemy, new(40, 0, 0));
            yield return Wait(0.3f);
            yield return Act(c, Special, Hold("act", FallAsleep()));
            yield return Wait(1.5f);
            yield return FadeOut(enemy);
            // Comes after FadeOut, so the enemy is not seen waking, and before the next Enter,
            // which needs him awake.
            Recover(enemy, particleSleep);
            yield return Wait(0.8f);
        }
    }
}
