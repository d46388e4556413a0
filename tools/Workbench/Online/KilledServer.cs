using Hexbanner.Server;

namespace Hexbanner.Workbench;

internal static class KilledServer
{
    /// <summary>
    /// Ends the server without a chance to close its database. Closing merges the write-ahead log into the database, which a killed server would
    /// leave to the next one.
    /// </summary>
    /// <param name="folder">The folder of the database.</param>
    public static void Kill(GameServer server, string folder)
    {
        // The log comes first: the database stays complete if this process is killed meanwhile, as a log that was merged before can be merged again.
        var files = new[] { "world.db-wal", "world.db" }.Select(name => Path.Combine(folder, name)).Where(File.Exists)
            .Select(file => (File: file, Bytes: ReadOpenFile(file))).ToList();
        server.Dispose();
        foreach (var (file, bytes) in files)
            File.WriteAllBytes(file + ".old", bytes);
        foreach (var (file, _) in files)
            File.Move(file + ".old", file, overwrite: true);
    }

    /// <summary>Also on Windows, where <see cref="File.ReadAllBytes(string)"/> refuses a file that another one can write to.</summary>
    private static byte[] ReadOpenFile(string file)
    {
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var bytes = new byte[stream.Length];
        stream.ReadExactly(bytes);
        return bytes;
    }
}
