namespace Hexbanner;

/// <summary>A creature on the map: it breathes, does something else now and then, and rests while nobody can see it.</summary>
public sealed class MapCreature : Component
{
    private ClipController player;

    /// <param name="place">Where it stands. It fades with the node of the opacity tree on this object.</param>
    /// <param name="kind">A figure of the studio.</param>
    /// <param name="scale">A negative one mirrors it.</param>
    internal static void Add(Transform place, string kind, float scale)
    {
        var player = Kit.Clip(place, 0, 0, MathF.Abs(scale));
        player.transform.localScale = new Vector3(scale, MathF.Abs(scale), 1);
        place.gameObject.AddComponent<MapCreature>(it => it.player = player);
        place.gameObject.AddComponent<WorldMapUnitRare>(it => (it.player, it.idle, it.rare, it.opacityController) = (
            player, ClipAsset.Load($"Figures/{kind}/e_unit_idle"), ClipAsset.Load($"Figures/{kind}/e_unit_rare"),
            place.gameObject.GetComponent<QvOpacityController>()));
    }

    protected override void EachFrame()
    {
        var isSeen = WorldMap.current is { } map && map.view.IsVisible(transform.position.X);
        player.enabled = isSeen;
        player.clip!.enabled = isSeen;
    }
}
