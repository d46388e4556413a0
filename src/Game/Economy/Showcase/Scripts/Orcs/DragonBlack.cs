/*
 * Flies the dragon from x -160 to 160 over three peasants, each with flames of his own at the same
 * index. One callback both moves the dragon and kills the peasants it has reached, so every pass
 * first sends it back and revives the row.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Flies over a row of enemies and burns them.</summary>
    public IEnumerator DragonBlackAnimation(Creature c)
    {
        Vector3 walk = new(-160, 0, -2), walk_to_attack = new(160, 0, -2);
        Creature[] enemies = [Extra("Peasant"), Extra("Peasant"), Extra("Peasant")];
        var flames = Array.ConvertAll(enemies, enemy => Effect("Offers/eff_barbarian_firewave_offer", enemy));
        while (NextPass())
        {
            yield return StepBack(c, walk);
            yield return Wait(0.5f);
            for (var i = 0; i < enemies.Length; i++)
                Revive(enemies[i], new(-50 + 80 * i, -15, 0));
            yield return FadeIn(enemies);
            yield return Wait(0.3f);
            yield return Act(c, "e_unit_special_takeoff");
            c.SetAction("e_unit_special_idle");
            // Index of the next peasant to burn. It relies on the row being ordered by rising x
            // (-50, 30, 110), which the dragon reaches at about 34%, 59% and 84% of the flight.
            // Each callback burns one at most.
            var passed = 0;
            yield return Change((walk_to_attack.X - walk.X) / (c.moveSpeed * 1.63f), part =>
            {
                Place(c, Vector3.Lerp(walk, walk_to_attack, part));
                if (passed == enemies.Length || enemies[passed].transform.localPosition.X > c.transform.localPosition.X)
                    return;
                Begin(MakeDead(enemies[passed]), VampCoroutine(flames[passed]));
                passed++;
            });
            yield return Act(c, "e_unit_special_landing");
            yield return Wait(1);
        }
    }
}
