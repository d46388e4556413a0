/*
 * Repeats an exchange between the performer and a peasant: the peasant strikes first, which sets
 * off the arrowed icon over the performer, and the performer answers with a special attack.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Gets faster when he is hit, attacks three times and blinds the enemy.</summary>
    public IEnumerator UndertakerAnimation(Creature c)
    {
        // This local hides the class's own post, to which the soul reaper's script returns.
        Vector3 post = new(-110, 0, -1), enemyPos = new(110, 0, -1);
        var quicker = Sign(c, "Offers/IconOffer", "Offers/ArrowUp");
        var enemy = Extra("Peasant");
        var eff = Sign(enemy, "Offers/BlindedIndicatorOffer");
        yield return Wait(0.5f);
        yield return StepBack(c, post);
        yield return Enter(enemy, enemyPos);
        while (NextPass())
        {
            yield return Walk(enemy, new(-40, 0, -2));
            yield return Act(enemy, Attack, On("!act", MakeEffect(quicker, wait: false), EnemyDamaged(c)));
            yield return Wait(0.5f);
            yield return StepBack(enemy, enemyPos);
            yield return Wait(0.5f);
            yield return Walk(c, new(45, 0, -2));
            // Three events carry one blow each. The blindness label hangs on the first, so it
            // appears once per attack.
            yield return Act(c, Special,
                On("act1", EnemyDamaged(enemy), MakeLabelEffect(eff)),
                On("act2", EnemyDamaged(enemy)),
                On("act3", EnemyDamaged(enemy)));
            yield return Wait(0.5f);
            yield return StepBack(c, post);
            yield return Wait(0.5f);
        }
    }
}
