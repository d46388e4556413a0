/*
 * Collects the map's nodes and roads from the scene, links them into a graph and keeps their
 * display in step with which nodes are enabled. BuildGraph runs LoadNodes first, as the name index
 * must be ready before the hero is placed, then ConfigureRoads, which fills the neighbour tables
 * in Node.roads, then ConfigureNodes, and at last CalculateNodeDistances, which follows those
 * tables. Path search uses the same tables, and difficulty uses the distances. Activate shows the
 * result once; after that, Refresh carries changes of isEnabled over to the roads and the view
 * limit.
 */
namespace Hexbanner;

// The graph of nodes and roads, and its state in the player's world-map record.
public partial class WorldMap
{
    /// <summary>
    /// A smaller Z is nearer to the viewer, so roads at 110 lie behind the nodes at 100.
    /// </summary>
    internal const float NodeDepth = 100;
    private const float RoadDepth = 110;

    /// <summary>
    /// Filled by LoadNodes. If two nodes share a name, the later one in scene order wins here,
    /// while the list keeps both.
    /// </summary>
    private readonly Dictionary<string, Node> nodeIndex = [];
    /// <summary>
    /// X of the rightmost enabled node at the last ProcessNodes; 0 before the first one, which
    /// therefore doesn't scroll.
    /// </summary>
    private float mapXLimit;

    /// <summary>In scene order.</summary>
    public List<Node> nodes { get; private set; } = [];

    /// <summary>
    /// Only roads that passed FindError, so both ends are set and differ.
    /// </summary>
    public List<Road> roads { get; } = [];

    public Node? startNode { get; private set; }

    public Node? FindNode(string? nodeName) => nodeName is null ? null : nodeIndex.GetValueOrDefault(nodeName);
    public NodeEvent? FindEvent(string nodeName, string eventName) => FindNode(nodeName)?.FindEvent(eventName);
    public NodeScript? FindScript(string nodeName, string scriptName) => FindNode(nodeName)?.FindScript(scriptName);

    /// <summary>Enables all nodes, for developers.</summary>
    public void UnlockMap()
    {
        foreach (var node in nodes)
            if (!node.isEnabled)
                node.isEnabled = true;
        Refresh();
    }

    /// <summary>Updates the visibility of all nodes and roads.</summary>
    public void Refresh()
    {
        // Unlike Activate, this also hides a road when one of its ends is no longer enabled.
        foreach (var road in roads)
            road.isVisible = road.from!.isEnabled && road.to!.isEnabled;
        ProcessNodes(false);
    }

    /// <summary>Shows all nodes and roads for the first time.</summary>
    private void Activate()
    {
        foreach (var road in roads)
            if (road.from!.isEnabled && road.to!.isEnabled)
                road.isVisible = true;
        ProcessNodes(true);
        view.Focus(hero.position.X, hero.position.Y);
    }

    private void ProcessNodes(bool initial)
    {
        Node? rightmost = null;
        // Nodes at X 0 or less don't count, so rightmost can stay null. The scroll below is still
        // valid: it needs a value above the old limit, which is at least 0. With an old limit of
        // 900 and a node newly enabled at 1200, the view moves there and the limit becomes 1200.
        var largest = 0f;
        foreach (var node in nodes)
        {
            var x = node.transform.position.X;
            if (x > largest && node.isEnabled)
            {
                rightmost = node;
                largest = x;
            }
            if (initial)
                node.Activate();
            else
                node.Refresh();
        }
        view.SetLimit(largest);
        land.Open(Math.Max(view.openWidth, view.width), hero.position.X);
        // Scroll to a node that was just enabled.
        if (view.limitVisibleArea && mapXLimit != 0 && largest > mapXLimit)
            view.MoveTo(rightmost!.transform.position.X, rightmost.transform.position.Y, force: false);
        mapXLimit = largest;
    }

    private void LoadNodes()
    {
        nodes = nodesContainer.GetComponentsInChildren<Node>();
        // Events have created more objects since the scene was built.
        WorldMapSceneBuilder.PutOnMap(nodesContainer.transform);
        foreach (var node in nodes)
        {
            nodeIndex[node.name] = node;
            MoveToDepth(node.transform, NodeDepth);
            if (node.isStartNode)
                startNode = node;
        }
    }

    private void ConfigureRoads()
    {
        foreach (var road in nodesContainer.GetComponentsInChildren<Road>())
        {
            // Checked before the road is registered, so of two roads between the same nodes the
            // first in scene order stays and the later one is destroyed.
            if (FindError(road) is { } error)
            {
                Log.Warning(error);
                Destroy(road.gameObject);
                continue;
            }
            // Registered at both ends, because the hero can walk a road in either direction and
            // the searches only look at the current node's table.
            road.from!.roads.TryAdd(road.to!, road);
            road.to!.roads.TryAdd(road.from, road);
            MoveToDepth(road.transform, RoadDepth);
            road.scene = this;
            roads.Add(road);
        }
    }

    private static string? FindError(Road road)
    {
        if (road.from == null || road.to == null)
            return $"Empty road {road.name} in {road.transform.parent?.name ?? "root"}";
        if (road.from == road.to)
            return $"Loopback road {road.name}({road.from.name})";
        if (IsTaken(road.from, road.to, road))
            return $"Duplicate road {road.name} from {road.from.name} to {road.to.name}";
        return IsTaken(road.to, road.from, road) ? $"Duplicate road {road.name} from {road.to.name} to {road.from.name}" : null;
    }

    private static bool IsTaken(Node from, Node to, Road by) => from.roads.TryGetValue(to, out var other) && other != by;

    internal void OnNodeTap(Node node)
    {
        // The delayed call enters this method again, so isSaving and canTeleport are read anew at
        // that time.
        if (isSaving)
            DelayTap(() => OnNodeTap(node));
        else
            TapNode(node, canTeleport);
    }

    private void ConfigureNodes()
    {
        var records = player.worldMapData.Object("nodes");
        foreach (var node in nodes)
        {
            node.map = this;
            if (node.button != null)
                node.button.Tap = _ => OnNodeTap(node);
            // Configure runs only for nodes that have a record in the player's data.
            if (records.Object(node.name) is { } record)
                node.Configure(record);
        }
    }

    /// <summary>Computes the number of steps from the start node to each node, including disabled ones.</summary>
    private void CalculateNodeDistances()
    {
        if (startNode == null)
            return;
        // Breadth-first: a null distance means not yet reached, so the first value is the
        // shortest. The start gets 0, its neighbours 1, their new neighbours 2. Nodes without a
        // connection keep null, for which GetNodeDifficulty returns 1.
        startNode.distance = 0;
        var queue = new Queue<Node>([startNode]);
        while (queue.TryDequeue(out var node))
            foreach (var next in node.roads.Keys)
                if (next.distance is null)
                {
                    next.distance = node.distance + 1;
                    queue.Enqueue(next);
                }
    }

    private static void MoveToDepth(Transform moved, float depth) => moved.position = moved.position with { Z = depth };
}
