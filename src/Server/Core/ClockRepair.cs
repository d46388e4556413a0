namespace Hexbanner.Server;

/// <summary>
/// Corrects the times in the database after the clock was ahead, perhaps by a year. Otherwise players would have to wait that long, for
/// example until they may write in the chat again.
/// </summary>
internal static class ClockRepair
{
    /// <summary>Times that were set for the future, such as the end of an account, lie at most this far after the wrong time.</summary>
    private static readonly TimeSpan longestWait = TimeSpan.FromDays(400);

    private sealed record Entry(long Account, string Name, long Period, JObject Value);

    /// <param name="latest">The latest time at which the server was used.</param>
    public static void Run(GameServer server, DateTime latest)
    {
        var (db, now, error) = (server.Db, server.Now, latest - server.Now);
        if (error < StoredTimes.Tolerance)
            return;
        // Only times are such large numbers.
        var columns = db.All(
            """
            select tables.name, columns.name from sqlite_master tables join pragma_table_info(tables.name) columns
            where tables.type = 'table' and columns.type = 'INTEGER' and columns.pk = 0
            """, row => (Table: row.GetString(0), Name: row.GetString(1)));
        foreach (var (table, name) in columns)
            db.Run(
                $"update \"{table}\" set \"{name}\" = \"{name}\" - ?1 where \"{name}\" > ?2 and \"{name}\" < ?3",
                (long)error.TotalMilliseconds, now, latest + longestWait);
        foreach (var entry in db.All(
            "select account, name, period, value from record", row => new Entry(row.GetInt64(0), row.GetString(1), row.GetInt64(2), row.GetJson(3))))
            if (StoredTimes.MoveBack(entry.Value, now, error) | MoveNumbersBack(entry.Value, now, error))
                db.Run(
                    "update record set value = ?4 where account = ?1 and name = ?2 and period = ?3",
                    entry.Account, entry.Name, entry.Period, entry.Value);
    }

    /// <summary>Some records store times as milliseconds.</summary>
    private static bool MoveNumbersBack(JObject record, DateTime now, TimeSpan error)
    {
        var isChanged = false;
        foreach (var (key, value) in record.ToList())
            if (value is JNumber number && number.Double() > now.ToUnixMilliseconds() && number.Double() < (now + error + longestWait).ToUnixMilliseconds())
            {
                record[key] = number.Long() - (long)error.TotalMilliseconds;
                isChanged = true;
            }
        return isChanged;
    }
}
