/*
 * Plays the Hunter's scene: the mark is shown and waited for before the throw, and the death
 * follows the spear's flight.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Marks its target before it throws its spear.</summary>
    public IEnumerator HunterAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var aim = Effect("Offers/HunterAim", enemy);
        var spear = Effect("Offers/HunterProjectileOfferPopup");
        yield return Wait(0.5f);
        while (NextPass())
        {
            yield return StepBack(c);
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, Special);
            yield return VampCoroutine(aim);
            yield return Act(c, "e_unit_attack1", On("act", InOrder(Shoot(spear, c, enemy), MakeDead(enemy))));
            // The mark is stopped after the attack action, so it stays on the target during the
            // throw.
            aim.Stop();
            yield return Wait(1.5f);
        }
    }
}
