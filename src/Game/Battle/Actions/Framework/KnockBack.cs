using System.Collections;

namespace Hexbanner;

/// <summary>Pushes stacks to another tile. The battle waits for these coroutines.</summary>
internal static class KnockBack
{
    private const float Seconds = 0.25f;

    /// <summary>The direction in which the owner pushes a stack on this tile, or -1 when it is too far away.</summary>
    public static int GetDirection(CreatureStack owner, FieldTile target) => Array.FindIndex(
        Utilities.DirectionsExtended, offsets => Array.IndexOf(offsets, target.index - owner.tile.index) >= 0);

    /// <summary>Slides a stack to the next tile, or leaves it in place when that tile is occupied.</summary>
    public static IEnumerator MoveOnDamage(CreatureStack stack, int direction)
    {
        var start = stack.tile.transform.position;
        var next = stack.tile.field.GetTileAtIndex(stack.tile.index + Utilities.Directions[direction]);
        if (next is not null && next.IsFreeForCreature(stack.creature))
            next.AttachStack(stack);
        var end = stack.tile.transform.position;
        for (var time = 0f; time < Seconds; time += Time.delta)
        {
            var place = Vector3.Lerp(start, end, time / Seconds);
            stack.SetPosition(place.X, place.Y);
            yield return null;
        }
        yield return CheckPlacables(stack);
    }

    /// <summary>The stack arrives on its new tile, whose objects act on it. Its own turn isn't used up by that.</summary>
    public static IEnumerator CheckPlacables(CreatureStack stack)
    {
        // The object of a stack that died on the way may be destroyed.
        if (stack == null)
            yield break;
        var tile = stack.tile;
        stack.SetPosition(tile.transform.position.X, tile.transform.position.Y);
        stack.ignoreSkipTurn = true;
        for (var i = 0; i < tile.placeables.Count && !stack.isDead;)
        {
            var placeable = tile.placeables[i];
            if (placeable is Activatable activatable)
            {
                var sequence = AnimationSequence.Acquire();
                if (activatable.Activate(sequence, stack) is { } steps)
                    yield return steps;
                yield return Utilities.WaitForAnimationAndRelease(sequence);
            }
            // A consumed object was removed from the list, so that the next one has its index.
            if (i < tile.placeables.Count && tile.placeables[i] == placeable)
                i++;
        }
    }
}
