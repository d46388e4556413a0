namespace Hexbanner.Engine;

/// <summary>
/// Where the game's files lie: in "content" beside the program, or, in a working copy of the project,
/// in "content" (written by hand) and "artifacts/content" (made by the studio).
/// </summary>
public static class ContentFolders
{
    private static string[]? folders;

    /// <summary>The first that has a file wins.</summary>
    public static IReadOnlyList<string> all
    {
        get => folders ??= Locate(AppContext.BaseDirectory);
        set
        {
            folders = [.. value];
            Resources.Forget();
        }
    }

    /// <summary>The file of a path, with its extension, or null.</summary>
    public static string? Find(string path)
    {
        if (LeavesFolder(path))
            return null;
        foreach (var folder in all)
        {
            var file = Path.Combine(folder, path);
            if (File.Exists(file))
                return file;
        }
        return null;
    }

    /// <summary>The paths, without extension, of the files in a folder and below it, sorted.</summary>
    public static IEnumerable<string> PathsIn(string folder, string[] extensions)
    {
        var found = new SortedSet<string>(StringComparer.Ordinal);
        if (LeavesFolder(folder))
            return found;
        foreach (var root in all)
        {
            if (!Directory.Exists(Path.Combine(root, folder)))
                continue;
            foreach (var file in Directory.EnumerateFiles(Path.Combine(root, folder), "*", SearchOption.AllDirectories))
                if (Array.Find(extensions, end => file.EndsWith(end, StringComparison.Ordinal)) is { } extension)
                    found.Add(Path.GetRelativePath(root, file)[..^extension.Length].Replace('\\', '/'));
        }
        return found;
    }

    /// <summary>Some names come from servers and saves: they must not reach other files of the device.</summary>
    private static bool LeavesFolder(string path) => Path.IsPathRooted(path) || path.Split('/', '\\').Contains("..");

    private static string[] Locate(string start)
    {
        var beside = Path.Combine(start, "content");
        if (Directory.Exists(beside))
            return [beside];
        for (var at = new DirectoryInfo(start); at is not null; at = at.Parent)
            if (File.Exists(Path.Combine(at.FullName, App.Name + ".slnx")))
                return [Path.Combine(at.FullName, "content"), Path.Combine(at.FullName, "artifacts", "content")];
        Log.Error($"There is no folder \"{beside}\": the game has no content.");
        return [beside];
    }
}
