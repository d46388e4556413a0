/*
 * Creates a peasant and a stone once, then replays the scene while NextPass returns true. The
 * peasant's attack on the stone hands over to DieStone, which ends both of them, so each pass has
 * to bring them in again.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Places a stone in the enemy's way; it damages whoever destroys it.</summary>
    public IEnumerator CyclopsAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var stone = Extra("CyclopsStone");
        yield return Wait(0.5f);
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(enemy, new(180, 0, 0));
            yield return Act(c, Special);
            yield return Emerge(stone, new(20, 0, 0), "e_unit_born");
            yield return Wait(0.5f);
            yield return Walk(enemy, new(90, 0, 0));
            yield return Act(enemy, Attack, On("!act", DieStone(stone, enemy)));
            yield return Wait(1.5f);
        }
    }

    /// <summary>The breaking stone kills whoever hit it.</summary>
    private IEnumerator DieStone(Creature cyclopsStone, Creature enemy)
    {
        // Begin isn't awaited, so the stone is already breaking during the 0.2 seconds and the
        // enemy falls just after it.
        Begin(MakeDead(cyclopsStone));
        yield return Wait(0.2f);
        yield return MakeDead(enemy);
    }
}
