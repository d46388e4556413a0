namespace Hexbanner.Studio;

/// <summary>An animation or a character shown by the game in the city, with the position of its pivot.</summary>
public sealed record Mover(string Name, SKPoint At, float Scale)
{
    /// <summary>Converts from the coordinates of a model with this origin and size.</summary>
    public Mover Placed(SKPoint origin, float size) => new(Name, origin + new SKPoint(At.X * size, At.Y * size), Scale * size);
}
