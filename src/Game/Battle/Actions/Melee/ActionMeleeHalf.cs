namespace Hexbanner;

/// <summary>Takes half of what the target has left. The target must not be too large.</summary>
public sealed class ActionMeleeHalf : ActionMelee
{
    public GameObject? customIndicator;
    public int leadershipFactor = 2;
}
