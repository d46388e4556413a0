/*
 * Runs movers and pulses for a counted number of frames and compares where they end with positions
 * worked out by hand. Move creates an object with one configured component, and AssertAt allows a
 * small error for the steps. Sixty frames make one second, so speeds per second can be read
 * directly as distances or angles. The last two tests add an opacity controller, which pauses or
 * restarts a movement when it hides it.
 */
namespace Hexbanner.Tests;

public class MoverTests : GameTest
{
    private static T Move<T>(Action<T> set) where T : Component, new() => new GameObject("Moved").AddComponent(set);

    private static void AssertAt(float x, float y, Component moved)
    {
        Assert.Equal(x, moved.transform.position.X, 0.05f);
        Assert.Equal(y, moved.transform.position.Y, 0.05f);
    }

    [Fact]
    public void AnEllipticMoverFacesItsDirection()
    {
        var star = Move<MoveElliptic>(it =>
        {
            it.A = 30;
            it.B = 30;
            it.speed = 90;
            it.Center = new(5, 0);
        });
        // A quarter turn, 90 degrees in one second, leads from (35, 0) to the top at (5, 30). The
        // star then moves left, and Abs accepts both 180 and -180.
        Run(60);
        AssertAt(5, 30, star);
        Assert.Equal(180, Math.Abs(star.transform.angle), 0.1f);
    }

    [Fact]
    public void AnEllipticMoverPassesInFrontOfAndBehindItsParent()
    {
        var creature = new GameObject("Creature").transform;
        var star = Move<MoveElliptic>(it =>
        {
            it.transform.SetParent(creature);
            it.A = 30;
            it.B = 10;
            it.Phase = 270;
            it.RelativeToParent = true;
            it.SetZ = true;
            it.onPopup = true;
        });
        // The parent moves after the mover is set up. At 270 degrees the star is 10 below its
        // centre, hence 50 - 10 = 40, and its negative local Z puts it in front.
        creature.position = new Vector3(100, 50, 20);
        Run(1);
        AssertAt(100, 40, star);
        Assert.Equal(-2.5f, star.transform.localPosition.Z, 0.01f);
    }

    [Fact]
    public void AHypotrochoidIsClosed()
    {
        // The speed is in radians, so 30 frames are half a turn. The expected X follows 200/3 ·
        // cos(t) + 20 · cos(2t): the second term is +20 at both the half and the full turn.
        var point = Move<MoveHypotrochoid>(it => (it.D, it.speed) = (20, MathF.Tau));
        Run(30);
        AssertAt(-100 * 2 / 3f + 20, 0, point);
        Run(30);
        AssertAt(100 * 2 / 3f + 20, 0, point);
    }

    [Fact]
    public void OtherMoversFollowTheirPaths()
    {
        var forward = Move<MoveForward>(it =>
        {
            it.speed = 60;
            it.transform.angle = 90;
            it.unscaledTime = true;
        });
        var thrown = Move<MoveGravity>(it => (it.speed, it.Gravity) = (60, new Vector3(0, -60, 0)));
        var spiral = Move<MoveSpiral>(it =>
        {
            it.speed = 30;
            it.rotationSpeed = 90;
            it.startRadius = 10;
        });
        var wave = Move<MoveWave>(it => (it.speed, it.WaveLength) = (30, 60 / MathF.PI));
        var ball = Move<MoveBounce>(it =>
        {
            it.speed = 60;
            it.left = -10;
            it.right = 30;
        });
        Run(60);
        AssertAt(0, 60, forward);
        // Speed changes before position in each step, so the fall is 60 / 3600 × (1 + 2 + … + 60)
        // = 30.5 and not the exact 30.
        AssertAt(60, -30.5f, thrown);
        // The end is 30 above (10, 0), not 40 above zero: startRadius is not simply added to the
        // radius at the current angle.
        AssertAt(10, 30, spiral);
        // WaveLength divides the distance in radians: 30 / (60 / π) = π / 2, the crest of the
        // sine.
        AssertAt(30, 10, wave);
        // The ball turns at 30 after half a second and is back near 0; the range leaves room for
        // the frame of the turn.
        Assert.InRange(ball.transform.position.X, -1.1f, 3);
        Time.scale = 0;
        Run(60);
        AssertAt(0, 120, forward);
        AssertAt(10, 30, spiral);
    }

    [Fact]
    public void AScalePulseOscillatesBetweenTwoScales()
    {
        var marker = new GameObject("Marker").transform;
        Move<ScalePulse>(it =>
        {
            it.target = marker;
            it.targetScale = new Vector3(1.2f, 1.2f, 1);
            it.period = 1;
        });
        // The period is the time from one scale to the other, so there and back takes two seconds.
        foreach (var expected in new[] { 1.1f, 1.2f, 1.1f, 1 })
        {
            Run(30);
            Assert.Equal(expected, marker.localScale.X, 0.001f);
        }
    }

    [Fact]
    public void AnInvisibleMoverPausesAndContinues()
    {
        var node = Move<QvOpacityController>(_ => { });
        var marker = new GameObject("Marker").transform;
        var pulse = Move<PositionPulse>(it =>
        {
            it.target = marker;
            it.offset = new Vector3(0, 60, 0);
            it.period = 1;
            it.opacityController = node;
        });
        Run(30);
        node.opacity = 0;
        Run(10);
        Assert.Equal(30, marker.localPosition.Y, 0.01f);
        pulse.origin = new Vector3(100, 0, 0);
        // Refresh applies the new origin even during the pause and keeps the progress of 30.
        pulse.Refresh();
        Assert.Equal(new Vector2(100, 30), new Vector2(marker.localPosition.X, MathF.Round(marker.localPosition.Y)));
        node.opacity = 1;
        Run(15);
        // The ten hidden frames do not count: 30 + 15 frames of 60 give 45.
        Assert.Equal(45, marker.localPosition.Y, 0.01f);
    }

    [Fact]
    public void ABounceRestartsWhenTheSpriteBecomesVisible()
    {
        var node = Move<QvOpacityController>(_ => { });
        var sprite = TestSprites.Show(TestSprites.Bundle(TestSprites.Animation("icon")), "icon");
        sprite.opacityController = node;
        var timeline = sprite.gameObject.AddComponent<Timeline>();
        var bounce = sprite.gameObject.AddComponent<SpriteBounce>();
        // Pairs of time and value: the scale peaks at half a second. The runs of 31 frames allow
        // one more for the start.
        timeline.Move(value => bounce.animatedScale = new Vector2(value), (0, 1), (0.5f, 2), (1, 1));
        Run(31);
        Assert.Equal(2, sprite.scale.X, 0.05f);
        node.opacity = 0;
        // Hiding resets the scale and stops the timeline at once, so the next 31 frames reach the
        // peak from the beginning.
        Assert.Equal((1, false), (sprite.scale.X, timeline.isPlaying));
        node.opacity = 1;
        Run(31);
        Assert.Equal(2, sprite.scale.X, 0.05f);
        Run(60);
        Assert.Equal(1, sprite.scale.X, 0.01f);
    }
}
