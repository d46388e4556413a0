using System.Globalization;

namespace Hexbanner.Server;

/// <summary>An offer that is open now, with its rules from offers.json.</summary>
/// <param name="Turn">The number of the current period of its calendar line.</param>
/// <param name="Parent">The id of the bundle that it is a part of; 0 for none.</param>
/// <param name="Ends">Null for an offer with a duration, which begins when the player sees it.</param>
internal sealed record OpenOffer(int Id, JObject Rule, JObject? When, long Turn, int Parent, DateTime? Ends)
{
    public string Type => Rule.String("type")!;
    public string? Product => Rule.String("product");
}

/// <summary>Finds the offers that are open now. They depend only on the time.</summary>
internal static class OfferCalendar
{
    // The digits of an offer's id: the period, the line of the calendar, and the place among the parts of a bundle.
    private const int PerTurn = 100, PerLine = 10;

    public static OpenOffer? Find(GameServer server, int id) => FindOpen(server).FirstOrDefault(offer => offer.Id == id);

    /// <summary>Bundles come before their parts.</summary>
    public static IEnumerable<OpenOffer> FindOpen(GameServer server)
    {
        var rules = server.Rules["offers"];
        var now = server.Now;
        foreach (var (_, line) in rules.Object("calendar")!)
        {
            var turn = Calendar.Find(now, line.Double("everyDays"), line.Double("firstDay"));
            var ends = turn.Start.AddDays(line.Double("days"));
            if (now < ends)
                foreach (var offer in Open((JObject)line!, turn.EntryOf(line.Array("cycle")!), turn.Id, ends))
                    yield return offer;
        }
        foreach (var (index, line) in rules.Array("holidays")!.Index())
            if (FindHoliday(line!, now) is { } begins)
                foreach (var offer in Open(
                    (JObject)line!, line.Object("offer")!, begins.Year * 10 + index, begins.AddDays(line.Double("days"))))
                    yield return offer;
        foreach (var line in rules.Array("once")!)
            yield return new(line.Int("id"), line.Object("offer")!, line.Object("when"), 0, 0, null);
    }

    /// <summary>The duration in seconds of an offer that doesn't follow the calendar.</summary>
    public static double DurationOf(GameServer server, int id) =>
        server.Rules["offers"].Array("once")!.First(line => line.Int("id") == id).Double("duration");

    private static IEnumerable<OpenOffer> Open(JObject line, JObject rule, long turn, DateTime ends)
    {
        var id = (int)(turn * PerTurn + line.Int("number") * PerLine);
        yield return new(id, rule, line.Object("when"), turn, 0, ends);
        foreach (var (place, part) in (rule.Array("children") ?? []).Index())
            yield return new(id + place + 1, (JObject)part!, part.Object("when"), turn, id, ends);
    }

    /// <summary>
    /// The first day of the holiday if it is now. Holidays around the new year can have begun in the last year.
    /// </summary>
    private static DateTime? FindHoliday(JValue line, DateTime now)
    {
        var day = DateTime.ParseExact(
            "2000-" + line.String("from"), "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal);
        for (var year = now.Year; year >= now.Year - 1; year--)
            if (day.AddYears(year - day.Year) is var begins && begins <= now && now < begins.AddDays(line.Double("days")))
                return begins;
        return null;
    }
}
