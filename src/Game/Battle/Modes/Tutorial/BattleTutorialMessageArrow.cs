namespace Hexbanner;

/// <summary>Its tip is an arrow that hops: the player is to tap there.</summary>
public sealed class BattleTutorialMessageArrow : BattleTutorialMessageCorner
{
    public QvSprite arrow;
    public PositionPulse arrowPulse;

    /// <summary>Pulses on the ground, for it is the tile that takes the tap, and not the figure on it.</summary>
    public QvSprite mark;

    public bool arrowEnabled
    {
        get => arrow.opacity > 0;
        set => arrow.opacity = value ? 1 : 0;
    }

    /// <summary>Above a head the arrow would lie on whoever stands behind, and touch no part of the tile.</summary>
    protected override float CostOf(Vector2 direction) => direction.Y > 0 && subject == Stack ? 10000 : 0;

    protected override void WhenStarted()
    {
        base.WhenStarted();
        mark.transform.position = transform.position with { Z = BattleArt.FieldDepth - 1 };
        mark.opacity = subject == Button ? 0 : 1;
    }
}
