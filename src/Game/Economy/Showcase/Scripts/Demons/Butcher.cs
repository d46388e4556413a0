/*
 * Plays a hook throw in a loop: ButcherAnimation creates the enemy, the hook and 16 chain links
 * once, and hands them to ButcherHookAnimate at the "hook" moment of each pass. MoveHook there
 * serves both the throw and the pull back.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Pulls an enemy towards himself with a hook.</summary>
    public IEnumerator ButcherAnimation(Creature c)
    {
        var enemy = Extra("Shipboy");
        var projectile = Effect("Offers/ButcherHookOfferPopup", c, 0, 0);
        var chain = Array.ConvertAll(new int[16], _ => Prop("Offers/butcherChainOffer", Vector3.Zero, c));
        yield return StepBack(c);
        yield return Wait(0.5f);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Wait(0.5f);
            yield return Act(c, "e_unit_special_in", On("hook", ButcherHookAnimate(enemy, projectile, chain)));
            yield return Wait(0.25f);
            yield return Act(c, "e_unit_special_out");
            yield return Act(c, Attack, On("act", MakeDead(enemy)));
            yield return Wait(1.5f);
        }
    }

    private static IEnumerator ButcherHookAnimate(Creature c, ShowcaseEffect projectile, QvSprite[] chain)
    {
        const float SecondsOfFlight = 0.36f;
        Vector3 hand = new(45, 30, -1), caught = new(285, 30, -1), reeledIn = new(105, 30, -1);

        // The links hang still at equal distances; the hook shows and hides them as it passes.
        void MoveHook(Vector3 from, Vector3 to, float part)
        {
            Place(projectile, Vector3.Lerp(from, to, part));
            // With the hook at x = 165 the limit is 153, so links 0 to 7 (x = 45 to 150) show and
            // link 8 (x = 165) does not.
            foreach (var link in chain)
                link.opacity = link.transform.localPosition.X < projectile.transform.localPosition.X - 12 ? 1 : 0;
        }

        // Links stand 240 / 16 = 15 units apart, from x = 45 to 270. Without the cast, integer
        // division would put them all at the hand.
        for (var i = 0; i < chain.Length; i++)
            Place(chain[i], Vector3.Lerp(hand, caught, (float)i / chain.Length));
        projectile.Play();
        yield return Change(SecondsOfFlight, part => MoveHook(hand, caught, part));
        c.SetAction(Damage);
        var start = c.transform.localPosition;
        yield return Change(SecondsOfFlight, part =>
        {
            MoveHook(caught, reeledIn, part);
            Place(c, start + (reeledIn - caught) * part);
        });
        projectile.Stop();
        // The hook stops at x = 105, where the limit is 93, so the first four links are still
        // visible and must be hidden here.
        SetOpacity(chain, 0);
    }
}
