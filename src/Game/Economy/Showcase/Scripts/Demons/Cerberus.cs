/*
 * Sends c through one rage and one attack that kills three enemies. The rage effect and the sign
 * both belong to c, and they play during the special, before c walks in from x = -150 to 10.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Becomes enraged, and attacks three enemies at once.</summary>
    public IEnumerator CerberusAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var enemyArcher = Extra("Archer");
        var enemySmith = Extra("Smith");
        var attackBuff = Sign(c, "Offers/IconOffer", "Offers/ArrowUp");
        var buff = Effect("Offers/eff_demon_rage_offer", c);
        while (NextPass())
        {
            yield return StepBack(c, new(-150, 20, 0), pace: 1.23f);
            yield return Wait(0.6f);
            yield return Enter((enemy, new(165, 5, 0)), (enemyArcher, new(120, 45, 0)), (enemySmith, new(90, -8, -1)));
            yield return Wait(0.3f);
            yield return Act(c, Special, On("act", VampCoroutine(buff), MakeEffect(attackBuff, wait: true)));
            yield return Wait(0.3f);
            yield return Walk(c, new(10, 20, 0), pace: 1.1f);
            // One attack action carries three moments, each with its own victim: the archer on
            // act1, the peasant on act2 and the smith on act3.
            yield return Act(c, Attack,
                On("act1", MakeDead(enemyArcher)), On("act2", MakeDead(enemy)), On("act3", MakeDead(enemySmith)));
            yield return Wait(1.3f);
        }
    }
}
