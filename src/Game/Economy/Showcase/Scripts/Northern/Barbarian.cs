/*
 * Plays the Barbarian's scene: a leap from post to the centre, then death and fire on landing.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Jumps at an enemy and knocks him down; fire spreads behind the target.</summary>
    public IEnumerator BarbarianAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var splash = Effect("Offers/CreatureOfferBarbarianSplash");
        var tail = Effect("Offers/CreatureOfferBarbarianTail");
        yield return Wait(0.5f);
        while (NextPass())
        {
            yield return StepBack(c);
            yield return Enter(enemy, new(150, 0, 0));
            // The land cue starts three things at once. The splash covers 30 units in 0.2 s in
            // front, at z 1; the tail covers 150 in 0.5 s, at z -1.
            yield return Act(c, Special,
                On("jump", Slide(c, post, Vector3.Zero, seconds: 0.25f)),
                On("land", MakeDead(enemy), Fly(splash, new(20, 30, 1), new(50, 30, 1), seconds: 0.2f),
                    Fly(tail, new(50, 30, -1), new(200, 30, -1), seconds: 0.5f)));
            yield return Wait(1.5f);
        }
    }
}
