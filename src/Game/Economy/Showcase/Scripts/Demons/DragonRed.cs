/*
 * Builds the flight from two vertical slides with a cut between them: c rises at x = -160 and
 * comes down at x = 70, among the enemies.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Flies up out of sight and lands on the enemies.</summary>
    public IEnumerator DragonRedAnimation(Creature c)
    {
        Vector3 walk = new(-160, 0, 0), walk_to_attack = new(70, 0, -2), high = new(0, 300, 0);
        Creature[] enemies = [Extra("Peasant"), Extra("Peasant"), Extra("Peasant")];
        var effectParticle0 = Effect("Offers/eff_dragonred_firewave_offer", c);
        while (NextPass())
        {
            yield return StepBack(c, walk);
            yield return Wait(0.5f);
            yield return Enter((enemies[0], new(-20, 0, 0)), (enemies[1], new(90, 60, 0)), (enemies[2], new(160, 0, 0)));
            yield return Wait(0.3f);
            yield return Act(c, "e_unit_special_takeoff");
            c.SetAction("e_unit_special_idle");
            yield return Slide(c, walk, walk + high, seconds: 0.4f);
            yield return Wait(0.5f);
            // Not yielded, so the descent runs during the landing action rather than before it.
            Begin(Slide(c, walk_to_attack + high, walk_to_attack, seconds: 0.4f));
            // The list ties everything to one moment: the fire wave and a fresh MakeDead for each
            // enemy.
            yield return Act(c, "e_unit_special_landing",
                On("act", [VampCoroutine(effectParticle0), .. enemies.Select(MakeDead)]));
            yield return Wait(1);
        }
    }
}
