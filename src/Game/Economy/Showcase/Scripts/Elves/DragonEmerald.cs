/*
 * Plays the Emerald Dragon's scene: take-off, glide, landing, a poisonous strike, one answering
 * blow and two deaths. Both victims have their own poison effect, which is played twice in a pass,
 * at the strike and again at the death.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Lands in front of two enemies and poisons both.</summary>
    public IEnumerator DragonEmeraldAnimation(Creature c)
    {
        Vector3 walk = new(-160, 0, 0), walk_to_attack = new(-10, 0, 0);
        var imp = Extra("Imp");
        var minion = Extra("Minion");
        var effectParticle = Effect("Offers/eff_skeletonarcher_poison_offer", imp);
        var effectParticle1 = Effect("Offers/eff_skeletonarcher_poison_offer", minion);
        while (NextPass())
        {
            yield return StepBack(c, walk);
            yield return Wait(0.5f);
            yield return Enter((imp, new(120, 0, 0)), (minion, new(200, 0, 0)));
            yield return Wait(0.3f);
            yield return Act(c, "e_unit_special_takeoff");
            c.SetAction("e_unit_special_idle");
            // The glide lasts distance over speed: from -160 to -10 is 150 units, so a moveSpeed
            // of 100 gives 150 / 163, about 0.92 s. SetAction above is not yielded, so the flying
            // pose is on during the glide.
            yield return Slide(c, walk, walk_to_attack, (walk_to_attack.X - walk.X) / (c.moveSpeed * 1.63f));
            yield return Act(c, "e_unit_special_landing");
            yield return Act(c, "e_unit_special1", On("act",
                EnemyDamaged(imp), VampCoroutine(effectParticle), EnemyDamaged(minion), VampCoroutine(effectParticle1)));
            yield return Wait(0.2f);
            yield return Act(imp, Attack, On("act", EnemyDamaged(c)));
            yield return Wait(0.4f);
            // Begin is not yielded, so the deaths and effects run side by side; the wait below
            // gives them 1.6 s before the next pass.
            Begin(MakeDead(imp), VampCoroutine(effectParticle), MakeDead(minion), VampCoroutine(effectParticle1));
            yield return Wait(1.6f);
        }
    }
}
