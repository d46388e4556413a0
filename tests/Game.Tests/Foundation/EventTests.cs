/*
 * Checks the rules by which Event<T> keeps and calls its listeners, including changes made while
 * it fires. Listeners append to the shared list calls, so a test compares the exact order of calls
 * and not just their number.
 */
namespace Hexbanner.Tests;

public class EventTests : GameTest
{
    private readonly List<string> calls = [];
    private readonly Event<string> changed = new();

    private sealed class Listener : Component
    {
        /// <summary>
        /// Set by the callback of AddComponent to the test's own list, so both kinds of listener
        /// write to one sequence.
        /// </summary>
        public List<string> calls = null!;
        public void Hear(string what) => calls.Add("component " + what);
    }

    private void Hear(string what) => calls.Add(what);

    [Fact]
    public void AListenerIsSubscribedOnlyOnce()
    {
        // The result tells whether the subscription changed, so a duplicate or null gives false.
        Assert.True(changed.AddListener(Hear));
        Assert.False(changed.AddListener(Hear));
        Assert.False(changed.AddListener(null));
        changed.Fire("x");
        Assert.True(changed.RemoveListener(Hear));
        Assert.False(changed.RemoveListener(Hear));
        changed.Fire("y");
        Assert.Equal(["x"], calls);
    }

    [Fact]
    public void ListenersOfDestroyedObjectsAreDropped()
    {
        var listener = new GameObject("Listener").AddComponent<Listener>(made => made.calls = calls);
        changed.AddListener(listener.Hear);
        changed.Fire("alive");
        EngineObject.DestroyImmediate(listener);
        changed.Fire("dead");
        Assert.Equal(["component alive"], calls);
        // The listener is already gone, so there is nothing left to remove.
        Assert.False(changed.RemoveListener(listener.Hear));
    }

    [Fact]
    public void ListenersCanSubscribeAndUnsubscribeDuringAnEvent()
    {
        void Late(string what) => calls.Add("late " + what);
        void Next(string what) => calls.Add("next " + what);
        // Removes itself and a listener whose turn hasn't come, and adds one. In the same round
        // Next must be skipped, Hear must not be missed although the list shrinks, and Late must
        // wait for the next event.
        void Changer(string what)
        {
            calls.Add("changer " + what);
            changed.RemoveListener(Changer);
            changed.RemoveListener(Next);
            changed.AddListener(Late);
        }
        changed.AddListener(Changer);
        changed.AddListener(Next);
        changed.AddListener(Hear);
        changed.Fire("1");
        changed.Fire("2");
        Assert.Equal(["changer 1", "1", "2", "late 2"], calls);
    }

    [Fact]
    public void ANestedFireCallsTheRemainingListeners()
    {
        changed.AddListener(what => calls.Add("A " + what));
        changed.AddListener(what =>
        {
            calls.Add("B " + what);
            if (what == "old")
                changed.Fire("new");
        });
        changed.AddListener(what => calls.Add("C " + what));
        changed.Fire("old");
        // The nested event starts with C, whose turn was next, and then goes round to A and B. The
        // outer one has no listener left afterwards, so "C old" never appears.
        Assert.Equal(["A old", "B old", "C new", "A new", "B new", "C new"], calls);
    }

    [Fact]
    public void AfterAnExceptionNoListenerIsCalledTwice()
    {
        void Throw(string what)
        {
            if (what == "bad")
                throw new FormatException();
        }
        changed.AddListener(Throw);
        changed.AddListener(Hear);
        Assert.Throws<FormatException>(() => changed.Fire("bad"));
        // The aborted event must leave no state behind that would make this one call Hear twice or
        // not at all.
        changed.Fire("good");
        Assert.Equal(["good"], calls);
    }
}
