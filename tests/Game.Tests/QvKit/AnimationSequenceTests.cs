/*
 * Tests AnimationSequence, a reference-counted group of running animations and coroutines.
 * ScanEvents collects the current events, and CheckFinished removes what has ended, runs the
 * handlers and tells whether nothing is left. A caller has to scan before it checks, or the event
 * of an animation that has just ended is lost. Acquire and Release must be balanced, and a surplus
 * Release throws.
 */
namespace Hexbanner.Tests;

public class AnimationSequenceTests : GameTest
{
    private sealed class Sample : AnimationBase
    {
        public bool isDone;
        public string? signal;

        public override bool isFinished => isDone;
        public override string? currentEvent => signal;
    }

    private static Sample Make(string? signal = null, bool isDone = false)
    {
        var made = new GameObject("Animation").AddComponent<Sample>();
        made.signal = signal;
        made.isDone = isDone;
        return made;
    }

    [Fact]
    public void EventsAreReportedBeforeAFinishedAnimationIsRemoved()
    {
        var sequence = AnimationSequence.Acquire();
        sequence.Play(Make("first", true), null, null);
        sequence.Play(Make("apply", true), null, null);
        Assert.True(sequence.ScanEvents());
        // The animation that was started last is reported first.
        Assert.Equal(["apply", "first"], sequence.currentEvents);
        Assert.True(sequence.CheckFinished());
        Assert.False(sequence.ScanEvents());
        sequence.Release();
    }

    [Fact]
    public void AFinishedHandlerCanStartTheNextAnimation()
    {
        var sequence = AnimationSequence.Acquire();
        var (first, next) = (Make(isDone: true), Make());
        var ends = 0;
        sequence.Play(first, null, null);
        // The handler runs inside CheckFinished, which must notice the new animation and return
        // false.
        sequence.Finished(first, (at, _) => at.Play(next, null, null));
        sequence.Finished(_ => ends++);
        Assert.False(sequence.CheckFinished());
        next.isDone = true;
        Assert.True(sequence.CheckFinished());
        // A repeated check must not run the handler of the whole sequence a second time.
        Assert.True(sequence.CheckFinished());
        Assert.Equal(1, ends);
        sequence.Release();
    }

    [Fact]
    public void ADestroyedAnimationCountsAsFinished()
    {
        var sequence = AnimationSequence.Acquire();
        var lost = Make();
        sequence.Play(lost, null, null);
        Assert.False(sequence.CheckFinished());
        // The animation never says that it is finished, so its destruction alone must end the
        // wait.
        EngineObject.DestroyImmediate(lost.gameObject);
        Assert.True(sequence.CheckFinished());
        sequence.Release();
    }

    [Fact]
    public void ASequenceReadsTheParametersOfItsParent()
    {
        var (outer, inner) = (AnimationSequence.Acquire(), AnimationSequence.Acquire());
        outer.SetExtra(ActionExtraParameter.Extra1, "tile");
        inner.parent = outer;
        // The child holds its own reference to the parent, so the value stays readable.
        outer.Release();
        Assert.Equal("tile", inner.GetExtra(ActionExtraParameter.Extra1));
        Assert.Null(inner.GetExtra(ActionExtraParameter.Extra2));
        // This drops the last reference to the parent too. Its parameters are cleared, and
        // releasing it again throws.
        inner.Release();
        Assert.Null(outer.GetExtra(ActionExtraParameter.Extra1));
        Assert.Throws<InvalidOperationException>(outer.Release);
    }

    [Fact]
    public void ASequenceWaitsForItsCoroutines()
    {
        static System.Collections.IEnumerator TwoFrames()
        {
            yield return null;
            yield return null;
        }
        var sequence = AnimationSequence.Acquire();
        var routine = EnumeratorAnimation.Acquire(TwoFrames())!;
        sequence.Monitor(routine);
        // Monitor has taken its own reference. The later exception on Release proves that this one
        // has been returned as well.
        routine.Release();
        // The component merely hosts the coroutine. Starting it runs to the first yield, so two
        // more frames are needed to reach the end.
        Make().StartCoroutine(routine);
        Run(1);
        Assert.False(sequence.CheckFinished());
        Run(1);
        Assert.True(sequence.CheckFinished());
        Assert.Throws<InvalidOperationException>(routine.Release);
        sequence.Release();
    }

    [Fact]
    public void AnExceptionInACoroutineEndsTheSequence()
    {
        static System.Collections.IEnumerator Fail()
        {
            yield return null;
            throw new InvalidOperationException("broken");
        }
        var sequence = AnimationSequence.Acquire();
        var routine = EnumeratorAnimation.Acquire(Fail())!;
        sequence.Monitor(routine);
        routine.Release();
        Make().StartCoroutine(routine);
        // The first step only yields, and the exception comes in the next frame.
        Assert.False(sequence.CheckFinished());
        Run(1);
        Assert.True(sequence.CheckFinished());
        // The exception is logged and does not leave Run, so whoever waits for the sequence is not
        // stuck.
        Assert.Contains("broken", TakeErrors());
        sequence.Release();
    }
}
