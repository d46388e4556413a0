namespace Hexbanner.Studio;

/// <summary>An image with a name and its canvas size in units; Paint draws it with the origin at the upper left.</summary>
public sealed record Sprite(string Name, int Width, int Height, Action<SKCanvas> Paint)
{
    /// <summary>The point of the image at the position of its object.</summary>
    public SKPoint Pivot { get; init; } = new(Width / 2f, Height / 2f);

    /// <summary>
    /// The width of shadow and outline around the image, which is ignored when the sprite is stretched to a size.
    /// </summary>
    public float Margin { get; init; }

    /// <summary>The width of the borders that aren't stretched; 0 scales the whole sprite.</summary>
    public SKSize Border { get; init; }
}
