/*
 * Plays the Footman's scene: he and a bandit take places 80 units apart, at -40 and 40, and
 * StunAndKill performs the fight. The bandit and the stars above him are created once, outside the
 * loop, and handed over in each pass.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Stuns an enemy with his shield, then kills him.</summary>
    public IEnumerator FootmanAnimation(Creature c)
    {
        var enemy = Extra("Bandit");
        var stunStars = EffectAbove("Offers/StunStarOffer", enemy);
        yield return Wait(1);
        while (NextPass())
        {
            yield return StepBack(c);
            yield return Wait(0.8f);
            yield return Enter(enemy, new(40, 0, 0));
            yield return Wait(0.3f);
            yield return Walk(c, new(-40, 0, 0));
            yield return Wait(0.5f);
            yield return StunAndKill(c, enemy, stunStars, "e_unit_attack_2", "!act");
            yield return Wait(1.8f);
        }
    }
}
