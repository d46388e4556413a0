namespace Hexbanner.Server;

/// <summary>The folder of a world. Only one server uses it at a time.</summary>
internal sealed class WorldFolder : IDisposable
{
    private readonly string path;
    private readonly FileStream claim;

    public WorldFolder(string path)
    {
        this.path = path;
        try
        {
            Directory.CreateDirectory(path);
            claim = new FileStream(Path.Combine(path, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new WorldException($"The folder \"{path}\" can't be used, or another server uses it: {error.Message}");
        }
    }

    public GameServer Open(TimeProvider clock) => new(new Database(Path.Combine(path, "world.db")), clock);

    public void Dispose() => claim.Dispose();
}
