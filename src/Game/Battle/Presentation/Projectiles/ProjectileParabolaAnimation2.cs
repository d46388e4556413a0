namespace Hexbanner;

/// <summary>Flies in an arc between two points, independent of a battlefield.</summary>
public sealed class ProjectileParabolaAnimation2 : ArcFlight
{
    public Vector3 startPosition;
    public Vector3 endPosition;

    protected override bool isToTheLeft => endPosition.X < startPosition.X;

    protected override (Vector3 Start, Vector3 End) FindPath() => (startPosition, endPosition);
}
