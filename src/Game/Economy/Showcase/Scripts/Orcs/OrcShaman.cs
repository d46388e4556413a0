/*
 * Lets the shaman summon an ally who does the killing for him. The spawn effect is bound to
 * infernal and starts on the same marker that brings it in at x 0. The spirit is killed at the end
 * of a pass, so that it can be summoned again.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Summons a fire spirit, which attacks once and disappears.</summary>
    public IEnumerator OrcShamanAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var infernal = Ally("Infernal");
        var eff = Effect("Offers/OrcShamanOfferSpawn", infernal);
        yield return Wait(0.5f);
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, Special, On("!act", VampCoroutine(eff), Enter(infernal, Vector3.Zero)));
            yield return Wait(0.5f);
            // The duration comes from the shaman c, not from the walking spirit.
            yield return Stroll(infernal, new(90, 0, -1), StepBackSeconds(c));
            yield return Act(infernal, Attack, On("act", MakeDead(enemy)));
            yield return Wait(0.7f);
            yield return MakeDead(infernal);
        }
    }
}
