/*
 * Builds a crew of two allies and the bosun, gives each sailor an arrow sign, and starts all the
 * signs together on the whistle. The allies enter once and stay, while the peasant is killed and
 * enters again in each pass. The bosun walks out to him and back to x 0.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Increases the speed of allies with a whistle.</summary>
    public IEnumerator BosunAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var pirate = Ally("Pirate");
        var ship = Ally("Shipboy");
        Creature[] crew = [pirate, ship, c];
        // Multiplies the current size, so it must stay outside the loop: a second run would give
        // 0.81 instead of 0.9.
        foreach (var sailor in crew)
            sailor.transform.localScale *= 0.9f;
        QvOpacityController[] quicker = [.. crew.Select(sailor => Sign(sailor, "Offers/IconOffer", "Offers/ArrowUp"))];
        yield return Wait(1.5f);
        yield return Enter(pirate, new(-125, 55, 0));
        yield return Enter(ship, new(-205, 0, 0));
        yield return Wait(0.5f);
        while (NextPass())
        {
            yield return Enter(enemy, new(190, 0, 0));
            yield return Wait(0.8f);
            yield return Act(c, Special, On("act", [.. quicker.Select(sign => MakeEffect(sign, wait: false))]));
            yield return Wait(0.5f);
            yield return Stroll(c, new(110, 0, -1), seconds: 1);
            yield return Act(c, Attack, On("act", MakeDead(enemy)));
            yield return Stroll(c, Vector3.Zero, seconds: 1);
            c.Look(left: false);
            yield return Wait(1);
        }
    }
}
