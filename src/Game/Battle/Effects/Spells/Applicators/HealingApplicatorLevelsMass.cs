namespace Hexbanner;

/// <summary>Heals some allies a little, then the target.</summary>
public sealed partial class HealingApplicatorLevelsMass : HealingApplicatorLevels
{
    public AnimationBase? anim;

    /// <summary>The share of the healing that the others get.</summary>
    public float percentToAllies = 1;

    /// <summary>How many others.</summary>
    public int targetCount = 1;
}
