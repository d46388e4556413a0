/*
 * Turns an arena into a running battle. WhenCreated first requests the login or the save if it is
 * missing; WhenStarted then places the scene object, adds the sides, collects the scripts and
 * launches the battle. The steps depend on each other: PlaceScene sets the scene that the others
 * fill, and its configuration decides which sides are created. The scene object is activated only
 * when all of this is in place.
 */
namespace Hexbanner;

/// <summary>Assembles a battle in its arena: field, sides and scripts, as defined by the battle's configuration.</summary>
public sealed class BattleSceneBuilder : Component
{
    private const float FieldDepth = 145;

    /// <summary>The object with the <see cref="BattleScene"/>: an inactive one of the arena, or a template.</summary>
    public GameObject battleSceneObject;

    // The objects of the sides, with the start positions of their armies as children.
    public GameObject? leftArmy;
    public GameObject? leftTopArmy;
    public GameObject? leftBottomArmy;
    public GameObject? rightArmy;
    public GameObject? rightTopArmy;
    public GameObject? rightBottomArmy;
    public GameObject? neutralArmy;

    /// <summary>The battle needs the player's save, but no session with the server.</summary>
    public bool offlineBattle;

    private BattleScene scene;
    /// <summary>
    /// May be null: the battle then has one side on the left, one enemy on the right and the
    /// neutral side, all of the default types unless the arena brings its own.
    /// </summary>
    private BattleConfiguration? configuration;

    protected override void WhenCreated()
    {
        // Nothing is requested when the session, or for an offline battle the save, is already
        // there.
        if (!offlineBattle && !Player.current.isOnline)
            LoaderScreen.TryLogin();
        else if (offlineBattle && !Player.current.isLoaded)
            LoaderScreen.InitializeGame();
    }

    protected override void WhenStarted()
    {
        PlaceScene();
        configuration = scene.configuration;
        AddSides();
        AddNeutralSide();
        CollectScripts();
        battleSceneObject.SetActive(true);
        scene.StartCoroutine(scene.Launch());
    }

    private void PlaceScene()
    {
        // An inactive object is copied and stays as it was. The field then refers to the copy, so
        // that the later steps search and activate the copy; an active object is used directly.
        if (!battleSceneObject.activeInHierarchy)
        {
            var name = battleSceneObject.name;
            battleSceneObject = Instantiate(battleSceneObject, new Vector3(0, 0, 30));
            battleSceneObject.name = name;
        }
        battleSceneObject.transform.SetParent(transform);
        scene = battleSceneObject.GetComponent<BattleScene>()!;
        scene.field = Field.current;
        scene.field.transform.position = scene.field.transform.position with { Z = FieldDepth };
        GetComponent<BattleTutorialLogic>()?.Join(scene);
    }

    /// <summary>
    /// Both choices are independent: a co-op battle against a team has 2 + 2 sides, and 5 with the
    /// neutral one. The left is added first, and rounds start the sides' turns in this order.
    /// </summary>
    private void AddSides()
    {
        if (configuration is { coopOnly: true })
            ConfigureForCoop();
        else
            ConfigureForSolo();
        if (configuration is { teamBattle: true })
            ConfigureEnemyTeam();
        else
            ConfigureEnemy();
    }

    private void ConfigureForSolo() => AddSide<BattlePlayer>(leftArmy, PlayerLocation.Left, PlayerSide.Player);

    private void ConfigureForCoop()
    {
        AddSide<BattlePlayer>(leftTopArmy, PlayerLocation.Left, PlayerSide.Player);
        AddSide<BattlePlayer>(leftBottomArmy, PlayerLocation.LeftBottom, PlayerSide.Ally);
    }

    private void ConfigureEnemy() => AddSide<BattleCpuPlayer>(rightArmy, PlayerLocation.Right, PlayerSide.Enemy);

    /// <summary>
    /// Both sides have the role Enemy, so only their location tells them apart.
    /// </summary>
    private void ConfigureEnemyTeam()
    {
        AddSide<BattlePlayer>(rightTopArmy, PlayerLocation.Right, PlayerSide.Enemy);
        AddSide<BattlePlayer>(rightBottomArmy, PlayerLocation.RightBottom, PlayerSide.Enemy);
    }

    private void AddNeutralSide()
    {
        var placeables = FieldPlaceables.current;
        if (placeables != null)
        {
            // Set even if the arena has its own neutral army; only the side's object is chosen by
            // precedence.
            scene.placeables = placeables.transform;
            if (neutralArmy == null)
                neutralArmy = placeables.gameObject;
        }
        // The last resort is a new object, so the neutral side is never dropped for lack of a
        // place.
        if (neutralArmy == null)
            neutralArmy = new GameObject("Neutral", transform);
        AddSide<BattlePlayerBase>(neutralArmy, PlayerLocation.Center, PlayerSide.Neutral);
    }

    /// <summary>
    /// The component of a side comes from the arena, or else from the battle's mode; otherwise the default type is used.
    /// </summary>
    private void AddSide<TUsual>(GameObject? army, PlayerLocation location, PlayerSide usualSide)
        where TUsual : BattlePlayerBase, new()
    {
        // A missing place costs only this side; the others are still added.
        if (army == null)
        {
            Log.Error($"The arena has no place for an army at {location}.");
            return;
        }
        // A component from the arena keeps its own role and isn't configured here; it only learns
        // its location.
        if (army.GetComponent<BattlePlayerBase>() is { } side)
            side.location = location;
        else
        {
            // The usual side is given only to the default component, not to one that the
            // configuration creates.
            side = configuration?.CreateBattlePlayer(location, army)
                ?? army.AddComponent<TUsual>(made => made.side = usualSide);
            side.location = location;
            side.Configure();
        }
        scene.players.Add(side);
    }

    private void CollectScripts()
    {
        var scripts = GetComponents<BattleSceneScriptBase>();
        scripts.AddRange(battleSceneObject.GetComponents<BattleSceneScriptBase>());
        // Called while the scripts are still in a list, so that scripts added or removed there are
        // reflected in the scene's array.
        scene.OnLoadScripts(scripts);
        scene.scripts = [.. scripts];
        // Ascending priority: a script with priority 1 has its hooks called before one with 5, as
        // ScriptRunner follows the array.
        QvUtilities.BubbleSort(scene.scripts, (a, b) => a.priority.CompareTo(b.priority));
    }
}
