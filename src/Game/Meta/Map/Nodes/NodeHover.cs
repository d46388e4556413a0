namespace Hexbanner;

/// <summary>Enlarges a node's spot while the mouse is over it.</summary>
public sealed class NodeHover : Component
{
    private const float Growth = 0.14f;

    /// <summary>The speed as a fraction of the remaining change per second.</summary>
    private const float Speed = 14;

    public Node node;

    private QvSprite spot;
    private float grown;

    protected override void WhenCreated() => spot = GetComponent<QvSprite>()!;

    protected override void EachFrame()
    {
        var wanted = IsPointedAt(node) ? Growth : 0;
        if (grown == wanted)
            return;
        grown = Math.Abs(wanted - grown) < 0.002f ? wanted : grown + (wanted - grown) * Math.Min(1, Speed * Time.delta);
        spot.scale = new Vector2(1 + grown);
    }

    /// <summary>Whether the mouse is over an enabled node that can be clicked.</summary>
    internal static bool IsPointedAt(Node node) => node is { isActive: true, map.mapControlsEnabled: true, button: { } button }
        && button.TouchLayer.Hover is { } mouse && button.CheckPosition(mouse.Position);
}
