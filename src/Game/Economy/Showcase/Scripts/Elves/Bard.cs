/*
 * Stages the Bard's scene as an iterator that a coroutine runner steps through. The cast, the
 * signs and the note are made once and reused. The two allies enter before the loop and stay,
 * while the enemy enters, dies and fades out in each pass until NextPass returns false.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Plays a supporting melody for allies and a weakening one for the enemy.</summary>
    public IEnumerator BardAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var fairy = Ally("Fairy");
        var frogman = Ally("Frogman");
        var speed = Sign(fairy, "Offers/IconOffer", "Offers/ArrowUp");
        var defence = Sign(frogman, "Offers/IconDefenseOffer", "Offers/ArrowUp");
        var damage = Sign(c, "Offers/IconDamage", "Offers/ArrowUp");
        var note = Effect("Offers/BardProjectileOfferPopup");
        yield return Wait(0.5f);
        yield return Enter(fairy, new(-100, 20, 0));
        yield return Enter(frogman, new(-170, -20, 0));
        while (NextPass())
        {
            yield return Enter(enemy, new(180, 0, 0));
            yield return Wait(0.8f);
            yield return Act(c, Special,
                On("act", MakeEffect(speed, wait: true), MakeEffect(defence, wait: true), MakeEffect(damage, wait: true)));
            yield return Wait(0.8f);
            // The one note effect serves both cues. InOrder puts the death behind the second
            // flight, so the enemy does not fall before the note gets to him.
            yield return Act(c, Attack,
                On("act1", ProjectileSniperAnimate(c, enemy, note)),
                On("act2", InOrder(Shoot(note, c, enemy), MakeDeadVisible(enemy))));
            yield return Wait(1);
            yield return FadeOut(enemy);
            yield return Wait(2);
        }
    }
}
