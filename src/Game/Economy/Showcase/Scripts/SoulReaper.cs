/*
 * Walks the reaper up to a peasant, strikes and walks back, over and over. The peasant is hurt but
 * not killed, so he enters only once, and the sign rises with each hit.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Kills half of the enemy stack with one hit.</summary>
    public IEnumerator SoulReaperAnimation(Creature c)
    {
        // Hides the class's own post, which other scenes use.
        Vector3 post = new(-150, 0, -2);
        var enemy = Extra("Peasant");
        var eff = Sign(enemy, "Offers/HalfIndicatorOffer");
        yield return Wait(0.5f);
        // Each way covers 210 (from -150 to 60) in this time, which comes to 1.4 times moveSpeed.
        var seconds = 150 / c.moveSpeed;
        yield return StepBack(c, post);
        yield return Enter(enemy, new(150, 0, 0));
        while (NextPass())
        {
            yield return Stroll(c, new(60, 0, -2), seconds);
            yield return Act(c, "e_unit_attack_2", On("!act", EnemyDamaged(enemy), SoulReaperSpecial(eff)));
            yield return Stroll(c, post, seconds);
            c.Look(left: false);
            yield return Wait(0.5f);
        }
    }

    /// <summary>Shows a text with the effect on the enemy.</summary>
    private static IEnumerator SoulReaperSpecial(QvOpacityController eff) => Rise(eff, 24, 0.8f);
}
