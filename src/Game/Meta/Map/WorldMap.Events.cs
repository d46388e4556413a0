using System.Collections;

namespace Hexbanner;

// Runs the events of the nodes.
public partial class WorldMap
{
    private bool waitForNodeTap;

    /// <summary>The node that the player clicked while an event was waiting for it.</summary>
    public Node? tappedNode { get; private set; }

    /// <summary>The hero walks to this node when the current event has ended.</summary>
    public Node? gotoNode;

    /// <summary>Runs the current event of a node, and further ones as long as they start automatically.</summary>
    /// <param name="node">The node where the hero stands.</param>
    /// <param name="openPassable">Whether to run events that the hero can pass without stopping.</param>
    public IEnumerator FireNode(Node? node, bool openPassable)
    {
        while (node != null && !isMoving && !loading)
        {
            if (node.currentEvent is not { isAutoActivated: true } fired || (fired.isPassable && !openPassable))
                yield break;
            fired.stopExecution = false;
            yield return StartCoroutine(FireEvent(fired));
            if (fired.stopExecution || node.currentEvent == fired)
                yield break;
        }
    }

    public IEnumerator FireEvent(NodeEvent nodeEvent)
    {
        EnableMapControls(false);
        NodeEvent.current = nodeEvent;
        nodeEvent.isCancelled = false;
        yield return WaitEvenIfFailed(StartCoroutine(Follow(nodeEvent)));
        NodeEvent.current = null;
        tappedNode = null;
        player.Save(false);
        Refresh();
        yield return Run(OnAfterFireEvent(nodeEvent));
        EnableMapControls(true);
        if (gotoNode is not { } next)
            yield break;
        gotoNode = null;
        TapNode(next, false);
    }

    /// <summary>Steps the event's routine manually, because it can yield <see cref="WaitForNodeTap"/>.</summary>
    private IEnumerator Follow(NodeEvent nodeEvent)
    {
        var steps = nodeEvent.Fire();
        while (steps is not null && steps.MoveNext())
        {
            if (steps.Current != WaitForNodeTap)
            {
                yield return steps.Current;
                continue;
            }
            waitForNodeTap = true;
            tappedNode = null;
            while (waitForNodeTap)
                yield return null;
            yield return null;
        }
    }

    /// <summary>Waits until a routine ends, even with an exception: an error in an event must not lock the map.</summary>
    private static IEnumerator WaitEvenIfFailed(Routine? steps)
    {
        while (steps is { isDone: false })
            yield return null;
    }

    /// <summary>Yield the result to wait for the routine, if there is one.</summary>
    private Routine? Run(IEnumerator? steps) => steps is null ? null : StartCoroutine(steps);
}
