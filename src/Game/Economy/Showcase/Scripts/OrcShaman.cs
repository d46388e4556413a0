/*
 * Plays the Shaman's scene: a spirit appears, walks to the enemy, kills him and dies itself. The
 * spirit is one object reused in each pass, so it has to be revived before it is shown.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Summons a fire spirit, which attacks once and disappears.</summary>
    public IEnumerator OrcShamanAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var infernal = Extra("Infernal");
        var eff = Effect("Offers/OrcShamanOfferSpawn", infernal);
        yield return Wait(0.5f);
        // The time the Shaman needs for 150 units at moveSpeed, used below for the spirit's walk
        // to 90.
        var seconds = 150 / c.moveSpeed;
        yield return StepBack(c, new(-150, 0, 0));
        infernal.Look(left: false);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, Special, On("!act", VampCoroutine(eff), ShowInfernal(infernal)));
            yield return Wait(0.5f);
            yield return Stroll(infernal, new(90, 0, -1), seconds);
            yield return Act(infernal, Attack, On("act", MakeDead(enemy)));
            yield return Wait(0.7f);
            yield return MakeDead(infernal);
        }
    }

    /// <summary>
    /// Revive comes first, since the last pass left the spirit dead; then it fades in at the
    /// centre.
    /// </summary>
    private static IEnumerator ShowInfernal(Creature infernal)
    {
        Revive(infernal, Vector3.Zero);
        yield return FadeIn(1, infernal);
    }
}
