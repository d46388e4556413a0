namespace Hexbanner;

/// <summary>A creature or a hero on a node. It moves aside when the player's hero arrives.</summary>
public sealed class MapFigure : Component
{
    /// <summary>The distance in world units, and the speed as a fraction of the remaining distance per second.</summary>
    private const float Side = 44;
    private const float Speed = 8;

    private Node node;

    internal static void Add(NodeEvent met, float scale)
    {
        var place = Kit.Group(met.transform, "figure");
        place.gameObject.AddComponent<QvOpacityController>();
        // Mirrored, so that enemies look at the hero.
        MapCreature.Add(place, met.leader.IfEmpty(met.figure), -scale);
        place.gameObject.AddComponent<MapFigure>();
    }

    protected override void WhenCreated() => node = gameObject.GetComponentInParent<Node>()!;

    protected override void EachFrame()
    {
        var place = transform.localPosition;
        var way = (node.hasHero ? Side : 0) - place.X;
        if (way == 0)
            return;
        var step = Math.Abs(way) < 0.1f ? way : way * Math.Min(1, Speed * Time.delta);
        transform.localPosition = place with { X = place.X + step };
    }
}
