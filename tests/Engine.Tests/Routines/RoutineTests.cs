/*
 * Checks when coroutines run, wait, fail and end. All of them belong to the same empty Owner
 * component, and most write to a list of steps that is compared after a number of frames.
 * StartCoroutine runs a coroutine up to its first yield before it returns; World.StepFrame, called
 * through Run, continues it from there.
 */
using System.Collections;

namespace Hexbanner.Engine.Tests.Routines;

public class RoutineTests : EngineTest
{
    private sealed class Owner : Component;

    private readonly List<string> steps = [];
    private readonly Owner owner;

    public RoutineTests() => owner = new GameObject("owner").AddComponent<Owner>();

    [Fact]
    public void TheFirstStepRunsImmediatelyAndWaitersContinueInTheSameFrame()
    {
        IEnumerator Inner()
        {
            steps.Add("inner");
            yield return null;
            steps.Add("inner end");
        }

        IEnumerator Outer()
        {
            var inner = owner.StartCoroutine(Inner());
            steps.Add("outer waits");
            yield return inner;
            steps.Add("outer end");
            yield return Inner();
            steps.Add("after nested");
        }

        var routine = owner.StartCoroutine(Outer());
        Assert.Equal(["inner", "outer waits"], steps);
        Run(1);
        // One frame carries the chain on: Inner ends, Outer waited for it and continues at once,
        // and the nested Inner runs up to its own yield.
        Assert.Equal(["inner", "outer waits", "inner end", "outer end", "inner"], steps);
        Run(1);
        Assert.Equal("after nested", steps[^1]);
        Assert.True(routine.isDone);
    }

    [Theory]
    [InlineData(1f, 30)]
    [InlineData(2f, 15)]
    public void WaitsFollowTheTimeScale(float scale, int frames)
    {
        IEnumerator Wait()
        {
            // Slightly less than 30 steps of 1/60 s, so that rounding can't add another frame.
            // After 29 steps 0.483 s have passed, after 30 it is 0.5 s. At double scale each step
            // counts 1/30 s, which makes 15.
            yield return new WaitSeconds(0.499f);
        }

        Time.scale = scale;
        var routine = owner.StartCoroutine(Wait());
        Run(frames - 1);
        Assert.False(routine.isDone);
        Run(1);
        Assert.True(routine.isDone);
    }

    [Fact]
    public void AnExceptionIsReportedToTheWaitingCoroutineAndLoggedWithTheChain()
    {
        IEnumerator Failing()
        {
            yield return null;
            throw new InvalidOperationException("broken");
        }

        IEnumerator Waiting()
        {
            var failing = owner.StartCoroutine(Failing());
            yield return failing;
            // The exception isn't thrown into the waiting coroutine. That one simply continues, in
            // the same frame, and has to look at error itself.
            steps.Add(failing.error!.Message);
        }

        owner.StartCoroutine(Waiting());
        Run(1);
        Assert.Equal(["broken"], steps);
        Assert.Contains("Failing", Assert.Single(errors));
        errors.Clear();
    }

    [Fact]
    public void DeactivatingAnObjectEndsItsCoroutinesAndRunsTheirFinallyBlocks()
    {
        IEnumerator Endless()
        {
            try
            {
                while (true)
                    yield return null;
            }
            finally
            {
                steps.Add("clean");
            }
        }

        var routine = owner.StartCoroutine(Endless());
        Run(2);
        owner.gameObject.SetActive(false);
        // The block runs within SetActive, without another frame, so resources held by a coroutine
        // are released at once.
        Assert.Equal(["clean"], steps);
        Assert.True(routine.isDone);
    }
}
