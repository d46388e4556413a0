namespace Hexbanner.Studio;

/// <summary>Updates artifacts/content: makes new or changed content, and takes the rest from the cache.</summary>
public static class Bake
{
    /// <summary>A file with the keys of the content in the folder; the build compares its timestamp with the sources.</summary>
    private const string Mark = "made.txt";

    public static bool Run(string content, ContentStore store)
    {
        var makers = Maker.All.ToDictionary(ContentStore.Key);
        var mark = string.Join('\n', makers.Keys) + "\n";
        Directory.CreateDirectory(Path.GetDirectoryName(content)!);
        using var turn = FileLock.Wait(content + ".lock");
        var made = Path.Combine(content, Mark);
        if (File.Exists(made) && File.ReadAllText(made) == mark)
        {
            File.SetLastWriteTimeUtc(made, DateTime.UtcNow);
            return false;
        }
        store.Make(makers);
        Replace(content, store, makers.Keys, mark);
        return true;
    }

    /// <summary>Replaces the folder atomically for a game that starts at the same time.</summary>
    private static void Replace(string content, ContentStore store, IEnumerable<string> keys, string mark)
    {
        string next = content + ".next", old = content + ".old";
        foreach (var folder in new[] { next, old }.Where(Directory.Exists))
            Directory.Delete(folder, recursive: true);
        foreach (var key in keys)
            store.CopyTo(key, next);
        File.WriteAllText(Path.Combine(next, Mark), mark);
        if (Directory.Exists(content))
            WindowsFiles.Retry(() => Directory.Move(content, old));
        WindowsFiles.Retry(() => Directory.Move(next, content));
        if (Directory.Exists(old))
            Directory.Delete(old, recursive: true);
    }
}
