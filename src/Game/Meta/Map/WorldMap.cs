using System.Collections;

namespace Hexbanner;

/// <summary>
/// The screen of a map: the hero walks along its roads from node to node, and the events of the nodes say what
/// happens there.
/// </summary>
public partial class WorldMap : MetagameScreen
{
    /// <summary>Yielded by the routine of an event to wait until the player taps a node: see <see cref="tappedNode"/>.</summary>
    public static readonly object WaitForNodeTap = new();

    /// <summary>Nodes and roads fade instead of jumping. Only while the map is seen.</summary>
    public static bool animateOpacity { get; private set; }

    public WorldMapSceneBuilder builder;

    /// <summary>The icons that events of battles show.</summary>
    public QvSpriteBundle? objsBundle;

    /// <summary>The story of the map. Events start its methods by name.</summary>
    public WorldMapScript? script;

    public WorldMapView view;
    public MapLand land;
    public TopBars topBars;

    /// <summary>All nodes and roads lie below it.</summary>
    public GameObject nodesContainer;

    public RoadDots? roadDotPrototype;
    public float roadDotSpacing = 16;
    public float roadDotPadding = 8;

    /// <summary>Has no face: the back key triggers it.</summary>
    public QvButtonBase fakeButton;

    private int mapControlsEnabledCounter;
    private int mapViewEnabledCounter = 1;

    public new static WorldMap? current => GameScreen.current as WorldMap;

    /// <summary>Another scene is about to be loaded.</summary>
    public bool loading { get; private set; }

    /// <summary>The player can tap on nodes and buttons.</summary>
    public bool mapControlsEnabled { get; private set; }

    /// <summary>The player can drag the map: also while the hero walks, but not while an event is happening.</summary>
    public bool mapViewEnabled => mapControlsEnabled || mapControlsEnabledCounter == mapViewEnabledCounter;

    /// <summary>A counted lock: each call that disables is followed by one that enables, unless the scene is left.</summary>
    /// <param name="enable">Whether this caller lets the player tap on the map again.</param>
    /// <param name="leaveView">The map can still be dragged.</param>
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

    /// <summary>When the map has been made, before it is shown.</summary>
    protected virtual IEnumerator? OnConfigure() => null;

    /// <summary>When the map can be seen, before the player can do anything.</summary>
    protected virtual IEnumerator? OnStart() => null;

    protected virtual IEnumerator? OnAfterFireEvent(NodeEvent fired) => null;
    protected virtual IEnumerator? OnAfterNotifyEvents() => null;

    /// <summary>The hero reaches a node. Whoever returns a routine stops him there.</summary>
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
