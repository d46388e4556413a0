/*
 * Plays the Monk's scene: he teleports beside the enemy, kills him and teleports back.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Teleports to the enemy, attacks and returns.</summary>
    public IEnumerator MonkAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        yield return Wait(0.5f);
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Teleport(c, new(75, 0, -1), left: false);
            yield return Act(c, "e_unit_attack_2", Hold("act", MakeDead(enemy)));
            // StepBack is not repeated in the loop, so this return to post is what sets up the
            // next pass.
            yield return Teleport(c, post, left: false);
            yield return Wait(0.5f);
        }
    }
}
