namespace Hexbanner;

/// <summary>A place on the map where the hero can stand. Its first enabled event is its current one.</summary>
public partial class Node : Component
{
    public bool startEnabled;
    public bool isStartNode;

    /// <summary>Neighbors for which straight roads are created, if the node has no road objects.</summary>
    public Node?[] connections = [];

    /// <summary>When that node is enabled, this one is enabled permanently.</summary>
    public Node? activatorNode;

    /// <summary>The opacity controller of the node's decorations.</summary>
    public QvOpacityController? icons;

    /// <summary>Whether the decorations are visible only while the node is hidden.</summary>
    public bool hideIcons;

    public QvButtonBase? button { get; private set; }

    /// <summary>The node's part of the world-map record; null until something is written to it.</summary>
    public JObject? config { get; private set; }

    public bool hasHero { get; private set; }

    /// <summary>Whether the node is visible.</summary>
    public bool isActive { get; private set; }

    public WorldMap map { get; internal set; }

    /// <summary>The roads by neighbor. Path searches visit the neighbors in this order.</summary>
    public OrderedDictionary<Node, Road> roads { get; } = [];

    /// <summary>The number of steps from the start node; null if there is no path.</summary>
    public int? distance { get; internal set; }

    /// <summary>The first enabled event, or null.</summary>
    public NodeEvent? currentEvent { get; private set; }

    /// <summary>Whether nothing happens here any more.</summary>
    public bool isDone => isEnabled && currentEvent == null && events.Count > 0;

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

    /// <summary>Loads the node's saved state.</summary>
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

    /// <summary>Shows the node for the first time.</summary>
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

    /// <summary>Updates the node after a change of its state.</summary>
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

    /// <summary>Called after the node was shown or updated.</summary>
    protected virtual void WhenShown() { }

    /// <summary>Updates the current event. Returns true if it has changed.</summary>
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
