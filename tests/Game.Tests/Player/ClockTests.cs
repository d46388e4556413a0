/*
 * Checks everything that depends on time: runes, fury, hunt timers, dungeons, reminders and saved
 * dates. Short periods are passed to Step or run as frames, while pauses and changed dates go
 * through the test Clock, which has an uptime apart from its date. Timers follow the uptime, so
 * changing the date of the device neither shortens nor extends them. Saved dates instead move
 * along when the clock turns out to have been ahead.
 */
namespace Hexbanner.Tests;

public class ClockTests : PlayerTest
{
    /// <summary>
    /// A rune takes 900 seconds, so 1900 give 2 and leave 100. Below level 5 nothing is gathered,
    /// not even time. At 10 runes or more none are added, and 30 are not cut down, but the
    /// remainder is still kept.
    /// </summary>
    [Theory]
    [InlineData(4, 0, 1900, 0, 0)]
    [InlineData(5, 0, 1900, 2, 100)]
    [InlineData(5, 10, 1900, 10, 100)]
    [InlineData(5, 30, 1900, 30, 100)]
    [InlineData(5, 0, 899, 0, 899)]
    public void RunesComeBackWithTime(int level, int runes, float seconds, int after, float rest)
    {
        player.level = level;
        player.runes = runes;
        player.Step(seconds, false);
        Assert.Equal((after, rest), (player.runes, player._runeRecoveryTime));
    }

    [Fact]
    public void FuryEndsWithItsTime()
    {
        player._volcanoWinStreak = 130;
        player._timeLastVolcanoWin = 5;
        player.huntAttemptTimer = 7;
        // 1 of 5 seconds is left after this step, so the fury holds. The next step passes the end:
        // the streak falls to its base of 100, and both timers stop at 0 instead of going
        // negative.
        player.Step(4, false);
        Assert.Equal(130, player._volcanoWinStreak);
        player.Step(4, false);
        Assert.Equal((100, 0, 0), (player._volcanoWinStreak, player._timeLastVolcanoWin, player.huntAttemptTimer));
    }

    [Fact]
    public void LongTimersRunAtTheSameSpeedAsShortOnes()
    {
        // Near 300,000 a float moves in steps of 1/32 second, so subtracting short frames from it
        // would be rounded noticeably. Both timers must lose the same 60 seconds.
        player.huntAttemptTimer = 300_000.3f;
        player.huntFactionTimer = 100;
        RunSeconds(60);
        Assert.Equal((299_940.3, 40.0), (player.huntAttemptTimer, player.huntFactionTimer), (left, right) =>
            Math.Abs(left.Item1 - right.Item1) < 0.3 && Math.Abs(left.Item2 - right.Item2) < 0.3);
    }

    /// <summary>
    /// 100 plus 20 is 120, or 110 where that is the most allowed. 120 less 50 would be 70, but the
    /// fury never falls below 100 here.
    /// </summary>
    [Theory]
    [InlineData(100, 20, 150, 120)]
    [InlineData(100, 20, 110, 110)]
    [InlineData(120, -50, 150, 100)]
    public void ConsecutiveVictoriesIncreaseTheFury(int streak, int step, int most, int after)
    {
        SetRules($$"""{"storyFuryMaxPercent":{{most}},"storyFuryMaxTimer":500}""");
        player._campaignWinStreak = streak;
        // The 600 seconds asked for are cut to the 500 of the rules. The later call with another
        // content type must leave the campaign streak as it is.
        player.UpdateCampaignFury(step, 600, AdditionalContentType.Unknown);
        Assert.Equal((after, 500), (player._campaignWinStreak, player._timeLastCampaignWin));
        player.UpdateCampaignFury(step, 600, (AdditionalContentType)7);
        Assert.Equal(after, player._campaignWinStreak);
    }

    [Fact]
    public void FuryFadesBetweenBattles()
    {
        player._volcanoWinStreak = 130;
        player._timeLastVolcanoWin = 1000;
        // 130 less the step of 10 is 120. With true the result is a factor, 130 / 100 = 1.3, and
        // 1000 seconds are shown as whole minutes.
        Assert.Equal(120, player.GetCurrentFury(false, 10, 600, AdditionalContentType.Volcano0));
        Assert.Equal(1.3f, player.GetCurrentFury(true, 0, 600, AdditionalContentType.Volcano0));
        Assert.Equal("16m", player.GetCurrentFuryTimer(AdditionalContentType.Volcano0));
    }

    [Fact]
    public void TheNextDungeonThatOpensIsToldOf()
    {
        // Only "y" counts: it opens after "x" of node "a" but before it in time. "z" is already
        // open, "w" is no object, the event of "b" asks for no notice, and "c" has no events. A
        // year later none is left, and the result is the default date.
        player.worldMapData = (JObject)JValue.FromJson("""
            {"nodes":{"a":{"events":{"x":{"notifyDungeon":true,"unlockTime":"2030-01-05T00:00:00Z"},"y":{"notifyDungeon":true,
            "unlockTime":"2030-01-03T00:00:00Z"},"z":{"notifyDungeon":true,"unlockTime":"2029-01-01T00:00:00Z"},"w":5}},
            "b":{"events":{"x":{"notifyDungeon":false,"unlockTime":"2030-01-02T00:00:00Z"}}},"c":{}}}
            """)!;
        var now = new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        Assert.Equal(now.AddDays(2), player.GetMinTimeUnlockDungeon(now));
        Assert.Equal(default, player.GetMinTimeUnlockDungeon(now.AddYears(1)));
    }

    [Fact]
    public void TimersAdvanceByThePauseButNotByAChangedDate()
    {
        player.isLoaded = true;
        player.hasContent = true;
        player.level = 20;
        var uptime = 0.0;
        // Must be in place before the pause, whose length is measured with it.
        Clock.uptime = () => uptime;
        NotificationManager.RegisterNotifications(Player.t_allNotifications);
        World.Pause(true);
        Assert.Equal([1, 9, 2, 3, 4, 5, 7, 8], NotificationManager.scheduled.Select(reminder => reminder.type));
        NotificationManager.ShowDue();
        Assert.Equal(8, NotificationManager.scheduled.Count);
        // The uptime moves by one hour and the date by three. The timer is to lose only the 3600
        // seconds of uptime: 5000 becomes 1400.
        uptime += 3600;
        Clock.Skip(TimeSpan.FromHours(3));
        player.huntAttemptTimer = 5000;
        World.Pause(false);
        Assert.Empty(NotificationManager.scheduled);
        Assert.Equal(1400, player.huntAttemptTimer, 1f);
        var left = player.huntAttemptTimer;
        Run(1);
        Assert.Equal(left, player.huntAttemptTimer);
        RunSeconds(0.3f);
        Assert.True(player.huntAttemptTimer < left);

        World.Pause(true);
        // Only the date moves this time, so the timer must stay. The tolerance of a second covers
        // the 0.3 seconds run before.
        Clock.Skip(TimeSpan.FromHours(3));
        World.Pause(false);
        Assert.Equal(left, player.huntAttemptTimer, 1f);
    }

    /// <summary>
    /// 26 December 2026 is a Saturday, so the reminder comes the next day at 11:00. On the Sunday
    /// itself it moves on by a week, even when 11:00 is still ahead.
    /// </summary>
    [Theory]
    [InlineData("2026-12-26T20:00", "2026-12-27T11:00")]
    [InlineData("2026-12-27T08:00", "2027-01-03T11:00")]
    public void TheSundayReminderIsScheduledForTheNextSunday(string now, string sunday) =>
        Assert.Equal(DateTime.Parse(sunday), Player.GetNextSunday(DateTime.Parse(now)));

    /// <summary>The game was played for a while with a clock that was ahead by a year.</summary>
    [Fact]
    public void NothingWaitsForAYear()
    {
        var year = TimeSpan.FromDays(365);
        player.level = 10;
        player.hasContent = true;
        Clock.Skip(year);
        player.worldMapData["unlockTime"] = Clock.utcNow.AddHours(2);
        player.unitRefill._updateOnUtc = Clock.utcNow.AddHours(5);
        // Written while the clock is ahead, so the dates in the text lie a year in the future once
        // the clock goes back.
        var save = player.WriteJson().ToJson();
        Clock.Skip(-year);
        Assert.InRange(player.unitRefill.secondsToRefresh, 0, 2 * 24 * 3600);
        // Loading moves the dates back by as much as the save lies ahead: the save counts as made
        // now, and the waits of 2 and 5 hours keep their length.
        player.ReadJson((JObject)JValue.FromJson(save)!, out var savedOn);
        Assert.Equal((Clock.utcNow, Clock.utcNow.AddHours(2)), (savedOn, player.worldMapData.DateTimeUtc("unlockTime")));
        Assert.Equal(5 * 3600, player.unitRefill.secondsToRefresh);
    }

    /// <summary>The clock was ahead by a week, and is set back while the game is running.</summary>
    [Fact]
    public void NothingWaitsForAWeek()
    {
        var week = TimeSpan.FromDays(7);
        player.isLoaded = true;
        Clock.Skip(week);
        // Lets the game run a frame at the later date, so that the next Run meets a clock that has
        // jumped back.
        Run(1);
        player.worldMapData["unlockTime"] = Clock.utcNow.AddHours(2);
        player.variables["amulet"] = new JObject { ["lastCraft"] = Clock.utcNow };
        player.offers.ReadJson(new JObject { ["lastOfferEndedTime"] = Clock.utcNow }, Clock.utcNow);
        player.lastTimeSaveUtc = Clock.utcNow;
        player.timeWatchingBoss = Clock.utcNow.ToLocalTime();
        Clock.Skip(-week);
        Run(1);
        DateTime[] times =
        [
            player.worldMapData.DateTimeUtc("unlockTime"), player.variables.Object("amulet").DateTimeUtc("lastCraft"),
            player.offers.lastOfferEndedTimeUtc, player.lastTimeSaveUtc, player.timeWatchingBoss.ToUniversalTime(),
        ];
        // All five dates move back by the same week: the unlocking stays 120 minutes ahead and the
        // others are now. timeWatchingBoss holds local time and is converted before it is
        // compared.
        Assert.Equal([120, 0, 0, 0, 0], times.Select(time => (int)Math.Round((time - Clock.utcNow).TotalMinutes)));
    }
}
