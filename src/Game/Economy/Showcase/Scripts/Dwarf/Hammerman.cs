/*
 * Strikes the first enemy and lets one aim effect jump along the array, so the order of the
 * enemies is the order of their deaths.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Calls down lightning, which jumps between four enemies.</summary>
    public IEnumerator HammermanAnimation(Creature c)
    {
        Creature[] enemies = [Extra("Bandit"), Extra("Minion"), Extra("Imp"), Extra("Mercenary")];
        Vector3[] places = [new(40, 0, 0), new(180, 0, 0), new(120, 60, 0), new(-40, 60, 1)];
        var lightning = Effect("Offers/WizardLightningOffer", enemies[0]);
        var aim = Effect("Offers/WizardProjectileOffer");
        yield return Wait(0.5f);
        while (NextPass())
        {
            yield return StepBack(c);
            // Both arrays are read by the same index, so places needs an entry for each enemy.
            for (var i = 0; i < enemies.Length; i++)
                Revive(enemies[i], places[i]);
            yield return FadeIn(enemies);
            yield return Act(c, Special, On("act", VampCoroutine(lightning)));
            for (var i = 0; i < enemies.Length; i++)
            {
                // The first enemy is hit by the lightning itself, so four enemies give three
                // jumps.
                if (i > 0)
                    yield return WizardAimCoroutine(ChestOf(enemies[i - 1]), ChestOf(enemies[i]), aim);
                Begin(MakeDead(enemies[i]));
            }
            yield return Wait(2);
        }
    }
}
