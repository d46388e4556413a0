/*
 * Pulses a ring around a visible node that IsNext accepts. Add builds the ring below the node and
 * passes both to the component, which EachFrame uses without a null check. Size and opacity come
 * from the clock, so beacons with the same settings pulse in step.
 */
namespace Hexbanner;

/// <summary>Animated rings around a node where the story continues.</summary>
public sealed class NodeBeacon : Component
{
    private const float RingsPerSecond = 0.6f;
    private const float Smallest = 0.9f;
    private const float Largest = 1.7f;

    private Node node;
    private QvSprite ring;

    internal static void Add(Node node)
    {
        var place = Kit.Group(node.transform, "beacon", z: 0.5f);
        place.gameObject.AddComponent<QvOpacityController>();
        var ring = Kit.Sprite(place, "spot_glow", 0, 0, 0, "Map");
        WorldMapSceneBuilder.PutOnMap(place);
        place.gameObject.AddComponent<NodeBeacon>(it => (it.node, it.ring) = (node, ring));
    }

    /// <summary>Whether the node has an event that starts when the hero arrives.</summary>
    public static bool IsNext(Node node) =>
        node is { isActive: true, hasHero: false, currentEvent: { isAutoActivated: true, isPassable: false } };

    protected override void EachFrame()
    {
        // IsNext goes first, so the view is asked only about nodes that qualify.
        var isShining = IsNext(node) && node.map.view.isNodeVisible(node);
        // One ring takes about 1.67 seconds: at phase 0.25 it has scale 1.1 and opacity 0.75, and
        // it has almost faded out when the phase jumps back to 0.
        var phase = Time.now * RingsPerSecond % 1;
        ring.opacity = isShining ? 1 - phase : 0;
        if (isShining)
            ring.transform.localScale = new Vector3(new Vector2(Smallest + (Largest - Smallest) * phase), 1);
    }
}
