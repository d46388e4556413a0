/*
 * Plays two attacks on one peasant: an icicle from a distance, then an axe blow at close range
 * that kills him. The goblin must be back at post before a pass ends, because StepBack runs only
 * once, ahead of the loop.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Throws an icicle, then attacks with its axe.</summary>
    public IEnumerator GoblinIceAnimation(Creature c)
    {
        var projectile = Effect("Offers/GoblinIceProjectileSpecial");
        var enemy = Extra("Peasant");
        yield return Wait(0.5f);
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, "e_goblin_special", On("!act", ProjectileSniperAnimate(c, enemy, projectile)));
            yield return Wait(1);
            yield return Stroll(c, new(65, 0, -1), seconds: 1);
            yield return Act(c, "e_goblin_attack", On("!act", MakeDead(enemy)));
            yield return Wait(1);
            yield return Stroll(c, post, seconds: 1);
            // Turns him towards the side where the next peasant enters, at x 150.
            c.Look(left: false);
            yield return Wait(1);
        }
    }
}
