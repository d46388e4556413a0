using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Stuns an enemy with a headbutt.</summary>
    public IEnumerator BullyAnimation(Creature c) => StunAndKill(c, Special, "act");

    /// <summary>Stuns an enemy with one blow, shows off, and kills him with the next.</summary>
    private IEnumerator StunAndKill(Creature c, string blow, string moment)
    {
        var enemy = Extra("Bandit");
        var stunStars = EffectAbove("Offers/StunStarOffer", enemy);
        while (NextPass())
        {
            yield return StepBack(c);
            yield return Wait(0.8f);
            yield return Enter(enemy, new(40, 0, 0));
            yield return Wait(0.3f);
            yield return Walk(c, new(-40, 0, 0));
            yield return Act(c, blow, On(moment, Stun(enemy, stunStars)));
            yield return Act(c, "e_unit_rare");
            Recover(enemy, stunStars);
            yield return Act(c, Attack, On(moment, MakeDead(enemy)));
            yield return Wait(1);
        }
    }
}
