using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Stuns an enemy with a headbutt.</summary>
    public IEnumerator BullyAnimation(Creature c)
    {
        var enemy = Extra("Bandit");
        var stunStars = Effect("Offers/StunStarOffer", enemy, 0, enemy.visualHeight);
        while (NextPass())
        {
            yield return StepBack(c, new(-150, 0, 0));
            yield return Wait(0.8f);
            yield return Enter(enemy, new(40, 0, 0));
            yield return Wait(0.3f);
            yield return Walk(c, new(-40, 0, 0));
            yield return Act(c, Special, On("act", Stun(enemy, stunStars)));
            yield return Act(c, "e_unit_rare");
            Recover(enemy, stunStars);
            yield return Act(c, Attack, On("act", MakeDead(enemy)));
            yield return Wait(0.8f);
        }
    }
}
