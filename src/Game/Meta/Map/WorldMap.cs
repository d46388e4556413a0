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

    /// <summary>The icons that events of battles show.</summary>
    public QvSpriteBundle? objsBundle;

    /// <summary>The story of the map. Events start its methods by name.</summary>
    public WorldMapScript script;

    public new static WorldMap? current => (Component?)GameScreen.current as WorldMap;

    /// <summary>Another scene is about to be loaded.</summary>
    public bool loading { get; private set; }

    public bool isMoving { get; private set; }
    public Node? tappedNode { get; private set; }

    /// <summary>Where the hero goes as soon as the current event is over.</summary>
    public Node? gotoNode;

    /// <summary>A counted lock: each call that disables is followed by one that enables.</summary>
    /// <param name="enable">Whether this caller lets the player tap on the map again.</param>
    /// <param name="leaveView">The map can still be dragged.</param>
    public void EnableMapControls(bool enable, bool leaveView = false) { }

    public void LoadBattle(BattleConfiguration configuration) => BattleConfiguration.StartBattle(configuration);

    public void LoadScreen(string sceneName) => Loader.LoadLevel(sceneName);

    /// <summary>Looks again for results of battles and for a new level.</summary>
    public void RefreshState() { }

    /// <summary>Shows nodes and roads as they are now.</summary>
    public void Refresh() { }

    /// <summary>To be yielded by who waits until the message has been closed.</summary>
    public Routine ShowMessage(string text) => StartCoroutine(Utilities.WaitForPopup(AlertPopup.Create(20, text)));

    /// <summary>The box in which characters speak.</summary>
    public Chat OpenChat() => Instantiate(Templates.Load<Chat>("Ui/Chat")!, new Vector3(0, 0, 35));

    /// <summary>Sends the hero back to where he came from. To be yielded; null when he can't go anywhere.</summary>
    public Routine? StepBack() => null;

    public Node? FindNode(string nodeName) => null;
    public NodeEvent? FindEvent(string nodeName, string eventName) => FindNode(nodeName) is { } node ? node.FindEvent(eventName) : null;
    public NodeScript? FindScript(string nodeName, string scriptName) => FindNode(nodeName) is { } node ? node.FindScript(scriptName) : null;

    /// <summary>How strong the armies at a node are, as a factor that grows along the way.</summary>
    public float GetNodeDifficulty(Node? node) => 1;

    /// <summary>When the map has been made, before it is shown.</summary>
    protected virtual IEnumerator? OnConfigure() => null;

    /// <summary>When the map can be seen, before the player can do anything.</summary>
    protected virtual IEnumerator? OnStart() => null;

    protected virtual IEnumerator? OnAfterFireEvent(NodeEvent fired) => null;
    protected virtual IEnumerator? OnAfterNotifyEvents() => null;

    /// <summary>The hero reaches a node. Whoever returns a routine stops him there.</summary>
    protected virtual IEnumerator? OnNodeStep(Node node, Node? target) => null;
}

/// <summary>The map of the campaign.</summary>
public sealed class AdventureWorldMap : WorldMap
{
    /// <summary>The scene to which the button of the city leads.</summary>
    public static string returnScene => "main";

    public new static AdventureWorldMap? current => WorldMap.current as AdventureWorldMap;
}
