namespace Hexbanner.Engine;

/// <summary>
/// Resources stay loaded, so all backgrounds and figures would accumulate in GPU memory. A texture that wasn't rendered for some
/// scenes is therefore removed from it and read from its file when it is needed again, transparently for its users.
/// </summary>
public sealed partial class Texture
{
    internal const int MaxIdleScenes = 4;

    /// <summary>Null for a texture that wasn't loaded from a file.</summary>
    private string? resource;

    private int idleScenes;

    /// <summary>Called at every change of scene.</summary>
    internal static void ReleaseIdle()
    {
        foreach (var texture in uploaded.ToArray())
            if (texture.resource is not null && ++texture.idleScenes > MaxIdleScenes)
                texture.ReleaseGpuTexture();
    }

    private Texture WithResource(string path)
    {
        resource = path;
        return this;
    }

    private unsafe void ReloadIfReleased()
    {
        idleScenes = 0;
        if (isUploaded || waiting.Data != null || isDestroyed || resource is not { } path)
            return;
        // A missing file is only requested once.
        resource = null;
        foreach (var extension in extensions)
            if (Resources.Load<byte[]>(path + extension) is { } file && Load(file))
            {
                resource = path;
                return;
            }
    }
}
