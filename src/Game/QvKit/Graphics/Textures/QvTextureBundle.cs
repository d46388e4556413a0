namespace Hexbanner;

/// <summary>An image in several variants; provides a shared material for the variant that matches the device.</summary>
public abstract class QvTextureBundleBase : EngineObject, IQvMaterialFactory
{
    /// <summary>Adds a reference for the caller; null when no variant matches.</summary>
    public abstract QvMaterial? AcquireMaterial();

    /// <summary>Binds the selected textures to the material of one renderer; false when no variant matches.</summary>
    public abstract bool SetInstanceMaterialTextures(QvInstanceMaterial instanceMaterial);

    public abstract void FreeMaterial(QvMaterial material);

    /// <summary>True when the variant is for high-density screens.</summary>
    public static bool CheckItemPlatformTags(string[]? tags) =>
        tags is not null && Array.Exists(tags, tag => tag.Contains("retina", StringComparison.OrdinalIgnoreCase));

    protected static Material MakeMaterial(Material? baseMaterial, Shader? shader)
    {
        if (baseMaterial != null)
            return baseMaterial.Copy();
        return shader is not null
            ? new Material(shader)
            : QvGraphicsCore.current.configuration.GetDefaultMaterial().Copy();
    }
}

/// <summary>One variant of a texture.</summary>
public class QvTextureBundleItem
{
    public bool isStreamingAsset;
    public string path = "";
    public string[] platformTags = [];

    public QvTextureStorage storage => isStreamingAsset ? QvTextureStorage.StreamingAsset : QvTextureStorage.Resource;
}

/// <summary>The variants of the texture for one property of a material.</summary>
public class QvTextureBundleProperty
{
    public string name = "";
    public bool isAlphaSplit;
    public QvTextureBundleItem[] textures = [];
}

public class QvTextureBundle : QvTextureBundleBase
{
    public const string DefaultProperty = QvMaterial.MainTexture;

    public Shader? shader;
    public Material? baseMaterial;
    public QvTextureBundleItem[] textures = [];
    public QvTextureLoadingMode loadingMode;

    private QvMaterial? _effectiveMaterial;
    private QvTextureBundleItem? _item;

    public override QvMaterial? AcquireMaterial()
    {
        if (_effectiveMaterial is not null)
            return _effectiveMaterial.Retain();
        if (GetCurrentItem() is not { } item)
            return null;
        return _effectiveMaterial = new QvMaterial(
            this, MakeMaterial(baseMaterial, shader), item.path, null, item.storage, loadingMode);
    }

    public override bool SetInstanceMaterialTextures(QvInstanceMaterial instanceMaterial) =>
        SetInstanceMaterialTexture(instanceMaterial, DefaultProperty);

    public bool SetInstanceMaterialTexture(QvInstanceMaterial instanceMaterial, string property)
    {
        if (GetCurrentItem() is not { } item)
            return false;
        instanceMaterial.SetTexture(property, item.path, item.storage, QvTextureLoadingMode.Default);
        return true;
    }

    public void RequireUnload()
    {
        if (GetCurrentItem() is { } item)
            QvTextureManager.current.RequireTextureUnload(item.path);
    }

    public override void FreeMaterial(QvMaterial material)
    {
        if (_effectiveMaterial == material)
            _effectiveMaterial = null;
    }

    private QvTextureBundleItem? GetCurrentItem() =>
        _item ??= QvGraphicsCore.current.ChooseVariant(textures, item => item.platformTags);
}
