namespace Hexbanner;

/// <summary>A bubble with a bouncing arrow at the place that the player has to click.</summary>
public sealed class BattleTutorialMessageArrow : BattleTutorialMessageCorner
{
    public QvSprite arrow;
    public PositionPulse arrowPulse;

    /// <summary>Highlights the tile, because the click has to hit the tile and not the creature's sprite.</summary>
    public QvSprite mark;

    public bool arrowEnabled
    {
        get => arrow.opacity > 0;
        set => arrow.opacity = value ? 1 : 0;
    }

    /// <summary>An arrow above a creature's head would cover the stack behind it, and point at no part of the tile.</summary>
    protected override float CostOf(Vector2 direction) => direction.Y > 0 && subject == Stack ? 10000 : 0;

    protected override void WhenStarted()
    {
        base.WhenStarted();
        mark.transform.position = transform.position with { Z = BattleArt.FieldDepth - 1 };
        mark.opacity = subject == Button ? 0 : 1;
    }
}
