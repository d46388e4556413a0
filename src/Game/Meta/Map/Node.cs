namespace Hexbanner;

/// <summary>A spot on the map that the hero can stand on. Its first enabled event represents it.</summary>
public class Node : Component
{
    public bool startEnabled;
    public bool isStartNode;

    /// <summary>Neighbours to which straight roads are made when the node has none of its own.</summary>
    public Node?[] connections = [];

    /// <summary>Once that node is enabled this one is too, for good.</summary>
    public Node? activatorNode;

    /// <summary>The decorations of the node.</summary>
    public QvOpacityController? icons;

    /// <summary>The decorations show while the node doesn't.</summary>
    public bool hideIcons;

    public QvButtonBase? button { get; private set; }

    /// <summary>The node's part of the world-map record; null until something is written to it.</summary>
    public JObject? config { get; private set; }

    public bool hasHero { get; private set; }

    /// <summary>True while the node is shown.</summary>
    public bool isActive { get; private set; }

    public WorldMap map { get; internal set; }

    /// <summary>By neighbour. Searches look at the neighbours in the order in which the roads were added.</summary>
    public OrderedDictionary<Node, Road> roads { get; } = [];

    /// <summary>Steps from the start node; null when no road leads here.</summary>
    public int? distance { get; internal set; }

    public NodeEvent? currentEvent { get; private set; }

    public Dictionary<string, NodeEvent> events { get; } = [];
    public Dictionary<string, NodeScript> scripts { get; } = [];

    public JObject configW => config ??= Player.current.worldMapData.EnsureObject("nodes").EnsureObject(name)!;

    public virtual bool isEnabled
    {
        get
        {
            if (config.Bool("enabled", startEnabled))
                return true;
            if (activatorNode == null || !activatorNode.isEnabled)
                return false;
            configW["enabled"] = true;
            return true;
        }
        set => configW["enabled"] = value;
    }

    public NodeEvent? FindEvent(string eventName) => events.GetValueOrDefault(eventName);
    public NodeScript? FindScript(string scriptName) => scripts.GetValueOrDefault(scriptName);
}
