using System.Text.Json;

namespace Hexbanner;

/// <summary>The arenas: background images and the decorations on them.</summary>
internal static class BattleArenas
{
    private static readonly string[] wood = ["rock1", "stump", "log", "rock2"];
    private static readonly string[] yard = ["barrel", "barricade", "rock2", "bonfire"];
    private static readonly string[] rock = ["rock1", "rock2", "rock1", "stake"];

    /// <summary>The background image of an arena's scene.</summary>
    public static string FindBackdrop(string scene)
    {
        const string Prefix = "arena_";
        using var names = JsonDocument.Parse(Resources.Load<string>("Backdrops/names")!);
        if (names.RootElement.GetProperty("names").TryGetProperty(scene, out var named))
            return named.GetString()!;
        return scene.StartsWith(Prefix, StringComparison.Ordinal) ? scene[Prefix.Length..] : "meadow";
    }

    [Scene("battle")]
    private static void Battle() => Open("meadow", wood, ParticleStyle.pollen);

    [Scene("arena_1")]
    private static void Farm() => Open("farm", wood, ParticleStyle.pollen);

    [Scene("arena_2")]
    private static void Ruins() => Open("ruins", rock, ParticleStyle.leaves);

    [Scene("arena_3")]
    private static void Steppe() => Open("steppe", ["stake", "rock2", "stump", "rock1"], ParticleStyle.sand);

    [Scene("arena_4")]
    private static void Forest() => Open("forest", wood, ParticleStyle.leaves);

    [Scene("arena_5")]
    private static void Snow() => Open("snow", rock, ParticleStyle.snow, isBright: true);

    [Scene("arena_6")]
    private static void Courtyard() => Open("courtyard", yard, ParticleStyle.leaves, isBright: true);

    [Scene("arena_7")]
    private static void Academy() => Open("academy", yard, ParticleStyle.sparks);

    [Scene("arena_8")]
    private static void Colosseum() => Open("colosseum", yard, ParticleStyle.sand, isBright: true);

    [Scene("arena_raidboss")]
    private static void Throne() => Open("throne", ["tomb", "bonfire", "tomb", "rock2"], ParticleStyle.embers);

    [Scene("arena_team_duel")]
    private static void ElfGrove() => Open("elfgrove", wood, ParticleStyle.petals);

    [Scene("arena_valley")]
    private static void Valley() => Open("valley", wood, ParticleStyle.pollen);

    [Scene("arena_grave")]
    private static void Grave() => Open("grave", ["tomb", "stump", "tomb", "rock2"], ParticleStyle.sparks);

    [Scene("arena_cave")]
    private static void Cave() => Open("cave", rock, ParticleStyle.sparks);

    [Scene("arena_dungeon")]
    private static void Dungeon() => Open("dungeon", yard, ParticleStyle.embers);

    [Scene("arena_icecave")]
    private static void IceCave() => Open("icecave", rock, ParticleStyle.snow, isBright: true);

    [Scene("arena_autumn")]
    private static void Autumn() => Open("autumn", wood, ParticleStyle.leaves);

    [Scene("arena_swamp")]
    private static void Swamp() => Open("swamp", wood, ParticleStyle.pollen);

    [Scene("arena_beach")]
    private static void Beach() => Open("beach", yard, ParticleStyle.sand, isBright: true);

    [Scene("arena_deck")]
    private static void Deck() => Open("deck", ["barrel", "barricade", "barrel", "barrel"]);

    [Scene("arena_lava")]
    private static void Lava() => Open("lava", rock, ParticleStyle.embers);

    [Scene("arena_desert")]
    private static void Desert() => Open("desert", rock, ParticleStyle.sand, isBright: true);

    /// <summary>Alternative positions of the obstacles; one set is chosen for each battle. None blocks the armies.</summary>
    private static readonly IntVector2[][] obstaclePlaces =
        [[new(5, 4), new(4, 2)], [new(5, 3)], [new(6, 5), new(3, 1), new(5, 3)], [new(4, 3), new(6, 3)]];

    /// <summary>Creates the arena. The prepared battle starts in the next frame.</summary>
    /// <param name="isBright">The ground is bright, so the tiles have dark lines.</param>
    internal static BattleSceneBuilder Open(string backdrop, string[] obstacles, ParticleStyle? air = null, bool isBright = false)
    {
        ContentLibrary.ShowCreatures();
        var arena = BattleArena.Build(
            Templates.Of(BattleScene.BuildWithHud), Templates.Of(() => FieldTile.Build(isDark: isBright)));
        var at = arena.transform;
        new GameObject("Camera", at).AddComponent<Camera>(it => (it.isMain, it.background) = (true, Color.black));
        Kit.Group(at, "Backdrop", z: BattleArt.BackdropDepth).gameObject.AddComponent<Backdrop>(
            it => it.texture = Resources.Load<Texture>("Backdrops/" + backdrop));
        if (air is not null)
            AmbientParticles.Add(at, air);
        AddHeroSpot(at, PlayerLocation.Left, -458, 124);
        AddHeroSpot(at, PlayerLocation.Right, 458, 124);
        AddHeroSpot(at, PlayerLocation.LeftBottom, -458, -60);
        AddHeroSpot(at, PlayerLocation.RightBottom, 458, -60);
        BattleArena.AddTeamPlaces(arena);
        if (obstacles.Length > 0)
            AddObstacles(arena.gameObject, obstacles);
        return arena;
    }

    internal static void AddObstacles(GameObject arena, string[] sprites)
    {
        var all = Kit.Group(arena.transform, "Obstacles");
        all.gameObject.AddComponent<FieldPlaceables>();
        var next = 0;
        foreach (var places in obstaclePlaces)
        {
            var set = Kit.Group(all, "Set");
            set.gameObject.AddComponent<DuelArenaObstacles>();
            foreach (var place in places)
            {
                var obstacle = new GameObject("Obstacle", set).AddComponent<Obstacle>();
                obstacle.transform.position = Field.current.GetPositionAtIndex(place);
                PlaceableVisuals.AddSprite(obstacle.transform, sprites[next++ % sprites.Length]);
            }
        }
        arena.AddComponent<ActivateRandomObstacles>();
    }

    private static void AddHeroSpot(Transform arena, PlayerLocation location, float x, float y) =>
        Kit.Group(arena, "Hero " + location, x, y, 135).gameObject.AddComponent<BattleHeroSpot>(
            it => it._location = location);
}
