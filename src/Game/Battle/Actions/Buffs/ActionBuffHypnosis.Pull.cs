/*
 * Drags the target towards the owner after the base action, and strikes it with extraAction if it
 * gets all the way. Logic hands over to DoApply, which takes a route from FindPath and walks it
 * tile by tile with MoveToTile. FindHits uses the same route and the same limit of steps to
 * predict the strike, so the two conditions must stay in agreement.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class ActionBuffHypnosis
{
    /// <summary>Stops a pull that never arrives.</summary>
    private const int MaxFrames = 101;

    public override IEnumerator Logic(FieldTile? target)
    {
        yield return base.Logic(target);
        yield return DoApply(target);
    }

    /// <summary>Only a target that arrives is struck.</summary>
    public override IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target) =>
        StackOn(target) is { } stack && extraAction != null && FindPath(target) is { } path && path.Count <= steps
            ? [new(stack, extraActionDamage.CreateDamageInput(Fix64.One)) { action = extraAction }]
            : [];

    private IEnumerator DoApply(FieldTile? target)
    {
        if (owner == null || StackOn(target) is not { } stack || FindPath(target!) is not { } path)
            yield break;
        foreach (var tile in path.Take(steps))
        {
            yield return MoveToTile(tile, stack);
            // Reactions and tile actions during the step may have killed the stack.
            if (stack.isDead)
                yield break;
        }
        // The path excludes both end tiles, so walking all of it ends beside the owner. With 3
        // steps, a path of 3 tiles leads to the strike, while one of 4 stops a tile short.
        if (steps < path.Count || extraAction == null)
            yield break;
        extraAction.damage = extraActionDamage;
        extraAction.SetOwner(owner);
        yield return extraAction.Logic(stack.tile);
    }

    /// <summary>The tiles between the target and the owner, or null when there is no way for the target.</summary>
    private List<FieldTile>? FindPath(FieldTile target)
    {
        var scene = BattleScene.current;
        var search = scene.AcquireUtilityMap();
        // The direction 0 here only marks the start; Backtrack stops before reading it.
        search.Reach(target.index, 0);
        // Spreads outwards from the target until the owner's tile is marked. That tile is accepted
        // even if impassable, since the search has to end on it.
        while (search.queue.TryDequeue(out var at) && !search.IsMarked(requiredOwner.tile))
            for (var direction = 0; direction < Utilities.Directions.Length; direction++)
                if (target.field.GetTileAtIndex(at + Utilities.Directions[direction]) is { } next
                    && !search.IsMarked(next) && (next.isPassableThrough2 || next == requiredOwner.tile))
                    search.Reach(next.index, direction);
        // The path is read from the map before the map is released.
        var path = search.IsMarked(requiredOwner.tile) ? Backtrack(search, target) : null;
        scene.ReleaseUtilityMap(search);
        return path;
    }

    /// <summary>Each cell holds the direction from which the search reached it.</summary>
    private List<FieldTile> Backtrack(UtilityMap search, FieldTile target)
    {
        var path = new List<FieldTile>();
        var at = requiredOwner.tile.index;
        while (true)
        {
            // Undoes the step that led here. If the offset was 1 each time, an owner at 13 and a
            // target at 10 give 12 and 11, then stop at 10.
            at -= Utilities.Directions[search[at].value];
            if (at == target.index)
                break;
            // Found from the owner's end, so inserting at the front puts the tiles in walking
            // order.
            path.Insert(0, target.field.GetTileAtIndex(at)!);
        }
        return path;
    }

    /// <summary>One step of the pull. Objects on the tile act on the stack.</summary>
    private static IEnumerator MoveToTile(FieldTile tile, CreatureStack stack)
    {
        var start = stack.tile;
        // Loops over a copy, so a reaction may add or remove effects. The loop after landing takes
        // a new copy and thus sees those changes.
        foreach (var effect in stack.effects.ToArray())
            if (effect.OnBeginMove(start, tile) is { } reaction)
                yield return reaction;
        yield return MoveToTileState.TakeOff(stack.creature);
        yield return Slide(stack, MoveToTileState.PlaceOf(tile));
        yield return MoveToTileState.Land(stack, tile);
        foreach (var effect in stack.effects.ToArray())
            if (effect.OnEndMove(start, tile, tile) is { } reaction)
                yield return reaction;
        yield return BattleScene.current.RunTileActions(stack);
    }

    /// <summary>
    /// Moves the stack over several frames, giving up after MaxFrames so that a slow or stationary
    /// creature cannot hold up the battle. Landing follows in either case.
    /// </summary>
    private static IEnumerator Slide(CreatureStack stack, Vector3 goal)
    {
        for (var frame = 0; frame < MaxFrames; frame++)
        {
            var place = stack.transform.position;
            // Taking the goal's Z leaves only the distance in X and Y.
            var offset = goal - place with { Z = goal.Z };
            var step = stack.creature.moveSpeed * Time.delta;
            // Ends when the rest fits into one frame's step, which prevents overshooting. At speed
            // 5 and 0.02 seconds that is within 0.1 units.
            if (offset.Length() <= step)
                yield break;
            place += Vector3.Normalize(offset) * step;
            stack.transform.position = place;
            stack.creature.SetZ(stack.tile.field.GetZForY(place.Y), true);
            stack.creature.Look(offset.X < 0);
            yield return null;
        }
    }
}
