using System.Collections;

namespace Hexbanner;

/// <summary>The kind of storage of a path.</summary>
public enum QvTextureStorage { None, Resource, StreamingAsset, WWW, File, AssetBundle }

public enum QvTextureLoadingMode { Default, Sync, Async }

public enum QvTextureState { Unknown, Loaded, Loading, Error }

/// <summary>Notified when a texture that was still loading is available or has failed.</summary>
public interface IQvTextureEventListener
{
    void TextureUpdated(object handle, Texture? texture);
}

/// <summary>
/// Loads every texture only once and provides a placeholder meanwhile. Unused textures are unloaded at once if requested,
/// otherwise after the start of the next screen.
/// </summary>
public sealed partial class QvTextureManager : GlobalSingletonWithBehaviour<QvTextureManager, QvTextureManager.Behaviour>
{
    public sealed class Behaviour : GlobalSingletonHelper<QvTextureManager, Behaviour>
    {
        public void StartLoading() => StartCoroutine(_singleton!.LoadPending());
    }

    private readonly List<TextureResource> _loading = [];
    private readonly List<TextureResource> _textures = [];
    private Texture? _dummyTexture;
    private Texture? _dummyErrorTexture;
    private int _batch;
    private bool _forceUnload;

    /// <summary>True while textures are being loaded; screens wait for it before they become visible.</summary>
    public bool isLoading { get; private set; }

    public int loadedTextures => _textures.Count;

    /// <summary>Transparent; the placeholder of a texture that is still loading.</summary>
    public Texture dummyTexture => _dummyTexture ??= Pixel(new Color32(0, 0, 0, 0));

    /// <summary>Black; the placeholder of a missing texture.</summary>
    public Texture dummyErrorTexture => _dummyErrorTexture ??= Pixel(new Color32(0, 0, 0));

    /// <summary>The texture, or a placeholder until the listener is notified. Adds one reference.</summary>
    public Texture? RequestTexture(string path, QvTextureStorage storage, IQvTextureEventListener? listener,
        out object handle, QvTextureLoadingMode loadingMode = QvTextureLoadingMode.Default)
    {
        var entry = FindOrCreate(path);
        entry.refCount++;
        handle = entry;
        Need(entry, storage, listener, loadingMode);
        return entry.texture;
    }

    /// <summary>Loads a texture without adding a reference. False while it is still being downloaded.</summary>
    public bool EnsureTexture(string path, QvTextureStorage storage, QvTextureLoadingMode loadingMode)
    {
        var entry = FindOrCreate(path);
        Need(entry, storage, null, loadingMode);
        return entry.download is null;
    }

    public bool IsRequested(string path) => Find(path) is not null;

    public void ReleaseTexture(object? handle, bool immediately, IQvTextureEventListener? listener)
    {
        if (handle is not TextureResource entry || !_textures.Contains(entry))
            return;
        entry.refCount--;
        if (listener is not null)
            entry.listeners.RemoveAll(other => ReferenceEquals(other, listener));
        if (entry.refCount <= 0 && (_forceUnload || entry.requiresUnload || immediately))
            Forget(entry);
    }

    /// <summary>Unloads the texture as soon as it is no longer used.</summary>
    public void RequireTextureUnload(string path)
    {
        if (Find(path) is not { } entry)
            return;
        if (entry.refCount > 0)
            entry.requiresUnload = true;
        else
            Forget(entry);
    }

    public void RequireTextureUnload(object? handle)
    {
        if (handle is not null)
            ((TextureResource)handle).requiresUnload = true;
    }

    /// <summary>Called at the end of a screen: textures that the next one doesn't request become outdated.</summary>
    public void IncrementBatch() => _batch++;

    /// <summary>Called when a screen has started.</summary>
    public void UnloadUnusedTextures()
    {
        for (var i = _textures.Count - 1; i >= 0; i--)
            if (_textures[i].refCount < 1 && _textures[i].batch < _batch)
                Forget(_textures[i]);
    }

    public void DumpTextures() => Log.Info(string.Join('\n', _textures.Select(entry => entry.path)));

    protected override void DoDestroy()
    {
        UnloadUnusedTextures();
        _forceUnload = true;
        EngineObject.DestroyImmediate(_dummyTexture);
        EngineObject.DestroyImmediate(_dummyErrorTexture);
    }

    private static Texture Pixel(Color32 color) => Texture.FromPixels(1, 1, [color]);

    private TextureResource? Find(string path) => _textures.FindLast(entry => entry.path == path);

    private TextureResource FindOrCreate(string path)
    {
        if (Find(path) is { } known)
            return known;
        var entry = new TextureResource(path);
        _textures.Add(entry);
        return entry;
    }

    private void Need(TextureResource entry, QvTextureStorage storage, IQvTextureEventListener? listener,
        QvTextureLoadingMode loadingMode)
    {
        entry.batch = _batch;
        if (listener is not null && !entry.listeners.Contains(listener))
            entry.listeners.Add(listener);
        if (entry.texture == null)
            Load(entry, storage, loadingMode);
    }

    private void Forget(TextureResource entry)
    {
        entry.Unload();
        _loading.Remove(entry);
        _textures.Remove(entry);
    }

    /// <summary>Completes loaded textures, but only one download per frame, because decoding takes time.</summary>
    private IEnumerator LoadPending()
    {
        isLoading = true;
        yield return null;
        while (_loading.Count > 0)
        {
            for (var i = _loading.Count - 1; i >= 0; i--)
                if (i < _loading.Count && _loading[i].request is { isDone: true } request)
                    Complete(_loading[i], request.asset);
            if (_loading.FindLast(entry => entry.download is { isDone: true }) is { } downloaded)
                CompleteDownload(downloaded);
            if (_loading.Count > 0)
                yield return null;
        }
        isLoading = false;
    }
}
