/*
 * Draws a pulsing ring around an active node without the hero whose current event is
 * auto-activated and not passable. Add builds the ring and passes it to the component; EachFrame
 * then derives size and opacity from the clock alone, so there is no animation state to reset.
 */
namespace Hexbanner;

/// <summary>Rings of light around a node where the story goes on.</summary>
public sealed class NodeBeacon : Component
{
    private const float RingsPerSecond = 0.6f;
    private const float Smallest = 0.9f;
    private const float Largest = 1.7f;

    private Node node;
    private QvSprite ring;

    internal static void Add(Transform node)
    {
        var place = Kit.Group(node, "beacon", z: 0.5f);
        place.gameObject.AddComponent<QvOpacityController>();
        var ring = Kit.Picture(place, "spot_glow", 0, 0, 0, "Map");
        place.gameObject.AddComponent<NodeBeacon>(it => it.ring = ring);
    }

    protected override void WhenCreated() => node = gameObject.GetComponentInParent<Node>()!;

    protected override void EachFrame()
    {
        var isNext = node is { isActive: true, hasHero: false, currentEvent: { isAutoActivated: true, isPassable: false } }
            && node.map.view.isNodeVisible(node);
        // Runs from 0 to 1 in about 1.67 seconds; at 0.5 the ring has scale 1.3 and opacity 0.5.
        var phase = Time.now * RingsPerSecond % 1;
        ring.opacity = isNext ? 1 - phase : 0;
        if (isNext)
            ring.transform.localScale = new Vector3(new Vector2(Smallest + (Largest - Smallest) * phase), 1);
    }
}
