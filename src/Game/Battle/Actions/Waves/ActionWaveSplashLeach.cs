namespace Hexbanner;

/// <summary>A shot that hurts the target's friends as much; bones and stones feel nothing.</summary>
public sealed class ActionWaveSplashLeach : ActionRanged
{
    /// <summary>Spends the action under the target.</summary>
    public Transform? effectTransform;

    public int radius = 1;
}
