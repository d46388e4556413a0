namespace Hexbanner;

// Uses the time that the player spends in the lobby.
public sealed partial class LobbyScreen
{
    /// <summary>
    /// Compiles the code of city and map and reads their many small files, on other threads. This halves the work of the main thread
    /// when the player enters them.
    /// </summary>
    private static void PrepareCityAndMap()
    {
        // Without a window a delay doesn't matter.
        if (App.isHeadless)
            return;
        MethodCompiler.Compile(
            typeof(MetagameScreen), typeof(TopBars), typeof(Loader), typeof(Kit), typeof(ButtonHints), typeof(RaidbossNotificator),
            typeof(CityScenery), typeof(Offers), typeof(OfferBar), typeof(OfferBarSlot),
            typeof(WorldMapSceneBuilder), typeof(WorldMapView), typeof(WorldMapHero), typeof(MapLife), typeof(Node), typeof(NodeEvent),
            typeof(NodeScript), typeof(Road));
        Loader.PrefetchPictures();
        CityPlan.Prefetch();
        MapLife.Prefetch();
        Figure.PrefetchAll();
        Resources.Prefetch<QvSpriteAtlas>(QvSpriteBundle.Load(BattleArt.Effects)!.atlasNames.Select(QvSpriteAtlas.PathOf));
    }
}
