namespace Hexbanner;

/// <summary>Identifies a pointer: a finger (or the left mouse button), or another pointing device.</summary>
public readonly record struct QvTouchId(bool IsTouch, int Id)
{
    public override int GetHashCode() => IsTouch ? Id : ~Id;

    public override string ToString() => (IsTouch ? "Touch: " : "Not Touch: ") + Id;
}
