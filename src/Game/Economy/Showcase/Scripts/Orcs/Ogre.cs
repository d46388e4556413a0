/*
 * Repeats a rage, a short walk to the peasant and a heavy blow that slows him. The ogre leaves his
 * place to strike, so the pass ends with a StepBack that restores the position the next one starts
 * from.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Becomes enraged, and slows the enemy with a heavy hit.</summary>
    public IEnumerator OgreAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var slow = Sign(enemy, "Offers/IconOffer", "Offers/ArrowOffer");
        yield return Wait(0.5f);
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, Special);
            yield return Walk(c, new(70, 0, -1));
            yield return Act(c, "e_unit_attack_2", Hold("!act", MakeSlow(enemy, slow, wait: true)));
            yield return StepBack(c);
            yield return Wait(0.5f);
        }
    }
}
