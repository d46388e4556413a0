/*
 * Follows pooled objects from acquiring to reuse with a small Ticket class. Its text shows the
 * state: Initialize sets it when a ticket is acquired and Cleanup empties it after the last
 * release. The tests check which instances return from the pool, how retains and releases are
 * counted, and when an automatic release takes effect.
 */
namespace Hexbanner.Tests;

public class PooledObjectTests : GameTest
{
    private sealed class Ticket : PooledObject<Ticket, string>
    {
        public string text = "";

        public static Ticket Acquire(string text) => AcquireInternal(text);
        protected override void Initialize(string data) => text = data;
        protected override void Cleanup() => text = "";
    }

    [Fact]
    public void AtMostFiveReleasedObjectsArePooled()
    {
        var tickets = Enumerable.Range(0, 6).Select(i => Ticket.Acquire($"{i}")).ToList();
        tickets.ForEach(ticket => ticket.Release());
        var again = Enumerable.Range(0, 6).Select(i => Ticket.Acquire("again")).ToList();
        // The pool hands out what came in last, so the first five tickets return in reverse. The
        // sixth found the pool full and was not kept.
        Assert.Equal(tickets.Take(5).Reverse(), again.Take(5));
        Assert.NotSame(tickets[5], again[5]);
        Assert.All(again, ticket => Assert.Equal("again", ticket.text));
        again.ForEach(ticket => ticket.Release());
    }

    [Fact]
    public void AnObjectIsCleanedUpAfterTheLastReleaseOnly()
    {
        var ticket = Ticket.Acquire("held");
        // Now two releases are due: the first leaves the text alone and the second clears it.
        Extensions.Retain<object>(ticket);
        Extensions.Release(ticket);
        Assert.Equal("held", ticket.text);
        ticket.Release();
        Assert.Equal("", ticket.text);
        Assert.Equal("Object is already released", Assert.Throws<InvalidOperationException>(ticket.Release).Message);
        Assert.Throws<InvalidOperationException>(() => ticket.Retain());
        // Retain passes an object that isn't pooled straight through.
        Assert.Equal("text", "text".Retain());
    }

    [Fact]
    public void AutoReleaseWaitsForTheFrameOrTheEndOfTheScene()
    {
        var first = Ticket.Acquire("first").AutoRelease();
        Assert.Equal("first", first.text);
        Run(1);
        Assert.Equal("", first.text);

        var second = Ticket.Acquire("second").AutoRelease();
        // Destroying the manager releases what is still waiting, without a further frame.
        EngineObject.DestroyImmediate(AutoReleaseManager.current.gameObject);
        Assert.Equal("", second.text);

        var twice = Ticket.Acquire("twice").AutoRelease();
        var held = Ticket.Acquire("held").Retain().AutoRelease();
        // The manager's own release of this ticket now comes too late. That must be reported as an
        // error and not thrown out of the frame.
        twice.Release();
        Run(2);
        // The additional Retain outweighs the automatic release.
        Assert.Equal("held", held.text);
        Assert.Contains("already released", TakeErrors());
    }
}
