namespace Hexbanner;

/// <summary>Creates the scene of a map from its layout.</summary>
public sealed class WorldMapSceneBuilder : Component
{
    /// <summary>The render layer of the map's camera.</summary>
    public const int MapLayer = 8;

    private const float LandDepth = 200;
    private const float FigureScale = 0.44f;
    private const float HeroScale = 0.47f;

    /// <summary>Events are drawn in front of the hero by this distance, so that nobody is hidden behind him.</summary>
    private const float HeroDistance = 0.02f;

    public ScriptTrigger[] triggers = [];

    // Seconds between two special animations of a creature on the map, and their speed.
    public float minRareTime;
    public float maxRareTime;
    public float rarePlaySpeed = 1;

    internal MapLayout layout { get; private set; }

    private readonly Dictionary<string, Node> nodes = [];
    private WorldMapView view;

    /// <summary>Creates the map in an empty scene.</summary>
    /// <param name="layout">The layout of the map.</param>
    /// <param name="finish">Adds objects that aren't part of the layout, before the scene is activated.</param>
    internal static T Build<T>(MapLayout layout, Action<T> finish) where T : WorldMap, new()
    {
        var map = Prepare<T>(layout);
        finish(map);
        map.gameObject.SetActive(true);
        return map;
    }

    /// <summary>Creates the map with inactive objects, so that no component starts before all of them exist.</summary>
    internal static T Prepare<T>(MapLayout layout) where T : WorldMap, new()
    {
        var root = new GameObject("Map");
        root.SetActive(false);
        return root.AddComponent<WorldMapSceneBuilder>().AddMap<T>(layout);
    }

    /// <summary>Moves an object and its children to the map's render layer.</summary>
    public static void PutOnMap(Transform shown)
    {
        shown.gameObject.layer = MapLayer;
        for (var i = 0; i < shown.childCount; i++)
            PutOnMap(shown.GetChild(i));
    }

    private T AddMap<T>(MapLayout read) where T : WorldMap, new()
    {
        layout = read;
        triggers = layout.triggers;
        minRareTime = layout.minRareTime;
        maxRareTime = layout.maxRareTime;
        var land = Kit.Group(transform, "Land", z: LandDepth).gameObject.AddComponent<MapLand>(it => it.height = layout.size.Y);
        StartLoadingTextures(land);
        AddView();
        MapLife.Add(transform, layout);
        var container = Kit.Group(transform, "Nodes");
        foreach (var node in layout.nodes)
            AddNode(container, node);
        foreach (var node in layout.nodes)
            AddContent(node);
        foreach (var road in layout.roads)
            AddRoad(road);
        foreach (var landmark in layout.landmarks.Where(landmark => landmark.harbour != ""))
            MapIsland.Add(container, landmark, nodes[landmark.harbour]);
        var hero = AddHero();
        var map = gameObject.AddComponent<T>(it =>
        {
            it.builder = this;
            it.view = view;
            it.land = land;
            it.hero = hero;
            it.nodesContainer = container.gameObject;
            it.objsBundle = QvSpriteBundle.Load("WorldMapObjs1");
            // Keeps the dots from being hidden under the spots.
            it.roadDotPadding = 36;
            it.roadDotPrototype = Templates.Load<RoadDots>("Map/RoadDots");
            it.moveTargetPrototype = Templates.Load("Map/MoveTarget");
        });
        PutOnMap(land.transform);
        PutOnMap(container);
        PutOnMap(hero.transform);
        return map;
    }

    /// <summary>Starts loading the textures first, because that takes the longest. The others are requested later.</summary>
    private void StartLoadingTextures(MapLand land)
    {
        var heroNode = Player.current.worldMapData.String("heroNode");
        var hero = Array.Find(layout.nodes, node => node.name == heroNode) ?? Array.Find(layout.nodes, node => node.isStartNode);
        var x = hero?.position.X ?? 0;
        // The map waits for all of these, but not for the distant parts of the background.
        foreach (var bundle in (string[])["Map", "MapIcons", "MapLife"])
            QvSpriteBundle.Load(bundle)?.Preload();
        land.Open(x + layout.nodeVisibleRadius, x);
    }

    private void AddView()
    {
        var camera = Kit.Group(transform, "MapCamera", z: -100).gameObject.AddComponent<Camera>(
            it =>
            {
                it.isMain = true;
                it.cullingMask = 1 << MapLayer;
                it.background = Color.black;
            });
        Kit.Group(transform, "ScreenCamera", z: -100).gameObject.AddComponent<Camera>(
            it => (it.depth, it.cullingMask) = (1, ~(1 << MapLayer)));
        view = Kit.Group(transform, "View").gameObject.AddComponent<WorldMapView>(
            it =>
            {
                it.worldCamera = camera;
                it.size = layout.size;
                it.nodeVisibleRadius = layout.nodeVisibleRadius;
            });
    }

    private void AddNode(Transform container, MapNode read)
    {
        var place = Kit.Group(container, read.name, read.position.X, read.position.Y);
        place.gameObject.AddComponent<QvSprite>(it => (it.spriteBundle, it.startSprite) = (QvSpriteBundle.Load("Map"), "spot_common"));
        place.gameObject.AddComponent<QvButton>(it => it.TouchArea = new Rect(-52, -34, 104, 100));
        var node = place.gameObject.AddComponent<StoryNode>(it => (it.startEnabled, it.isStartNode) = (read.startEnabled, read.isStartNode));
        nodes[read.name] = node;
        place.gameObject.AddComponent<NodeHover>(it => it.node = node);
        if (read.icon == "")
            return;
        node.building = Kit.Sprite(place, read.icon, 0, 0, 0, "MapIcons");
        node.building.transform.localPosition = new Vector3(0, 0, 1);
        node.doneIcon = read.doneIcon;
    }

    /// <summary>Adds events and scripts after all nodes exist, because they can refer to any node.</summary>
    private void AddContent(MapNode read)
    {
        var node = nodes[read.name];
        node.connections = [.. read.connections.Select(name => nodes.GetValueOrDefault(name))];
        node.activatorNode = nodes.GetValueOrDefault(read.activatorNode);
        foreach (var part in read.scripts)
            part.AddTo(Kit.Group(node.transform, part.name).gameObject, Find).AddLook();
        // Objects that are lower on the map are in front of higher ones.
        var depth = view.GetZForY(read.position.Y) + HeroDistance - WorldMap.NodeDepth;
        foreach (var part in read.events)
        {
            var added = part.AddTo(Kit.Group(node.transform, part.name, z: depth).gameObject, Find);
            if (added.figure != "")
                MapFigure.Add(added, FigureScale);
        }

        Component? Find(Type type, string name) =>
            type == typeof(Node) ? nodes.GetValueOrDefault(name) : node.transform.Find(name)?.gameObject.GetComponent(type);
    }

    private void AddRoad(MapRoad read)
    {
        var from = nodes[read.from];
        new GameObject("Road", from.transform).AddComponent<Road>(it =>
        {
            (it.from, it.to) = (from, nodes[read.to]);
            it.isBezier = read.isBezier;
            it.a = read.a;
            it.b = read.b;
            it.midpoints = read.midpoints;
        }).BakePath();
    }

    private WorldMapHero AddHero()
    {
        var place = Kit.Group(transform, "Hero");
        var figure = Kit.Clip(place, 0, 0, HeroScale);
        return place.gameObject.AddComponent<WorldMapHero>(it =>
        {
            it.map = view;
            it.speed = layout.heroSpeed;
            (it.figure, it.clipOpacity) = (figure, figure.GetComponent<SwfClipOpacity>()!);
            it.smoke = Kit.Sprite(place, "", 0, 40, 0, "BattleEffects");
        });
    }
}
