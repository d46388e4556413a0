namespace Hexbanner.Engine;

/// <summary>
/// Resources stay loaded, and in an evening all backdrops and figures would gather in the graphics memory. So a picture that
/// hasn't been drawn for some scenes leaves it, and is read from its file when it is needed again. Who holds it notices nothing.
/// </summary>
public sealed partial class Texture
{
    internal const int MostIdleScenes = 4;

    /// <summary>Null for a picture that no file has.</summary>
    private string? resource;

    private int idleScenes;

    /// <summary>At every change of scene.</summary>
    internal static void ReleaseIdle()
    {
        foreach (var texture in sent.ToArray())
            if (texture.resource is not null && ++texture.idleScenes > MostIdleScenes)
                texture.Unsend();
    }

    private Texture KeptAt(string path)
    {
        resource = path;
        return this;
    }

    private unsafe void Wake()
    {
        idleScenes = 0;
        if (isSent || waiting.Data != null || isDestroyed || resource is not { } path)
            return;
        // A file that has gone since is asked for only once.
        resource = null;
        foreach (var extension in extensions)
            if (Resources.Load<byte[]>(path + extension) is { } file && Load(file))
            {
                resource = path;
                return;
            }
    }
}
