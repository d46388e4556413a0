namespace Hexbanner.Engine;

public enum Blend { Alpha, Additive, Multiply }

/// <summary>A shader with its textures and parameters.</summary>
public sealed class Material(Shader shader) : EngineObject
{
    internal const string MainTexture = "_MainTex";
    internal const string AlphaTexture = "_AlphaTex";
    internal const string Shift = "Shift";

    private Dictionary<string, Texture?>? otherTextures;
    private Dictionary<string, float>? otherValues;

    public Material(Shader shader, Texture? texture) : this(shader) => mainTexture = texture;

    public Shader shader { get; set; } = shader;
    public Blend blend { get; set; }
    public Color color { get; set; } = Color.white;

    /// <summary>The start of the texture and its number of repetitions, as multiples of its size.</summary>
    public Vector2 textureOffset { get; set; }
    public Vector2 textureScale { get; set; } = Vector2.One;

    public Texture? mainTexture { get; set; }

    // Fields for speed, because every renderer reads them in every frame.
    internal Texture? alphaTexture;
    internal float shift;

    public Texture? GetTexture(string property) => property switch
    {
        MainTexture => mainTexture,
        AlphaTexture => alphaTexture,
        _ => otherTextures?.GetValueOrDefault(property),
    };

    public void SetTexture(string property, Texture? texture)
    {
        if (property == MainTexture)
            mainTexture = texture;
        else if (property == AlphaTexture)
            alphaTexture = texture;
        else
            (otherTextures ??= [])[property] = texture;
    }

    public float GetFloat(string property) =>
        property == Shift ? shift : otherValues?.GetValueOrDefault(property) ?? 0;

    public void SetFloat(string property, float value)
    {
        if (property == Shift)
            shift = value;
        else
            (otherValues ??= [])[property] = value;
    }

    public Material Copy() => new(shader)
    {
        name = name,
        blend = blend,
        color = color,
        textureOffset = textureOffset,
        textureScale = textureScale,
        mainTexture = mainTexture,
        alphaTexture = alphaTexture,
        shift = shift,
        otherTextures = otherTextures is null ? null : new(otherTextures),
        otherValues = otherValues is null ? null : new(otherValues),
    };
}
