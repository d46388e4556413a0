namespace Hexbanner;

/// <summary>How a tile can be used: a flag for each <see cref="MoveType"/> that can cross it, and one for stopping on it.</summary>
[Flags]
internal enum TileAccess : byte
{
    None = 0,
    Walking = 1 << MoveType.Walk,
    Flying = 1 << MoveType.Fly,
    Teleporting = 1 << MoveType.Teleport,
    HalfFlying = 1 << MoveType.HalfFly,
    Standing = 1 << 7,
}
