/*
 * Checks a condition on the target, the placement of particles above a head and the life of a
 * floating text. The tests start an animation, let a counted number of frames pass and compare its
 * state with what the elapsed time demands.
 */
namespace Hexbanner.Tests;

/// <summary>Animations that depend on their target tile.</summary>
public class TargetAnimationTests : BattleTest
{
    private static T Make<T>(Action<T> set) where T : Component, new() => new GameObject(typeof(T).Name).AddComponent(set);

    private static void Play(AnimationBase animation, FieldTile target)
    {
        animation.SetTarget(target);
        animation.Play();
    }

    [Fact]
    public void AConditionalAnimationPlaysOnlyForRangedTargets()
    {
        var (archer, walker) = (Stack(1, 1, set: creature => creature.isShooter = true), Stack(2, 1));
        var warning = Make<DelayAnimation>(it => (it.time, it.finishEvent) = (0.1f, "apply"));
        var animation = Make<TargetIsShooterConditionalAnimation>(it => it.animationReference = warning);
        var sequence = AnimationSequence.Acquire();
        // The walker is no shooter, so the warning is skipped and the sequence is finished without
        // a single frame.
        sequence.Play(animation, null, walker.tile);
        Assert.True(sequence.CheckFinished());
        // The same sequence is used again, now with a shooter as target, and has to hand both
        // owner and target on to the warning.
        sequence.Play(animation, walker, archer.tile);
        Assert.Equal((walker, archer.tile, false), (warning.owner, warning.target, sequence.CheckFinished()));
        // At 60 frames per second the delay of 0.1 seconds takes six frames; the seventh is a
        // margin.
        Run(7);
        Assert.True(sequence.ScanEvents());
        Assert.True(sequence.CheckFinished());
        sequence.Release();
    }

    [Fact]
    public void AnEffectAboveTheHeadIsInFrontOfItsRow()
    {
        var target = Stack(2, 1, set: creature => creature.visualHeight = 90);
        // The height of 90 and the offset of 4 make 94. In depth, the offset gives -1 of the
        // expected -6; the other 5 come from the placement at the top.
        var animation = Make<ParticleAnimation>(it =>
            (it.moveLocation, it.moveOffset) = (CreatureStackAnimationLocation.Top, new Vector3(3, 4, -1)));
        Play(animation, target.tile);
        var tile = target.tile.transform.position;
        Assert.Equal(
            new Vector3(tile.X + 3, tile.Y + 94, field.GetZForY(tile.Y) - 6), animation.transform.position);
    }

    [Fact]
    public void AFloatingTextRisesFadesAndIsDestroyed()
    {
        var animation = Make<FlyOutAnimation>(it => it.flyOutPrototype = Templates.Of(() =>
        {
            var number = new GameObject("Number");
            var node = number.AddComponent<QvOpacityController>();
            number.AddComponent<FlyOut>(fly =>
            {
                fly.time = 1;
                fly.speed = 60;
                fly.opacityController = node;
            });
            return number;
        }));
        Assert.True(animation.isFinished);
        Play(animation, Tile(2, 1));
        // After about half a second, a speed of 60 gives a way of 30, and half of the lifetime is
        // left, so the opacity is 0.5.
        Run(31);
        var number = EngineObject.FindObjectOfType<FlyOut>()!;
        Assert.Equal(30, number.travelled, 1.1f);
        Assert.Equal(0.5f, number.opacityController!.opacity, 0.02f);
        // The pause lasts 60 frames, more than the text has left, so a text that ignored it would
        // be finished. Afterwards 32 frames cover the rest: 31 + 32 exceeds the 60 of its
        // lifetime.
        TimeManager.current.GetController(1).localIsPaused = true;
        Run(60);
        Assert.False(animation.isFinished);
        TimeManager.current.GetController(1).localIsPaused = false;
        Run(32);
        Assert.True(animation.isFinished);
    }
}
