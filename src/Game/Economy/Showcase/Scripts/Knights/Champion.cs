/*
 * Plays a charge: a run at the enemy that ends in a killing blow. Charge is shared with the
 * Centaur, which passes another blow animation and the same pace.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Charges at an enemy with a strong blow.</summary>
    public IEnumerator ChampionAnimation(Creature c) => Charge(c, "e_unit_special_1", pace: 1.53f);

    private IEnumerator Charge(Creature c, string blow, float pace)
    {
        var enemy = Extra("Peasant");
        Vector3 end = new(60, 0, -1);
        while (NextPass())
        {
            yield return StepBack(c);
            yield return Wait(0.8f);
            yield return Enter(enemy, new(140, 0, 0));
            yield return Wait(0.3f);
            c.SetAction(Special);
            // Time is distance over speed: with post.X at -140 and a moveSpeed of 100, 200 / 153
            // is about 1.31 s.
            yield return Slide(c, post, end, (end.X - post.X) / (c.moveSpeed * pace));
            yield return Act(c, blow, On("act", MakeDeadVisible(enemy)));
            yield return Wait(1);
            yield return FadeOut(enemy);
            yield return Wait(0.8f);
        }
    }
}
