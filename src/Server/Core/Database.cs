using Microsoft.Data.Sqlite;

namespace Hexbanner.Server;

/// <summary>
/// The one connection to the database. Values are passed as ?1, ?2, ... and never become part of a statement, so statements
/// are constants, and each is compiled once. Dates are stored as milliseconds since 1970.
/// </summary>
public sealed class Database : IDisposable
{
    private readonly SqliteConnection connection;
    private readonly Dictionary<string, SqliteCommand> commands = [];

    /// <param name="path">Null for a database in memory.</param>
    /// <param name="secondsToWait">How long to wait while another program, such as one that makes backups, uses the file.</param>
    public Database(string? path, int secondsToWait = 10)
    {
        if (path is not null)
            PrepareFiles(path);
        connection = new(new SqliteConnectionStringBuilder { DataSource = path ?? ":memory:", Pooling = false, DefaultTimeout = secondsToWait }.ToString());
        try
        {
            connection.Open();
            // With full synchronization, the changes of a request are on disk before its reply is sent.
            Execute("pragma journal_mode = wal; pragma synchronous = full; pragma foreign_keys = on;");
        }
        catch
        {
            // On Windows, a file that is still open can't be replaced by its backup.
            connection.Dispose();
            throw;
        }
    }

    public long LastId => Number("select last_insert_rowid()");

    /// <summary>The bytes that are in use, including changes of the open transaction.</summary>
    public long Size =>
        Number("select (page_count - freelist_count) * page_size from pragma_page_count, pragma_freelist_count, pragma_page_size");

    /// <summary>Runs a statement and returns how many rows it changed.</summary>
    public int Run(string sql, params ReadOnlySpan<object?> values) => Prepare(sql, values).ExecuteNonQuery();

    public bool Exists(string sql, params ReadOnlySpan<object?> values) => Prepare(sql, values).ExecuteScalar() is not null;

    /// <summary>The first column of the first row; 0 if there is no row or the value is null.</summary>
    public long Number(string sql, params ReadOnlySpan<object?> values) =>
        Prepare(sql, values).ExecuteScalar() is long number ? number : 0;

    public string? Text(string sql, params ReadOnlySpan<object?> values) => Prepare(sql, values).ExecuteScalar() as string;

    /// <summary>The first row, converted by <paramref name="read"/>; the default value if there is none.</summary>
    public T? First<T>(string sql, Func<SqliteDataReader, T> read, params ReadOnlySpan<object?> values)
    {
        using var reader = Prepare(sql, values).ExecuteReader();
        return reader.Read() ? read(reader) : default;
    }

    public List<T> All<T>(string sql, Func<SqliteDataReader, T> read, params ReadOnlySpan<object?> values)
    {
        var all = new List<T>();
        using var reader = Prepare(sql, values).ExecuteReader();
        while (reader.Read())
            all.Add(read(reader));
        return all;
    }

    /// <summary>Runs a function within a savepoint, and rolls back to it after an exception.</summary>
    public T Savepoint<T>(Func<T> inside)
    {
        Run("savepoint step");
        try
        {
            var result = inside();
            Run("release step");
            return result;
        }
        catch
        {
            Run("rollback to step");
            Run("release step");
            throw;
        }
    }

    /// <summary>SQLite ends the transaction by itself after some errors, such as a full disk.</summary>
    public bool IsInTransaction => SQLitePCL.raw.sqlite3_get_autocommit(connection.Handle) == 0;

    /// <summary>Rolls back the open transaction, if there is one.</summary>
    public void RollBack()
    {
        if (IsInTransaction)
            Run("rollback");
    }

    /// <summary>Copies this database to another one, whose contents are replaced.</summary>
    internal void CopyTo(Database other) => connection.BackupDatabase(other.connection);

    /// <summary>Runs several statements without parameters, such as a migration.</summary>
    internal void Execute(string script)
    {
        using var command = connection.CreateCommand();
        command.CommandText = script;
        command.ExecuteNonQuery();
    }

    public void Dispose()
    {
        foreach (var command in commands.Values)
            command.Dispose();
        connection.Dispose();
    }

    /// <summary>SQLite creates its other files with the permissions of the database, but they can be left from an earlier version.</summary>
    private static void PrepareFiles(string path)
    {
        PrivateFile.Prepare(path);
        foreach (var file in (string[])[path + "-wal", path + "-shm"])
            if (File.Exists(file))
                PrivateFile.Prepare(file);
    }

    private SqliteCommand Prepare(string sql, ReadOnlySpan<object?> values)
    {
        if (!commands.TryGetValue(sql, out var command))
        {
            command = connection.CreateCommand();
            command.CommandText = sql;
            for (var i = 1; i <= values.Length; i++)
                command.Parameters.Add(new SqliteParameter { ParameterName = $"?{i}" });
            commands.Add(sql, command);
        }
        for (var i = 0; i < values.Length; i++)
            command.Parameters[i].Value = ToColumn(values[i]);
        return command;
    }

    private static object ToColumn(object? value) => value switch
    {
        null => DBNull.Value,
        DateTime time => time.ToUnixMilliseconds(),
        JValue json => json.ToJson(),
        _ => value,
    };
}

public static class ColumnExtensions
{
    public static long ToUnixMilliseconds(this DateTime time) => (time - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;

    public static DateTime ToTime(this long milliseconds) => DateTime.UnixEpoch.AddMilliseconds(milliseconds);

    public static DateTime GetTime(this SqliteDataReader row, int column) => row.GetInt64(column).ToTime();

    public static string? GetTextOrNull(this SqliteDataReader row, int column) => row.IsDBNull(column) ? null : row.GetString(column);

    public static JObject GetJson(this SqliteDataReader row, int column) => (JObject)JValue.FromJson(row.GetString(column))!;
}
