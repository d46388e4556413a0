/*
 * Jumps the ghost from x -170 to 180, past a peasant at 112, kills him from behind and jumps back.
 * Teleport does both jumps, so each pass leaves the ghost where it began, facing right.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Vanishes and reappears behind the enemy.</summary>
    public IEnumerator GhostDreadfulAnimation(Creature c)
    {
        Vector3 post = new(-170, 0, 0);
        var enemy = Extra("Peasant");
        yield return Wait(0.5f);
        yield return StepBack(c, post);
        while (NextPass())
        {
            yield return Enter(enemy, new(112, 0, 0));
            yield return Teleport(c, new(180, 0, 0), left: true);
            yield return Act(c, Attack, Hold("!act", MakeDead(enemy)));
            yield return Teleport(c, post, left: false);
            yield return Wait(0.5f);
        }
    }

    /// <summary>Fades a creature out at one position and in at another.</summary>
    private static IEnumerator Teleport(Creature who, Vector3 to, bool left)
    {
        // Awaited before Place, so that the jump happens only when the fading is over; the second
        // action then plays at the new position.
        yield return Act(who, Special);
        Place(who, to);
        who.Look(left);
        yield return Act(who, "e_unit_teleport_out");
    }
}
