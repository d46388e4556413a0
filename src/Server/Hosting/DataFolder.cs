using System.Text;
using Microsoft.Data.Sqlite;

namespace Hexbanner.Server;

/// <summary>
/// The data folder of a server, with the database and its backup. It is locked, so only one server uses it at a time.
/// </summary>
internal sealed class DataFolder : IDisposable
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    /// <summary>The free space that a start needs at least.</summary>
    private const long LeastSpace = 1 << 20;

    // Error codes of SQLite.
    private const int SqlitePermission = 3, SqliteBusy = 5, SqliteLocked = 6, SqliteReadOnly = 8, SqliteCorrupt = 11, SqliteFull = 13,
        SqliteProtocol = 15, SqliteNoDatabase = 26;

    private readonly string path;
    private readonly FolderLock claim;

    private string database => Path.Combine(path, "world.db");
    private string backup => Path.Combine(path, "world.backup.db");

    private string settings => Path.Combine(path, GameServerConfig.SettingsFile);

    /// <exception cref="DataFolderException">The folder is used by another server, or isn't accessible.</exception>
    public DataFolder(string path)
    {
        this.path = path;
        try
        {
            // It contains messages of players and the private key of the certificate.
            if (!OperatingSystem.IsWindows())
                Directory.CreateDirectory(path, OwnerOnly);
            claim = FolderLock.Take(path)
                ?? throw new DataFolderException($"Another server uses the folder \"{path}\".", StorageTrouble.InUse);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw Explain(error);
        }
    }

    /// <summary>
    /// Whether an empty database takes the place of a missing or damaged one without a backup. That is right for a server with a single player,
    /// whose device has his game too. Others have to be repaired by their administrator.
    /// </summary>
    public bool StartsOver { get; init; }

    /// <summary>How long to wait while another program uses the database. Only tests reduce it.</summary>
    public int SecondsToWait { get; init; } = 10;

    /// <summary>
    /// Opens the database and starts the server. A damaged database is replaced by its backup. Clients with a newer game go on with it,
    /// and create their account again if it is missing.
    /// </summary>
    /// <exception cref="DataFolderException">The database can't be used, at least not now.</exception>
    public GameServer Open(TimeProvider clock)
    {
        try
        {
            // The first start ends by writing the settings.
            var isNew = !File.Exists(settings) && !File.Exists(backup) && (!File.Exists(database) || IsUnfinished());
            var isLost = !isNew && !IsSound(database);
            if (isLost)
                Restore();
            var db = new Database(database, SecondsToWait);
            try
            {
                if (!isNew && Migrations.FindDue(db).Count > 0)
                    BackUp(db);
                var server = new GameServer(db, clock, former: ReadSettings()) { Folder = path };
                if (isLost)
                    server.MarkRestored();
                return server;
            }
            catch
            {
                db.Dispose();
                throw;
            }
        }
        catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
        {
            throw Explain(error);
        }
    }

    /// <summary>Writes the settings that clients need. A new database keeps its secrets if this one is lost.</summary>
    public void WriteSettings(JObject clientSettings) =>
        AtomicFile.Write(settings, Encoding.UTF8.GetBytes(clientSettings.ToJson()), isSecret: true);

    private JObject? ReadSettings()
    {
        try
        {
            return File.Exists(settings) ? JValue.FromJson(File.ReadAllText(settings)) as JObject : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>Replaces the backup by the current state of the database.</summary>
    public void BackUp(Database db)
    {
        var made = backup + ".new";
        File.Delete(made);
        PrivateFile.Prepare(made);
        db.Run("vacuum into ?1", made);
        File.Move(made, backup, overwrite: true);
    }

    public void Dispose() => claim.Dispose();

    private void Restore()
    {
        var hasBackup = IsSound(backup);
        if (!hasBackup && !StartsOver)
            throw new DataFolderException(
                $"The database \"{database}\" is {(File.Exists(database) ? "damaged" : "missing")}, and there is no backup that could take its place. "
                + $"If you have a copy of the folder \"{path}\", put it in the place of this one, however old it is: everybody's game goes on from "
                + "his own computer. Otherwise start a new world in another folder.", StorageTrouble.Damaged);
        var copy = database + ".new";
        if (hasBackup)
            File.Copy(backup, copy, overwrite: true);
        foreach (var file in new[] { database, database + "-wal", database + "-shm" })
            if (File.Exists(file))
                AtomicFile.SetAside(file, "the database is damaged");
        if (hasBackup)
            File.Move(copy, database);
        else if (File.Exists(backup))
            AtomicFile.SetAside(backup, "the backup is damaged");
    }

    /// <summary>
    /// Whether the server was killed during its first start, when the database had no secrets yet, and so no players either.
    /// </summary>
    private bool IsUnfinished() =>
        // SQLite would delete this log.
        (new FileInfo(database).Length > 0 || !File.Exists(database + "-wal")) && Holds(database, hasSecrets: false);

    private bool IsSound(string file) =>
        File.Exists(file) && new FileInfo(file).Length > 0 && Holds(file, hasSecrets: true);

    /// <summary>
    /// Checks a database. Only what SQLite calls corrupt is damage: any other exception, for example because another program uses the
    /// file, says nothing about its contents.
    /// </summary>
    private bool Holds(string file, bool hasSecrets)
    {
        try
        {
            using var db = new Database(file, SecondsToWait);
            return db.Text("pragma quick_check") == "ok" && hasSecrets
                == (db.Exists("select 1 from sqlite_master where name = 'secret'") && db.Exists("select 1 from secret"));
        }
        catch (SqliteException error) when (error.SqliteErrorCode is SqliteCorrupt or SqliteNoDatabase)
        {
            return false;
        }
    }

    private DataFolderException Explain(Exception error)
    {
        var trouble = error is not SqliteException { SqliteErrorCode: var code } ? StorageTroubles.Of(error) : code switch
        {
            SqliteBusy or SqliteLocked or SqliteProtocol => StorageTrouble.InUse,
            SqliteFull => StorageTrouble.DiskFull,
            SqliteReadOnly or SqlitePermission => StorageTrouble.ReadOnly,
            SqliteCorrupt or SqliteNoDatabase => StorageTrouble.Damaged,
            // SQLite can't always tell why it couldn't create a file.
            _ => new DriveInfo(Path.GetFullPath(path)).AvailableFreeSpace < LeastSpace ? StorageTrouble.DiskFull : StorageTrouble.Unknown,
        };
        return new DataFolderException($"The folder \"{path}\" can't be used: {error.Message}", trouble);
    }
}
