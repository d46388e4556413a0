/*
 * Shows a marking shot at the first skeleton, then a bomb from above that kills all three. Bombard
 * does the second half: it aims at enemies[0] alone, but its impact ends the whole group, which is
 * why the trio enters again in every pass.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Marks a target for the guns of the ship.</summary>
    public IEnumerator CaptainAnimation(Creature c)
    {
        Creature[] enemies = [Extra("Skeleton"), Extra("Skeleton"), Extra("Skeleton")];
        var bullet = Effect("Offers/AutomatonProjectileOffer");
        var bomb = Effect("Offers/CannoneerBulletProjectileOffer");
        // Enlarged once, outside the loop, because the factor would otherwise build up (2.5, 6.25
        // and so on).
        bomb.sprite.startScale *= 2.5f;
        var land = Effect("Offers/eff_cannoneer_ball_land_offer", enemies[0]);
        yield return Wait(0.5f);
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter((enemies[0], new(145, 8, 0)), (enemies[1], new(190, 45, 1)), (enemies[2], new(185, -12, -1)));
            yield return Wait(0.8f);
            yield return Act(c, Special, On("act", ProjectileSniperAnimate(c, enemies[0], bullet)));
            yield return Wait(1);
            yield return Act(c, "e_unit_special_2", On("act", Bombard(bomb, land, enemies)));
            yield return Wait(2);
        }
    }

    /// <summary>
    /// Drops the bomb from 225 above the first enemy's chest in 0.5 seconds, then starts the blast
    /// and one death per enemy together.
    /// </summary>
    private IEnumerator Bombard(ShowcaseEffect bomb, ShowcaseEffect land, Creature[] enemies)
    {
        var target = ChestOf(enemies[0]);
        yield return Wait(0.15f);
        yield return Fly(bomb, target + new Vector3(0, 225, 0), target, seconds: 0.5f);
        Begin([VampCoroutine(land), .. enemies.Select(MakeDead)]);
    }
}
