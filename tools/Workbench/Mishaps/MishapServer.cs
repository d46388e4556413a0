/*
 * Keeps a game server on a folder that outlives it, so that it can be stopped, killed, damaged or
 * set back to an earlier copy and then started again. Start opens the folder and the door through
 * which Answer passes requests; Stop closes both. Damage, Copy and a successful PutBack leave the
 * server down, so the caller has to call Start afterwards.
 */
using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>The server of a sequence, with its folder on the disk.</summary>
internal sealed class MishapServer(string path, TimeProvider clock) : IDisposable
{
    private const string Database = "world.db", Backup = "world.backup.db";

    private readonly string copy = path + "-copy";
    private DataFolder? folder;
    private DirectServerClient? door;

    /// <summary>Null while it is down.</summary>
    public GameServer? running { get; private set; }

    /// <summary>
    /// Filled by the log of each server started here, and kept over restarts.
    /// </summary>
    public List<string> errors { get; } = [];

    public void Start()
    {
        // Makes a second call harmless, so MishapWorld can call this after events that left the
        // server running.
        if (running is not null)
            return;
        folder = new DataFolder(path) { StartsOver = true };
        running = folder.Open(clock);
        running.Log = errors.Add;
        folder.WriteSettings(running.Secrets.MakeClientSettings("http://127.0.0.1/", null));
        door = new DirectServerClient(new RequestHandler(running));
    }

    public void Stop(bool isKilled = false)
    {
        if (running is null)
            return;
        if (isKilled)
            KilledServer.Kill(running, path);
        else
        {
            // Needs the open database, so it comes before Dispose. A kill skips it.
            folder!.BackUp(running.Db);
            running.Dispose();
        }
        folder!.Dispose();
        (running, folder, door) = (null, null, null);
    }

    public (int Status, string? Type, byte[] Body) Answer(string action, string type, byte[] body) =>
        door?.Answer(action, type, body) ?? throw new HttpRequestException("The server is down.");

    /// <summary>The bytes of the file are lost, as after a fault of the disk.</summary>
    public void Damage(bool withBackup)
    {
        Stop(isKilled: true);
        // These are SQLite's side files, from which lost changes could otherwise come back.
        foreach (var file in Directory.GetFiles(path, Database + "-*"))
            File.Delete(file);
        File.WriteAllBytes(Path.Combine(path, Database), new byte[10_000]);
        if (withBackup)
            File.Delete(Path.Combine(path, Backup));
    }

    public void Copy()
    {
        // The files must be closed before they are copied.
        Stop();
        CopyFolder(path, copy);
    }

    /// <returns>False if there is no copy.</returns>
    public bool PutBack()
    {
        if (!Directory.Exists(copy))
            return false;
        Stop();
        CopyFolder(copy, path);
        return true;
    }

    private static void CopyFolder(string from, string to)
    {
        // Emptied first, so that no newer file survives among the older ones.
        if (Directory.Exists(to))
            Directory.Delete(to, recursive: true);
        Directory.CreateDirectory(to);
        foreach (var file in Directory.GetFiles(from))
            File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
    }

    public void Dispose() => Stop(isKilled: true);
}
