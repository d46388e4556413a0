/*
 * Tests a Timeline that moves a value between keys and makes calls at set times. The constructor
 * runs before each test and sets up one second: the value goes from 10 over 20 to 0, with "apply"
 * at 0.5 and "finished" at 1. These calls reach the private methods of Listener by name, and
 * LateInFrame records the value that the late step of a frame sees.
 */
namespace Hexbanner.Engine.Tests;

public class TimelineTests : EngineTest
{
    private sealed class Listener : Component
    {
        public readonly List<string> heard = [];
        public float lateValue;
        public float value;

        private void Event(string text) => heard.Add(text);

        private void Finished() => heard.Add("finished");

        protected internal override void LateInFrame() => lateValue = value;
    }

    private readonly Listener listener;
    private readonly Timeline timeline;

    public TimelineTests()
    {
        var owner = new GameObject("owner");
        listener = owner.AddComponent<Listener>();
        timeline = owner.AddComponent<Timeline>();
        timeline.Move(value => listener.value = value, (0, 10), (0.5f, 20), (1, 0))
            .Call(1, "Finished").Call(0.5f, "Event", "apply");
    }

    [Fact]
    public void ValuesAreAppliedBeforeTheLateUpdateAndCallsRunInOrder()
    {
        timeline.Play();
        Run(1);
        Assert.Equal(10, listener.lateValue);
        Run(15);
        Assert.Equal(15, listener.lateValue, 0.01);
        Assert.Empty(listener.heard);
        Run(60);
        Assert.Equal(0, listener.lateValue);
        Assert.Equal(["apply", "finished"], listener.heard);
        Assert.False(timeline.isPlaying);
    }

    [Fact]
    public void ALoopExecutesAllCallsInALongFrame()
    {
        timeline.loops = true;
        timeline.Play();
        Run(1);
        // Starting from 0, a frame of 2.6 seconds passes 0.5, 1, 1.5, 2 and 2.5, which makes five
        // calls.
        World.StepFrame(2.6f);
        Assert.Equal(["apply", "finished", "apply", "finished", "apply"], listener.heard);
    }

    [Fact]
    public void ACallCanRestartTheTimeline()
    {
        var rounds = 0;
        timeline.Call(0.2f, () =>
        {
            if (++rounds < 3)
                timeline.Play();
        });
        timeline.Play();
        // Two rounds end at 0.2 and the third runs to 1, about 1.4 seconds in all, so the later
        // calls are heard only once.
        Run(120);
        Assert.Equal(3, rounds);
        Assert.Equal(["apply", "finished"], listener.heard);
    }
}
