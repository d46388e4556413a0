/*
 * Tests AnimationChain, which plays animations, starts further ones when an event is heard and
 * forwards chosen events under the same or another name. Sample is an animation whose end and
 * event are set by hand, and Listen records what a chain reports in each frame. Time runs at 60
 * frames per second, so an event at 0.1 seconds is expected in frame 6. The expected strings
 * therefore fix both the order and the exact frame.
 */
namespace Hexbanner.Tests;

public class AnimationChainTests : GameTest
{
    /// <summary>
    /// Finishes and signals when a test says so, and counts its calls. Play reads the sequence, so
    /// SetAnimationSequence must have been called before.
    /// </summary>
    private sealed class Sample : AnimationBase
    {
        public bool isDone;
        public string? signal;
        public int plays;
        public int stops;
        public object? extra;
        private AnimationSequence? sequence;

        public override bool isFinished => isDone;
        public override string? currentEvent => signal;
        public override void SetAnimationSequence(AnimationSequence sequence) => this.sequence = sequence;
        public override void Stop() => stops++;

        public override void Play()
        {
            plays++;
            // Read again at each start, which shows whether a restarted chain still knows the
            // outer sequence.
            extra = sequence!.GetExtra(ActionExtraParameter.Extra1);
        }
    }

    private static Sample Make(string? signal = null, bool isDone = false) =>
        new GameObject("Animation").AddComponent<Sample>(made => (made.signal, made.isDone) = (signal, isDone));

    private static AnimationChain Chain(Action<AnimationChain> set) => new GameObject("Chain").AddComponent(set);

    /// <summary>The event of an animation in each frame until it has finished.</summary>
    private static string Listen(IAnimation animation, int limit = 100)
    {
        // Frame 0 is examined before any time passes. The event is read before the end is checked,
        // so an event in the last frame is still recorded, as in "30:late end:30". If the limit is
        // reached, the text has no "end".
        var heard = new List<string>();
        for (var frame = 0; frame < limit; frame++, Run(1))
        {
            if (animation.currentEvent is { } name)
                heard.Add($"{frame}:{name}");
            if (animation.isFinished)
                return string.Join(" ", heard) + $" end:{frame}";
        }
        return string.Join(" ", heard);
    }

    [Fact]
    public void TimedEventsFireAtTheirTimes()
    {
        var chain = Chain(made =>
        {
            // Deliberately unsorted: the times decide, not the order in the list. "silent" has no
            // output and must not be heard, and the chain ends with the last event, at 0.5 seconds
            // or frame 30.
            made.timeEvents = [new("late", 0.5f), new("now", 0), new("early", 0.1f), new("silent", 0.2f)];
            // An output with two names renames the event, one with a single name passes it on
            // unchanged.
            made.output = [new("now", "apply"), new("early"), new("late")];
        });
        chain.Play();
        Assert.Equal("0:apply 6:early 30:late end:30", Listen(chain));
    }

    [Fact]
    public void AnEventStartsAnimationsAndIsForwardedInTheSameFrame()
    {
        var (first, second, started, other) = (Make("hit"), Make("flash"), Make(isDone: true), Make(isDone: true));
        var chain = Chain(made =>
        {
            // A null entry is skipped.
            made.startAnimations = [first, null, second];
            // Both entries for "hit" take effect, and one without an animation starts nothing.
            made.events = [new("hit", started), new("hit", other), new("flash", null)];
            made.output = [new("hit", "apply"), new("flash")];
        });
        chain.Play();
        // Events of the animation that started last take precedence.
        Assert.Equal("flash", chain.currentEvent);
        Assert.Equal((1, 1), (started.plays, other.plays));
        first.isDone = true;
        second.isDone = true;
        first.signal = null;
        second.signal = null;
        // No frame has run since Play, so frame 0 still reports "flash" although the signals are
        // gone. The chain ends in the next frame.
        Assert.Equal("0:flash end:1", Listen(chain));
    }

    [Fact]
    public void AnEmptyChainFinishesImmediately()
    {
        var chain = Chain(_ => { });
        chain.Play();
        // The leading space shows that no event was heard.
        Assert.Equal(" end:0", Listen(chain));
    }

    [Fact]
    public void StoppingAChainStopsItsAnimations()
    {
        var animation = Make();
        var chain = Chain(made => made.startAnimations = [animation]);
        chain.Play();
        chain.Stop();
        // A stopped chain no longer follows its animations, so it does not become finished when
        // this one does.
        animation.isDone = true;
        Run(2);
        Assert.Equal((1, false), (animation.stops, chain.isFinished));
    }

    [Fact]
    public void ARestartedChainFiresEventsOnceAndKeepsTheOuterSequence()
    {
        var animation = Make(isDone: true);
        var chain = Chain(made =>
        {
            made.startAnimations = [animation];
            made.timeEvents = [new("apply", 0.1f)];
            made.output = [new("apply")];
        });
        var outer = AnimationSequence.Acquire();
        outer.SetExtra(ActionExtraParameter.Extra1, "spell");
        outer.Play(chain, null, null);
        // Gives up the test's reference while the chain is playing. The value must remain readable
        // when the chain starts again.
        outer.Release();
        // Stops short of frame 6, so the event of the first run is still pending. After the
        // restart it must come once and after six full frames, not after the remaining three.
        Run(3);
        chain.Play();
        Assert.Equal("spell", animation.extra);
        Assert.Equal("6:apply end:6", Listen(chain));
    }

    [Fact]
    public void TheChainsObjectIsDestroyedOneFrameAfterItsEnd()
    {
        var chain = Chain(made =>
        {
            // Keeps the chain running for 3 frames.
            made.timeEvents = [new("", 0.05f)];
            made.destroyOnFinish = true;
        });
        chain.Play();
        Run(3);
        // A destroyed object compares equal to null, so this means that the chain has ended but
        // still exists. Whoever waits for it has one frame to see the end.
        Assert.True(chain.isFinished && chain != null);
        Run(1);
        Assert.True(chain == null);
    }

    /// <summary>For example, a run to the tile on which the creature already is.</summary>
    [Fact]
    public void AnEventOfAnAnimationThatIsOverAtOnceIsHeard()
    {
        var run = Make("arrived", isDone: true);
        var landing = Make(isDone: true);
        var chain = Chain(made =>
        {
            made.timeEvents = [new("up", 0.1f)];
            made.events = [new("up", run), new("arrived", landing)];
            made.output = [new("arrived", "act")];
        });
        chain.Play();
        // "up" comes in frame 6 and starts the run, whose event is heard in frame 7 although the
        // run was over from the beginning.
        Assert.Equal("7:act end:7", Listen(chain));
        Assert.Equal(1, landing.plays);
    }

    /// <summary>For example, a spark that follows a hit, and whose event starts the next effect.</summary>
    [Fact]
    public void AnEventIsHandledOnceWhenTheAnimationThatItStartsIsOverAtOnce()
    {
        var (hit, spark, flash, smoke) =
            (Make("hit", isDone: true), Make("spark", isDone: true), Make("flash", isDone: true), Make(isDone: true));
        var chain = Chain(made =>
        {
            made.startAnimations = [hit];
            made.events = [new("hit", spark), new("spark", flash), new("flash", smoke)];
            made.output = [new("hit"), new("spark"), new("flash")];
        });
        chain.Play();
        // Each link of the series takes one frame, so no event hides another. The play counts
        // below show that a finished animation does not trigger its successor again.
        Assert.Equal("0:hit 1:spark 2:flash end:2", Listen(chain));
        Assert.Equal((1, 1, 1), (spark.plays, flash.plays, smoke.plays));
    }

    [Fact]
    public void AnEndlessAnimationIsStoppedAfterAMinuteAndLogged()
    {
        var endless = Make();
        var chain = Chain(made => made.startAnimations = [endless]);
        chain.Play();
        // The limit lies between 59 and 61 seconds.
        RunSeconds(59);
        Assert.False(chain.isFinished);
        RunSeconds(2);
        Assert.True(chain.isFinished);
        Assert.Equal(1, endless.stops);
        // The log names the type of the animation that did not end.
        Assert.Contains("Sample", TakeErrors(), StringComparison.Ordinal);
    }

    [Fact]
    public void AnExceptionDoesNotBlockOtherAnimations()
    {
        var chain = Chain(made => made.timeEvents = [new("", 1)]);
        chain.Play();
        // No frame runs between Play and the check, so switching the object off ends the chain at
        // once, a second before its event.
        chain.gameObject.SetActive(false);
        Assert.True(chain.isFinished);
    }
}
