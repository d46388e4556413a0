namespace Hexbanner.Server;

/// <summary>One period of a recurring event, such as a season.</summary>
/// <param name="Id">Counts from 1.</param>
public readonly record struct Period(long Id, DateTime Start, DateTime End)
{
    /// <summary>The entry of a list that is repeated from period to period.</summary>
    public JObject EntryOf(JArray cycle) => (JObject)cycle[(int)((Id - 1) % cycle.Count)]!;
}

/// <summary>
/// Calculates the periods of seasons, events and offers from the time, so no state has to change when one ends.
/// </summary>
public static class Calendar
{
    public static readonly DateTime Epoch = new(2024, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>This server was written later, so a clock with an earlier time is wrong.</summary>
    public static readonly DateTime Earliest = new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <param name="firstDay">The days from the epoch to the first period.</param>
    public static Period Find(DateTime now, double everyDays, double firstDay = 0)
    {
        var number = (long)Math.Floor(((now - Epoch).TotalDays - firstDay) / everyDays);
        var start = Epoch.AddDays(firstDay + number * everyDays);
        return new(number + 1, start, start.AddDays(everyDays));
    }

    public static Period Season(Call call) => Season(call.Server);

    public static Period Season(GameServer server) => Find(server.Now, server.Rules["status"].Object("seasons").Double("everyDays"));
}
