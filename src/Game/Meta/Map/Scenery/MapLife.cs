using System.Text.Json;
using System.Text.Json.Serialization;

namespace Hexbanner;

/// <summary>Adds the animated parts of the map: smoke, windmills, flags, water, boats, birds and people.</summary>
internal sealed class MapLife
{
    /// <summary>Between the background and the roads.</summary>
    private const float GroundDepth = 150;

    /// <summary>In front of all characters.</summary>
    private const float AirDepth = 30;

    private const string Bundle = "MapLife";

    private static readonly JsonSerializerOptions options =
        new(JsonSerializerDefaults.Web) { Converters = { new PointConverter(), new JsonStringEnumConverter() } };

    /// <param name="name">The name of a sprite in the bundle "MapLife", or of a creature.</param>
    /// <param name="at">The position relative to the upper left corner of the map.</param>
    /// <param name="scale">The scale; negative values mirror the sprite.</param>
    /// <param name="way">The movement of the whole sprite.</param>
    private sealed record Thing(string name, Vector2 at, float scale, MapMotion way);

    private sealed record Stream(Vector2[] points, float width, bool falls);

    private sealed record Plan(Thing[] things, Thing[] people, Stream[] streams)
    {
        public const string Path = "Map/life";

        static Plan() => Resources.AddReader<Plan, Plan>(
            [".json"], static content => JsonSerializer.Deserialize<Plan>(content, options)!, static (_, plan) => plan);
    }

    /// <summary>Reads the file in the background.</summary>
    public static void Prefetch() => Resources.Prefetch<Plan>([Plan.Path]);

    public static void Add(Transform map, MapLayout layout)
    {
        if (Resources.Load<Plan>(Plan.Path) is not { } plan)
            return;
        var root = Kit.Group(map, "Life");
        foreach (var stream in plan.streams)
            Kit.Group(root, "stream", z: GroundDepth).gameObject.AddComponent<MapStream>(
                it =>
                {
                    it.points = stream.points;
                    it.width = stream.width;
                    it.falls = stream.falls;
                });
        foreach (var thing in plan.things)
            AddThing(root, thing);
        foreach (var person in plan.people)
            MapCreature.Add(Kit.Group(root, person.name, person.at.X, person.at.Y, GroundDepth), person.name, person.scale);
        Kit.Group(root, "clouds", z: AirDepth + 1).gameObject.AddComponent<MapClouds>(it => it.size = layout.size);
        foreach (var region in layout.regions)
            Kit.Group(root, region.name, region.left, z: AirDepth).gameObject.AddComponent<MapAir>(
                it => (it.size, it.air) = (new Vector2(region.width, layout.size.Y), MapAir.Of(region.name)));
        WorldMapSceneBuilder.PutOnMap(root);
    }

    private static void AddThing(Transform root, Thing thing)
    {
        var sprite = Kit.Sprite(root, thing.name, thing.at.X, thing.at.Y, 0, Bundle);
        sprite.transform.localPosition = new Vector3(thing.at, thing.way == MapMotion.Fly ? AirDepth + 2 : GroundDepth);
        sprite.transform.localScale = new Vector3(thing.scale, MathF.Abs(thing.scale), 1);
        if (sprite.spriteBundle != null && sprite.spriteBundle.FindAnimation(thing.name, out var loop) && loop.frameCount > 1)
            sprite.gameObject.AddComponent<CityMover>();
        if (thing.way != MapMotion.None)
            sprite.gameObject.AddComponent<MapMover>(it => it.way = thing.way);
    }
}
