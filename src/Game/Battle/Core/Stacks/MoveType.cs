namespace Hexbanner;

/// <summary>How a creature gets across the field.</summary>
public enum MoveType
{
    Walk,
    Fly,
    Teleport,

    /// <summary>Flies too low to cross obstacles, but sets off no traps.</summary>
    HalfFly,
}
