namespace Hexbanner;

/// <summary>Makes materials and takes them back when nobody holds them any more.</summary>
public interface IQvMaterialFactory
{
    void FreeMaterial(QvMaterial material);
}

/// <summary>A counted material whose textures come from the <see cref="QvTextureManager"/>.</summary>
public class QvMaterial : IQvTextureEventListener
{
    public const string MainTexture = "_MainTex";

    public static int loadedMaterials;

    public Material? material;
    public event Action? textureUpdated;

    public QvMaterial(IQvMaterialFactory? factory, Material material, bool ownMaterial) =>
        throw new NotImplementedException();

    public QvMaterial(IQvMaterialFactory? factory, Material baseMaterial, string path, string? alphaPath,
        QvTextureStorage storage, QvTextureLoadingMode loadingMode) => throw new NotImplementedException();

    public QvMaterial Retain() => throw new NotImplementedException();
    public virtual void Release() => throw new NotImplementedException();
    public bool BelongsToFactory(IQvMaterialFactory? factory) => throw new NotImplementedException();
    public void RequireUnload() => throw new NotImplementedException();

    public virtual void TextureUpdated(object handle, Texture? texture) => textureUpdated?.Invoke();
}
