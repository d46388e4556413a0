namespace Hexbanner;

/// <summary>Shows the name of a region when the player enters it, but not when he returns from a battle or the city.</summary>
public sealed class RegionTitle : Component
{
    private const float ShownSeconds = 2.6f;
    private const float FadeSeconds = 0.5f;

    public WorldMap map;
    public QvTextMesh label;
    public QvOpacityController opacityController;

    /// <summary>Ordered from left to right.</summary>
    internal MapRegion[] regions = [];

    /// <summary>The last region whose name was shown. Static, because the map is destroyed during battles.</summary>
    private static string? s_named;

    private float time = ShownSeconds + FadeSeconds;

    static RegionTitle() => World.onReset += () => s_named = null;

    internal static void Add(Transform screen, WorldMap map, MapRegion[] regions)
    {
        var place = Kit.Corner(screen, "region", 0, 268, QvAnchorHorizontal.None, QvAnchorVertical.Top);
        var node = Kit.Node(place);
        node.startOpacity = 0;
        var label = Kit.Ribbon(place, "", 0, 0, 32);
        place.gameObject.AddComponent<RegionTitle>(it =>
        {
            it.map = map;
            it.label = label;
            it.opacityController = node;
            it.regions = regions;
        });
    }

    protected override void EachFrame()
    {
        // Don't start while a popup or a dialogue would distract from it.
        if (map.mapViewEnabled && PopupBase.popupsCount == 0)
            NameNewRegion();
        time += Time.delta;
        opacityController.opacity = Math.Min(time, FadeSeconds + ShownSeconds - time) / FadeSeconds;
    }

    private void NameNewRegion()
    {
        var x = map.view.worldCamera.transform.position.X;
        MapRegion? region = null;
        foreach (var candidate in regions)
            if (candidate.left <= x)
                region = candidate;
        if (region is null || region.name == s_named)
            return;
        s_named = region.name;
        time = 0;
        label.text = Localization.GetMessage($"WorldMap.Region.{region.name}");
    }

    [TextKeys]
    private static IEnumerable<string> TextKeys() => MapLayout.Load("map").regions.Select(region => $"WorldMap.Region.{region.name}");
}
