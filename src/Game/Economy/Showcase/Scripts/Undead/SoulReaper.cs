/*
 * Repeats a scene, for as long as NextPass allows, in which the performer strolls up to a peasant,
 * strikes once and strolls back to its post.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Kills half of the enemy stack with one hit.</summary>
    public IEnumerator SoulReaperAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        // Extra and Sign run once, ahead of the loop, so later passes reuse the same peasant and
        // label.
        var eff = Sign(enemy, "Offers/HalfIndicatorOffer");
        yield return Wait(0.5f);
        yield return StepBack(c);
        yield return Enter(enemy, new(150, 0, 0));
        while (NextPass())
        {
            yield return Stroll(c, new(60, 0, -2), StepBackSeconds(c));
            yield return Act(c, "e_unit_attack_2", On("!act", EnemyDamaged(enemy), MakeLabelEffect(eff)));
            yield return Stroll(c, post, StepBackSeconds(c));
            c.Look(left: false);
            yield return Wait(0.5f);
        }
    }
}
