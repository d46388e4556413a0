namespace Hexbanner.Engine;

/// <summary>
/// Writes files atomically: they contain either the old or the new content, even if the game or the machine crashes. The previous
/// version is kept as a backup, in case the current one becomes unreadable.
/// </summary>
public static class AtomicFile
{
    private const UnixFileMode ownerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    /// <summary>The path of the previous version.</summary>
    public static string OlderOf(string path) => path + ".old";

    /// <summary>
    /// The path of the file, or of its previous version if the current one is missing. Null when neither exists.
    /// </summary>
    public static string? Find(string path) =>
        File.Exists(path) ? path : File.Exists(OlderOf(path)) ? OlderOf(path) : null;

    /// <summary>Writes a temporary file and renames it. A secret file can only be read by its owner.</summary>
    public static void Write(string path, ReadOnlySpan<byte> bytes, bool isSecret = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var temporary = path + ".new";
        // The permissions only apply to a newly created file, not to one left by a crash.
        File.Delete(temporary);
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        // On Windows the user's profile folder is already protected.
        if (isSecret && !OperatingSystem.IsWindows())
            options.UnixCreateMode = ownerOnly;
        using (var stream = new FileStream(temporary, options))
        {
            stream.Write(bytes);
            stream.Flush(flushToDisk: true);
        }
        if (File.Exists(path))
            WindowsFiles.Retry(() => File.Move(path, OlderOf(path), overwrite: true));
        WindowsFiles.Retry(() => File.Move(temporary, path));
    }

    /// <summary>Reads a file, which another program may hold for a moment.</summary>
    public static byte[] Read(string path)
    {
        byte[] bytes = [];
        WindowsFiles.Retry(() => bytes = File.ReadAllBytes(path));
        return bytes;
    }

    /// <summary>
    /// Why one of these files can't be read at the moment, for example because it belongs to another user; null if all can be.
    /// </summary>
    public static Exception? FindReadError(string folder, string pattern)
    {
        if (!Directory.Exists(folder))
            return null;
        foreach (var file in Directory.EnumerateFiles(folder, pattern, new EnumerationOptions { IgnoreInaccessible = true }))
            try
            {
                Read(file);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                return error;
            }
        return null;
    }

    public static void Delete(string path)
    {
        File.Delete(path);
        File.Delete(OlderOf(path));
    }

    /// <summary>
    /// Renames an unreadable file, so that it can be examined later and the game can start. It never overwrites one that was
    /// renamed before.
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
