namespace Hexbanner;

/// <summary>A bubble with its tip at a corner; at the upper left one at first. Where there is no room, it gives way.</summary>
public class BattleTutorialMessageCorner : BattleTutorialMessage
{
    /// <summary>The tip stays in the middle of its edge.</summary>
    public bool isCentered;

    /// <summary>The tip is at the lower edge: the text lies above what it is about.</summary>
    public bool down { get; set; }

    /// <summary>The tip is at the right end: the text reaches to the left.</summary>
    public bool right { get; set; }

    protected override (bool isDown, int side) wish => (down, isCentered ? 0 : right ? 1 : -1);

    public BattleTutorialMessageCorner Turn(bool isDown, bool isRight)
    {
        down = isDown;
        right = isRight;
        return this;
    }
}
