/*
 * Checks the clocks of TimeManager, whose speed is the product of their own scale, their effects
 * and their parent's speed. The first test follows that product through a parent and a child,
 * including a pause. The second drives a wait and an animation by hand and shows that they run on
 * the clock's time and not on frames.
 */
namespace Hexbanner.Tests;

public class TimeControllerTests : GameTest
{
    private static TimeController Clock(int number) => TimeManager.current.GetController(number);

    [Fact]
    public void TheSpeedOfAClockIsTheProductOfAllItsEffects()
    {
        // The child stands behind its parent in the list and is stepped first.
        var (parent, child) = (Clock(1), Clock(3));
        child.parent = parent;
        parent.localTimeScale = 2;
        child.localTimeScale = 0.5f;
        child.AddEffect(0.25f);
        Run(1);
        // 2 from the parent times 0.5 and 0.25 of the child.
        Assert.Equal(0.25f, child.TimeScale);
        Assert.Equal(Time.Step / 4, child.dt, 6);

        // A zero anywhere in the product stops the clock, whatever the other effects are, and its
        // total stands still.
        var stop = parent.AddEffect(0);
        parent.AddEffect(9);
        var total = child.total;
        Run(2);
        Assert.True(child.IsPaused);
        Assert.Equal((0, 0, total), (child.TimeScale, child.dt, child.total));
        // Takes away this one effect. The 9 remains, which gives 2 * 9 * 0.5 * 0.25 = 2.25.
        parent.RemoveEffect(stop);
        Run(1);
        Assert.Equal(2.25f, child.TimeScale);
        Assert.Same(Clock(0), TimeManager.current.DefaultController);
    }

    [Fact]
    public void CoroutinesOfAClockFollowItsSpeed()
    {
        var clock = Clock(0);
        var values = new List<float>();
        var wait = clock.WaitFor(1);
        var ramp = clock.Animate(0, 10, 2, values.Add);
        var frames = 0;
        // The single bar evaluates both sides. With two bars the ramp would not advance until the
        // wait was over.
        while (wait.MoveNext() | ramp.MoveNext())
        {
            // Pauses the clock for 59 frames, 31 to 89, which come on top of the two seconds of
            // the ramp.
            clock.localIsPaused = frames++ is > 30 and < 90;
            Run(1);
        }
        Assert.InRange(frames, 179, 183);
        Assert.Equal(10, values[^1]);
        Assert.Equal(values.Order(), values);
        // 10 in 2 seconds is 5 per second. If paused frames added values as well, these two would
        // be equal.
        Assert.Equal(5 * Time.Step, values[50] - values[49], 4);
    }
}
