namespace Hexbanner;

/// <summary>
/// A bubble with its tip near a corner. The requested corner is a preference; the layout can choose another one.
/// </summary>
public class BattleTutorialMessageCorner : BattleTutorialMessage
{
    /// <summary>The tip is in the middle of its edge.</summary>
    public bool isCentered;

    /// <summary>The tip is at the lower edge, so the text is above its subject.</summary>
    public bool down { get; set; }

    /// <summary>The tip is at the right end, so the text extends to the left.</summary>
    public bool right { get; set; }

    protected override (bool isDown, int side) wish => (down, isCentered ? 0 : right ? 1 : -1);

    public BattleTutorialMessageCorner Turn(bool isDown, bool isRight)
    {
        down = isDown;
        right = isRight;
        return this;
    }
}
