using System.Collections;

namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>Puts a new object on the field. False when the tile doesn't take it; the caller destroys it then.</summary>
    public bool PlaceObject(Placeable? placeable, FieldTile? tile) => throw new NotImplementedException();

    /// <summary>What the objects on the stack's tile do to it, or null when there are none.</summary>
    public IEnumerator? CheckTileActions(CreatureStack stack, AnimationSequence animationSequence) =>
        throw new NotImplementedException();

    /// <summary>Lets the objects on the stack's tile act, as an animation of the sequence.</summary>
    public void AnimateTileActions(CreatureStack stack, AnimationSequence animationSequence) =>
        throw new NotImplementedException();

    /// <summary>Lets an object act, then what lies on the tile where the stack is then.</summary>
    public IEnumerator ActivateFirstObject(
        Activatable activatable, CreatureStack stack, AnimationSequence animationSequence) =>
        throw new NotImplementedException();
}
