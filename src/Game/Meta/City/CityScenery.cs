namespace Hexbanner;

/// <summary>Creates the visible objects of the city. <see cref="CityScreen"/> connects their buttons.</summary>
internal sealed class CityScenery
{
    private const string Buildings = "CityBuildings";

    // Depths from back to front. Objects on the ground are between them, sorted by their y.
    private const float BackZ = 900;
    private const float AirZ = 890;
    private const float GroundZ = 500;
    private const float FrontZ = 60;
    private const float SignZ = 50;

    public const float MarkSize = 28;

    private readonly CityPlan plan = CityPlan.Load();

    public CityScenery(Transform root)
    {
        this.root = root;
        // Loading the textures takes the longest, so it starts first.
        foreach (var bundle in (string[])[Buildings, "City"])
            QvSpriteBundle.Load(bundle)!.Preload();
        AddPicture("city_back", plan.size.Y, BackZ);
        AddPicture("city_front", plan.frontHeight, FrontZ);
        foreach (var mover in plan.movers)
            AddMover(root, mover, mover.at, AirZ);
        foreach (var extra in plan.extras)
            AddExtra(extra);
    }

    public Transform root { get; }

    public Vector2 size => plan.size;

    /// <summary>Creates a building with its animations and name plate, and the opacity node that hides all of them.</summary>
    /// <param name="name">Sprite name. Locked buildings have the name of the open one with "_stone".</param>
    /// <param name="sign">Text of the name plate; null for none.</param>
    public (QvSpriteButton button, QvOpacityController node, NamePlate? plate) AddBuilding(string name, string? sign)
    {
        var isClosed = name.EndsWith("_stone", StringComparison.Ordinal) && !plan.buttons.ContainsKey(name);
        var place = plan.buttons[isClosed ? name[..^"_stone".Length] : name];
        var group = Kit.Group(root, name, place.at.X, place.at.Y, DepthOf(place.at));
        var node = Kit.Node(group);
        var plate = sign is null ? null : NamePlate.Add(group, sign, place.plate - place.at, isClosed);
        if (plate != null)
            plate.transform.position = plate.transform.position with { Z = SignZ };
        var face = Kit.Sprite(group, name, 0, 0, 0, Buildings);
        if (!isClosed)
            foreach (var mover in place.movers)
                AddMover(face.transform, mover, mover.at - place.at, -0.05f);
        var button = face.gameObject.AddComponent<QvSpriteButton>(it =>
        {
            it.OpacityController = node;
            it.SendStateMessages = true;
            it.TapSound = Kit.TapSound;
            it.TouchArea = Rect.MinMax(
                place.tap[0].X - place.at.X, place.tap[1].Y - place.at.Y, place.tap[1].X - place.at.X, place.tap[0].Y - place.at.Y);
        });
        BuildingLook.Add(face, plate?.transform);
        return (button, node, plate);
    }

    /// <summary>Adds a status icon to a building; hidden at first.</summary>
    public QvSprite AddMark(string building, string sprite, float size = MarkSize, Vector2 shift = default)
    {
        var mark = Kit.Sprite(root, sprite, 0, 0, size, "City");
        mark.transform.localPosition = new Vector3(plan.buttons[building].mark + shift, SignZ - 1);
        mark.startOpacity = 0;
        return mark;
    }

    /// <summary>Adds sparks above the status icon of a building; hidden at first.</summary>
    public GameObject AddSparks(string building, float scale, Vector2 shift)
    {
        var place = plan.buttons[building];
        var sparks = AddMover(root, new CityPlan.Figure("sparks", default, scale), place.mark + shift, SignZ - 2).gameObject;
        sparks.SetActive(false);
        return sparks;
    }

    public ButtonHints AddHints()
    {
        var at = Kit.Group(root, "hints", z: SignZ - 10);
        at.gameObject.AddComponent<QvOpacityController>();
        var hints = ButtonHints.Add(at);
        hints.covered = TopBars.Height;
        return hints;
    }

    /// <summary>Creates the people who can represent friends; hidden at first.</summary>
    public CityMan[] AddPeople() => [.. plan.friends.Select(AddMan)];

    public static void SetLayer(Transform part)
    {
        part.gameObject.layer = CityScreenView.Layer;
        for (var i = 0; i < part.childCount; i++)
            SetLayer(part.GetChild(i));
    }

    private CityMan AddMan(CityPlan.Figure man)
    {
        var place = Kit.Group(root, "man", man.at.X, man.at.Y, DepthOf(man.at));
        place.localScale = new Vector3(MathF.Abs(man.scale), MathF.Abs(man.scale), 1);
        var figure = Kit.Group(place, "figure");
        figure.localScale = new Vector3(MathF.Sign(man.scale), 1, 1);
        var face = Kit.Sprite(figure, man.name, 0, 0, 0, "City");
        face.startOpacity = 0;
        var button = face.gameObject.AddComponent<QvSpriteButton>(it =>
        {
            it.TapSound = Kit.TapSound;
            it.SendStateMessages = true;
            it.ShouldReceiveInput = false;
            it.TouchArea = new Rect(-30, -6, 60, 96);
        });
        var light = BuildingLook.Add(face, null).light;
        return place.gameObject.AddComponent<CityMan>(it =>
        {
            it.button = button;
            it.sprite = face;
            it.light = light;
            it.visualBundle = man.name is "pirate_idle" or "daredevil_idle" ? 1 : 0;
            it._bubblePosition = new Vector2(40, 100);
        });
    }

    public static float DepthOf(Vector2 place) => GroundZ + place.Y / 2;

    /// <summary>
    /// Adds a background texture that spans the city and is aligned to its lower edge. It is loaded asynchronously, while the
    /// overlay covers the screen.
    /// </summary>
    private void AddPicture(string name, float height, float z)
    {
        var texture = new QvTextureBundle
        {
            textures = [new() { path = "Backdrops/" + name }],
            loadingMode = QvTextureLoadingMode.Async,
        };
        Kit.Group(root, name, 0, (height - plan.size.Y) / 2, z).gameObject.AddComponent<QvBackground>(
            it => (it.textureBundle, it.size) = (texture, plan.size with { Y = height }));
    }

    private static QvSprite AddMover(Transform parent, CityPlan.Figure mover, Vector2 place, float z)
    {
        var sprite = Kit.Sprite(parent, mover.name, place.X, place.Y, 0, Buildings);
        sprite.transform.localPosition = new Vector3(place, z);
        sprite.transform.localScale = new Vector3(mover.scale, MathF.Abs(mover.scale), 1);
        sprite.gameObject.AddComponent<CityMover>();
        if (mover.name == "bird")
            sprite.gameObject.AddComponent<CityBird>();
        return sprite;
    }

    private void AddExtra(CityPlan.Figure extra)
    {
        var clip = Kit.Clip(root, extra.at.X, extra.at.Y, MathF.Abs(extra.scale));
        clip.transform.localPosition = new Vector3(extra.at, DepthOf(extra.at));
        clip.transform.localScale = new Vector3(extra.scale, MathF.Abs(extra.scale), 1);
        Kit.PlayClip(clip, CreatureSwf.FindClipAsset(extra.name, "e_unit_idle"));
        // A random start, so that the figures aren't synchronous.
        clip.clip!.currentFrame = GlobalRandom.Range(0, clip.clip.frameCount);
    }
}
