namespace Hexbanner.Engine;

/// <summary>
/// Files that are either whole and old or whole and new, whenever the game or the machine stops. The file before the last
/// write stays beside it, for the day on which that one can't be read.
/// </summary>
public static class SafeFile
{
    private const UnixFileMode ownerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    /// <summary>Where the file before the last write is.</summary>
    public static string OlderOf(string path) => path + ".old";

    /// <summary>The file; or the older one, where the newest is gone. Null when there is neither.</summary>
    public static string? Find(string path) =>
        File.Exists(path) ? path : File.Exists(OlderOf(path)) ? OlderOf(path) : null;

    /// <summary>Writes beside the file and then takes its place. A secret can only be read by its owner.</summary>
    public static void Write(string path, ReadOnlySpan<byte> bytes, bool isSecret = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var temporary = path + ".new";
        // The mode counts only for a file that is made here, not for one that a crash left behind.
        File.Delete(temporary);
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        // On Windows the user's own folder already keeps others out.
        if (isSecret && !OperatingSystem.IsWindows())
            options.UnixCreateMode = ownerOnly;
        using (var stream = new FileStream(temporary, options))
        {
            stream.Write(bytes);
            stream.Flush(flushToDisk: true);
        }
        if (File.Exists(path))
            File.Move(path, OlderOf(path), overwrite: true);
        File.Move(temporary, path);
    }

    public static void Delete(string path)
    {
        File.Delete(path);
        File.Delete(OlderOf(path));
    }

    /// <summary>
    /// Moves a file that can't be read out of the way, so that it can be looked at later and the game starts. It never takes the
    /// place of one that was moved before.
    /// </summary>
    public static void SetAside(string path, string reason)
    {
        var aside = path + ".damaged";
        for (var number = 2; File.Exists(aside); number++)
            aside = $"{path}.damaged{number}";
        try
        {
            File.Move(path, aside);
            Log.Warning($"\"{path}\" can't be read ({reason}). It was renamed to \"{Path.GetFileName(aside)}\".");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"\"{path}\" can't be read ({reason}) nor renamed ({error.Message}).");
        }
    }
}
