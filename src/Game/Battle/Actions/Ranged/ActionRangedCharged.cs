namespace Hexbanner;

/// <summary>Shoots harder after the creature has charged itself.</summary>
public sealed class ActionRangedCharged : ActionRanged
{
    public AnimationBase? chargedAnimation;
    public ActionDamage chargedDamage;
    public ActionEffect[]? chargedEffects;

    /// <summary>Hits of a charged shot, for estimates.</summary>
    public int chargedApplyCount = 1;

    /// <summary>The charge on the owner, or null.</summary>
    public CreatureStackEffect? charge { get; set; }
}
