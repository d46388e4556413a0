namespace Hexbanner;

/// <summary>A spot on the map that the hero can stand on. Its first enabled event represents it.</summary>
public partial class Node : Component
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

    /// <summary>The event that represents the node.</summary>
    public NodeEvent? currentEvent { get; private set; }

    public Dictionary<string, NodeEvent> events { get; } = [];
    public Dictionary<string, NodeScript> scripts { get; } = [];

    public Vector2 place => new(transform.position.X, transform.position.Y);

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

    /// <summary>Binds the node to its part of the record. What the record doesn't know keeps its defaults.</summary>
    public void Configure(JObject record)
    {
        config = record;
        if (record.Object("events") is { } eventRecords)
            foreach (var nodeEvent in allEvents)
                nodeEvent.Configure(eventRecords.Object(nodeEvent.name));
        if (record.Object("scripts") is { } scriptRecords)
            foreach (var script in allScripts)
                script.Configure(scriptRecords.Object(script.name));
    }

    /// <summary>The first showing.</summary>
    public void Activate()
    {
        SetActive(isEnabled);
        RefreshEvents();
        foreach (var nodeEvent in allEvents)
            if (nodeEvent != currentEvent)
                nodeEvent.SetActive(false);
        foreach (var script in allScripts)
            script.Activate();
        WhenShown();
    }

    /// <summary>Shows the node as it is now.</summary>
    public void Refresh()
    {
        SetActive(isEnabled);
        RefreshEvents();
        foreach (var nodeEvent in allEvents)
            nodeEvent.SetActive(nodeEvent == currentEvent);
        foreach (var script in allScripts)
            script.Refresh();
        WhenShown();
    }

    /// <summary>The node shows its new state.</summary>
    protected virtual void WhenShown() { }

    /// <summary>True when another event represents the node than before.</summary>
    public bool RefreshEvents()
    {
        var next = isEnabled ? Array.Find(allEvents, nodeEvent => nodeEvent.isEnabled) : null;
        ShowSpot(next);
        if (next == currentEvent)
            return false;
        if (currentEvent != null)
        {
            currentEvent.SetActive(false);
            currentEvent.SetHasHero(false);
        }
        currentEvent = next;
        if (next != null)
        {
            next.SetActive(true);
            next.SetHasHero(hasHero);
        }
        return true;
    }

    public virtual string ResolveSpotSprite(NodeEvent? shown) => shown != null ? shown.GetSpotSprite() : "spot_common";

    public virtual void SetHasHero(bool value)
    {
        hasHero = value;
        if (currentEvent != null)
            currentEvent.SetHasHero(value);
    }

    public NodeEvent? FindEvent(string eventName) => events.GetValueOrDefault(eventName);
    public NodeScript? FindScript(string scriptName) => scripts.GetValueOrDefault(scriptName);
}
