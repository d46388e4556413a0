using System.Collections;

namespace Hexbanner;

public static partial class Utilities
{
    /// <summary>Until everything in the sequence has played; the sequence then goes back to its pool.</summary>
    public static IEnumerator WaitForAnimationAndRelease(AnimationSequence sequence)
    {
        while (!sequence.CheckFinished())
            yield return null;
        sequence.Release();
    }
}
