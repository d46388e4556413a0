namespace Hexbanner;

/// <summary>
/// The current battle. Each of its concerns has a file in the folder to which it belongs: <c>Scene</c> (launch, rounds, turns),
/// <c>Decisions</c>, <c>Field</c> (distances, objects), <c>Stacks</c> (effects, summons), <c>Hud</c>, <c>Records</c> (logs,
/// state hashes) and <c>Results</c>.
/// </summary>
public sealed partial class BattleScene : SingletonBehaviour<BattleScene>
{
    // The scene to return to; set before the arena is loaded.
    public static string? previousScene;
    public static string? nodeName;
    public static string? eventName;

    public Field field;
    public BattleLog? log;
    public BattleTutorial? tutorial;

    /// <summary>The parent of the arena's own objects.</summary>
    public Transform? placeables;

    public BattleSceneScriptBase[] scripts = [];

    /// <summary>All sides, in the order in which they were created.</summary>
    public List<BattlePlayerBase> players = new(5);

    // The sides by role.
    public BattlePlayerBase? userPlayer;
    public BattlePlayerBase? cpuPlayer;
    public BattlePlayerBase? duelPlayer;
    public BattlePlayerBase? duelEnemyPlayer;
    public BattlePlayerBase? neutralPlayer;

    /// <summary>All stacks of the battle, including dead ones; summoned ones come last.</summary>
    public List<CreatureStack> totalCreatures = [];

    public List<CreatureStack> aliveCreatures = [];

    /// <summary>The stacks that haven't acted yet in this round, starting with the acting one.</summary>
    public List<IBattleSceneActor> initiativeLine = [];

    public IBattleSceneActor? currentActor;
    public CreatureStack? currentStack;
    public BattlePlayerBase? currentPlayer;

    /// <summary>The stack whose turn it is.</summary>
    public CreatureStack actingStack => currentStack ?? throw new InvalidOperationException("It is no stack's turn.");

    /// <summary>The side whose turn it is.</summary>
    public BattlePlayerBase actingSide => currentPlayer ?? throw new InvalidOperationException("It is no side's turn.");

    /// <summary>0 before the first round.</summary>
    public int currentRound;

    /// <summary>Incremented for each decision: per-action data is valid for one number.</summary>
    public int actionNumber;

    /// <summary>The random number generator for everything that influences the battle.</summary>
    public IRandom random = DefaultRandom.instance;

    /// <summary>The retaliation that is being executed, or null.</summary>
    public ActionBase? retaliation;

    /// <summary>A side is deciding.</summary>
    public bool processingPlayerInput;

    /// <summary>Set by a tutorial step: the main loop skips the current phase.</summary>
    public bool skipPhase;

    public bool isRaidbossBattle;
    public bool isAdditionalContent;
    public bool hideHealing;
    public bool hideWinPopup;

    /// <summary>Introduces each enemy and object that the player sees for the first time.</summary>
    public bool showEncountered = true;

    /// <summary>Loaded after the battle instead of the previous scene.</summary>
    public string? sceneToReturn;

    // The statistics that a live duel reports.
    public float totalLoss;
    public float totalLossLead;
    public float onlineLoss;
    public float onlineLossLead;
    public float teamLossLead;
    public int spellsAppliedEnemy;
    public int spellsAppliedAlly;
    public int teamFightPoints;

    private BattleDecision _decision;

    /// <summary>The decision of the acting side.</summary>
    public BattleDecision decision => _decision;

    public void SetDecision(BattleDecision decision) => _decision = decision;

    /// <summary>The battle was won, lost or surrendered. Its end is processed once, and no further decisions are made.</summary>
    public bool isOver;

    private float? _battleStartTime;
    private float? _battleEndTime;

    /// <summary>Seconds since the first round began.</summary>
    public float battleTime =>
        _battleStartTime is { } start ? (_battleEndTime ?? (float)Time.unscaled) - start : 0;

    /// <summary>False for simulated battles, which have no HUD and create no visuals, sounds or popups.</summary>
    private bool hasHud => ui != null;

    protected override void DoAwake()
    {
        base.DoAwake();
        if (!Player.current.isLoaded)
            return;
        random = DefaultRandom.instance;
        configuration?.AwakeBattleScene(this);
    }

    protected override void DoDestroy()
    {
        Screen.isKeptAwake = false;
        Time.scale = 1;
        PlatformConfiguration.current.SetFps(PlatformConfigurationFps.Default);
        // Compares the reference itself: when the scene ends, the HUD may be destroyed first, and then equals null.
        if (ui is not null)
        {
            ReleaseSounds();
            QvTextureManager.current.IncrementBatch();
        }
        configuration?.Dispose();
        base.DoDestroy();
    }
}
