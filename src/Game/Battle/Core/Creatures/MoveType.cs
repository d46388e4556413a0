namespace Hexbanner;

/// <summary>How a creature moves across the field.</summary>
public enum MoveType
{
    Walk,
    Fly,
    Teleport,

    /// <summary>Can't fly over obstacles, but triggers no traps.</summary>
    HalfFly,
}
