namespace Hexbanner;

/// <summary>What touches: a finger on the screen, which also the left mouse button is, or something else that points.</summary>
public readonly record struct QvTouchId(bool IsTouch, int Id)
{
    public override int GetHashCode() => IsTouch ? Id : ~Id;

    public override string ToString() => (IsTouch ? "Touch: " : "Not Touch: ") + Id;
}
