/*
 * Plays the Snow Guardian's scene: an enemy enters, is frozen in an ice cube and is hidden along
 * with it.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Freezes an enemy.</summary>
    public IEnumerator GuardianSnowAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var roots = Effect("Offers/IceCubeOffer", enemy, 0, BattleArt.Chest + 8);
        // Scales by multiplication, so it must stay outside the loop: a second run would give 1.96
        // instead of 1.4.
        roots.sprite.startScale *= 1.4f;
        yield return Wait(0.5f);
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, Special, On("!act", EnemyDamaged(enemy), VampCoroutine(roots)));
            yield return Wait(1);
            yield return EnemyHide(enemy, roots);
            roots.Stop();
            yield return Wait(1);
        }
    }
}
