/*
 * Checks that a call for help is reported once, whatever the local time zone, and that the time of
 * the last look survives a correction of the clock. The tests change the TZ variable of the whole
 * process, so the former value is kept in a field and put back by Dispose.
 */
namespace Hexbanner.Tests;

public sealed class RaidbossNotificatorTests : SessionTest
{
    private readonly string? timeZone = Environment.GetEnvironmentVariable("TZ");

    public override void Dispose()
    {
        SetTimeZone(timeZone);
        base.Dispose();
    }

    private static void SetTimeZone(string? name)
    {
        Environment.SetEnvironmentVariable("TZ", name);
        // .NET caches the local zone and would go on using the old one.
        TimeZoneInfo.ClearCachedData();
    }

    /// <summary>Whether the button reports a call for help that was posted at this time.</summary>
    private bool Reports(string time)
    {
        player.cache.clans.id = 3;
        player.cache.clans.role = ClanRole.Member;
        Accept($$"""{"lastRequest": "{{time}}"}""");
        var notifier = RaidbossNotificator.Add(new GameObject("corner").transform, 60);
        RunSeconds(31);
        return notifier.opacityController.opacity > 0;
    }

    [Theory]
    [InlineData("Asia/Tokyo")]
    [InlineData("America/New_York")]
    public void ACallForHelpIsReportedOnceInEveryTimeZone(string zone)
    {
        SetTimeZone(zone);
        Assert.True(Reports("2026-03-02T12:00:00Z"));
        RaidbossNotificator.ForceUpdate();
        Run(1);
        // The time already seen must survive saving and loading: the same call stays silent
        // afterwards, one from half an hour later doesn't.
        Save(isLocalSave: true);
        Restart();
        Assert.False(Reports("2026-03-02T12:00:00Z"));
        Assert.True(Reports("2026-03-02T12:30:00Z"));
    }

    /// <summary>The clock was ahead by a week, in which summer time begins.</summary>
    [Fact]
    public void TheLastCallForHelpStaysRecentAfterTheClockIsCorrected()
    {
        SetTimeZone("America/New_York");
        var week = TimeSpan.FromDays(7);
        player.timeWatchingBoss = (Clock.utcNow + week).ToLocalTime();
        // Taking seven days off the local clock time would end an hour off across the change.
        player.MoveTimesBack(week);
        Assert.Equal(Clock.utcNow, player.timeWatchingBoss.ToUniversalTime());
    }
}
