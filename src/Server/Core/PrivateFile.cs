namespace Hexbanner.Server;

/// <summary>Files that only the user of the server can read, even in a folder that others can open.</summary>
internal static class PrivateFile
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    /// <summary>Creates an empty file, or changes the permissions of an existing one.</summary>
    public static void Prepare(string path)
    {
        // On Windows the user's profile folder is already protected.
        if (OperatingSystem.IsWindows())
            return;
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write, UnixCreateMode = OwnerOnly };
        if (!File.Exists(path))
            new FileStream(path, options).Dispose();
        // An existing file isn't opened: closing it would release the locks of a database.
        else if (File.GetUnixFileMode(path) != OwnerOnly)
            File.SetUnixFileMode(path, OwnerOnly);
    }
}
