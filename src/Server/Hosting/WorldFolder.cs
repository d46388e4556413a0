using Microsoft.Data.Sqlite;

namespace Hexbanner.Server;

/// <summary>The folder of a world: its database, a backup of it, and what else the server writes. One server uses it at a time.</summary>
internal sealed class WorldFolder : IDisposable
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    private readonly string path;
    private readonly FolderClaim claim;

    private string database => Path.Combine(path, "world.db");
    private string backup => Path.Combine(path, "world.backup.db");

    /// <exception cref="WorldException">Another server uses it, or nobody can.</exception>
    public WorldFolder(string path)
    {
        this.path = path;
        try
        {
            // It holds what players wrote, and the key of the server's certificate.
            if (!OperatingSystem.IsWindows())
                Directory.CreateDirectory(path, OwnerOnly);
            claim = FolderClaim.Take(path) ?? throw new WorldException($"Another server uses the folder \"{path}\".");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new WorldException($"The folder \"{path}\" can't be used: {error.Message}");
        }
    }

    /// <summary>
    /// Opens the world. A damaged database gives way to its backup, but never to an empty one: a client that the server doesn't
    /// know any more deletes its game.
    /// </summary>
    public GameServer Open(TimeProvider clock)
    {
        var isNew = !File.Exists(database) && !File.Exists(backup);
        var isRestored = !isNew && !IsSound(database);
        if (isRestored)
            Restore();
        var db = new Database(database);
        try
        {
            if (!isNew && Migrations.FindDue(db).Count > 0)
                BackUp(db);
            var server = new GameServer(db, clock) { Folder = path };
            // What was won since the backup is gone here, so every client has to begin with the game that is left.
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

    /// <summary>Replaces the backup by the database as it is now.</summary>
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
            throw new WorldException($"The database \"{database}\" is damaged, and there is no backup that could take its place.");
        foreach (var file in new[] { database, database + "-wal", database + "-shm" })
            if (File.Exists(file))
                SafeFile.SetAside(file, "the database is damaged");
        File.Copy(backup, database);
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
