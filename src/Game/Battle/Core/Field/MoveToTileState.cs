using System.Collections;

namespace Hexbanner;

/// <summary>
/// Moves the acting stack to the tile of its decision. Then its effects, the scripts of the battle and the objects on the tile
/// react.
/// </summary>
public sealed class MoveToTileState : BattleStateBase
{
    public static readonly MoveToTileState instance = new();

    /// <summary>Each step costs one action point.</summary>
    public bool useActionPoints = true;

    /// <summary>The path, from the target back to the start; only the target when there is no path.</summary>
    private readonly List<FieldTile> points = [];

    /// <summary>The tile where the movement has ended: the target, or the tile where an object stopped the stack.</summary>
    private FieldTile stopTile;

    public override IEnumerator Logic(bool newCreature)
    {
        var stack = scene.actingStack;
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
        yield return scene.RunTileActions(stack);
    }

    /// <summary>Finds the path. Unlike for a distance, the creature must be able to enter the target tile too.</summary>
    public void CalculatePoints()
    {
        points.Clear();
        if (scene.decision.GetTarget(scene) is { } target)
            FindPath(scene, target, points);
    }

    /// <summary>
    /// Adds the path of the acting stack to an empty list, from the target back to the start. It only crosses a covered pit when
    /// every path around the pits is longer.
    /// </summary>
    public static void FindPath(BattleScene scene, FieldTile target, List<FieldTile> points)
    {
        Search(scene, target, points, avoidsPits: false);
        if (!points.Exists(tile => tile != target && IsPitFor(scene.actingStack, tile)))
            return;
        var detour = new List<FieldTile>();
        Search(scene, target, detour, avoidsPits: true);
        if (detour.Count != points.Count)
            return;
        points.Clear();
        points.AddRange(detour);
    }

    private static bool IsPitFor(CreatureStack stack, FieldTile tile)
    {
        foreach (var placeable in tile.placeables)
            if (placeable is JungleTrap && placeable.stopMovement(stack))
                return true;
        return false;
    }

    private static void Search(BattleScene scene, FieldTile target, List<FieldTile> points, bool avoidsPits)
    {
        points.Add(target);
        var stack = scene.actingStack;
        var utilityMap = scene.AcquireUtilityMap();
        utilityMap.Reach(stack.tile.index, 0);
        while (utilityMap.queue.TryDequeue(out var at) && !utilityMap.IsMarked(target))
            foreach (var next in scene.field.GetTileAtIndex(at)!)
                if (!utilityMap.IsMarked(next) && stack.creature.CanPassThroughTile(next)
                    && !(avoidsPits && next != target && IsPitFor(stack, next)))
                    utilityMap.Reach(next.index, utilityMap[at].value + 1);
        if (utilityMap.IsMarked(target))
            Backtrack(utilityMap, target, points);
        scene.ReleaseUtilityMap(utilityMap);
    }

    private static void Backtrack(UtilityMap utilityMap, FieldTile target, List<FieldTile> points)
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

    /// <summary>Plays the beginning of the move animation, up to the event at which the creature leaves its tile.</summary>
    internal static IEnumerator TakeOff(Creature creature)
    {
        if (creature.moveStartAnimation != "")
            yield return WaitFor(creature.SetMoveStart(true));
        var moving = creature.SetMoving();
        if (creature.moveStartEvent != "")
            yield return WaitFor(moving, creature.moveStartEvent);
        yield return null;
    }

    /// <summary>Waits until the animation has ended or fired an event.</summary>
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
    /// Moves at the creature's speed. The rest of a frame's distance is carried over to the next tile, so that the duration
    /// doesn't depend on the frame rate.
    /// </summary>
    private IEnumerator Walk(CreatureStack stack, int next)
    {
        var place = stack.transform.position;
        var goal = PlaceOf(points[next]);
        var stepLeft = GetStepLength(stack.creature);
        while (true)
        {
            var distance = (place - goal).NormalizeV2(out var back);
            if (stepLeft < distance)
            {
                place = goal + back with { Z = 0 } * (distance - stepLeft);
                stack.transform.position = place;
                stack.creature.SetZ(scene.field.GetZForY(place.Y), true);
                stack.creature.Look(back.X > 0);
                yield return null;
                stepLeft = GetStepLength(stack.creature);
                continue;
            }
            if (Enter(stack, points[next]) || next == 0)
                yield break;
            place = goal;
            goal = PlaceOf(points[--next]);
            stepLeft -= distance;
        }
    }

    /// <summary>A creature without a speed arrives at once; otherwise the battle would wait forever.</summary>
    private static float GetStepLength(Creature creature) =>
        creature.moveSpeed > 0 ? creature.moveSpeed * Time.delta : float.MaxValue;

    /// <summary>Registers one step of the path. True when an object on the tile stops the stack.</summary>
    private bool Enter(CreatureStack stack, FieldTile tile)
    {
        stopTile = tile;
        if (useActionPoints)
            stack.actionPointsSpent++;
        if (!tile.shouldStop(stack))
            return false;
        // The AI's plan assumed that the stack gets farther.
        AILogicState.reset++;
        return true;
    }

    internal static Vector3 PlaceOf(FieldTile tile)
    {
        var place = tile.transform.position;
        return new Vector3(MathF.Round(place.X), MathF.Round(place.Y), Field.StackDepth);
    }

    /// <summary>Places a stack on the tile where it has arrived.</summary>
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
