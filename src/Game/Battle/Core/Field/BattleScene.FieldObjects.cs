using System.Collections;

namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>Places a new object on the field. False when the tile is occupied; the caller then destroys the object.</summary>
    public bool PlaceObject(Placeable? placeable, FieldTile? tile)
    {
        if (placeable == null)
        {
            Log.Error("Invalid placeable");
            return false;
        }
        if (tile == null || !tile.IsFreeFor(placeable))
        {
            Log.Warning("Invalid target tile");
            return false;
        }
        field.AssignPlaceable(placeable, tile);
        return true;
    }

    /// <summary>The effect of the objects on the stack's tile, or null when there are none.</summary>
    public IEnumerator? CheckTileActions(CreatureStack stack, AnimationSequence animationSequence) =>
        stack.tile.GetActivatable() is { } activatable
            ? ActivateFirstObject(activatable, stack, animationSequence)
            : null;

    /// <summary>Runs the effects of the objects on the stack's tile as an animation of the sequence.</summary>
    public void AnimateTileActions(CreatureStack stack, AnimationSequence animationSequence) =>
        EnumeratorAnimation.Run(this, CheckTileActions(stack, animationSequence), animationSequence);

    /// <summary>The same without a sequence: the coroutine ends when all animations have ended.</summary>
    public IEnumerator RunTileActions(CreatureStack stack)
    {
        if (stack == null || stack.isDead)
            yield break;
        var sequence = AnimationSequence.Acquire();
        AnimateTileActions(stack, sequence);
        yield return Utilities.WaitForAnimationAndRelease(sequence);
    }

    /// <summary>
    /// Activates an object, then the first one on the tile where the stack is afterwards, until an object doesn't move the stack.
    /// </summary>
    public IEnumerator ActivateFirstObject(
        Activatable activatable, CreatureStack stack, AnimationSequence animationSequence)
    {
        while (true)
        {
            if (activatable.Activate(animationSequence, stack) is { } routine)
                yield return routine;
            if (stack == null || stack.isDead || stack.tile.GetActivatable() is not { } next || next == activatable)
                yield break;
            activatable = next;
        }
    }
}
