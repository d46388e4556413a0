/*
 * Plans the notifications that call the player back, counted from the moment given to
 * ScheduleReminders. Chest, scroll and hunt reminders fall when their timers run out; the others
 * come after a fixed time, on a Sunday or when a dungeon opens. All go through Remind, which hands
 * NotificationManager the date with the type number. GetMinTimeUnlockDungeon searches the map data
 * for the dungeon's time.
 */
namespace Hexbanner;

// Local notifications that remind the player of the game while it is closed.
public sealed partial class Player
{
    public const int t_freeChest = 1;
    public const int t_duelChest = 2;
    public const int t_Hours22 = 3;
    public const int t_Hours48 = 4;
    public const int t_Hours96 = 5;
    public const int t_secondFreeChest = 6;
    public const int t_Week = 7;
    public const int t_Sunday = 8;
    public const int t_secondFreeScroll = 9;
    public const int t_Dungeon = 10;
    public const int t_HuntAttempt = 11;
    public const int t_HuntFaction = 12;

    /// <summary>
    /// The second argument of Range is a count, not an end. It yields 1 to 12 because the numbers
    /// start at 1 and have no gaps; a type added after t_HuntFaction must take its place here.
    /// </summary>
    public static readonly int[] t_allNotifications = [.. Enumerable.Range(t_freeChest, t_HuntFaction)];

    private void ScheduleReminders(DateTime now)
    {
        RemindAfter(t_freeChest, Localization.GetMessage("Player.FreeChest"), chestFree.secondsToChest, 3);
        RemindAfter(t_secondFreeScroll, Localization.GetMessage("Player.FreeScroll"), scrollFree.secondsToChest, 5);
        RemindAfter(t_duelChest, Localization.GetMessage("Player.ChestDuel"), chestDuels.secondsToChest, 5);
        Remind(t_Hours22, Localization.GetMessage("Player.NewBattles"), now.AddHours(22));
        Remind(t_Hours48, Localization.GetMessage("Player.UnitRefill"), now.AddHours(48));
        Remind(t_Hours96, Localization.GetMessage("Player.KingdomNeedsYou"), now.AddHours(96));
        if (level >= 5)
            Remind(t_Week, Localization.GetMessage("Player.NewSquadsAvailable"), now.AddDays(7));
        if (GetMinTimeUnlockDungeon(now) is var dungeon && dungeon != default)
            Remind(t_Dungeon, Localization.GetMessage("Player.NewBattles2"), dungeon);
        // The Sunday is worked out in local time, so that 11:00 is the player's own, and then
        // turned back into UTC like the other dates. On a Wednesday, day 3, 7 - 3 adds four days.
        if (level >= 18)
            Remind(t_Sunday, Localization.GetMessage("Player.EpicSunday"), GetNextSunday(now.ToLocalTime()).ToUniversalTime());
        RemindAfter(t_HuntFaction, Localization.GetMessage("Player.NewFactionNotify"), huntFactionTimer, cache.vars.huntMinLevel);
        RemindAfter(t_HuntAttempt, Localization.GetMessage("Player.NewAttemptNotify"), huntAttemptTimer, cache.vars.huntMinLevel);

        void RemindAfter(int type, string text, float seconds, int minLevel)
        {
            // A timer at zero or below has nothing left to wait for, so it gives no reminder.
            if (seconds > 0 && level >= minLevel)
                Remind(type, text, now.AddSeconds(seconds));
        }
    }

    private static void Remind(int type, string text, DateTime date) =>
        NotificationManager.ScheduleLocalNotification(date, type, text);

    /// <summary>The next time late in the morning; on a Sunday, a week later.</summary>
    internal static DateTime GetNextSunday(DateTime now) => now.Date.AddDays(7 - (int)now.DayOfWeek).AddHours(11);

    /// <summary>
    /// The time at which the next dungeon opens for which the player wants a notification; the smallest date if there is none.
    /// </summary>
    public DateTime GetMinTimeUnlockDungeon(DateTime now)
    {
        // MinValue equals default, so it means "none found yet" in the loop and "no dungeon" to
        // ScheduleReminders. Of openings in 5 hours, in 2 hours and an hour ago, the one in 2
        // hours wins.
        var next = DateTime.MinValue;
        foreach (var (_, node) in worldMapData.Object("nodes") ?? [])
            foreach (var (_, record) in node.Object("events") ?? [])
                if (record is JObject dungeon && dungeon.Bool("notifyDungeon") && dungeon.DateTimeUtc("unlockTime") is var time
                    && time != default && time >= now && (next == default || time < next))
                    next = time;
        return next;
    }
}
