using System.Collections;

namespace Hexbanner;

public static partial class Utilities
{
    /// <summary>The tile of an object: itself, or the one on which it stands.</summary>
    public static FieldTile? AsFieldTile(object? value) => value switch
    {
        FieldTile tile when tile != null => tile,
        FieldObject standing when standing != null => standing.tile,
        _ => null,
    };

    /// <summary>The stack of an object: itself, or the one that stands on a tile or belongs to a creature.</summary>
    public static CreatureStack? AsCreatureStack(object? value) => value switch
    {
        CreatureStack stack when stack != null => stack,
        FieldTile tile when tile != null => tile.creature,
        Creature creature when creature != null => creature.stack,
        CreatureMetadata metadata when metadata != null => metadata.creature.stack,
        _ => null,
    };

    public static IEnumerator WaitForPopup(PopupBase? popup)
    {
        while (popup != null)
            yield return null;
    }

    public static IEnumerator WaitForAnimationAndRelease(AnimationSequence sequence)
    {
        while (!sequence.CheckFinished())
            yield return null;
        sequence.Release();
    }
}
