/*
 * Tests the animations that wrap a clip or a sprite and report its labels as events. ClipAnimation
 * follows a ClipController that is already playing, while SimpleClipAnimation and
 * SimpleSpriteAnimation start their content themselves. The cases cover the end of playback and
 * content that is exchanged or destroyed during it, since a caller that waits for the end would
 * otherwise wait forever.
 */
namespace Hexbanner.Tests;

public class ClipAnimationTests : GameTest
{
    /// <summary>30 frames of which some have labels.</summary>
    private static ClipController Clip(params (float, string)[] labels)
    {
        var shown = new GameObject("clip");
        shown.AddComponent<ClipRenderer>().asset = new ClipAsset("clip", 1, ClipLoopMode.Once, labels);
        // Does not play by itself, so a test can set the speed before the first frame.
        return shown.AddComponent<ClipController>(it => it.playAutomatically = false);
    }

    private static readonly (float, string)[] threeLabels = [(0.1f, "a"), (0.2f, "b"), (0.3f, "c")];

    [Fact]
    public void SimultaneousLabelsAreReportedOnePerFrame()
    {
        var controller = Clip(threeLabels);
        // One frame of 1/60 second now covers about 1.7 seconds, which is beyond all three labels.
        controller.rateScale = 100;
        controller.Play(rewind: true);
        var animation = ClipAnimation.Acquire(controller);
        var heard = new List<string?>();
        for (var i = 0; i < 4; i++)
        {
            Run(1);
            heard.Add(animation.currentEvent + (animation.isFinished ? " end" : ""));
        }
        // The labels that were passed together are queued and handed out one by one. The animation
        // counts as finished once the last is out, so none is missed by a caller that stops at the
        // end.
        Assert.Equal(["a", "b", "c end", " end"], heard);
        animation.Release();
        // The manager has also released its reference.
        Assert.Throws<InvalidOperationException>(animation.Release);
    }

    [Fact]
    public void ReplacingTheClipFinishesItsAnimation()
    {
        var controller = Clip(threeLabels);
        controller.Play(rewind: true);
        var animation = ClipAnimation.Acquire(controller);
        Run(1);
        Assert.False(animation.isFinished);
        // The new clip loops and has a label of its own. The old animation must neither wait for
        // it nor report that label.
        controller.clip!.asset = new ClipAsset("other", 1, ClipLoopMode.Loop, (0, "other"));
        Assert.True(animation.isFinished);
        Run(2);
        Assert.Null(animation.currentEvent);
        animation.Release();
    }

    [Fact]
    public void StoppingAClipAnimationPlaysTheFollowingClip()
    {
        var player = new GameObject("effect");
        player.AddComponent<ClipRenderer>();
        var animation = player.AddComponent<SimpleClipAnimation>(it =>
        {
            it.clip = player.AddComponent<ClipController>();
            it.creatureSwf = "Footman";
            it.animationName = "e_unit_attack";
            it.fps = 60;
            it.changeAnimationOnStop = true;
            it.stopAnimationName = "e_unit_idle";
        });
        animation.Play();
        var frames = 0;
        for (; !animation.isFinished && frames < 100; frames++)
            Run(1);
        // The length of the attack at 60 frames per second, with some tolerance for the first and
        // last frame.
        Assert.InRange(frames, 20, 23);
        // Because changeAnimationOnStop is set, stopping switches to the idle clip, which loops.
        animation.Stop();
        Assert.Equal("Footman.e_unit_idle", animation.clip.clip!.asset!.name);
        Assert.Equal((true, ClipLoopMode.Loop), (animation.clip.isPlaying, animation.clip.loopMode));
    }

    [Fact]
    public void ADestroyedSpriteFinishesItsAnimation()
    {
        var bundle = TestSprites.Bundle(TestSprites.Animation("hit", 4, events: ("apply", 2)), TestSprites.Animation("rest", loop: true));
        var sprite = TestSprites.Show(bundle);
        var animation = new GameObject()
            .AddComponent<SimpleSpriteAnimation>(it => (it.sprite, it.animationName) = (sprite, "hit"));
        var sequence = AnimationSequence.Acquire();
        sequence.Play(animation, null, null);
        var heard = 0;
        var frames = 0;
        for (; frames < 50; frames++, Run(1))
        {
            // Scanned before the check, as the sequence requires. The label must be counted once,
            // even if the sprite shows its frame for longer.
            heard += sequence.ScanEvents() ? 1 : 0;
            if (sequence.CheckFinished())
                break;
        }
        Assert.Equal(1, heard);
        Assert.InRange(frames, 4, 6);
        // The same component now plays a loop that has no end of its own.
        animation.animationName = "rest";
        sequence.Play(animation, null, null);
        Run(5);
        Assert.False(sequence.CheckFinished());
        // The sprite is on another object than the animation, which itself survives.
        EngineObject.DestroyImmediate(sprite.gameObject);
        Assert.True(sequence.CheckFinished());
        sequence.Release();
    }
}
