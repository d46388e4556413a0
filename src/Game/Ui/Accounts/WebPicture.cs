using System.Collections;

namespace Hexbanner;

/// <summary>A framed image that is downloaded from a URL, such as a player's photo. Hidden until it is loaded.</summary>
public sealed class WebPicture : Component
{
    private const float FadeSeconds = 1;

    public Landscape frame;
    public QvOpacityController node;

    private Texture? texture;
    private TextureDownload? download;

    public static WebPicture Add(Transform parent, float size)
    {
        var at = Kit.Group(parent, "photo");
        var node = Kit.Node(at);
        node.startOpacity = 0;
        var frame = Kit.Landscape(at, size, size);
        return at.gameObject.AddComponent<WebPicture>(it => (it.frame, it.node) = (frame, node));
    }

    /// <summary>Downloads the image. Ends when it is shown, or after a failure.</summary>
    public IEnumerator Load(string address)
    {
        download = new TextureDownload(address);
        while (!download.isDone)
            yield return null;
        if (download.GetTexture(out var error) is { } arrived)
            Show(arrived);
        else
            Log.Warning($"A photo can't be shown: {error}");
    }

    /// <summary>Shows a texture and takes ownership of it.</summary>
    public void Show(Texture shown)
    {
        Destroy(texture);
        texture = frame.picture.texture = shown;
        frame.picture.Init();
        this.Animate(0, 1, FadeSeconds, fade => node.opacity = fade.CurrentValue);
    }

    protected override void WhenDestroyed()
    {
        download?.Cancel();
        Destroy(texture);
    }
}
