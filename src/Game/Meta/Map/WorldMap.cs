using System.Collections;

namespace Hexbanner;

/// <summary>
/// The screen of a map with nodes, roads and a hero who walks between them. The events of the nodes define what happens there.
/// </summary>
public partial class WorldMap : MetagameScreen
{
    /// <summary>An event's routine yields this to wait until the player clicks a node; see <see cref="tappedNode"/>.</summary>
    public static readonly object WaitForNodeTap = new();

    /// <summary>Whether nodes and roads fade in and out. False while the map is loading.</summary>
    public static bool animateOpacity { get; private set; }

    public WorldMapSceneBuilder builder;

    /// <summary>The sprites of battle events.</summary>
    public QvSpriteBundle? objsBundle;

    /// <summary>The map script, whose methods events call by name.</summary>
    public WorldMapScript? script;

    public WorldMapView view;
    public MapLand land;
    public TopBars topBars;

    /// <summary>The parent of all nodes and roads.</summary>
    public GameObject nodesContainer;

    public RoadDots? roadDotPrototype;
    public float roadDotSpacing = 16;
    public float roadDotPadding = 8;

    /// <summary>An invisible button that receives the back key.</summary>
    public QvButtonBase fakeButton;

    private int mapControlsEnabledCounter;
    private int mapViewEnabledCounter = 1;

    public new static WorldMap? current => GameScreen.current as WorldMap;

    /// <summary>True when another scene is being loaded.</summary>
    public bool loading { get; private set; }

    /// <summary>Whether nodes and buttons can be clicked.</summary>
    public bool mapControlsEnabled { get; private set; }

    /// <summary>Whether the map can be scrolled. This is also possible while the hero walks, but not during an event.</summary>
    public bool mapViewEnabled => mapControlsEnabled || mapControlsEnabledCounter == mapViewEnabledCounter;

    /// <summary>Locks or unlocks the controls. Calls are counted: each lock needs one unlock, unless the scene is left.</summary>
    /// <param name="enable">True to unlock, false to lock.</param>
    /// <param name="leaveView">Whether scrolling stays possible.</param>
    public void EnableMapControls(bool enable, bool leaveView = false)
    {
        var change = enable ? 1 : -1;
        mapControlsEnabledCounter += change;
        if (leaveView)
            mapViewEnabledCounter += change;
        if (mapControlsEnabledCounter > 0 == mapControlsEnabled)
            return;
        mapControlsEnabled = !mapControlsEnabled;
        controlsLocked = !mapControlsEnabled;
        topBars.SetControlsEnabled(mapControlsEnabled);
    }

    public override void LockControls() => EnableMapControls(false);

    public override void UnlockControls() => EnableMapControls(true);

    protected override bool CheckIdle() => mapControlsEnabled;

    public void LoadBattle(BattleConfiguration configuration)
    {
        EnableMapControls(false);
        loading = true;
        BattleConfiguration.StartBattle(configuration);
    }

    public void LoadScreen(string sceneName)
    {
        loading = true;
        EnableMapControls(false);
        Loader.LoadLevel(sceneName);
    }

    /// <summary>Called before the map is shown.</summary>
    protected virtual IEnumerator? OnConfigure() => null;

    /// <summary>Called when the map is visible, before the controls are unlocked.</summary>
    protected virtual IEnumerator? OnStart() => null;

    protected virtual IEnumerator? OnAfterFireEvent(NodeEvent fired) => null;
    protected virtual IEnumerator? OnAfterNotifyEvents() => null;

    /// <summary>Called when the hero reaches a node. If a routine is returned, the hero stops there.</summary>
    protected virtual IEnumerator? OnNodeStep(Node node, Node? target) => null;

    protected override void DoAwake()
    {
        base.DoAwake();
        animateOpacity = false;
        if (!player.isOnline)
            LoaderScreen.TryLogin();
    }

    protected override void DoDestroy()
    {
        base.DoDestroy();
        QvTextureManager.current.IncrementBatch();
    }
}
