namespace Hexbanner;

public enum QvTextureStorage { None, Resource, StreamingAsset, WWW, File, AssetBundle }

public enum QvTextureLoadingMode { Default, Sync, Async }

public enum QvTextureState { Unknown, Loaded, Loading, Error }

/// <summary>Told when a texture that was still loading has arrived, or has failed.</summary>
public interface IQvTextureEventListener
{
    void TextureUpdated(object handle, Texture? texture);
}

/// <summary>Loads every texture once, whoever asks, and lets go of it when nobody needs it.</summary>
public class QvTextureManager
{
    public static QvTextureManager current => throw new NotImplementedException();

    /// <summary>True while textures are on their way; screens wait for it before they show themselves.</summary>
    public bool isLoading { get; private set; }

    public int loadedTextures => throw new NotImplementedException();
    public Texture dummyTexture => throw new NotImplementedException();
    public Texture dummyErrorTexture => throw new NotImplementedException();

    /// <summary>The texture, or a transparent stand-in until the listener is told. Counts one reference.</summary>
    public Texture? RequestTexture(string path, QvTextureStorage storage, IQvTextureEventListener? listener,
        out object handle, QvTextureLoadingMode loadingMode = QvTextureLoadingMode.Default) =>
        throw new NotImplementedException();

    public void ReleaseTexture(object? handle, bool immediately, IQvTextureEventListener? listener) =>
        throw new NotImplementedException();

    public bool EnsureTexture(string path, QvTextureStorage storage, QvTextureLoadingMode loadingMode) =>
        throw new NotImplementedException();

    public bool IsRequested(string path) => throw new NotImplementedException();
    public void RequireTextureUnload(string path) => throw new NotImplementedException();
    public void RequireTextureUnload(object? handle) => throw new NotImplementedException();

    /// <summary>Called when a screen ends: what the next one doesn't ask for is old.</summary>
    public void IncrementBatch() => throw new NotImplementedException();

    /// <summary>Called when a screen starts.</summary>
    public void UnloadUnusedTextures() => throw new NotImplementedException();

    public void DumpTextures() => throw new NotImplementedException();
}
