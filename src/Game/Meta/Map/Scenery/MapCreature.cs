namespace Hexbanner;

/// <summary>An animated creature on the map. Its animation is paused while it is outside the screen.</summary>
public sealed class MapCreature : Component
{
    private ClipController player;
    private ClipAsset? rare;

    /// <param name="place">The parent object. The creature uses the opacity controller of this object.</param>
    /// <param name="kind">The name of the creature's clips.</param>
    /// <param name="scale">The scale; negative values mirror the creature.</param>
    internal static void Add(Transform place, string kind, float scale)
    {
        var player = Kit.Clip(place, 0, 0, MathF.Abs(scale));
        player.transform.localScale = new Vector3(scale, MathF.Abs(scale), 1);
        var rare = ClipAsset.Load($"Figures/{kind}/e_unit_rare");
        place.gameObject.AddComponent<MapCreature>(it => (it.player, it.rare) = (player, rare));
        place.gameObject.AddComponent<WorldMapUnitRare>(it => (it.player, it.idle, it.rare, it.opacityController) = (
            player, ClipAsset.Load($"Figures/{kind}/e_unit_idle"), rare, place.gameObject.GetComponent<QvOpacityController>()));
    }

    protected override void EachFrame()
    {
        var isSeen = WorldMap.current is { } map && map.view.IsVisible(transform.position.X);
        player.enabled = isSeen;
        player.clip!.enabled = isSeen;
        if (isSeen)
            rare?.Prepare();
    }
}
