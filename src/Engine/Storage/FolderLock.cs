namespace Hexbanner.Engine;

/// <summary>A lock on a folder between processes, which is held until it is disposed or the process ends.</summary>
public sealed class FolderLock : IDisposable
{
    private readonly FileStream file;

    private FolderLock(FileStream file) => this.file = file;

    /// <summary>Null when another process has the folder.</summary>
    /// <exception cref="IOException">The folder can't be used; see <see cref="StorageTroubles"/>.</exception>
    /// <exception cref="UnauthorizedAccessException">Nobody may write there.</exception>
    public static FolderLock? Take(string folder)
    {
        Directory.CreateDirectory(folder);
        try
        {
            return new(new FileStream(Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (IOException error) when (StorageTroubles.Of(error) == StorageTrouble.InUse)
        {
            return null;
        }
    }

    public void Dispose() => file.Dispose();
}
