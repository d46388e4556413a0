namespace Hexbanner.Studio;

/// <summary>An animation or a person that the game shows in the city, with the position of its pivot.</summary>
public sealed record Mover(string Name, SKPoint At, float Scale)
{
    /// <summary>The same as a part of a model that stands at that origin in that size.</summary>
    public Mover Placed(SKPoint origin, float size) => new(Name, origin + new SKPoint(At.X * size, At.Y * size), Scale * size);
}
