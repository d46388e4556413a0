/*
 * Plays the Thorn's scene: it burrows to its post once, then roots and hides one enemy after
 * another, using the same enemy object and the same roots effect.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Burrows and reappears, and holds an enemy with roots.</summary>
    public IEnumerator ThornAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var roots = Effect("Offers/ThornRootsOffer", enemy);
        yield return Wait(0.5f);
        yield return Act(c, "e_unit_moveStart");
        // Placed between the two animations, so the change of position falls while the Thorn is
        // down.
        Place(c, new(-150, 0, 0));
        yield return Act(c, "e_unit_moveEnd");
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Wait(0.5f);
            yield return Act(c, Special, On("!act", EnemyDamaged(enemy), VampCoroutine(roots)));
            yield return Wait(1);
            yield return EnemyHide(enemy, roots);
            // Stopped after the enemy is hidden, ready to be played on his next entry.
            roots.Stop();
            yield return Wait(0.5f);
        }
    }
}
