/*
 * Shares one engine material among several users by counting references. Construction requests the
 * textures from QvTextureManager with this object as listener, and TextureUpdated puts later
 * arrivals into the material. Each Retain needs a matching Release; the last one runs Free, which
 * destroys the material, returns the textures and then tells the factory. Wrappers created with
 * ownMaterial false skip the counting.
 */
namespace Hexbanner;

/// <summary>Creates materials, and is notified when they are no longer used.</summary>
public interface IQvMaterialFactory
{
    void FreeMaterial(QvMaterial material);
}

/// <summary>A reference-counted material whose textures come from the <see cref="QvTextureManager"/>.</summary>
public class QvMaterial : IQvTextureEventListener, IRefCountObject
{
    public const string MainTexture = "_MainTex";
    protected const string AlphaTexture = "_AlphaTex";

    /// <summary>The reference count of a wrapper around a material with another owner: it is never released.</summary>
    private const int Permanent = int.MaxValue;

    public static int loadedMaterials;

    protected IQvMaterialFactory? _factory;
    /// <summary>
    /// One entry per requested texture. The handle is the key by which updates are matched and
    /// textures are given back, so a request that isn't stored here would be neither updated nor
    /// released.
    /// </summary>
    protected readonly List<TextureInfo> _textures = [];
    private int _retainCount;

    protected readonly record struct TextureInfo(string property, Texture? texture, object handle);

    public Material? material { get; private set; }

    /// <summary>Fired when a texture that was still loading is available.</summary>
    public event Action? textureUpdated;

    public QvMaterial(IQvMaterialFactory? factory, Material material, bool ownMaterial)
    {
        _factory = factory;
        // The creator holds the first reference: after one Retain the count is 2, and two calls of
        // Release lead to Free.
        _retainCount = ownMaterial ? 1 : Permanent;
        this.material = material;
        loadedMaterials++;
    }

    /// <summary>Takes ownership of the material and binds the textures with these paths to it.</summary>
    public QvMaterial(IQvMaterialFactory? factory, Material baseMaterial, string path, string? alphaPath,
        QvTextureStorage storage, QvTextureLoadingMode loadingMode)
        : this(factory, baseMaterial, true)
    {
        Bind(MainTexture, path, storage, loadingMode);
        if (!string.IsNullOrEmpty(alphaPath))
            Bind(AlphaTexture, alphaPath, storage, loadingMode);
    }

    IRefCountObject IRefCountObject.Retain() => Retain();

    public QvMaterial Retain()
    {
        if (_retainCount != Permanent)
            _retainCount++;
        return this;
    }

    public virtual void Release()
    {
        if (_retainCount == Permanent)
            return;
        // After Free the count stays 0, so a surplus call is logged and can't destroy or return
        // anything twice.
        if (_retainCount == 0)
        {
            Log.Error("Too many material releases");
            return;
        }
        if (--_retainCount == 0)
            Free();
    }

    private void Free()
    {
        // Listeners are dropped first, so none is called during the teardown. The factory comes
        // last and receives a wrapper whose material is already null and whose texture list is
        // empty.
        textureUpdated = null;
        EngineObject.DestroyImmediate(material);
        material = null;
        loadedMaterials--;
        for (var i = _textures.Count - 1; i >= 0; i--)
            QvTextureManager.current.ReleaseTexture(_textures[i].handle, false, this);
        _textures.Clear();
        _factory?.FreeMaterial(this);
    }

    /// <summary>
    /// Compares by identity; null matches a material that has no factory.
    /// </summary>
    public bool BelongsToFactory(IQvMaterialFactory? factory) => ReferenceEquals(_factory, factory);

    /// <summary>False while one of the textures is still being downloaded. Packaged ones may also still be loading.</summary>
    public static bool Preload(string path, string? alphaPath, QvTextureStorage storage, QvTextureLoadingMode mode)
    {
        // The &= below doesn't short-circuit, so the alpha texture is requested even when the main
        // one isn't ready. Both can then load at the same time.
        var isReady = QvTextureManager.current.EnsureTexture(path, storage, mode);
        if (!string.IsNullOrEmpty(alphaPath))
            isReady &= QvTextureManager.current.EnsureTexture(alphaPath, storage, mode);
        return isReady;
    }

    /// <summary>
    /// Without an alpha path only the main texture counts.
    /// </summary>
    public static bool IsPreloadRequested(string path, string? alphaPath) =>
        QvTextureManager.current.IsRequested(path)
        && (string.IsNullOrEmpty(alphaPath) || QvTextureManager.current.IsRequested(alphaPath));

    public static void RequireUnload(string path, string? alphaPath)
    {
        QvTextureManager.current.RequireTextureUnload(path);
        if (!string.IsNullOrEmpty(alphaPath))
            QvTextureManager.current.RequireTextureUnload(alphaPath);
    }

    /// <summary>Unloads the textures as soon as they are no longer used.</summary>
    public void RequireUnload()
    {
        // Goes by the handles of the textures bound now, while the static overload takes paths and
        // needs no material.
        for (var i = _textures.Count - 1; i >= 0; i--)
            QvTextureManager.current.RequireTextureUnload(_textures[i].handle);
    }

    public virtual void TextureUpdated(object handle, Texture? texture)
    {
        // Several properties may share one handle, so the loop doesn't stop at the first match.
        // The event fires once, after all of them are set, and an unknown handle changes nothing.
        var wasFound = false;
        for (var i = _textures.Count - 1; i >= 0; i--)
        {
            if (_textures[i].handle != handle)
                continue;
            wasFound = true;
            _textures[i] = _textures[i] with { texture = texture };
            material?.SetTexture(_textures[i].property, texture);
        }
        if (wasFound)
            textureUpdated?.Invoke();
    }

    protected TextureInfo Request(string property, string path, QvTextureStorage storage, QvTextureLoadingMode mode)
    {
        // The texture may still be loading. What is there now is set at once, and TextureUpdated
        // replaces it later, provided the caller has stored the returned entry in _textures.
        var texture = QvTextureManager.current.RequestTexture(path, storage, this, out var handle, mode);
        material?.SetTexture(property, texture);
        return new TextureInfo(property, texture, handle);
    }

    private void Bind(string property, string path, QvTextureStorage storage, QvTextureLoadingMode mode) =>
        _textures.Add(Request(property, path, storage, mode));
}
