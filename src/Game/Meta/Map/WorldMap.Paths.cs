namespace Hexbanner;

// Breadth-first search for the hero's path.
public partial class WorldMap
{
    /// <summary>The predecessor of each visited node.</summary>
    private readonly Dictionary<Node, Node?> marks = [];

    private readonly Queue<Node> searched = new();

    /// <summary>The remaining nodes of the hero's path, the next one on top.</summary>
    private readonly Stack<Node> route = new();

    /// <summary>
    /// Finds the shortest path over enabled nodes and fills <see cref="marks"/>. The target itself can be disabled. A blocking
    /// event at the hero's node only allows him to go back.
    /// </summary>
    private bool ConstructPath(Node target)
    {
        marks.Clear();
        searched.Clear();
        var start = hero.node;
        marks[start] = null;
        if (start.currentEvent is { isBlocking: true } && hero.prevNode != start)
        {
            if (!hero.prevNode.isEnabled)
                return false;
            marks[hero.prevNode] = start;
            if (hero.prevNode == target)
                return true;
            start = hero.prevNode;
        }
        searched.Enqueue(start);
        return Search(target);
    }

    private bool Search(Node target)
    {
        while (searched.TryDequeue(out var node))
            foreach (var next in node.roads.Keys)
            {
                if (next == target)
                {
                    marks[target] = node;
                    searched.Clear();
                    return true;
                }
                if (next.isEnabled && marks.TryAdd(next, node))
                    searched.Enqueue(next);
            }
        marks.Clear();
        return false;
    }

    /// <summary>Converts the predecessors into the hero's path.</summary>
    private void BuildRoute(Node target)
    {
        route.Clear();
        for (var node = target; node != hero.node; node = marks[node]!)
            route.Push(node);
    }
}
