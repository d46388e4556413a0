namespace Hexbanner;

public enum QvSpriteAtlasStorageFormat { Resource, StreamingAsset, ResourceCompressedAlphaSplit }

/// <summary>A texture atlas with its sprites and frame animations; see docs/content.md.</summary>
public class QvSpriteAtlas : EngineObject, IQvMaterialFactory
{
    private const string AtlasFolder = "Atlases";

    public Shader? shader;

    /// <summary>If set, it is used as it is and no texture is loaded.</summary>
    public Material? material;

    public QvSpriteInfo[] sprites = [];
    public QvSpriteAnimationInfo[] animations = [];
    public QvSpriteAreaInfo[] spriteAreas = [];
    public QvSpriteNineSliceInfo[] spriteNineSlice = [];
    public string[] platformTags = [];
    public QvSpriteSlotData[] slotData = [];
    public float[] slotValuesFloat = [];
    public QvSpriteAtlasStorageFormat format;
    public QvTextureLoadingMode loadingMode;

    /// <summary>The folder of the texture below "SpriteBundles/"; empty for the root.</summary>
    public string folder = "";

    private QvMaterial? effectiveMaterial;
    private readonly Dictionary<int, QvMaterial> customMaterials = [];

    static QvSpriteAtlas() => Resources.AddReader<QvSpriteAtlas, QvSpriteAtlas>([".json"], SpriteFiles.ReadAtlas, static (_, atlas) => atlas);

    public static QvSpriteAtlas? Load(string? name) =>
        string.IsNullOrEmpty(name) ? null : Resources.Load<QvSpriteAtlas>(PathOf(name));

    internal static string PathOf(string name) =>
        QvSpriteBundle.DefaultResourcePath + (name.Contains('/') ? name : $"{AtlasFolder}/{name}");

    public QvTextureStorage storage => format == QvSpriteAtlasStorageFormat.StreamingAsset
        ? QvTextureStorage.StreamingAsset
        : QvTextureStorage.Resource;

    public bool splitAlpha =>
        format == QvSpriteAtlasStorageFormat.ResourceCompressedAlphaSplit && QvGraphicsCore.current.useSplitAlpha;

    public string MakeStoragePath() => StoragePath("");

    public string? MakeStorageAlphaPath() => splitAlpha ? StoragePath("_Alpha") : null;

    private string StoragePath(string ending) =>
        $"{QvSpriteBundle.DefaultResourcePath}{(folder == "" ? AtlasFolder : folder)}{ending}/{name}";

    /// <summary>The material with the atlas's texture, based on a copy of another one if given. Adds one reference.</summary>
    public QvMaterial AcquireMaterial(Material? baseMaterial = null)
    {
        var isCustom = baseMaterial != null && baseMaterial != material;
        if (isCustom && customMaterials.TryGetValue(baseMaterial!.instanceId, out var custom))
            return custom.Retain();
        if (!isCustom && effectiveMaterial is not null)
            return effectiveMaterial.Retain();
        if (material != null)
            return new QvMaterial(null, material, false);
        var made = new QvMaterial(this, isCustom ? baseMaterial!.Copy() : MakeMaterial(),
            MakeStoragePath(), MakeStorageAlphaPath(), storage, loadingMode);
        if (isCustom)
            customMaterials[baseMaterial!.instanceId] = made;
        else
            effectiveMaterial = made;
        return made;
    }

    private Material MakeMaterial()
    {
        if (shader is not null)
            return new Material(shader);
        return splitAlpha
            ? new Material(Shader.spriteAlpha)
            : QvGraphicsCore.current.configuration.GetDefaultMaterial().Copy();
    }

    /// <summary>A copy of the material for a single sprite.</summary>
    public QvInstanceMaterial AcquireInstanceMaterial(Material baseMaterial) => new(
        this, baseMaterial.Copy(), MakeStoragePath(), MakeStorageAlphaPath(), storage, loadingMode);

    /// <summary>Sets the textures of this atlas on a sprite's own material; false when it has them already.</summary>
    public bool ReconfigureInstanceMaterial(QvInstanceMaterial instanceMaterial)
    {
        if (instanceMaterial.BelongsToFactory(this))
            return false;
        instanceMaterial.Reconfigure(
            this, MakeStoragePath(), MakeStorageAlphaPath(), storage, QvTextureLoadingMode.Default);
        return true;
    }

    public virtual void FreeMaterial(QvMaterial freed)
    {
        if (effectiveMaterial == freed)
        {
            effectiveMaterial = null;
            return;
        }
        foreach (var (id, custom) in customMaterials)
        {
            if (custom != freed)
                continue;
            customMaterials.Remove(id);
            return;
        }
    }

    /// <summary>Starts loading the texture. True doesn't mean that it is available; see <see cref="QvTextureManager.isLoading"/>.</summary>
    public bool PreloadMaterial() => effectiveMaterial is not null || material != null
        || QvMaterial.Preload(MakeStoragePath(), MakeStorageAlphaPath(), storage, loadingMode);

    public bool IsPreloadRequested() => QvMaterial.IsPreloadRequested(MakeStoragePath(), MakeStorageAlphaPath());

    public void RequireUnload() => QvMaterial.RequireUnload(MakeStoragePath(), MakeStorageAlphaPath());

    public static bool CheckItemPlatformTags(string[]? tags) => QvTextureBundleBase.CheckItemPlatformTags(tags);
}
