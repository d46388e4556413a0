namespace Hexbanner.Server;

/// <summary>
/// Limits how much the requests of one household add to the database in a day, whatever they store, and with however many accounts. Much of it
/// is kept for good, such as accounts, orders and payments.
/// </summary>
internal sealed class StorageLimits(Database db)
{
    /// <summary>A player adds about 40,000 on his first day, and less later.</summary>
    public const long MaxBytesPerDay = 10 << 20;

    private readonly Dictionary<string, long> added = [];
    private long today, before;

    /// <summary>Called at the beginning of a transaction.</summary>
    public void Begin() => before = db.Size;

    /// <summary>Called at the end of a request's transaction. Throws a <see cref="Refusal"/> if it has added too much.</summary>
    /// <param name="household">See <see cref="Call.Address"/>.</param>
    public void Check(string household, DateTime now)
    {
        var (day, more) = (Calendar.Find(now, everyDays: 1), db.Size - before);
        if (household == "" || more == 0)
            return;
        if (day.Id != today)
        {
            added.Clear();
            today = day.Id;
        }
        // Saves grow and shrink again.
        var sum = Math.Max(0, added.GetValueOrDefault(household) + more);
        if (more > 0 && sum > MaxBytesPerDay)
            throw Refusal.TooOften(now, day.End - now);
        added[household] = sum;
    }
}
