/*
 * Plays the Arbalester's scene: one preparing action, then a single attack animation whose three
 * cues fire three bolts. The shots share one bolt effect and one hit effect and differ in their
 * outcome: two wounds, then the death.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Shoots three bolts without reloading.</summary>
    public IEnumerator ArbalesterAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var bolt = Effect("Offers/ArbalesterProjectileSpecial");
        var hit = Effect("Offers/eff_arbalester_special_tail_offer", enemy);
        yield return Wait(0.5f);
        while (NextPass())
        {
            yield return StepBack(c);
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, Special);
            yield return Act(c, "e_unit_attack_3",
                On("!fire1", ArbalesterShootCoroutine(bolt, hit, c, enemy, EnemyDamaged(enemy))),
                On("!fire2", ArbalesterShootCoroutine(bolt, hit, c, enemy, EnemyDamaged(enemy))),
                On("!fire3", ArbalesterShootCoroutine(bolt, hit, c, enemy, MakeDead(enemy))));
            yield return Wait(1.5f);
        }
    }

    /// <summary>
    /// Takes the outcome as a coroutine, so one routine serves wounding and killing shots. It is
    /// yielded after the flight and the hit effect, which keeps the enemy from reacting before the
    /// bolt lands.
    /// </summary>
    private static IEnumerator ArbalesterShootCoroutine(
        ShowcaseEffect projectile, ShowcaseEffect hit, Creature c, Creature enemy, IEnumerator result)
    {
        yield return Shoot(projectile, c, enemy, speed: 1100);
        hit.Play();
        yield return result;
    }
}
