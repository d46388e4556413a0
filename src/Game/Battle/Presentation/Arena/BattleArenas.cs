/*
 * Builds the scenes of the arenas. Each method with a Scene attribute only passes its image,
 * obstacle sprites and options to Open, which does the work for all of them. Open builds the field
 * first, then adds the camera, background, particles, places for heroes and teams, and finally the
 * obstacles, whose positions are read from Field.current. FindBackdrop is separate: it tells the
 * image name for a scene without building anything.
 */
using System.Text.Json;

namespace Hexbanner;

/// <summary>The arenas: background images and the decorations on them.</summary>
internal static class BattleArenas
{
    private static readonly string[] wood = ["rock1", "stump", "log", "rock2"];
    private static readonly string[] yard = ["barrel", "barricade", "rock2", "bonfire"];
    /// <summary>
    /// A name listed twice is used twice as often: rock1 gets four of the eight obstacles that
    /// AddObstacles creates from obstaclePlaces.
    /// </summary>
    private static readonly string[] rock = ["rock1", "rock2", "rock1", "stake"];

    /// <summary>The background image of an arena's scene.</summary>
    public static string FindBackdrop(string scene)
    {
        const string Prefix = "arena_";
        // The document can be disposed on return, because GetString creates a string of its own. A
        // missing "names" property throws, while a scene missing within it goes on to the fallback
        // below.
        using var names = JsonDocument.Parse(Resources.Load<string>("Backdrops/names")!);
        if (names.RootElement.GetProperty("names").TryGetProperty(scene, out var named))
            return named.GetString()!;
        // Without an entry, "arena_lava" gives "lava" and "battle" gives "meadow". "arena_1" would
        // give "1", so an arena whose image is named differently from its scene depends on an
        // entry in the list.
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

    /// <summary>
    /// With these finds the purse holds 60 gold, and the damage of each covered pit ranges from 110
    /// to 190.
    /// </summary>
    [Scene("arena_grave")]
    private static void Grave() => Open("grave", ["tomb", "stump", "tomb", "rock2"], ParticleStyle.sparks, finds: new(60, 110, 190));

    [Scene("arena_cave")]
    private static void Cave() => Open("cave", rock, ParticleStyle.sparks);

    [Scene("arena_dungeon")]
    private static void Dungeon() => Open("dungeon", yard, ParticleStyle.embers);

    [Scene("arena_icecave")]
    private static void IceCave() => Open("icecave", rock, ParticleStyle.snow, isBright: true);

    [Scene("arena_autumn")]
    private static void Autumn() => Open("autumn", wood, ParticleStyle.leaves, finds: new(120, 260, 440));

    [Scene("arena_swamp")]
    private static void Swamp() => Open("swamp", wood, ParticleStyle.pollen, finds: new(150, 300, 500));

    [Scene("arena_beach")]
    private static void Beach() => Open("beach", yard, ParticleStyle.sand, isBright: true, finds: new(200, 375, 625));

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
    /// <param name="finds">Adds a set of obstacles with a purse and covered pits.</param>
    internal static BattleSceneBuilder Open(
        string backdrop, string[] obstacles, ParticleStyle? air = null, bool isBright = false, Finds? finds = null)
    {
        ContentLibrary.ShowCreatures();
        // The tile template is made by a lambda because it depends on this arena: a bright ground
        // asks for dark lines.
        var arena = BattleArena.Build(
            Templates.Of(BattleScene.BuildWithHud), Templates.Of(() => FieldTile.Build(isDark: isBright)));
        var at = arena.transform;
        new GameObject("Camera", at).AddComponent<Camera>(it => (it.isMain, it.background) = (true, Color.black));
        Kit.Group(at, "Backdrop", z: BattleArt.BackdropDepth).gameObject.AddComponent<Backdrop>(
            it => it.texture = Resources.Load<Texture>("Backdrops/" + backdrop));
        if (air is not null)
            AmbientParticles.Add(at, air);
        // The two sides mirror each other: equal heights, and x with the opposite sign. A change
        // to one side needs the same change on the other.
        AddHeroSpot(at, PlayerLocation.Left, -458, 124);
        AddHeroSpot(at, PlayerLocation.Right, 458, 124);
        AddHeroSpot(at, PlayerLocation.LeftBottom, -458, -60);
        AddHeroSpot(at, PlayerLocation.RightBottom, 458, -60);
        BattleArena.AddTeamPlaces(arena);
        // AddObstacles takes an index modulo the number of sprites, so an empty list would make it
        // divide by zero.
        if (obstacles.Length > 0)
            AddObstacles(arena.gameObject, obstacles, finds);
        return arena;
    }

    /// <summary>
    /// Needs at least one sprite and a current field. It creates all the alternative sets, not only
    /// the one that will be used, so they occupy some of the same tiles.
    /// </summary>
    internal static void AddObstacles(GameObject arena, string[] sprites, Finds? finds = null)
    {
        var all = Kit.Group(arena.transform, "Obstacles");
        all.gameObject.AddComponent<FieldPlaceables>();
        // The counter runs on from set to set, so that the sets begin with different sprites. With
        // wood, the first set gets rock1 and stump, the second log, the third rock2, rock1 and
        // stump, and the fourth log and rock2.
        var next = 0;
        foreach (var places in obstaclePlaces)
        {
            var set = Kit.Group(all, "Set");
            set.gameObject.AddComponent<DuelArenaObstacles>();
            foreach (var place in places)
                AddObstacle(set, place, sprites[next++ % sprites.Length]);
        }
        // Eight obstacles were made before this, so with four sprites the count is back at the
        // first one: the finds of the grave get a tomb.
        if (finds is { } found)
            AddFinds(all, found, sprites[next % sprites.Length]);
        // Added last, when every set already exists below the group.
        arena.AddComponent<ActivateRandomObstacles>();
    }

    /// <summary>
    /// The sprite is passed on by name because obstacles look different in each arena; the purse
    /// and the pits get their visuals from AddTo without a name.
    /// </summary>
    private static void AddObstacle(Transform set, IntVector2 place, string sprite) =>
        PlaceableVisuals.AddSprite(Add<Obstacle>(set, "Obstacle", place).transform, sprite);

    /// <summary>
    /// Duels and other live battles keep their fields: they only choose among the marked sets and leave the others as they are,
    /// so this one isn't marked and begins inactive.
    /// </summary>
    private static void AddFinds(Transform all, Finds finds, string obstacle)
    {
        var set = Kit.Group(all, "Finds");
        // Switched off before anything is put into it, so its contents are never created within an
        // active set.
        set.gameObject.SetActive(false);
        AddObstacle(set, new(5, 3), obstacle);
        // The first set has an obstacle on this same tile, and another on a pit's tile (4, 2), so
        // the finds must not be active together with it.
        var purse = Add<Loot>(set, "LostPurse", new(5, 4));
        purse.rewards = [new BattleReward { gold = finds.gold }];
        PlaceableVisuals.AddTo(purse);
        foreach (var place in (IntVector2[])[new(4, 2), new(5, 2)])
        {
            var pit = Add<JungleTrap>(set, "CoveredPit", place);
            pit.damage = new ActionDamage { minValue = finds.minDamage, maxValue = finds.maxDamage };
            PlaceableVisuals.AddTo(pit);
        }
    }

    /// <summary>
    /// Only the world position links the new object to its tile; the index itself isn't stored
    /// here. The field must therefore exist before this is called.
    /// </summary>
    private static T Add<T>(Transform set, string name, IntVector2 place) where T : Placeable, new()
    {
        var made = new GameObject(name, set).AddComponent<T>();
        made.transform.position = Field.current.GetPositionAtIndex(place);
        return made;
    }

    /// <summary>
    /// The depth of 135 puts heroes in front of the tiles, which are at 145.
    /// </summary>
    private static void AddHeroSpot(Transform arena, PlayerLocation location, float x, float y) =>
        Kit.Group(arena, "Hero " + location, x, y, 135).gameObject.AddComponent<BattleHeroSpot>(
            it => it._location = location);
}

/// <summary>What stacks can find on an arena's field: the gold in a purse, and the damage of the traps in covered pits.</summary>
internal readonly record struct Finds(int gold, int minDamage, int maxDamage);
