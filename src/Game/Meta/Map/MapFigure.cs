namespace Hexbanner;

/// <summary>A creature that waits on a node. It makes room for the hero, and rests while nobody can see it.</summary>
public sealed class MapFigure : Component
{
    /// <summary>How far it steps aside, and how fast: part of the way a second.</summary>
    private const float Side = 44;
    private const float Haste = 8;

    private ClipController player;
    private Node node;

    internal static void Add(NodeEvent met, float scale)
    {
        var place = Kit.Group(met.transform, "figure");
        var opacity = place.gameObject.AddComponent<QvOpacityController>();
        var player = Kit.Clip(place, 0, 0, scale);
        // Enemies look the hero in the face.
        player.transform.localScale *= new Vector3(-1, 1, 1);
        place.gameObject.AddComponent<MapFigure>(it => it.player = player);
        place.gameObject.AddComponent<WorldMapUnitRare>(it =>
            (it.player, it.idle, it.rare, it.opacityController) = (player,
                ClipAsset.Load($"Figures/{met.figure}/e_unit_idle"), ClipAsset.Load($"Figures/{met.figure}/e_unit_rare"), opacity));
    }

    protected override void WhenCreated() => node = gameObject.GetComponentInParent<Node>()!;

    protected override void EachFrame()
    {
        var isSeen = node.isActive && node.map.view.isNodeVisible(node);
        player.enabled = isSeen;
        player.clip!.enabled = isSeen;
        if (!isSeen)
            return;
        var place = transform.localPosition;
        var way = (node.hasHero ? Side : 0) - place.X;
        if (way != 0)
            transform.localPosition = place with { X = Math.Abs(way) < 0.1f ? place.X + way : place.X + way * Math.Min(1, Haste * Time.delta) };
    }
}
