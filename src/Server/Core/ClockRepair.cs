namespace Hexbanner.Server;

/// <summary>
/// Decides what it means that the clock shows an earlier time than at the last use of the server. If it is behind now, the server keeps its own
/// time. If it was ahead before, perhaps by a year, everything stored since then is corrected. Otherwise players would have to wait that long,
/// for example until they may write in the chat again.
/// </summary>
internal static class ClockRepair
{
    /// <summary>Times that were set for the future, such as the end of an account, lie at most this far after the wrong time.</summary>
    private static readonly TimeSpan longestWait = TimeSpan.FromDays(400);

    /// <summary>The wrong time began at most this long before its first purchase or save.</summary>
    private static readonly TimeSpan longestStart = TimeSpan.FromHours(1);

    /// <summary>If a server was used for longer, and always after now, the clock wasn't ahead all the time, but is behind.</summary>
    private static readonly TimeSpan newServer = TimeSpan.FromDays(1);

    private sealed record Entry(long Account, string Name, long Period, JObject Value);

    /// <summary>
    /// Whether the clock was ahead, and is right now. That is possible if everything that was done at later times fits between the last use
    /// before them and now. If it took longer, the clock is behind.
    /// </summary>
    /// <param name="now">What the clock shows.</param>
    /// <param name="latest">The latest time at which the server was used.</param>
    public static bool WasAhead(Database db, DateTime now, DateTime latest)
    {
        var (before, after) = FindUses(db, now, latest);
        return now >= Calendar.Earliest && latest - after <= now - before;
    }

    /// <summary>Corrects everything that was stored while the clock was ahead.</summary>
    /// <param name="latest">The latest time at which the server was used.</param>
    public static void Run(GameServer server, DateTime latest)
    {
        var (db, now, error) = (server.Db, server.Now, latest - server.Now);
        // What was set for the future at the right time stays as it is, such as the end of a request.
        var firstUse = FindUses(db, now, latest).After;
        var from = firstUse - now > 2 * longestStart ? firstUse - longestStart : now + (firstUse - now) / 2;
        // Only times are such large numbers.
        var columns = db.All(
            """
            select tables.name, columns.name from sqlite_master tables join pragma_table_info(tables.name) columns
            where tables.type = 'table' and columns.type = 'INTEGER' and columns.pk = 0
            """, row => (Table: row.GetString(0), Name: row.GetString(1)));
        foreach (var (table, name) in columns)
            db.Run(
                $"update \"{table}\" set \"{name}\" = \"{name}\" - ?1 where \"{name}\" > ?2 and \"{name}\" < ?3",
                (long)error.TotalMilliseconds, from, latest + longestWait);
        foreach (var entry in db.All(
            "select account, name, period, value from record", row => new Entry(row.GetInt64(0), row.GetString(1), row.GetInt64(2), row.GetJson(3))))
            if (StoredTimes.MoveBack(entry.Value, from, error) | MoveNumbersBack(entry.Value, from, latest + longestWait, error))
                db.Run(
                    "update record set value = ?4 where account = ?1 and name = ?2 and period = ?3",
                    entry.Account, entry.Name, entry.Period, entry.Value);
        foreach (var repair in Features.All.OnClockRepair)
            repair(server);
    }

    /// <summary>Lets players get what they have earned in periods that haven't begun, before these are forgotten.</summary>
    /// <param name="accounts">Selects them for the values ?1 and ?2.</param>
    public static void ForEach(GameServer server, string accounts, string kind, long period, Action<Call> settle)
    {
        foreach (var account in server.Db.All(accounts, row => row.GetInt64(0), kind, period))
            settle(new Call(server, new Form(), Account.Find(server, account), ""));
    }

    /// <summary>Deletes a feature's records of periods that haven't begun, and lets the current one go on if it was settled.</summary>
    public static void Reopen(GameServer server, string record, long period)
    {
        server.Db.Run("delete from record where name = ?1 and period > ?2", record, period);
        server.Db.Run("update record set value = json_remove(value, '$.settled') where name = ?1 and period = ?2", record, period);
    }

    /// <summary>The last time at which somebody has played before now, and the first one after it.</summary>
    private static (DateTime Before, DateTime After) FindUses(Database db, DateTime now, DateTime latest) => db.First(
        """
        select max(time) filter (where time <= ?1), min(time) filter (where time > ?1) from (
            select made as time from exchange_order union all select saved from save
            union all select created from account where rival is null)
        """,
        row => (row.IsDBNull(0) ? now - newServer : row.GetTime(0), row.IsDBNull(1) ? latest : row.GetTime(1)), now);

    /// <summary>Some records store times as milliseconds.</summary>
    private static bool MoveNumbersBack(JObject record, DateTime from, DateTime until, TimeSpan error)
    {
        var isChanged = false;
        foreach (var (key, value) in record.ToList())
            if (value is JNumber number && number.Double() > from.ToUnixMilliseconds() && number.Double() < until.ToUnixMilliseconds())
            {
                record[key] = number.Long() - (long)error.TotalMilliseconds;
                isChanged = true;
            }
        return isChanged;
    }
}
