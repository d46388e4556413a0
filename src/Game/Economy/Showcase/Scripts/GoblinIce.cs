/*
 * Plays the Ice Goblin's scene: an icicle from range, then a walk in and an axe blow. StepBack
 * runs once, before the loop, so the goblin's own walk back must restore the starting place.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Throws an icicle, then attacks with its axe.</summary>
    public IEnumerator GoblinIceAnimation(Creature c)
    {
        Vector3 walk = new(-150, 0, -2);
        var projectile = Effect("Offers/GoblinIceProjectileSpecial");
        var enemy = Extra("Peasant");
        yield return Wait(0.5f);
        yield return StepBack(c, walk);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, "e_goblin_special", On("!act", ProjectileGoblinIceAnimate(c, enemy, projectile)));
            yield return Wait(1);
            yield return Stroll(c, new(65, 0, -2), 1);
            yield return Act(c, "e_goblin_attack", On("!act", MakeDead(enemy)));
            yield return Wait(1);
            // Returns to the exact point StepBack used, 215 units in one second, and then sets the
            // facing for the next throw.
            yield return Stroll(c, walk, 1);
            c.Look(left: false);
            yield return Wait(1);
        }
    }

    /// <summary>
    /// Passes its arguments straight on; the flight and hit are those of ProjectileSniperAnimate.
    /// </summary>
    private static IEnumerator ProjectileGoblinIceAnimate(Creature c, Creature enemy, ShowcaseEffect projectile) =>
        ProjectileSniperAnimate(c, enemy, projectile);
}
