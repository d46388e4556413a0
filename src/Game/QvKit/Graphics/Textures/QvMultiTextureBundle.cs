/*
 * Builds one material from several properties and shares it between callers. The first
 * AcquireMaterial creates it and binds the textures; later calls retain the same one until
 * FreeMaterial forgets it, after which the next call builds another. SetInstanceMaterialTextures
 * can also fill a material that a caller brings.
 */
namespace Hexbanner;

/// <summary>Several textures in one material, each in the variant that matches the device.</summary>
public class QvMultiTextureBundle : QvTextureBundleBase
{
    public Shader? shader;
    public Material? baseMaterial;
    public QvTextureBundleProperty[] properties = [];

    private QvInstanceMaterial? _effectiveMaterial;
    private QvTextureBundleItem?[]? _items;

    public override QvMaterial? AcquireMaterial()
    {
        if (_effectiveMaterial is not null)
            return _effectiveMaterial.Retain();
        _effectiveMaterial = new QvInstanceMaterial(MakeMaterial(baseMaterial, shader), this);
        SetInstanceMaterialTextures(_effectiveMaterial);
        return _effectiveMaterial;
    }

    public override bool SetInstanceMaterialTextures(QvInstanceMaterial instanceMaterial)
    {
        // The choice is made once and kept. _items and properties match by index, so properties
        // must keep its length and order afterwards.
        _items ??= Array.ConvertAll(
            properties, property => QvGraphicsCore.current.ChooseVariant(property.textures, item => item.platformTags));
        for (var i = 0; i < properties.Length; i++)
        {
            var property = properties[i];
            if (_items[i] is not { } item || (property.isAlphaSplit && !QvGraphicsCore.current.useSplitAlpha))
                continue;
            var name = property.name == "" ? QvMaterial.MainTexture : property.name;
            instanceMaterial.SetTexture(name, item.path, item.storage, QvTextureLoadingMode.Default);
        }
        // One property without a variant gives false, although the others have been bound by then.
        return !_items.Contains(null);
    }

    public override void FreeMaterial(QvMaterial material)
    {
        if (_effectiveMaterial == material)
            _effectiveMaterial = null;
    }
}
