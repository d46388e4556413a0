namespace Hexbanner;

// The way from node to node.
public partial class WorldMap
{
    /// <summary>For each node that the search has reached, the one from which it came there.</summary>
    private readonly Dictionary<Node, Node?> marks = [];

    private readonly Queue<Node> searched = new();

    /// <summary>The nodes before the hero, the next one on top.</summary>
    private readonly Stack<Node> route = new();

    /// <summary>
    /// Looks for the shortest way over open nodes and fills <see cref="marks"/>. The target itself may be closed. A
    /// blocking event at the hero's node only lets him go back.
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

    /// <summary>Reads the way to a target that has been found.</summary>
    private void BuildRoute(Node target)
    {
        route.Clear();
        for (var node = target; node != hero.node; node = marks[node]!)
            route.Push(node);
    }
}
