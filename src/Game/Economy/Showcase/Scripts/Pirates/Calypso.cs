/*
 * Brings in two peasants, plays the hypnosis on the nearer one and leaves the rest to Betray,
 * which the ThiefKing scene also uses. One of them dies and the other fades out, so both enter
 * again in the next pass.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Hypnotizes an enemy, who then attacks his neighbour.</summary>
    public IEnumerator CalypsoAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var neighbour = Extra("Peasant");
        var hypnosis = Effect("Offers/eff_calypso_hypnosis_offer", enemy);
        yield return Wait(0.5f);
        while (NextPass())
        {
            yield return StepBack(c);
            yield return Enter(enemy, new(110, 0, 0));
            yield return Enter(neighbour, new(180, 0, 0));
            yield return Act(c, Special);
            yield return VampCoroutine(hypnosis);
            yield return Wait(0.5f);
            yield return Betray(enemy, neighbour);
        }
    }

    /// <summary>An enchanted enemy turns around, kills his neighbour and leaves.</summary>
    private IEnumerator Betray(Creature enemy, Creature neighbour)
    {
        // His neighbour stands to his right, here at x 180 against his own 110.
        enemy.Look(left: false);
        yield return Act(enemy, Attack, On("!act", MakeDead(neighbour)));
        yield return Wait(1);
        yield return FadeOut(enemy);
        // Turned back only after the fade, so that the turn isn't seen and he faces left for his
        // next entrance.
        enemy.Look(left: true);
        yield return Wait(0.5f);
    }
}
