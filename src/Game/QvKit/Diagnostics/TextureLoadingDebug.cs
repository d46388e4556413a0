namespace Hexbanner;

/// <summary>A text for messages about textures that load; it stays as it is while these are switched off.</summary>
public sealed class TextureLoadingDebug : Component
{
    public TextMesh? text;

    public bool debugTexureLoading => false;
}
