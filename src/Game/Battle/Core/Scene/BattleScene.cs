namespace Hexbanner;

/// <summary>
/// The battle in progress. One file for each of its concerns, in the folder where that concern is at home:
/// <c>Scene</c> (launch, rounds, decisions), <c>Field</c> (distances, objects), <c>Stacks</c> (effects,
/// summons), <c>Play</c> (feedback, commands, the end).
/// </summary>
public sealed partial class BattleScene : SingletonBehaviour<BattleScene>
{
    // Set before the arena is loaded: where the battle came from.
    public static string? previousScene;
    public static string? nodeName;
    public static string? eventName;

    public Field field;
    public BattleLog? log;
    public BattleTutorial? tutorial;

    /// <summary>Below it stand the arena's own objects.</summary>
    public Transform? placeables;

    public BattleSceneScriptBase[] scripts = [];

    /// <summary>Every side, in the order in which the arena was built.</summary>
    public List<BattlePlayerBase> players = new(5);

    // The sides by role.
    public BattlePlayerBase? userPlayer;
    public BattlePlayerBase? cpuPlayer;
    public BattlePlayerBase? duelPlayer;
    public BattlePlayerBase? duelEnemyPlayer;
    public BattlePlayerBase? neutralPlayer;

    /// <summary>Every stack of the battle, dead ones included; summoned ones come last.</summary>
    public List<CreatureStack> totalCreatures = [];

    public List<CreatureStack> aliveCreatures = [];

    /// <summary>Who is still to act in this round, the acting one first.</summary>
    public List<IBattleSceneActor> initiativeLine = [];

    public IBattleSceneActor? currentActor;
    public CreatureStack? currentStack;
    public BattlePlayerBase? currentPlayer;

    /// <summary>0 before the first round.</summary>
    public int currentRound;

    /// <summary>Counts decisions: the data of an action lasts for one number.</summary>
    public int actionNumber;

    /// <summary>All draws that decide anything in the battle.</summary>
    public IRandom random = DefaultRandom.instance;

    /// <summary>The action that runs as a retaliation at this moment.</summary>
    public ActionBase? retaliation;

    /// <summary>A decision state is at work.</summary>
    public bool processingPlayerInput;

    /// <summary>Set by a step of the tutorial: the loop leaves out the phase that it is in.</summary>
    public bool skipPhase;

    public bool isRaidbossBattle;
    public bool isAdditionalContent;
    public bool hideHealing;
    public bool hideWinPopup;

    /// <summary>Shows each enemy and object that the player hasn't met before.</summary>
    public bool showEncountered = true;

    /// <summary>Goes there after the battle instead of back.</summary>
    public string? sceneToReturn;

    // What a live duel reports.
    public float totalLoss;
    public float totalLossLead;
    public float onlineLoss;
    public float onlineLossLead;
    public float teamLossLead;
    public int spellsAppliedEnemy;
    public int spellsAppliedAlly;
    public int teamFightPoints;

    private BattleDecision _decision;

    /// <summary>What the acting side has decided.</summary>
    public BattleDecision decision => _decision;

    public void SetDecision(BattleDecision decision) => _decision = decision;

    /// <summary>The battle is won, lost or given up. Its end runs once, and nobody decides any more.</summary>
    public bool isOver;

    private float? _battleStartTime;
    private float? _battleEndTime;

    /// <summary>Seconds since the first round began.</summary>
    public float battleTime =>
        _battleStartTime is { } start ? (_battleEndTime ?? (float)Time.unscaled) - start : 0;

    /// <summary>Nobody looks at a battle without a HUD: it makes no pictures, sounds or popups.</summary>
    private bool isSeen => ui != null;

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
        ReleaseSounds();
        // The HUD may have been destroyed before, so it no longer equals anything but null.
        if (ui is not null)
            QvTextureManager.current.IncrementBatch();
        configuration?.Dispose();
        base.DoDestroy();
    }
}
