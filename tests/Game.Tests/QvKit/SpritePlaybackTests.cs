/*
 * Checks how QvSprite plays animations: requests, frames, events, loops, errors, and the sprites
 * that the manager keeps updating. Play only records a request, which the next frame applies, so
 * most tests call Play, attach a listener, run frames and then compare. A listener and a cookie
 * belong to the request that was current when they were taken, and a later Play needs new ones.
 * The log in heard is shared by the listeners of a test.
 */
namespace Hexbanner.Tests;

public class SpritePlaybackTests : GameTest
{
    private readonly List<string> heard = [];

    /// <summary>
    /// The log holds the event name and the frame at the moment of the call, which shows whether
    /// the sprite had already moved on.
    /// </summary>
    private void Listen(QvSprite sprite) => sprite.Event("", (name, it) => heard.Add($"{name} {it.currentFrame}"));

    [Fact]
    public void ARequestIsVisibleInTheSameFrameAndOverridesTheStartSprite()
    {
        var sprite = TestSprites.Show(TestSprites.Bundle(TestSprites.Animation("a"), TestSprites.Animation("b")), "a");
        Assert.True(sprite.Play("b"));
        // No frame has run yet, so neither the start sprite nor the requested one has a mesh.
        Assert.Equal(-1, TestSprites.Shown(sprite));
        Run(1);
        // Frame indices run through the whole bundle: "a" has index 0 and "b" index 1.
        Assert.Equal(1, TestSprites.Shown(sprite));
    }

    [Fact]
    public void EventsFireInOrderAndTheLastFrameStays()
    {
        var sprite = TestSprites.Show(TestSprites.Bundle(
            TestSprites.Animation("hit", 3, 60, false, 0, ("begin", 0), ("apply", 1), ("end", 2))));
        sprite.Play("hit");
        Listen(sprite);
        var cookie = sprite.GetCookie()!.Retain();
        Run(2);
        // The cookie holds just the events of the latest update. "begin" came with the first frame
        // and is gone again.
        Assert.Equal(["apply"], cookie.currentEvents);
        Run(3);
        Assert.Equal(["@started 0", "begin 0", "apply 1", "end 2", "@finished 2"], heard);
        Assert.True(cookie.isFinished);
        Assert.Equal(2, TestSprites.Shown(sprite));
    }

    [Fact]
    public void OneUpdateCanAdvanceSeveralFrames()
    {
        var sprite = TestSprites.Show(TestSprites.Bundle(
            TestSprites.Animation("a", 4, 4, false, 0, ("one", 1), ("two", 2), ("three", 3))));
        sprite.Play("a");
        // At 4 frames per second half a second is two frames. The first step starts the animation
        // at frame 0, the second passes frames 1 and 2, and the third reaches frame 3 and
        // finishes.
        World.StepFrame(0.5f);
        Listen(sprite);
        World.StepFrame(0.5f);
        // currentFrame is moved on frame by frame within one update, so "one" reports 1 although
        // the update ends at 2.
        Assert.Equal(["one 1", "two 2"], heard);
        World.StepFrame(0.5f);
        Assert.Equal(["one 1", "two 2", "three 3", "@finished 3"], heard);
    }

    [Fact]
    public void ALoopContinuesAtItsReturnFrame()
    {
        var sprite = TestSprites.Show(TestSprites.Bundle(TestSprites.Animation("a", 5, 60, true, 2)));
        sprite.Play("a");
        var frames = new List<int>();
        for (var i = 0; i < 9; i++)
        {
            Run(1);
            frames.Add(sprite.currentFrame);
        }
        // After the last frame, 4, the loop goes back to loopReturn, 2, and not to 0.
        Assert.Equal([0, 1, 2, 3, 4, 2, 3, 4, 2], frames);
    }

    [Fact]
    public void OnlyTheLastRequestOfAFrameIsApplied()
    {
        var sprite = TestSprites.Show(TestSprites.Bundle(TestSprites.Animation("a"), TestSprites.Animation("b")));
        sprite.Play("a");
        // This listener is tied to the request for "a", which is replaced before a frame runs. It
        // hears neither a start nor a stop, and nothing of "b".
        Listen(sprite);
        var cookie = sprite.GetCookie()!.Retain();
        sprite.Play("b");
        Run(3);
        Assert.Empty(heard);
        // A request that was replaced before it started counts as finished, so code waiting for
        // the cookie does not hang.
        Assert.True(cookie.isFinished);
        Assert.Equal(1, TestSprites.Shown(sprite));
    }

    [Fact]
    public void StoppedIsFiredOnlyForAPlayingAnimation()
    {
        var sprite = TestSprites.Show(TestSprites.Bundle(TestSprites.Animation("a", 10), TestSprites.Animation("b")));
        sprite.Play("a");
        Listen(sprite);
        Run(2);
        sprite.Play("b");
        Run(1);
        // "a" has 10 frames and is interrupted after two, so its listener hears the stop.
        Assert.StartsWith("@stopped", heard[^1]);
        Listen(sprite);
        Run(5);
        heard.Clear();
        sprite.Play("a");
        Run(1);
        Assert.Empty(heard);
    }

    [Fact]
    public void AnUnknownNameClearsOrIsIgnored()
    {
        var sprite = TestSprites.Show(TestSprites.Bundle(TestSprites.Animation("a")), "a");
        Run(1);
        // TryPlay leaves the shown sprite alone when the name is unknown. Play also returns false,
        // but clears the sprite at the next frame.
        Assert.False(sprite.TryPlay("missing"));
        Run(1);
        Assert.Equal(0, TestSprites.Shown(sprite));
        Assert.False(sprite.Play("missing"));
        Run(1);
        Assert.Equal(-1, TestSprites.Shown(sprite));
    }

    [Fact]
    public void ACallbackCanStartAnotherAnimation()
    {
        var sprite = TestSprites.Show(TestSprites.Bundle(
            TestSprites.Animation("a", 4, 60, true, 0, ("next", 1)), TestSprites.Animation("b", 2, 1)));
        sprite.Play("a");
        sprite.Event("next", (_, it) =>
        {
            it.Play("b");
            // Apply starts "b" within the callback, while the update of "a" is still under way.
            // That update must not advance the new animation.
            it.Apply();
        });
        Run(3);
        // "a" takes the indices 0 to 3, so 4 is the first frame of "b". At 1 frame per second it
        // is still shown.
        Assert.Equal(4, TestSprites.Shown(sprite));
        Assert.Equal(0, sprite.currentFrame);
    }

    [Fact]
    public void AnEmptyAnimationFinishesImmediately()
    {
        // Looping over zero frames would have no end, so an empty animation has to finish despite
        // its loop flag.
        var sprite = TestSprites.Show(TestSprites.Bundle(TestSprites.Animation("a", 0, 60, true)));
        sprite.Play("a");
        var cookie = sprite.GetCookie()!.Retain();
        Run(2);
        Assert.True(cookie.isFinished);
    }

    [Fact]
    public void AnExceptionInOneSpriteDoesNotStopTheOthers()
    {
        var bundle = TestSprites.Bundle(TestSprites.Animation("a", 3, 60, true, 0, ("x", 1)));
        // The callback of the first sprite throws at frame 1. The second must still reach that
        // frame in the same run.
        var (first, second) = (TestSprites.Show(bundle), TestSprites.Show(bundle));
        first.Play("a");
        first.Event("x", (_, _) => throw new InvalidOperationException("a broken callback"));
        second.Play("a");
        Run(2);
        Assert.Equal(1, TestSprites.Shown(second));
        Assert.Contains("a broken callback", TakeErrors());
    }

    [Fact]
    public void OnlyPlayingSpritesAreUpdated()
    {
        var bundle = TestSprites.Bundle(TestSprites.Animation("still"), TestSprites.Animation("long", 100));
        var sprites = Enumerable.Range(0, 250).Select(_ => TestSprites.Show(bundle)).ToList();
        for (var i = 0; i < sprites.Count; i++)
            sprites[i].Play(i < 60 ? "still" : "long");
        Run(3);
        // 60 of the 250 sprites play a single frame and drop out of the manager, which leaves 190.
        Assert.Equal(190, QvSpriteManager.current.count);
        EngineObject.Destroy(sprites[100].gameObject);
        Run(2);
        Assert.Equal(189, QvSpriteManager.current.count);
        // A sprite that has dropped out is taken in again by its next Play.
        sprites[0].Play("long");
        Run(1);
        Assert.Equal(190, QvSpriteManager.current.count);
    }

    [Fact]
    public void ASpriteThatWasNeverEnabledLeavesNoMesh()
    {
        var hidden = new GameObject("hidden");
        // The object is switched off before the component is added, so the sprite is not enabled
        // at any time. Play still creates a mesh, and destroying the object has to release it.
        hidden.SetActive(false);
        var sprite = hidden.AddComponent<QvSprite>(it => it.spriteBundle = TestSprites.Bundle(TestSprites.Animation("a")));
        var before = QvSpriteMesh.loadedMeshes;
        sprite.Play("a");
        Run(2);
        Assert.Equal(before + 1, QvSpriteMesh.loadedMeshes);
        EngineObject.Destroy(hidden);
        Run(1);
        Assert.Equal(before, QvSpriteMesh.loadedMeshes);
    }

    [Fact]
    public void SpriteOpacityFollowsTheTreeAndDisablesTheRendererAtZero()
    {
        var node = new GameObject("node").AddComponent<QvOpacityController>(it => it.startOpacity = 0.5f);
        var sprite = TestSprites.Show(TestSprites.Bundle(TestSprites.Animation("a")), "a");
        sprite.opacityController = node;
        sprite.opacity = 1.7f;
        Run(1);
        // The opacity is clamped from 1.7 to 1. Multiplied by the 0.5 of the node it gives the
        // alpha 128.
        Assert.Equal(1, sprite.opacity);
        var renderer = sprite.GetComponent<MeshRenderer>()!;
        Assert.Equal(128, renderer.mesh!.colors[0].a);
        // A change in the tree reaches the renderer at once, without a frame in between.
        node.opacity = 0;
        Assert.False(renderer.enabled);
        node.opacity = 1;
        Assert.True(renderer.enabled);
        Assert.Equal(255, renderer.mesh.colors[0].a);
    }

    [Fact]
    public void StaticSpritesDoNotAllocate()
    {
        TestSprites.Camera();
        var bundle = TestSprites.Bundle(TestSprites.Animation("a"));
        for (var i = 0; i < 2000; i++)
            TestSprites.Show(bundle, "a");
        // The first frames build meshes and fill buffers. They are run before the measurement, so
        // that it covers the steady state alone.
        Run(30);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Run(10);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
