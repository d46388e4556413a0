/*
 * Plays the Frogman's scene: it waits at a distance, leaps on the jump cue and kills on the act
 * cue.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Jumps on the enemy in front of it.</summary>
    public IEnumerator FrogmanAnimation(Creature c)
    {
        Vector3 post = new(-100, 0, 0), land = Vector3.Zero;
        var enemy = Extra("Peasant");
        while (NextPass())
        {
            yield return StepBack(c, post);
            yield return Wait(0.8f);
            yield return Enter(enemy, new(70, 0, 0));
            yield return Wait(0.7f);
            // The slide starts from post, the same point StepBack used, so the jump begins without
            // a jerk. It covers 100 units in 0.3 s and ends 70 short of the enemy.
            yield return Act(c, Special, On("jump", Slide(c, post, land, seconds: 0.3f)), On("act", MakeDeadVisible(enemy)));
            yield return Wait(0.8f);
            yield return FadeOut(enemy);
            yield return Wait(1);
        }
    }
}
