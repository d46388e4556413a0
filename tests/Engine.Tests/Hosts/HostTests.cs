/*
 * Checks how the engine's hosts run and end a game: the coroutines left at shutdown, the
 * conversion of real time into fixed steps, and a jump of the computer's uptime. Small private
 * components drive the cases by recording callbacks or by quitting after a number of frames. The
 * clock test needs neither world nor window and feeds a StepClock with times in seconds.
 */
using System.Collections;

namespace Hexbanner.Engine.Tests;

public class HostTests : EngineTest
{
    private sealed class Saver : Component
    {
        public readonly List<string> steps = [];

        protected internal override void WhenPaused(bool isPaused) => StartCoroutine(Save());

        protected internal override void WhenQuitting() => steps.Add("quits");

        private IEnumerator Save()
        {
            steps.Add("saves");
            yield return new WaitSeconds(0.5f);
            steps.Add("saved");
        }
    }

    [Fact]
    public void QuittingWaitsForCoroutinesStartedByThePause()
    {
        var saver = new GameObject("saver").AddComponent<Saver>();
        Run(1);
        AppLifecycle.Shutdown();
        Assert.Equal(["saves", "quits", "saved"], saver.steps);
        // Half a second is 30 steps of 1/60 s, and one frame ran before the shutdown, so a count
        // near 31 proves that the coroutine was waited for.
        Assert.InRange(Time.frameCount, 30, 35);
    }

    [Fact]
    public void TheClockRunsSixtyStepsPerSecondAndSkipsLongInterruptions()
    {
        var clock = new StepClock();
        var steps = 0;
        // The times go from 0 to 2 s inclusive, which makes 120 steps, or 121 if the first picture
        // gets one of its own.
        for (var picture = 0; picture <= 144 * 2; picture++)
            steps += clock.StepsDue(picture / 144.0);
        Assert.InRange(steps, 120, 121);
        // The clock jumps from 2 s to 60 s. Of these 58 s at most 10 steps (0.17 s) are run, and
        // the rest is added to skipped.
        Assert.InRange(clock.StepsDue(60), 2, 10);
        Assert.InRange(clock.skipped, 57.5, 58);
        Assert.InRange(clock.StepsDue(60 + 1 / 60.0), 1, 2);
    }

    private sealed class Sleeper : Component
    {
        public const int Night = 9 * 3600;

        public double asleep;

        protected internal override void EachFrame()
        {
            if (Time.frameCount == 5)
                asleep = Night;
            if (Time.frameCount >= 20)
                App.Quit();
        }
    }

    /// <summary>The computer sleeps while the window is open. Countdowns go on by that time, and nothing else does.</summary>
    [WindowFact]
    public void OnlyCountdownsNoticeTheSleepOfTheComputer()
    {
        // The former delegate is kept in a local, because a lambda that called Clock.uptime would
        // call itself.
        var uptime = Clock.uptime;
        using var host = new WindowHost(width: 200, height: 100);
        var sleeper = new GameObject("sleeper").AddComponent<Sleeper>();
        Clock.uptime = () => uptime() + sleeper.asleep;
        host.Run();
        Assert.InRange(Time.real, Sleeper.Night, Sleeper.Night + 60);
        Assert.InRange(Time.unscaled, 0, 1);
    }
}
