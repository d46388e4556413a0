namespace Hexbanner;

/// <summary>The material of a single renderer, whose textures can be changed individually.</summary>
public class QvInstanceMaterial : QvMaterial
{
    public QvInstanceMaterial(Shader shader) : base(null, new Material(shader), true) { }

    public QvInstanceMaterial(Material material, IQvMaterialFactory? factory = null) : base(factory, material, true) { }

    public QvInstanceMaterial(IQvMaterialFactory? factory, Material baseMaterial, string path, string? alphaPath,
        QvTextureStorage storage, QvTextureLoadingMode loadingMode)
        : base(factory, baseMaterial, path, alphaPath, storage, loadingMode) { }

    public void SetTexture(string? property, string? path, QvTextureStorage storage, QvTextureLoadingMode loadingMode)
    {
        if (string.IsNullOrEmpty(property) || string.IsNullOrEmpty(path))
            return;
        // Requested first: a texture that only this material uses mustn't be unloaded in between.
        var requested = Request(property, path, storage, loadingMode);
        var known = _textures.FindLastIndex(info => info.property == property);
        if (known < 0)
        {
            _textures.Add(requested);
            return;
        }
        var old = _textures[known].handle;
        _textures[known] = requested;
        // Another property may still be waiting for the same texture.
        var isStillUsed = _textures.Exists(info => info.handle == old);
        QvTextureManager.current.ReleaseTexture(old, false, isStillUsed ? null : this);
    }

    /// <summary>Applies the textures of another factory.</summary>
    public void Reconfigure(IQvMaterialFactory? factory, string path, string? alphaPath, QvTextureStorage storage,
        QvTextureLoadingMode loadingMode)
    {
        SetTexture(MainTexture, path, storage, loadingMode);
        SetTexture(AlphaTexture, alphaPath, storage, loadingMode);
        _factory = factory;
    }
}
