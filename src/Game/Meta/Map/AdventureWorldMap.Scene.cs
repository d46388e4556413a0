/*
 * Builds the "adventure" scene from the layout "map" and lays a fixed screen over it with the top
 * bars, the region title, the city and clan corners and the hints. Open passes the builder a
 * callback that adds the map's script component and then calls AddScreen. AddScreen reads the
 * regions through the map's builder, so it needs a map that already has its builder and layout.
 */
namespace Hexbanner;

public sealed partial class AdventureWorldMap
{
    private const float CityButtonSize = 88;

    [Scene("adventure")]
    private static void Open()
    {
        ContentLibrary.ShowCreatures();
        WorldMapSceneBuilder.Build<AdventureWorldMap>(MapLayout.Load("map"), map =>
        {
            map.script = map.gameObject.AddComponent<AdventureWorldMapScript>();
            AddScreen(map);
        });
    }

    /// <summary>Adds the HUD, which doesn't scroll with the map.</summary>
    private static void AddScreen(AdventureWorldMap map)
    {
        var screen = Kit.Group(map.transform, "Screen", z: 60);
        screen.gameObject.AddComponent<ScreenButtons>();
        map.topBars = Instantiate(Templates.Load<TopBars>("Ui/TopBars")!, screen);
        RegionTitle.Add(screen, map, map.builder.layout.regions);
        var corner = Kit.Corner(screen, "city", -452, -322, QvAnchorHorizontal.Left, QvAnchorVertical.Bottom);
        var city = Kit.PictureButton(corner, "round_blue", 0, 0, CityButtonSize * 1.4f);
        Kit.Sprite(city.transform, "icon_city", 0, 3, CityButtonSize * 0.76f, "Map");
        RaidbossNotificator.Add(Kit.Corner(screen, "clan", -352, -322, QvAnchorHorizontal.Left, QvAnchorVertical.Bottom), CityButtonSize);
        NodeHints.Add(screen, map);
        ButtonHints.Add(screen).Explain(
            city, () => new Hint(Localization.GetMessage("WorldMap.City.Title"), Localization.GetMessage("WorldMap.City.Text")));
        // AdventureHud sets the button's tap handler in WhenCreated, so the button is handed over
        // in the initializer and not afterwards.
        map.gameObject.AddComponent<AdventureHud>(hud => hud.cityButton = city);
        map.fakeButton = Kit.Group(map.transform, "back").gameObject.AddComponent<QvButton>(it => it.TriggerOnCancel = true);
    }
}
