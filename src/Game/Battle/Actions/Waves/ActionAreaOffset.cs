namespace Hexbanner;

/// <summary>A tile of a pattern, as an offset from the target tile.</summary>
public sealed class ActionAreaOffset
{
    public int x;
    public int y;
}
