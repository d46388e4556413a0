/*
 * Chains one cast through three enemies: the lightning effect belongs to the first, and a single
 * aim effect then makes both jumps, first to second and second to third. The figures and effects
 * are created once and reused in each pass.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Casts lightning that jumps from one enemy to the next.</summary>
    public IEnumerator WizardAnimation(Creature c)
    {
        var first = Extra("Peasant");
        var second = Extra("Peasant");
        var third = Extra("Peasant");
        var lightning = Effect("Offers/WizardLightningOffer", first);
        var aim = Effect("Offers/WizardProjectileOffer");
        yield return Wait(0.5f);
        while (NextPass())
        {
            yield return StepBack(c);
            yield return Enter((first, new(40, 0, 0)), (second, new(200, 0, 0)), (third, new(120, 60, 0)));
            yield return Act(c, Special, On("act", VampCoroutine(lightning)));
            // Not yielded, so this death plays while the lightning is already jumping on; only the
            // third death is waited for.
            Begin(MakeDead(first));
            yield return WizardAimCoroutine(ChestOf(first), ChestOf(second), aim);
            Begin(MakeDead(second));
            yield return WizardAimCoroutine(ChestOf(second), ChestOf(third), aim);
            yield return MakeDead(third);
            yield return Wait(0.5f);
        }
    }
}
