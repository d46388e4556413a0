using System.Collections;

namespace Hexbanner;

// What happens on the nodes.
public partial class WorldMap
{
    private bool waitForNodeTap;

    /// <summary>What the player has tapped while an event waited for it.</summary>
    public Node? tappedNode { get; private set; }

    /// <summary>Where the hero goes as soon as the current event is over.</summary>
    public Node? gotoNode;

    /// <summary>Lets the events of a node happen, one after the other, as far as they start by themselves.</summary>
    /// <param name="node">Where the hero stands.</param>
    /// <param name="openPassable">Also events that the hero could have passed by.</param>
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
        yield return Outlast(StartCoroutine(Follow(nodeEvent)));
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

    /// <summary>Steps an event by hand, because it may wait for a tap on a node.</summary>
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

    /// <summary>Waits for a routine, also for one that ends with a fault: a broken event must not lock the player out.</summary>
    private static IEnumerator Outlast(Routine? steps)
    {
        while (steps is { isDone: false })
            yield return null;
    }

    /// <summary>To be yielded: waits for the routine of a hook, if there is one.</summary>
    private Routine? Run(IEnumerator? steps) => steps is null ? null : StartCoroutine(steps);
}
