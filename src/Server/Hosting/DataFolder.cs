using Microsoft.Data.Sqlite;

namespace Hexbanner.Server;

/// <summary>
/// The data folder of a server, with the database and its backup. It is locked, so only one server uses it at a time.
/// </summary>
internal sealed class DataFolder : IDisposable
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    private readonly string path;
    private readonly FolderLock claim;

    private string database => Path.Combine(path, "world.db");
    private string backup => Path.Combine(path, "world.backup.db");

    /// <exception cref="DataFolderException">The folder is used by another server, or isn't accessible.</exception>
    public DataFolder(string path)
    {
        this.path = path;
        try
        {
            // It contains messages of players and the private key of the certificate.
            if (!OperatingSystem.IsWindows())
                Directory.CreateDirectory(path, OwnerOnly);
            claim = FolderLock.Take(path) ?? throw new DataFolderException($"Another server uses the folder \"{path}\".");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new DataFolderException($"The folder \"{path}\" can't be used: {error.Message}");
        }
    }

    /// <summary>
    /// Opens the database and starts the server. A damaged database is replaced by its backup, but never by an empty one: clients
    /// delete their games if the server doesn't know them.
    /// </summary>
    public GameServer Open(TimeProvider clock)
    {
        var isNew = !File.Exists(backup) && (!File.Exists(database) || IsUnfinished(database));
        var isRestored = !isNew && !IsSound(database);
        if (isRestored)
            Restore();
        var db = new Database(database);
        try
        {
            if (!isNew && Migrations.FindDue(db).Count > 0)
                BackUp(db);
            var server = new GameServer(db, clock) { Folder = path };
            // The changes since the backup are lost, so all clients have to sign in again and load their games from here.
            if (isRestored)
                db.Run("update account set session = null");
            return server;
        }
        catch
        {
            db.Dispose();
            throw;
        }
    }

    /// <summary>Replaces the backup by the current state of the database.</summary>
    public void BackUp(Database db)
    {
        var made = backup + ".new";
        File.Delete(made);
        db.Run("vacuum into ?1", made);
        File.Move(made, backup, overwrite: true);
    }

    public void Dispose() => claim.Dispose();

    private void Restore()
    {
        if (!IsSound(backup))
            throw new DataFolderException($"The database \"{database}\" is damaged, and there is no backup that could take its place.");
        foreach (var file in new[] { database, database + "-wal", database + "-shm" })
            if (File.Exists(file))
                AtomicFile.SetAside(file, "the database is damaged");
        File.Copy(backup, database);
    }

    /// <summary>
    /// Whether the server was killed during its first start, when the database had no secrets yet, and so no players either.
    /// </summary>
    private static bool IsUnfinished(string file)
    {
        // SQLite would delete this log.
        if (new FileInfo(file).Length == 0 && File.Exists(file + "-wal"))
            return false;
        try
        {
            using var db = new Database(file);
            return db.Text("pragma quick_check") == "ok"
                && (!db.Exists("select 1 from sqlite_master where name = 'secret'") || !db.Exists("select 1 from secret"));
        }
        catch (SqliteException)
        {
            return false;
        }
    }

    private static bool IsSound(string file)
    {
        if (!File.Exists(file) || new FileInfo(file).Length == 0)
            return false;
        try
        {
            using var db = new Database(file);
            return db.Text("pragma quick_check") == "ok" && db.Exists("select 1 from secret");
        }
        catch (SqliteException)
        {
            return false;
        }
    }
}
