namespace Hexbanner;

/// <summary>A framed part of a background image, with the horizon in its upper half.</summary>
public sealed class Landscape : Component
{
    /// <summary>The size of background images in world units.</summary>
    private static readonly Vector2 whole = new(1366, 768);

    /// <summary>The height of the horizon in the background image and in the view, from 0 to 1.</summary>
    private const float Horizon = 0.74f, HorizonInView = 0.66f;

    private const float Scale = 0.75f;

    public QvBackgroundArea picture;

    /// <param name="backdrop">Below "Backdrops/".</param>
    /// <param name="middle">What part of the backdrop's width lies left of the view's middle.</param>
    public void Show(string backdrop, float middle = 0.5f)
    {
        var share = picture.size / (whole * Scale);
        Show(backdrop, new Rect(
            Math.Clamp(middle - share.X / 2, 0, 1 - share.X), Horizon - HorizonInView * share.Y, share.X, share.Y));
    }

    /// <summary>Shows the centre of an image, as much as fits into the view.</summary>
    public void ShowWhole(string backdrop)
    {
        var share = picture.size / whole;
        share /= Math.Max(share.X, share.Y);
        Show(backdrop, new Rect((1 - share.X) / 2, (1 - share.Y) / 2, share.X, share.Y));
    }

    private void Show(string backdrop, Rect part)
    {
        picture.uvArea = part;
        picture.texture = Resources.Load<Texture>("Backdrops/" + backdrop);
        picture.Init();
    }
}
