namespace Hexbanner;

internal static class EffectAnimations
{
    /// <summary>Shows an animation on a stack, and lets the sequence wait for it. Either may be absent.</summary>
    public static void PlayOn(this AnimationSequence? sequence, CreatureStack stack, AnimationBase? animation) =>
        sequence?.Play(AnimationBase.GetAnimation(animation), stack, stack.tile);
}
