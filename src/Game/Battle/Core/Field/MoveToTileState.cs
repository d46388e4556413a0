using System.Collections;

namespace Hexbanner;

/// <summary>
/// Walks the acting stack to the tile of its decision, then lets everybody react: its effects, the scripts of
/// the battle, and what lies on the tile.
/// </summary>
public sealed class MoveToTileState : BattleStateBase
{
    public static readonly MoveToTileState instance = new();

    /// <summary>Each tile that the stack enters takes one of its points.</summary>
    public bool useActionPoints = true;

    /// <summary>The way, from the target back to the start; the target alone when there is none.</summary>
    private readonly List<FieldTile> points = [];

    /// <summary>Where the walk has ended: the target, or the tile where an object stopped it.</summary>
    private FieldTile stopTile;

    public override IEnumerator Logic(bool newCreature)
    {
        var stack = scene.currentStack!;
        var from = stack.tile;
        CalculatePoints();
        var first = points.FindLastIndex(tile => tile != from);
        if (first < 0)
            yield break;
        var to = points[0];
        HideAccents();
        foreach (var effect in stack.effects.ToArray())
            if (effect.OnBeginMove(from, to) is { } reaction)
                yield return reaction;
        yield return TakeOff(stack.creature);
        yield return Walk(stack, first);
        yield return Land(stack, stopTile);
        foreach (var effect in stack.effects.ToArray())
            if (effect.OnEndMove(from, to, stopTile) is { } reaction)
                yield return reaction;
        foreach (var script in scene.scripts)
            if (script.OnCreatureMoved(stack) is { } reaction)
                yield return reaction;
        yield return scene.LetTileAct(stack);
    }

    /// <summary>Finds the way. Unlike for a distance, the creature must be able to cross the target too.</summary>
    public void CalculatePoints()
    {
        points.Clear();
        if (scene.decision.GetTarget(scene) is { } target)
            FindWay(scene, target, points);
    }

    /// <summary>Adds the way of the acting stack to a list, from the target back to the start.</summary>
    public static void FindWay(BattleScene scene, FieldTile target, List<FieldTile> points)
    {
        points.Add(target);
        var start = scene.currentStack!.tile;
        var creature = scene.currentStack.creature;
        var utilityMap = scene.AcquireUtilityMap();
        utilityMap.Reach(start.index, 0);
        while (utilityMap.queue.TryDequeue(out var at) && !utilityMap.IsMarked(target))
            foreach (var next in scene.field.GetTileAtIndex(at)!)
                if (!utilityMap.IsMarked(next) && creature.CanPassThroughTile(next))
                    utilityMap.Reach(next.index, utilityMap[at].value + 1);
        if (utilityMap.IsMarked(target))
            FollowBack(utilityMap, target, points);
        scene.ReleaseUtilityMap(utilityMap);
    }

    private static void FollowBack(UtilityMap utilityMap, FieldTile target, List<FieldTile> points)
    {
        var at = target;
        for (var steps = utilityMap[target].value - 1; steps >= 0; steps--)
            foreach (var next in at)
            {
                if (!utilityMap.IsMarked(next) || utilityMap[next].value != steps)
                    continue;
                points.Add(next);
                at = next;
                break;
            }
    }

    public void HideAccents()
    {
        foreach (var tile in scene.field)
            tile.accent = FieldTileAccent.None;
    }

    /// <summary>Plays the start of the movement, up to the moment at which the creature leaves its place.</summary>
    internal static IEnumerator TakeOff(Creature creature)
    {
        if (creature.moveStartAnimation != "")
            yield return WaitFor(creature.SetMoveStart(true));
        var moving = creature.SetMoving();
        if (creature.moveStartEvent != "")
            yield return WaitFor(moving, creature.moveStartEvent);
        yield return null;
    }

    /// <summary>Until the animation is over or signals an event.</summary>
    private static IEnumerator WaitFor(IAnimation? animation, string? signal = null)
    {
        if (animation is null)
            yield break;
        animation.Retain();
        while (!animation.isFinished && (signal is null || animation.currentEvent != signal))
            yield return null;
        animation.Release();
    }

    /// <summary>
    /// Walks at the creature's speed. What is left of a frame's way is walked on the next stretch, so that
    /// the walk is the same at every frame rate.
    /// </summary>
    private IEnumerator Walk(CreatureStack stack, int next)
    {
        var place = stack.transform.position;
        var goal = PlaceOf(points[next]);
        var way = WayOfFrame(stack.creature);
        while (true)
        {
            var distance = (place - goal).NormalizeV2(out var back);
            if (way < distance)
            {
                place = goal + back with { Z = 0 } * (distance - way);
                stack.transform.position = place;
                stack.creature.SetZ(scene.field.GetZForY(place.Y), true);
                stack.creature.Look(back.X > 0);
                yield return null;
                way = WayOfFrame(stack.creature);
                continue;
            }
            if (Enter(stack, points[next]) || next == 0)
                yield break;
            place = goal;
            goal = PlaceOf(points[--next]);
            way -= distance;
        }
    }

    /// <summary>A creature without a speed is there at once; nobody may wait for ever.</summary>
    private static float WayOfFrame(Creature creature) =>
        creature.moveSpeed > 0 ? creature.moveSpeed * Time.delta : float.MaxValue;

    /// <summary>Counts a tile of the way. True when an object on it ends the walk.</summary>
    private bool Enter(CreatureStack stack, FieldTile tile)
    {
        stopTile = tile;
        if (useActionPoints)
            stack.actionPointsSpent++;
        if (!tile.shouldStop(stack))
            return false;
        // The computer had counted on getting farther.
        AILogicState.reset++;
        return true;
    }

    internal static Vector3 PlaceOf(FieldTile tile)
    {
        var place = tile.transform.position;
        return new Vector3(MathF.Round(place.X), MathF.Round(place.Y), Field.StackDepth);
    }

    /// <summary>Puts a stack on the tile that it has come to.</summary>
    internal static IEnumerator Land(CreatureStack stack, FieldTile tile)
    {
        var place = PlaceOf(tile);
        stack.transform.position = place;
        stack.creature.SetZ(tile.field.GetZForY(place.Y), false);
        if (stack.creature.moveEndAnimation != "")
            yield return WaitFor(stack.creature.SetMoveEnd(true));
        tile.AttachStack(stack);
        stack.creature.SetIdle();
    }
}
