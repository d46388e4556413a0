using System.Collections;

namespace Hexbanner;

// The target of the hero's walk.
public partial class WorldMap
{
    /// <summary>The marker is in front of its node by this distance.</summary>
    private const float TargetDistance = 0.1f;

    public WorldMapHero hero;

    /// <summary>The marker above the target node.</summary>
    public GameObject? moveTargetPrototype;

    private const float LaterTapSeconds = 0.5f;

    private Routine? laterTap;
    private GameObject? targetMarker;
    private Node? walkingTarget;
    private bool walkingSetPrevNode;
    private bool walkingActivateEvents;

    /// <summary>True while the hero walks or teleports.</summary>
    public bool isMoving { get; private set; }

    private static bool canTeleport => player.blessing.GetBonusAvailable(BlessBonusType.Teleport, -1);

    /// <summary>
    /// Sends the hero to a node, or runs the event of the node where he stands. If he is already walking, he changes his path at
    /// the next node.
    /// </summary>
    public void TapNode(Node node, bool availableTeleport)
    {
        if (!node.isEnabled)
            return;
        if (waitForNodeTap)
        {
            waitForNodeTap = false;
            tappedNode = node;
            return;
        }
        if (!mapControlsEnabled && (!isMoving || availableTeleport))
        {
            if (isMoving)
                TapAfterTeleport(node);
            return;
        }
        SetWalkingTarget(node, show: true, setPrevNode: true, activateEvents: true);
        if (isMoving || !mapControlsEnabled)
            return;
        if (node == hero.node)
            FireHere();
        else if (ConstructPath(node))
            StartMoving(availableTeleport && CountSteps(node) > 1);
        else
            ClearTarget();
    }

    /// <summary>Nobody can change his mind in a teleport, so a tap meanwhile counts afterwards. The last one wins.</summary>
    private void TapAfterTeleport(Node node)
    {
        StopCoroutine(laterTap);
        laterTap = StartCoroutine(Wait());

        IEnumerator Wait()
        {
            while (isMoving)
                yield return null;
            // The event that has sent the hero back may still be ending; one that begins here has precedence.
            for (var t = 0f; t < LaterTapSeconds && !mapControlsEnabled; t += Time.delta)
                yield return null;
            if (mapControlsEnabled && PopupBase.popupsCount == 0)
                TapNode(node, availableTeleport: true);
        }
    }

    /// <summary>Sends the hero to a node that may be far outside the screen, and shows it, so that the player doesn't lose him.</summary>
    public void SendHeroTo(Node node, bool availableTeleport)
    {
        view.Focus(node.place.X, node.place.Y);
        TapNode(node, availableTeleport);
    }

    /// <summary>
    /// Sends the hero back to the previous node, or to an accessible neighbor. Yield the result to wait for him; null if there is
    /// no such node.
    /// </summary>
    public Routine? StepBack()
    {
        if (isMoving)
            return null;
        var target = hero.prevNode != hero.node ? hero.prevNode : FindOpenNeighbour();
        if (target == null)
            return null;
        SetWalkingTarget(target, show: false, setPrevNode: false, activateEvents: false);
        return StartMoving(canTeleport);
    }

    private Node? FindOpenNeighbour() =>
        hero.node.roads.Keys.FirstOrDefault(next => next.isActive && next.currentEvent is null or { isBlocking: false });

    private void FireHere()
    {
        ClearTarget();
        if (hero.node.currentEvent != null)
            StartCoroutine(FireNode(hero.node, openPassable: true));
    }

    private Routine StartMoving(bool teleports) => StartCoroutine(teleports ? TeleportHero() : MoveHero());

    private void SetWalkingTarget(Node? target, bool show, bool setPrevNode, bool activateEvents)
    {
        walkingSetPrevNode = setPrevNode;
        walkingActivateEvents = activateEvents;
        if (target != walkingTarget)
        {
            RemoveTargetMarker();
            walkingTarget = target;
        }
        if (!show || target == null || targetMarker != null || moveTargetPrototype == null)
            return;
        var place = target.transform.position;
        targetMarker = Instantiate(moveTargetPrototype, place with { Z = place.Z - TargetDistance });
    }

    private Node? TakeTarget()
    {
        var target = walkingTarget;
        walkingTarget = null;
        return target;
    }

    private void ClearTarget()
    {
        walkingTarget = null;
        RemoveTargetMarker();
    }

    private void RemoveTargetMarker()
    {
        if (targetMarker != null)
            Destroy(targetMarker);
        targetMarker = null;
    }

    private int CountSteps(Node target)
    {
        BuildRoute(target);
        return route.Count;
    }
}
