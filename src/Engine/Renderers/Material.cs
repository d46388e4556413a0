namespace Hexbanner.Engine;

public enum Blend { Alpha, Additive, Multiply }

/// <summary>A shader with its textures and parameters.</summary>
public sealed class Material(Shader shader) : EngineObject
{
    internal const string MainTexture = "_MainTex";
    internal const string AlphaTexture = "_AlphaTex";
    internal const string Shift = "Shift";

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

    /// <summary>Only the textures that a shader reads are kept.</summary>
    public void SetTexture(string property, Texture? texture)
    {
        if (property == MainTexture)
            mainTexture = texture;
        else if (property == AlphaTexture)
            alphaTexture = texture;
    }

    public void SetFloat(string property, float value)
    {
        if (property == Shift)
            shift = value;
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
    };
}
