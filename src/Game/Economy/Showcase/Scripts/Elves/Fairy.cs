/*
 * Plays the Fairy's scene: an archer poisons a bear and the Fairy dispels it. The bear and the
 * archer enter once and stay, so a pass must leave them as it found them; the poison sign is
 * therefore faded out before the next arrow.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Removes the poison from an ally.</summary>
    public IEnumerator FairyAnimation(Creature c)
    {
        var enemy = Extra("SkeletonArcher");
        var bear = Ally("Bear");
        var arrow = Effect("Offers/SkeletonProjectileOfferPopup");
        var hit = Effect("Offers/eff_skeletonarcher_poison_offer", bear);
        var dispel = Effect("Offers/eff_wizardspell_naturedispell_offer", bear);
        var poison = Sign(bear, "Offers/PoisonEffect");
        yield return Wait(0.5f);
        yield return StepBack(c);
        yield return Enter(bear, new(-50, 0, 0));
        yield return Enter(enemy, new(150, 0, -1));
        yield return Wait(0.8f);
        while (NextPass())
        {
            yield return Act(enemy, Attack, On("!act", SkeletonArchorAnimate(enemy, bear, arrow, hit, poison)));
            yield return Wait(1.5f);
            yield return Act(c, Special, On("act", VampCoroutine(dispel)));
            yield return FadeOut(poison);
            yield return Wait(2.8f);
        }
    }

    /// <summary>
    /// Runs the arrow's consequences in order: flight first, then the hit. Begin starts the damage
    /// and the hit effect without waiting, so the poison sign fades in while they play. The sign is
    /// left showing for the caller to fade out.
    /// </summary>
    private IEnumerator SkeletonArchorAnimate(
        Creature archer, Creature c, ShowcaseEffect projectile, ShowcaseEffect effectParticle, QvOpacityController poison)
    {
        yield return Shoot(projectile, archer, c, speed: 400);
        Begin(EnemyDamaged(c), VampCoroutine(effectParticle));
        yield return FadeIn(poison);
    }
}
