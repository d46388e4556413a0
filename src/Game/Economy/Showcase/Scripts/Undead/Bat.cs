/*
 * Flies the bat between post and prey, with the kill and the draining effect on one marker in
 * between. Each Slide names its own start, so the bat has to be at post when a pass begins; the
 * flight back sees to that.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Flies to an enemy, drains its blood, and returns.</summary>
    public IEnumerator BatAnimation(Creature c)
    {
        Vector3 prey = new(100, 0, -1);
        var enemy = Extra("Peasant");
        var tomb = Prop("Offers/TombOffer", new(-20, 22, 1));
        var vamp = Effect("Offers/BatVampiricOffer", c);
        yield return Wait(0.5f);
        // Not awaited, so the tomb appears while the bat steps back; it then stays for all passes.
        Begin(FadeIn(tomb));
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Slide(c, post, prey, seconds: 0.5f);
            yield return Act(c, Special, On("!act", VampCoroutine(vamp), MakeDead(enemy)));
            yield return Wait(1);
            c.Look(left: true);
            yield return Slide(c, prey, post, seconds: 0.5f);
            c.Look(left: false);
            yield return Wait(0.5f);
        }
    }
}
