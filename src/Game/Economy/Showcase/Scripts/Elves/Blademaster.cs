/*
 * Runs the Blademaster's scene: he steps back, three enemies enter together, and he walks in among
 * them to strike. The trio is created once, then brought in and faded out in each pass, so the
 * loop can repeat with the same objects.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Hits all surrounding enemies with one turn.</summary>
    public IEnumerator BlademasterAnimation(Creature c)
    {
        var peasant = Extra("Peasant");
        var archer = Extra("Archer");
        var smith = Extra("Smith");
        yield return Wait(0.5f);
        while (NextPass())
        {
            yield return StepBack(c, pace: 1.23f);
            yield return Wait(0.8f);
            yield return Enter((peasant, new(150, 10, 0)), (archer, new(80, 50, 0)), (smith, new(15, -8, -1)));
            yield return Wait(0.8f);
            yield return Walk(c, new(80, 0, 0), pace: 1.23f);
            // The strike is split over two cues: circle hurts the three, act kills them. An enemy
            // added here needs both, plus a place in Enter and FadeOut.
            yield return Act(c, Special,
                On("circle", EnemyDamaged(peasant), EnemyDamaged(archer), EnemyDamaged(smith)),
                On("act", MakeDeadVisible(peasant), MakeDeadVisible(archer), MakeDeadVisible(smith)));
            yield return Wait(1);
            yield return FadeOut(peasant, archer, smith);
            yield return Wait(1.2f);
        }
    }
}
