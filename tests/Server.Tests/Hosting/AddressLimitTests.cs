/*
 * Checks how AddressLimits restrains a single address: how often it may send an action, how many
 * socket messages it may send, and how many uploads and connections it may have open. The test
 * clock stands still until Skip moves it, so allowances refill by exact amounts. Within a test the
 * calls go to one AddressLimits, so each assertion starts from what the earlier ones have used up.
 */
using System.Net;

namespace Hexbanner.Server.Tests;

public class AddressLimitTests
{
    [Fact]
    public void AnAddressCanSendAnHoursRequestsAtOnceAndThenOneAfterTheOther()
    {
        var clock = new TestClock();
        var limits = new AddressLimits(clock);
        // Counts the calls up to the first refusal; 1000 means that there was none.
        int Count(string address, string action = "resetEmailPassword") =>
            Enumerable.Range(0, 1000).TakeWhile(_ => limits.Check(IPAddress.Parse(address), action) is null).Count();
        Assert.Equal(20, Count("192.0.2.1"));
        Assert.Equal(20, Count("192.0.2.2"));
        Assert.Equal(20, Count("2001:db8::1"));
        // The same household, and the same address in another notation.
        Assert.Equal(0, Count("2001:db8::2"));
        // The first 56 bits decide: 0:ff and 0:0 share them, while 0:100 differs in the last of
        // them.
        Assert.Equal(0, Count("2001:db8:0:ff::2"));
        Assert.Equal(20, Count("2001:db8:0:100::2"));
        Assert.Equal(0, Count("::ffff:192.0.2.1"));
        var refusal = limits.Check(IPAddress.Parse("192.0.2.1"), "resetEmailPassword")!;
        // 20 in an hour make one every 3 minutes, so 6 minutes allow 2 more.
        Assert.Equal(TimeSpan.FromMinutes(3), RemoteError.ReadWait(refusal.Extra));
        clock.Skip(TimeSpan.FromMinutes(6));
        Assert.Equal(2, Count("192.0.2.1"));
        // The clock was ahead by a year.
        clock.Skip(-TimeSpan.FromDays(365));
        Assert.Equal(20, Count("192.0.2.1"));
        // Players with a session aren't limited, and a family can start its games as often as it wants.
        Assert.Equal((1000, 1000), (Count("192.0.2.1", "save"), Count("192.0.2.1", "authenticate")));
        // A class of 30 signs in on its tablets and returns to its computers, several times in an hour.
        Assert.InRange(Count("192.0.2.1", "authenticateEmail"), 300, 999);
    }

    [Fact]
    public void TooManyMessagesOfSocketsAreReadMoreSlowly()
    {
        var clock = new TestClock();
        var limits = new AddressLimits(clock);
        var address = IPAddress.Parse("192.0.2.1");
        // 200 a second, with a minute's worth at once: 60 * 200 = 12,000. The next one has to wait
        // about 1000 / 200 = 5 ms.
        Assert.Equal(12_000, Enumerable.Range(0, 20_000).TakeWhile(_ => limits.CountMessage(address) is null).Count());
        Assert.InRange(limits.CountMessage(address)!.Value.TotalMilliseconds, 1, 10);
        clock.Skip(TimeSpan.FromSeconds(1));
        Assert.Equal(200, Enumerable.Range(0, 20_000).TakeWhile(_ => limits.CountMessage(address) is null).Count());
    }

    [Fact]
    public void AnAddressCannotFillTheMemory()
    {
        var limits = new AddressLimits(new TestClock());
        var (address, other) = (IPAddress.Parse("192.0.2.1"), IPAddress.Parse("192.0.2.2"));
        // This counts on after a refusal, so the 90 refused uploads must not take up places;
        // otherwise ending one wouldn't let another begin.
        Assert.Equal(10, Enumerable.Range(0, 100).Count(_ => limits.BeginUpload(address) is null));
        Assert.Null(limits.BeginUpload(other));
        limits.EndUpload(address);
        Assert.Null(limits.BeginUpload(address));
        Assert.Equal(300, Enumerable.Range(0, 1000).Count(_ => limits.BeginConnection(address)));
        Assert.True(limits.BeginConnection(other));
        limits.EndConnection(address);
        Assert.True(limits.BeginConnection(address));
    }
}
