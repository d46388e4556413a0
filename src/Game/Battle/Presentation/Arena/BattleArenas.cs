namespace Hexbanner;

/// <summary>The places where battles are fought: a picture, and what stands about there.</summary>
internal static class BattleArenas
{
    private static readonly string[] wood = ["rock1", "stump", "log", "rock2"];
    private static readonly string[] yard = ["barrel", "barricade", "rock2", "bonfire"];
    private static readonly string[] rock = ["rock1", "rock2", "rock1", "stake"];

    [Scene("battle")]
    private static void Battle() => Open("meadow", wood);

    [Scene("arena_1")]
    private static void Farm() => Open("farm", wood);

    [Scene("arena_2")]
    private static void Ruins() => Open("ruins", rock);

    [Scene("arena_3")]
    private static void Steppe() => Open("steppe", ["totem", "rock2", "stake", "rock1"]);

    [Scene("arena_4")]
    private static void Forest() => Open("forest", wood);

    [Scene("arena_5")]
    private static void Snow() => Open("snow", rock, isBright: true);

    [Scene("arena_6")]
    private static void Courtyard() => Open("courtyard", yard, isBright: true);

    [Scene("arena_7")]
    private static void Academy() => Open("academy", yard);

    [Scene("arena_8")]
    private static void Colosseum() => Open("colosseum", yard, isBright: true);

    [Scene("arena_raidboss")]
    private static void Throne() => Open("throne", ["tomb", "bonfire", "tomb", "rock2"]);

    [Scene("arena_team_duel")]
    private static void ElfGrove() => Open("elfgrove", wood);

    /// <summary>Makes the arena; the battle that waits for one begins in the next frame.</summary>
    /// <param name="isBright">The ground is so light that the tiles have dark lines.</param>
    internal static BattleSceneBuilder Open(string backdrop, string[] obstacles, bool isBright = false)
    {
        ContentLibrary.ShowCreatures();
        AddCamera();
        new GameObject("Backdrop").AddComponent<Backdrop>(
            it => it.picture = Resources.Load<Texture>("Backdrops/" + backdrop)).transform.position =
            new Vector3(0, 0, BattleArt.BackdropDepth);
        AddHeroSpot(PlayerLocation.Left, -458, 124);
        AddHeroSpot(PlayerLocation.Right, 458, 124);
        AddHeroSpot(PlayerLocation.LeftBottom, -458, -60);
        AddHeroSpot(PlayerLocation.RightBottom, 458, -60);
        return BattleArena.Build(
            Templates.Of(BattleScene.MakeSeen), Templates.Of(() => FieldTile.Build(isDark: isBright)));
    }

    private static void AddCamera() =>
        new GameObject("Camera").AddComponent<Camera>(it => (it.isMain, it.background) = (true, Color.black));

    private static void AddHeroSpot(PlayerLocation location, float x, float y)
    {
        var spot = new GameObject("Hero " + location).AddComponent<BattleHeroSpot>(it => it._location = location);
        spot.transform.position = new Vector3(x, y, 135);
    }
}
