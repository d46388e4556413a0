/*
 * Plays the Jarl's scene: he blows the horn, and his wolf runs out, kills the enemy and returns.
 * The Jarl and the wolf take their places once, before the loop.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Commands his wolf to attack with his horn.</summary>
    public IEnumerator JarlAnimation(Creature c)
    {
        Vector3 wulfPos = new(0, 0, -1);
        var enemy = Extra("Peasant");
        var wulf = Ally("WulfSnow");
        var gorn = Sign(wulf, "Offers/GornOffer");
        yield return Wait(0.5f);
        yield return StepBack(c);
        yield return Enter(wulf, wulfPos);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, Special, On("!act", GornEffect(gorn)));
            yield return Wait(0.7f);
            yield return Stroll(wulf, new(80, 0, -1), StepBackSeconds(c));
            yield return Act(wulf, Attack, On("!act", MakeDead(enemy)));
            // Brings the wolf back to where it entered, in the same time as the run out, and the
            // next line sets its facing, so a new pass can start.
            yield return Stroll(wulf, wulfPos, StepBackSeconds(c));
            wulf.Look(left: false);
            yield return Wait(0.7f);
        }
    }
}
