/*
 * Checks the animations that run on time instead of sprite frames: fades, pulses, shakes, delays,
 * timelines and the screen fader. Each is created on its own object by Make, started with Play and
 * driven by running frames of 1/60 second. FramesOf measures the length of one run in frames. Some
 * results are given as ranges because a start or an end may fall on a neighbouring frame.
 */
namespace Hexbanner.Tests;

public class TimedAnimationTests : GameTest
{
    private static T Make<T>(Action<T>? set = null) where T : Component, new() =>
        new GameObject(typeof(T).Name).AddComponent<T>(made => set?.Invoke(made));

    /// <summary>The number of frames from playing the animation until it has finished.</summary>
    private static int FramesOf(IAnimation animation)
    {
        var frames = 0;
        // The state is checked before a frame is run, so 0 means that Play itself finished the
        // animation. The limit of 1000 ends the loop for one that does not finish.
        for (animation.Play(); !animation.isFinished && frames < 1000; frames++)
            Run(1);
        return frames;
    }

    [Fact]
    public void AFadeStartsAtTheCurrentOpacityAndFiresItsEventAtTheEnd()
    {
        var node = Make<QvOpacityController>(it => it.startOpacity = 0.5f);
        var fade = Make<OpacityAnimation>(it =>
        {
            it.opaque = node;
            it.targetOpacity = 1;
            it.time = 0.2f;
        });
        Run(1);
        fade.Play();
        // 0.2 seconds are 12 frames. After 6 of them the opacity is halfway between 0.5 and 1, and
        // 13 frames in all pass the end.
        Run(6);
        Assert.Equal(0.75f, node.opacity, 0.001f);
        Assert.Null(fade.currentEvent);
        Run(7);
        Assert.Equal((1, "apply", true), (node.opacity, fade.currentEvent, fade.isFinished));
    }

    [Fact]
    public void WithoutDurationOrTargetATimedAnimationFinishesImmediately()
    {
        var node = Make<QvOpacityController>();
        // With no duration the target value is still set. The next animation has a duration but
        // nothing to fade, and must not wait for its 5 seconds.
        Assert.Equal(0, FramesOf(Make<OpacityAnimation>(it => (it.opaque, it.targetOpacity) = (node, 0.2f))));
        Assert.Equal(0.2f, node.opacity);
        Assert.Equal(0, FramesOf(Make<OpacityAnimation>(it => it.time = 5)));
        Assert.Equal(0, FramesOf(Make<ShakeAnimation>(it => it.targetTransform = node.transform)));
    }

    [Fact]
    public void APulseRestoresTheOriginalValueWhenStoppedOrRestarted()
    {
        var (shown, own) = (new GameObject().transform, new Vector3(2, 2, 1));
        shown.localScale = own;
        var pulse = Make<ScalePulseAnimation>(it =>
        {
            it.targetTransform = shown;
            it.scale = new Vector3(3, 4, 1);
            it.time = 1;
        });
        pulse.Play();
        Run(15);
        // The pulse goes out and back within a second. After a quarter of it the x scale is
        // halfway from 2 to 3.
        Assert.Equal(2.5f, shown.localScale.X, 0.01f);
        // A restart first restores the scale. Otherwise the pulse would take 2.5 for the original
        // and the object would end up larger.
        pulse.Play();
        Assert.Equal(own, shown.localScale);
        Run(20);
        pulse.Stop();
        // Stopping also restores the scale, but neither counts as finishing nor fires the event.
        Assert.Equal((own, false, null), (shown.localScale, pulse.isFinished, pulse.currentEvent));
        Assert.InRange(FramesOf(pulse), 60, 62);
        Assert.Equal((own, "apply"), (shown.localScale, pulse.currentEvent));
    }

    [Fact]
    public void AShakeRotatesInBothDirections()
    {
        var shown = new GameObject().transform;
        shown.angle = 5;
        var shake = Make<ShakeAnimation>(it =>
        {
            it.targetTransform = shown;
            it.angle = 10;
            it.times = 2;
            it.timePerShake = 0.4f;
        });
        shake.Play();
        var (least, most) = (5f, 5f);
        // 24 frames are one shake of 0.4 seconds, in which the angle swings by 10 to both sides of
        // 5. The 26 frames below complete the second shake, which ends at frame 48.
        for (var frame = 0; frame < 24; frame++, Run(1))
        {
            least = Math.Min(least, shown.angle);
            most = Math.Max(most, shown.angle);
        }
        Assert.Equal((-5f, 15f), (MathF.Round(least), MathF.Round(most)));
        Run(26);
        Assert.Equal((5f, true), (shown.angle, shake.isFinished));
    }

    [Fact]
    public void DelaysWithASharedAccumulatorAreSequential()
    {
        // Equal limits take the chance out of the delay.
        var clock = Make<DelayAccumulatorAnimation>(it => (it.minDelay, it.maxDelay) = (0.29f, 0.29f));
        int Wait() => FramesOf(Make<DelayAnimation>(it => it.clock = clock));
        // Each delay adds its 0.29 seconds to the shared sum and waits for the whole sum: 17.4,
        // 34.8 and 52.2 frames, rounded up. Delays started together would thus end one after
        // another.
        Assert.Equal([18, 35, 53], new[] { Wait(), Wait(), Wait() });
        // Play sets the sum back to zero. With noInitialDelay the first delay adds nothing and the
        // second waits 18 frames.
        clock.Play();
        clock.noInitialDelay = true;
        Assert.Equal([0, 18], new[] { Wait(), Wait() });
    }

    [Fact]
    public void AStoppedDelayFiresNoEvent()
    {
        var delay = Make<DelayAnimation>(it => (it.time, it.finishEvent) = (1, "go"));
        delay.Play();
        Assert.False(delay.isFinished);
        delay.Stop();
        // Unlike a stopped pulse, a stopped delay counts as finished, but its event is still left
        // out.
        Assert.Equal((true, null), (delay.isFinished, delay.currentEvent));
    }

    [Fact]
    public void ATimelineFiresEventsAndReleasesItsSequenceEarly()
    {
        var animation = Make<BuiltinAnimation>(it =>
        {
            it.animation = it.gameObject.AddComponent<Timeline>();
            // The sequence may end at "Release", after 0.2 seconds or 12 frames, while the
            // timeline plays on until its last call at 1 second.
            it.animation.Call(0.1f, "Event", "apply").Call(0.2f, "Release").Call(1, "Finished");
            it.destroyOnStop = true;
        });
        var sequence = AnimationSequence.Acquire();
        sequence.Play(animation, null, null);
        var heard = new List<int>();
        var frame = 0;
        for (; frame < 100; frame++, Run(1))
        {
            if (sequence.ScanEvents() && heard.Count == 0)
                heard.Add(frame);
            if (sequence.CheckFinished())
                break;
        }
        sequence.Release();
        Assert.InRange(heard[0], 6, 8);
        Assert.InRange(frame, 12, 14);
        // The sequence has been released, yet the object must live on until its timeline ends.
        // Only then does destroyOnStop remove it.
        Assert.True(animation != null && animation.animation.isPlaying);
        RunSeconds(1);
        Assert.True(animation == null);
    }

    [Fact]
    public void ATimelineThatEndsWithoutACallCountsAsFinished()
    {
        var animation = Make<BuiltinAnimation>(it =>
        {
            it.animation = it.gameObject.AddComponent<Timeline>();
            // No call reports the end here, so the animation has to notice that the timeline has
            // run out after 6 frames.
            it.animation.duration = 0.1f;
        });
        Assert.InRange(FramesOf(animation), 6, 8);
    }

    [Fact]
    public void AFaderReachesItsOpacityAndIsDestroyedWhenHidden()
    {
        TestSprites.Camera();
        var fader = AnimatedFader.Create(1);
        fader.Show(0.625f);
        Run(5);
        Assert.InRange(fader.opacity, 0.2f, 0.5f);
        Run(10);
        Assert.Equal(0.625f, fader.opacity);
        var shown = fader.GetComponent<MeshRenderer>()!;
        Assert.Equal(160, shown.mesh!.colors[0].a);
        Assert.True(shown.bounds.size.X > Camera.main!.view.width);
        // A wider view must not leave uncovered edges, so the fader has to adapt its size in the
        // next frame.
        Camera.main.aspect = 4;
        Run(1);
        Assert.True(shown.bounds.size.X > Camera.main.view.width);
        fader.Hide();
        Run(12);
        // A destroyed object compares equal to null, although the variable still holds a
        // reference.
        Assert.True(fader == null);
    }
}
