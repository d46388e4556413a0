namespace Hexbanner;

/// <summary>
/// What all arenas have in common: the field and the start positions of the armies. Background, obstacles and HUD are defined by
/// each arena.
/// </summary>
public static class BattleArena
{
    // The positions by army slot: the first stack stands in the middle row, the others alternate above and below it.
    private static readonly IntVector2[] leftPlaces =
        [new(1, 3), new(2, 4), new(1, 2), new(2, 5), new(0, 1), new(3, 6), new(0, 0)];

    private static readonly IntVector2[] rightPlaces =
        [new(8, 3), new(8, 4), new(7, 2), new(9, 5), new(7, 1), new(9, 6), new(6, 0)];

    // In team battles two armies share an edge of the field, so only their first stacks have room.
    private static readonly IntVector2[] leftTopPlaces = [new(3, 5), new(3, 4), new(4, 6)];
    private static readonly IntVector2[] leftBottomPlaces = [new(1, 1), new(2, 2), new(1, 0)];
    private static readonly IntVector2[] rightTopPlaces = [new(8, 5), new(7, 4), new(8, 6)];
    private static readonly IntVector2[] rightBottomPlaces = [new(6, 1), new(6, 2), new(5, 0)];

    /// <summary>The number of stacks of each army in a team battle.</summary>
    public const int TeamSquadSize = 3;

    private static readonly IntVector2[][] infernalPlaces =
    [
        [new(4, 2), new(6, 4), new(4, 3), new(6, 5), new(3, 1), new(5, 5)],
        [new(5, 3), new(3, 0), new(6, 6), new(4, 1), new(6, 5), new(5, 2)],
    ];

    /// <summary>Creates the arena. Its battle starts in the next frame.</summary>
    /// <param name="sceneTemplate">The scene with HUD and visual templates, or one without them.</param>
    /// <param name="tileTemplate">The template of a tile; without one the tiles are invisible.</param>
    public static BattleSceneBuilder Build(BattleScene sceneTemplate, GameObject? tileTemplate = null)
    {
        var arena = new GameObject("Arena");
        var field = BuildField(arena.transform, tileTemplate);
        arena.AddComponent<BattleSceneMechanicsScript>();
        arena.AddComponent<BlackDragonMechanics>();
        arena.AddComponent<BurglarMechanics>();
        arena.AddComponent<DragonEmeraldMechanics>();
        arena.AddComponent<DragonBoneMechanics>();
        AddInfernalPoints(arena, field);
        return arena.AddComponent<BattleSceneBuilder>(builder =>
        {
            builder.battleSceneObject = sceneTemplate.gameObject;
            builder.leftArmy = BuildArmy("LeftArmy", arena.transform, field, leftPlaces);
            builder.rightArmy = BuildArmy("RightArmy", arena.transform, field, rightPlaces);
            builder.offlineBattle = true;
        });
    }

    /// <summary>Adds start positions for two armies on each side.</summary>
    public static void AddTeamPlaces(BattleSceneBuilder builder)
    {
        var (arena, field) = (builder.transform, Field.current);
        builder.leftTopArmy = BuildArmy("LeftTopArmy", arena, field, leftTopPlaces);
        builder.leftBottomArmy = BuildArmy("LeftBottomArmy", arena, field, leftBottomPlaces);
        builder.rightTopArmy = BuildArmy("RightTopArmy", arena, field, rightTopPlaces);
        builder.rightBottomArmy = BuildArmy("RightBottomArmy", arena, field, rightBottomPlaces);
    }

    /// <summary>The template of a battle without HUD and visuals.</summary>
    public static BattleScene MakePlainScene()
    {
        var scene = new GameObject("BattleScene").AddComponent<BattleScene>();
        scene.defenseSpell = MakeDefenseSpell(scene.transform);
        return scene;
    }

    /// <summary>The spell with which every stack can defend itself.</summary>
    public static Spell MakeDefenseSpell(Transform parent)
    {
        var spell = EngineObject.Instantiate(Templates.Load<Spell>("BattleSpells/Defense")!);
        spell.transform.SetParent(parent);
        return spell;
    }

    private static Field BuildField(Transform arena, GameObject? tileTemplate)
    {
        var made = new GameObject("Field", arena);
        made.transform.position = new Vector3(0, -60, 0);
        return made.AddComponent<Field>(field =>
        {
            field.rows = 7;
            field.columns = 8;
            field.tileWidth = 112;
            field.tileHeight = 84;
            field.tileThickness = 44;
            field.newFlyoutDistance = 28;
            field.newFlyoutHeight = 70;
            field.indicatorYStep = 34;
            field.tilePrototype = tileTemplate;
        });
    }

    private static GameObject BuildArmy(string name, Transform arena, Field field, IntVector2[] places)
    {
        var army = new GameObject(name, arena);
        for (var slot = 0; slot < places.Length; slot++)
        {
            var place = new GameObject($"Slot {slot}", army.transform);
            place.transform.position = field.GetPositionAtIndex(places[slot]);
            var number = slot;
            place.AddComponent<CreatureStackConfiguredSlot>(made => made.slotNumber = number);
        }
        return army;
    }

    private static void AddInfernalPoints(GameObject arena, Field field)
    {
        var points = new GameObject("InfernalPoints", arena.transform);
        foreach (var places in infernalPlaces)
            points.AddComponent<InfernalPointsSet>(set => set.locations =
                [.. places.Select(field.GetPositionAtIndex).Select(place => new Vector2(place.X, place.Y))]);
        points.AddComponent<InfernalPoints>();
    }
}
