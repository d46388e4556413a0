namespace Hexbanner;

/// <summary>Strengthens a stack at the price of its blood, never of its life.</summary>
public sealed class ActionBuffBackfire : ActionBuff
{
    /// <summary>The share of a whole creature's hit points that the top one loses.</summary>
    public float hpDamageFactor;

    /// <summary>Hit points for each creature, instead.</summary>
    public int damagePerUnit;

    public int GetDamage(CreatureStack stack)
    {
        if (damagePerUnit > 0)
            return Math.Min(damagePerUnit * stack.count, stack.totalHitPoints - 1);
        var share = Utilities.ToFix64(hpDamageFactor) * stack.GetEffectiveAttributes().maxHitPoints;
        return Math.Min((int)share, stack.hitPoints - 1);
    }

    public override void Apply(FieldTile? target)
    {
        if (StackOn(targetTile) is not { } stack)
            return;
        var rolled = effect2.PreAnimate(stack, animationSequence);
        stack.TakeRawDamage(owner, this, GetDamage(stack), false, false, animationSequence);
        rolled.Apply(player, stack, casterCount, animationSequence);
        AddMainEffect(stack);
    }
}
