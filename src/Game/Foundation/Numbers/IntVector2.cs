/*
 * Adds, subtracts, scales and compares pairs of whole numbers, each operation returning a new
 * value. Both Equals methods and != rely on ==, so a change to what counts as equal belongs there
 * and must be matched in GetHashCode.
 */
namespace Hexbanner;

/// <summary>A position or an offset on the grid of the battle field.</summary>
public readonly struct IntVector2(int x, int y) : IEquatable<IntVector2>
{
    public static readonly IntVector2 zero = new(0, 0);

    private static readonly IEqualityComparer<IntVector2> _equalityComparer = EqualityComparer<IntVector2>.Default;

    public readonly int x = x;
    public readonly int y = y;

    public static IEqualityComparer<IntVector2> equalityComparer => _equalityComparer;

    public static IntVector2 operator +(IntVector2 a, IntVector2 b) => new(a.x + b.x, a.y + b.y);
    public static IntVector2 operator -(IntVector2 a, IntVector2 b) => new(a.x - b.x, a.y - b.y);
    public static IntVector2 operator *(int a, IntVector2 v) => new(a * v.x, a * v.y);
    public static bool operator ==(IntVector2 a, IntVector2 b) => a.x == b.x && a.y == b.y;
    public static bool operator !=(IntVector2 a, IntVector2 b) => !(a == b);

    public override bool Equals(object? other) => other is IntVector2 vector && this == vector;

    /// <summary>
    /// Equal vectors get equal hashes, but different ones may share one: (1, 2) and (2, 1) both
    /// give 3.
    /// </summary>
    public override int GetHashCode() => x ^ y;

    public override string ToString() => $"({x}, {y})";

    public bool Equals(IntVector2 other) => this == other;
}
