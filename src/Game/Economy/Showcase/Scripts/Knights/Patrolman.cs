/*
 * Plays the Patrolman's scene: he gains a move, walks in, wounds the scout and gains damage, then
 * kills him with a second attack. Two signs on the same creature mark the two gains.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Gets an additional move and more damage with every attack.</summary>
    public IEnumerator PatrolmanAnimation(Creature c)
    {
        var enemy = Extra("Scout");
        var attackBuff = Sign(c, "Offers/IconOffer", "Offers/ArrowUp");
        var damageBuff = Sign(c, "Offers/IconDamage", "Offers/ArrowUp");
        yield return Wait(0.6f);
        while (NextPass())
        {
            yield return StepBack(c, new(-150, 10, -1));
            yield return Wait(0.6f);
            yield return Enter(enemy, new(160, 10, 0));
            yield return Wait(0.3f);
            // The sign is made with wait: false, as is the one for damage below, unlike the signs
            // in the Bard's or Unicorn's scene.
            yield return Act(c, Special, On("act", MakeEffect(attackBuff, wait: false)));
            yield return Wait(0.5f);
            yield return Walk(c, new(80, 10, -1));
            yield return Act(c, Attack, On("act", EnemyDamaged(enemy), MakeEffect(damageBuff, wait: false)));
            yield return Wait(1);
            yield return Act(c, Attack, On("act", MakeDead(enemy)));
            yield return Wait(1);
        }
    }
}
