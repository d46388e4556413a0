/*
 * Walks into a group of three and roars, with two markers splitting the result: circle hurts all
 * three, act kills two and makes the third run. The dead stay visible, so the final FadeOut clears
 * them together with the fugitive. The tough guy ends at x 80, which is why StepBack opens each
 * pass.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Damages all surrounding enemies with a roar; the weakest one flees.</summary>
    public IEnumerator ToughGuyAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var enemyArcher = Extra("Archer");
        var enemySmith = Extra("Smith");
        var eff = Sign(enemy, "Offers/eff_frightened_anim_offer");
        yield return Wait(0.5f);
        while (NextPass())
        {
            yield return StepBack(c, pace: 1.23f);
            yield return Wait(0.8f);
            yield return Enter((enemy, new(150, 10, 0)), (enemyArcher, new(80, 50, 0.5f)), (enemySmith, new(20, -8, -1)));
            yield return Wait(0.8f);
            yield return Walk(c, new(80, 0, 0), pace: 1.23f);
            yield return Act(c, Special,
                On("circle", EnemyDamaged(enemy), EnemyDamaged(enemyArcher), EnemyDamaged(enemySmith)),
                On("act", FearMove(enemy, eff), MakeDeadVisible(enemyArcher), MakeDeadVisible(enemySmith)));
            yield return Wait(2);
            yield return FadeOut(enemy, enemyArcher, enemySmith);
            yield return Wait(1.2f);
        }
    }

    /// <summary>
    /// Shows the fright sign first, then walks c 80 to the right of where he stands, here from x
    /// 150 to 230.
    /// </summary>
    private static IEnumerator FearMove(Creature c, QvOpacityController eff)
    {
        yield return MakeLabelEffect(eff);
        yield return Walk(c, c.transform.localPosition + new Vector3(80, 0, 0), pace: 1.23f);
    }
}
