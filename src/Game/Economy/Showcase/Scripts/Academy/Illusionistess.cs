/*
 * Scripts a looping showcase in which the presented creature conjures a translucent copy of an
 * allied Infernal, which then kills a Peasant. The method is found by reflection, so it must stay
 * public, return IEnumerator and be named after the creature's class plus "Animation". Cast and
 * effects are created once; each pass revives them.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Creates an illusion that deals real damage.</summary>
    public IEnumerator IllusionistessAnimation(Creature c)
    {
        Vector3 unitPos = new(-30, 0, 0), phantomPos = new(50, 0, 0);
        var enemy = Extra("Peasant");
        var unit = Ally("Infernal");
        var phantom = Ally("Infernal");
        var eff = Effect("Offers/eff_spell_mystics_phantom_offer", unit);
        var tail = Effect("Offers/eff_spell_mystics_phantom_tail_offer");
        var eff2 = Effect("Offers/eff_spell_mystics_phantom_target_offer", phantom);
        yield return Wait(0.5f);
        yield return StepBack(c, new(-170, 0, 0));
        yield return Enter(unit, unitPos);
        while (NextPass())
        {
            // Needed before the cast, while the phantom is still invisible: ChestOf(phantom) fixes
            // the tail's target when the cue is built, and the previous pass left the phantom at x
            // 120.
            Place(phantom, phantomPos);
            yield return Enter(enemy, new(170, 0, 0));
            yield return Wait(0.8f);
            yield return Act(c, Special, On("act",
                VampCoroutine(eff), Fly(tail, ChestOf(unit), ChestOf(phantom), Fade), VampCoroutine(eff2)));
            Revive(phantom, phantomPos);
            // Peaks at 0.7 where FadeIn would reach 1; halfway through, the opacity is 0.35.
            yield return Change(Fade, part => SetOpacity([phantom], 0.7f * part));
            yield return Wait(1);
            yield return Walk(phantom, new(120, 0, -1), pace: 0.5f);
            yield return Act(phantom, Attack, On("act", MakeDead(enemy)));
            yield return Wait(1);
            yield return Change(Fade, part => SetOpacity([phantom], 0.7f * (1 - part)));
            yield return Wait(1);
        }
    }
}
