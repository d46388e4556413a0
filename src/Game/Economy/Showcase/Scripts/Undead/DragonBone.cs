using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Hypnotizes an enemy, pulls it closer and kills it.</summary>
    public IEnumerator DragonBoneAnimation(Creature c) => Hypnotise(c, new(-70, 0, -1));

    /// <summary>The hypnotized enemy walks to a position, where it is killed.</summary>
    private IEnumerator Hypnotise(Creature c, Vector3 enemyWalk)
    {
        var enemy = Extra("Peasant");
        var aim = EffectAbove("Offers/eff_calypso_hypnosis_offer", enemy);
        yield return Wait(0.5f);
        yield return StepBack(c, new(-150, 0, -2));
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, -1));
            yield return Act(c, Special);
            yield return VampCoroutine(aim);
            yield return Wait(0.25f);
            yield return Walk(enemy, enemyWalk);
            yield return Wait(0.25f);
            yield return Act(c, Attack, On("act", MakeDead(enemy)));
            yield return Wait(1.5f);
        }
    }
}
