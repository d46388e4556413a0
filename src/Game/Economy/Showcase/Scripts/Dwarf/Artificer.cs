/*
 * Plants a mine with a throw and sets it off when the enemy walks onto it. One mine prop serves
 * all passes, so its opacity is set to 1 on each throw and to 0 when it goes off.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Hides a mine, which an enemy triggers.</summary>
    public IEnumerator ArtificerAnimation(Creature c)
    {
        var enemy = Extra("Bandit");
        var mine = Prop("Offers/MineOffer", Vector3.Zero);
        var aim = Effect("Offers/eff_mage_meteor_land_offer", enemy);
        while (NextPass())
        {
            yield return StepBack(c);
            yield return Wait(0.8f);
            yield return Enter(enemy, new(150, 0, -1));
            yield return Wait(0.7f);
            yield return Act(c, Special, On("act", ProjectileArtificerAnimate(c, mine)));
            yield return Wait(0.3f);
            yield return Walk(enemy, new(50, 0, -1));
            mine.opacity = 0;
            Begin(MakeDead(enemy));
            yield return VampCoroutine(aim);
            yield return Wait(1);
        }
    }

    private static IEnumerator ProjectileArtificerAnimate(Creature c, QvSprite mine)
    {
        mine.opacity = 1;
        // The x of 50 matches the place the enemy walks to; change both together.
        yield return Toss(mine, ChestOf(c), new(50, 4, 1), height: 50, seconds: 0.4f);
    }
}
