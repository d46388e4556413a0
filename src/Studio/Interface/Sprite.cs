namespace Hexbanner.Studio;

/// <summary>A picture with a name and the size of its canvas in units; Paint draws it with 0,0 at the upper left.</summary>
public sealed record Sprite(string Name, int Width, int Height, Action<SKCanvas> Paint)
{
    /// <summary>The point that lies on the position of whoever shows the sprite.</summary>
    public SKPoint Pivot { get; init; } = new(Width / 2f, Height / 2f);

    /// <summary>Shadow and rim around the thing itself: they don't count when the sprite is stretched to a size.</summary>
    public float Margin { get; init; }

    /// <summary>How far from the edge of the canvas the sprite keeps its size when it is stretched; 0: it is scaled as a whole.</summary>
    public SKSize Border { get; init; }
}
