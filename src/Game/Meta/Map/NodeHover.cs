namespace Hexbanner;

/// <summary>A node grows a little under the mouse when the hero can go there.</summary>
public sealed class NodeHover : Component
{
    private const float Growth = 0.14f;

    /// <summary>Part of the way in a second.</summary>
    private const float Haste = 14;

    public Node node;

    private QvSprite spot;
    private float grown;

    protected override void WhenCreated() => spot = GetComponent<QvSprite>()!;

    protected override void EachFrame()
    {
        var wanted = IsPointedAt(node) ? Growth : 0;
        if (grown == wanted)
            return;
        grown = Math.Abs(wanted - grown) < 0.002f ? wanted : grown + (wanted - grown) * Math.Min(1, Haste * Time.delta);
        spot.scale = new Vector2(1 + grown);
    }

    /// <summary>The mouse rests on an open node, and the player can click on it.</summary>
    internal static bool IsPointedAt(Node node) => node is { isActive: true, map.mapControlsEnabled: true, button: { } button }
        && button.TouchLayer.Hover is { } mouse && button.CheckPosition(mouse.Position);
}
