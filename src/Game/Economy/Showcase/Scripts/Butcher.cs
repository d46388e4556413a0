/*
 * Plays a hook throw in a loop: ButcherAnimation runs the thrower's actions, and
 * ButcherHookAnimate moves the hook, the chain and the enemy when the "hook" moment comes. The
 * chain is one LineRenderer, which Chain fetches once and leaves disabled. It is enabled only for
 * the flight and stretched from the hand to wherever the hook is.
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
        var line = Chain(c);
        yield return StepBack(c);
        yield return Wait(0.5f);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Wait(0.5f);
            yield return Act(c, "e_unit_special_in", On("hook", ButcherHookAnimate(enemy, projectile, line)));
            yield return Wait(0.25f);
            yield return Act(c, "e_unit_special_out");
            yield return Act(c, Attack, On("act", MakeDead(enemy)));
            yield return Wait(1.5f);
        }
    }

    /// <summary>A chain between two points, relative to its thrower.</summary>
    private LineRenderer Chain(Creature on)
    {
        var chain = Find<LineRenderer>("Offers/butcherChainOffer")!;
        Attach(chain, on.transform, Vector3.Zero);
        chain.enabled = false;
        return chain;
    }

    [Template("Offers/butcherChainOffer")]
    private static LineRenderer ChainTemplate() => new GameObject("chain").AddComponent<LineRenderer>(it =>
    {
        // Points are read relative to the line's own transform, which Chain attaches to the
        // thrower, so the hand point stays right wherever he stands.
        it.useWorldSpace = false;
        it.startWidth = 8;
        it.endWidth = 8;
        it.startColor = it.endColor = Color.Hex("#5A5468");
    });

    private static IEnumerator ButcherHookAnimate(Creature c, ShowcaseEffect projectile, LineRenderer line)
    {
        const float SecondsOfFlight = 0.36f;
        Vector3 hand = new(45, 30, -1), caught = new(285, 30, -1), reeledIn = new(105, 30, -1);

        void MoveHook(Vector3 from, Vector3 to, float part)
        {
            Place(projectile, Vector3.Lerp(from, to, part));
            line.SetPosition(1, projectile.transform.localPosition);
        }

        projectile.Play();
        line.SetPosition(0, hand);
        line.enabled = true;
        yield return Change(SecondsOfFlight, part => MoveHook(hand, caught, part));
        c.SetAction(Damage);
        // Read once before the pull, because each step places c from this point; reading it inside
        // the callback would add the shifts up.
        var start = c.transform.localPosition;
        yield return Change(SecondsOfFlight, part =>
        {
            MoveHook(caught, reeledIn, part);
            // The enemy shifts by the same (-180, 0, 0) as the hook, so at part 0.5 he is 90 units
            // left of start.
            Place(c, start + (reeledIn - caught) * part);
        });
        projectile.Stop();
        line.enabled = false;
    }
}
