using System.Collections;

namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>Puts a new object on the field. False when the tile doesn't take it; the caller destroys it then.</summary>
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

    /// <summary>What the objects on the stack's tile do to it, or null when there are none.</summary>
    public IEnumerator? CheckTileActions(CreatureStack stack, AnimationSequence animationSequence) =>
        stack.tile.GetActivatable() is { } activatable
            ? ActivateFirstObject(activatable, stack, animationSequence)
            : null;

    /// <summary>Lets the objects on the stack's tile act, as an animation of the sequence.</summary>
    public void AnimateTileActions(CreatureStack stack, AnimationSequence animationSequence) =>
        EnumeratorAnimation.Run(this, CheckTileActions(stack, animationSequence), animationSequence);

    /// <summary>The same where there is no sequence: the routine lasts until all of it has been seen.</summary>
    public IEnumerator LetTileAct(CreatureStack stack)
    {
        if (stack == null || stack.isDead)
            yield break;
        var sequence = AnimationSequence.Acquire();
        AnimateTileActions(stack, sequence);
        yield return Utilities.WaitForAnimationAndRelease(sequence);
    }

    /// <summary>
    /// Lets an object act, then whatever comes first on the tile where the stack is then, until an object
    /// stays where it is.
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
