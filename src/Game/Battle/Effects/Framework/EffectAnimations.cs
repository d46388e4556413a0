namespace Hexbanner;

internal static class EffectAnimations
{
    /// <summary>Plays an animation on a stack and makes the sequence wait for it. Either may be null.</summary>
    public static void PlayOn(this AnimationSequence? sequence, CreatureStack stack, AnimationBase? animation) =>
        sequence?.Play(AnimationBase.GetAnimation(animation), stack, stack.tile);

    /// <summary>Places a new object on a tile, in front of the stack there, and plays its animation.</summary>
    public static void ShowOn(
        this AnimationSequence? sequence, FieldTile tile, GameObject? prototype, CreatureStack? owner,
        FieldTile? target)
    {
        if (prototype == null)
            return;
        var place = tile.transform.position;
        place.Z = tile.field.GetZForY(place.Y) - 5;
        var shown = EngineObject.Instantiate(prototype, place, 0, tile.transform);
        shown.SetActive(true);
        if (shown.GetComponent<AnimationBase>() is { } animation)
            sequence?.Play(animation, owner, target);
    }
}
