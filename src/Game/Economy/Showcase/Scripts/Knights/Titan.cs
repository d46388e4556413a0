/*
 * Plays the Titan's scene: a bolt flies, then the enemy is stunned and fades out with his stars.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Stuns an enemy with a bolt of lightning.</summary>
    public IEnumerator TitanAnimation(Creature c)
    {
        var enemy = Extra("Skeleton");
        var bolt = Effect("Offers/WizardProjectileOffer");
        var stars = EffectAbove("Offers/StunStarOffer", enemy);
        yield return Wait(0.5f);
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Wait(0.8f);
            yield return Act(c, Special, On("act", InOrder(Shoot(bolt, c, enemy), Stun(enemy, stars))));
            yield return Wait(1.5f);
            yield return FadeOut(enemy, stars);
            // The stun outlasts the fade, so it is cleared here, while the enemy is out of sight
            // and before he enters again.
            Recover(enemy, stars);
        }
    }
}
