/*
 * Raises a stone as a figure of its own, so that it can take the enemy's blow in the same way as a
 * creature.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Builds a wall that blocks attackers.</summary>
    public IEnumerator DiggerAnimation(Creature c)
    {
        var diggerStone = Extra("DiggerStone");
        var enemy = Extra("Peasant");
        yield return Wait(0.5f);
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(enemy, new(180, 0, -1));
            yield return Act(c, Special, Hold("act", Emerge(diggerStone, new(-30, 0, 0), "e_unit_born")));
            yield return Wait(0.5f);
            // Stops 80 units from the stone, which stands at x = -30.
            yield return Walk(enemy, new(50, 0, -1));
            yield return Act(enemy, Attack, On("!act", EnemyDamaged(diggerStone)));
            yield return Wait(0.8f);
            yield return FadeOut(enemy, diggerStone);
            yield return Wait(0.8f);
        }
    }
}
