/*
 * Keeps one material for each pair of font and base material and counts its users. Each Acquire
 * needs exactly one Release, and the last Release destroys the material.
 */
namespace Hexbanner;

/// <summary>A material with a font's texture, shared by all labels with the same font and base material.</summary>
internal sealed class FontMaterial
{
    private static readonly Dictionary<(Font, Material), FontMaterial> known = [];

    private readonly (Font, Material) key;
    private int refCount;

    public readonly Material material;

    private FontMaterial(Font font, Material baseMaterial)
    {
        key = (font, baseMaterial);
        // Works on a copy, so the base material keeps its own texture.
        material = baseMaterial.Copy();
        var letters = font.material;
        material.mainTexture = letters.mainTexture;
        material.textureOffset = letters.textureOffset;
        material.textureScale = letters.textureScale;
    }

    public static FontMaterial Acquire(Font font, Material baseMaterial)
    {
        if (!known.TryGetValue((font, baseMaterial), out var shared))
            known[(font, baseMaterial)] = shared = new FontMaterial(font, baseMaterial);
        shared.refCount++;
        return shared;
    }

    public void Release()
    {
        if (--refCount > 0)
            return;
        // Forgotten along with its material, so that the next Acquire builds a new one instead of
        // returning a destroyed one.
        known.Remove(key);
        EngineObject.DestroyImmediate(material);
    }
}
