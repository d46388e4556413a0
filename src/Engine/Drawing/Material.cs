/*
 * Holds a shader with its blend rule, colour, texture placement and named properties; textures and
 * numbers live in two dictionaries, and mainTexture is just the entry "_MainTex".
 */
namespace Hexbanner.Engine;

public enum Blend { Alpha, Additive, Multiply }

/// <summary>A shader with its textures and values.</summary>
public sealed class Material(Shader shader) : EngineObject
{
    private readonly Dictionary<string, Texture?> textures = [];
    private readonly Dictionary<string, float> values = [];

    public Shader shader { get; set; } = shader;
    public Blend blend { get; set; }
    public Color color { get; set; } = Color.white;
    public Vector2 textureOffset { get; set; }
    public Vector2 textureScale { get; set; } = Vector2.One;

    public Texture? mainTexture
    {
        get => GetTexture("_MainTex");
        set => SetTexture("_MainTex", value);
    }

    /// <summary>
    /// An unset name gives null here and 0 in GetFloat. HasProperty tells unset from set, and it
    /// also counts a texture that was set to null.
    /// </summary>
    public Texture? GetTexture(string property) => textures.GetValueOrDefault(property);
    public void SetTexture(string property, Texture? texture) => textures[property] = texture;
    public float GetFloat(string property) => values.GetValueOrDefault(property);
    public void SetFloat(string property, float value) => values[property] = value;
    public bool HasProperty(string property) => textures.ContainsKey(property) || values.ContainsKey(property);

    /// <summary>
    /// Fills new dictionaries, so later writes to either material don't reach the other, while
    /// shader and textures remain the same objects. Renderer.material relies on this to change one
    /// renderer alone.
    /// </summary>
    public Material Copy()
    {
        var copy = new Material(shader)
        {
            name = name, blend = blend, color = color, textureOffset = textureOffset, textureScale = textureScale,
        };
        foreach (var (property, texture) in textures)
            copy.textures[property] = texture;
        foreach (var (property, value) in values)
            copy.values[property] = value;
        return copy;
    }
}
