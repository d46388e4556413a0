/*
 * Moves the hero along a route, on foot or by teleport. MoveHero and TeleportHero both begin with
 * BeginMove, which takes walkingTarget and fills route, and end with EndMove, which saves the
 * position and starts what waits at the node. During a walk, isMoving keeps taps from starting a
 * second routine; they only replace walkingTarget, which MoveHero reads at the next node. An
 * interruption from OnNodeStep or a stopping event ends the route early.
 */
using System.Collections;

namespace Hexbanner;

// Walking and teleporting.
public partial class WorldMap
{
    private const float VanishSeconds = 0.2f;
    private const float AppearSeconds = 0.4f;

    /// <summary>Longer paths are walked faster: the speed increases per node from this number on, up to a maximum.</summary>
    public int moveSpeedupNodeCount = 2;
    public float moveSpeedupStep = 0.2f;
    public float moveSpeedupMax = 1.4f;

    /// <summary>Plans the route and sends the hero off. Returns his target, or null if he can't go anywhere.</summary>
    private Node? BeginMove()
    {
        isMoving = true;
        // Taking the target empties walkingTarget, so a value found there during the walk must be
        // a new one.
        var target = TakeTarget();
        if (target == null || !ConstructPath(target))
        {
            isMoving = false;
            RemoveTargetMarker();
            return null;
        }
        BuildRoute(target);
        EnableMapControls(false, leaveView: true);
        hero.node.SetHasHero(false);
        return target;
    }

    private IEnumerator MoveHero()
    {
        var target = BeginMove();
        if (target == null)
            yield break;
        // Copied because a tap during the walk overwrites the fields at once, while the current
        // route must keep its own settings until a new route replaces it.
        var (setPrevNode, activateEvents) = (walkingSetPrevNode, walkingActivateEvents);
        var speedFactor = GetSpeedFactor(route.Count);
        hero.SetWalking(Tables.ExtraWalkingSkin.GetValueOrDefault(hero.skinId, 1) * speedFactor);
        // Declared outside the loop and passed by reference, so whatever MoveTo leaves of it
        // counts on the next road.
        var distance = 0f;
        IEnumerator? interruption = null;
        while (route.TryPop(out var next))
        {
            var from = hero.node;
            var walk = new RoadWalk(from.roads[next], from);
            // Outside the screen the hero needs one frame per road.
            while (view.isNodeVisible(from) || view.isNodeVisible(next))
            {
                distance += hero.speed * speedFactor * Time.delta;
                if (!walk.MoveTo(ref distance))
                    break;
                hero.Step(walk.place, walk.direction);
                yield return null;
            }
            // Must come before ConstructPath below, which searches from hero.node.
            hero.StandAt(next, setPrevNode ? from : null);
            yield return null;
            interruption = OnNodeStep(next, target);
            if (interruption is not null || StopsWalkers(next.currentEvent))
                break;
            target = TakeTarget();
            // Without a new target, or without a path to it, the old route goes on: ConstructPath
            // changes marks but not route.
            if (target == null || !ConstructPath(target))
                continue;
            setPrevNode = walkingSetPrevNode;
            activateEvents = walkingActivateEvents;
            BuildRoute(target);
            distance = 0;
            speedFactor = GetSpeedFactor(route.Count);
            hero.SetWalkingSpeed(speedFactor);
        }
        yield return EndMove(interruption, activateEvents);
    }

    private IEnumerator TeleportHero()
    {
        var target = BeginMove();
        if (target == null)
            yield break;
        var activateEvents = walkingActivateEvents;
        // Every step is evaluated before the hero vanishes, so hero.node is still the place of
        // departure during the OnNodeStep calls.
        var (destination, previous, interruption) = PassRoute(target);
        hero.PlaySmoke();
        for (var t = 0f; t < VanishSeconds; t += Time.delta)
        {
            hero.SetOpacity(1 - t / VanishSeconds);
            yield return null;
        }
        hero.SetOpacity(0);
        hero.StandAt(destination, previous);
        hero.PlaySmoke();
        for (var t = 0f; t < AppearSeconds; t += Time.delta)
        {
            hero.SetOpacity(t / AppearSeconds);
            yield return null;
        }
        hero.SetOpacity(1);
        yield return EndMove(interruption, activateEvents);
    }

    /// <summary>Skips along the path to its end, or to the first node where the hero has to stop.</summary>
    private (Node Destination, Node Previous, IEnumerator? Interruption) PassRoute(Node target)
    {
        // For a route from A over B and C to D with a stopping event at C, the result is C with B
        // as previous node. If nothing stops him, D is returned as both.
        var previous = hero.node;
        while (route.TryPop(out var next))
        {
            var interruption = OnNodeStep(next, target);
            if (interruption is not null || StopsWalkers(next.currentEvent))
                return (next, previous, interruption);
            previous = next;
        }
        return (previous, previous, null);
    }

    private IEnumerator EndMove(IEnumerator? interruption, bool activateEvents)
    {
        hero.node.SetHasHero(true);
        player.worldMapData["heroNodePrev"] = hero.prevNode.name;
        player.worldMapData["heroNode"] = hero.node.name;
        // Save the hero's position even if no event follows.
        player.Save(false);
        hero.SetIdle();
        // Must be false before FireNode starts, whose loop does nothing while the hero is moving.
        isMoving = false;
        ClearTarget();
        yield return Run(interruption);
        if (activateEvents)
            StartCoroutine(FireNode(hero.node, openPassable: true));
        EnableMapControls(true, leaveView: true);
    }

    /// <summary>Places the hero on the node where he was last, or on the start node.</summary>
    private void PlaceHero()
    {
        // Without a saved node, or if the map has no node of that name, the hero stands on the
        // start node and the saved previous node is ignored.
        var saved = FindNode(player.worldMapData.String("heroNode"));
        hero.SetNode(
            saved ?? startNode!, saved is null ? null : FindNode(player.worldMapData.String("heroNodePrev")), setHero: true);
        hero.position = hero.node.place;
        hero.SetIdle();
    }

    /// <summary>
    /// A passable event doesn't stop him on the way, but if it starts automatically, it can still
    /// run where his route ends, as EndMove passes openPassable: true.
    /// </summary>
    private static bool StopsWalkers(NodeEvent? waiting) =>
        waiting is { isBlocking: true } or { isPassable: false, isAutoActivated: true };

    /// <summary>
    /// With the default values, up to 2 nodes give 1, 3 give 1.2 and 4 give 1.4; 5 would give 1.6
    /// but are held at 1.4.
    /// </summary>
    private float GetSpeedFactor(int nodeCount) => nodeCount < moveSpeedupNodeCount
        ? 1
        : Math.Min(moveSpeedupMax, 1 + moveSpeedupStep * (nodeCount - moveSpeedupNodeCount));
}
