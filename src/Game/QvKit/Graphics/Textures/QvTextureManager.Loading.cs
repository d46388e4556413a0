/*
 * Turns a texture entry into a loaded texture or a placeholder. Load either finishes the entry at
 * once, so that the requester gets the texture as a return value, or parks it in _loading through
 * WaitFor. The LoadPending coroutine polls that list and calls Complete or CompleteDownload, which
 * take the entry off the list, set its final state and only then notify the listeners.
 */
namespace Hexbanner;

/// <summary>The loading of a texture from each kind of storage.</summary>
public sealed partial class QvTextureManager
{
    private sealed class TextureResource(string path)
    {
        public readonly string path = path;
        public readonly List<IQvTextureEventListener> listeners = new(2);
        public int refCount;
        /// <summary>
        /// The value of _batch when the texture was last needed. An entry from batch 3 without
        /// references is dropped by UnloadUnusedTextures once _batch is 4.
        /// </summary>
        public int batch;
        public bool requiresUnload;
        public QvTextureState state;
        public QvTextureStorage storage;
        public Texture? texture;
        public ResourceRequest<Texture>? request;
        public TextureDownload? download;

        public void Unload()
        {
            // In the other states the texture is missing or one of the shared placeholders, which
            // other entries may still show and which must not be destroyed here.
            if (state == QvTextureState.Loaded)
            {
                if (storage is QvTextureStorage.WWW or QvTextureStorage.File)
                    EngineObject.DestroyImmediate(texture);
                else
                    Resources.UnloadAsset(texture);
            }
            listeners.Clear();
            download?.Cancel();
        }
    }

    private void Load(TextureResource entry, QvTextureStorage storage, QvTextureLoadingMode loadingMode)
    {
        entry.storage = storage;
        switch (storage)
        {
            case QvTextureStorage.WWW:
                WaitFor(entry, null, new TextureDownload(entry.path));
                break;
            case QvTextureStorage.File:
                Finish(entry, Texture.FromFile(QvFile.ReadAllBytes(entry.path), entry.path));
                break;
            case QvTextureStorage.AssetBundle:
                Finish(entry, AssetBundlesManager.current.ResourcesLoad<Texture>(entry.path, ".png"));
                break;
            // Resource, StreamingAsset and None end up here. Default and Async behave alike: both
            // load in the background only if the platform configuration wants it.
            default:
                if (loadingMode == QvTextureLoadingMode.Sync || !PlatformConfiguration.current.shouldLoadAsync)
                    Finish(entry, Resources.Load<Texture>(entry.path));
                else
                    WaitFor(entry, Resources.LoadAsync<Texture>(entry.path), null);
                break;
        }
    }

    /// <summary>A missing texture is replaced by a black one, so that nothing waits for it forever.</summary>
    private void Finish(TextureResource entry, Texture? texture)
    {
        if (texture == null)
            Log.ErrorOnce($"There is no texture \"{entry.path}\".");
        entry.texture = texture != null ? texture : dummyErrorTexture;
        entry.state = texture != null ? QvTextureState.Loaded : QvTextureState.Error;
    }

    private void WaitFor(TextureResource entry, ResourceRequest<Texture>? request, TextureDownload? download)
    {
        entry.request = request;
        entry.download = download;
        // The placeholder also marks the entry as taken care of: Need starts a load only while
        // texture is null, so further requests don't start a second one.
        entry.texture = dummyTexture;
        entry.state = QvTextureState.Loading;
        _loading.Add(entry);
        // A running coroutine finds the new entry in _loading by itself.
        if (!isLoading)
            _helper.StartLoading();
    }

    private void Complete(TextureResource entry, Texture? texture)
    {
        entry.request = null;
        _loading.Remove(entry);
        Finish(entry, texture);
        NotifyListeners(entry);
    }

    private void CompleteDownload(TextureResource entry)
    {
        var texture = entry.download!.GetTexture(out var error);
        entry.download = null;
        _loading.Remove(entry);
        entry.state = texture != null ? QvTextureState.Loaded : QvTextureState.Error;
        // After a failed download the entry keeps the transparent placeholder, whereas Finish
        // would set the black one.
        if (texture != null)
            entry.texture = texture;
        else
            Log.Error($"Error loading {entry.path}: {error}");
        NotifyListeners(entry);
    }

    /// <summary>An exception in one listener doesn't affect the others or the following textures.</summary>
    private static void NotifyListeners(TextureResource entry)
    {
        for (var i = entry.listeners.Count - 1; i >= 0; i--)
        {
            // A listener may release the texture when it is told, which can shorten or even clear
            // the list during the loop.
            if (i >= entry.listeners.Count)
                continue;
            try
            {
                entry.listeners[i].TextureUpdated(entry, entry.texture);
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }
    }
}
