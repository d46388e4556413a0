namespace Hexbanner;

/// <summary>A label with messages about loading textures; it doesn't change while these messages are switched off.</summary>
public sealed class TextureLoadingDebug : Component
{
    public TextMesh? text;

    public bool debugTexureLoading => false;
}
