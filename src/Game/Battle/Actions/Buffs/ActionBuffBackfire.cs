namespace Hexbanner;

/// <summary>Strengthens a stack at the price of some of its hit points, but never kills it.</summary>
public sealed class ActionBuffBackfire : ActionBuff
{
    /// <summary>The share of one creature's full hit points that the top creature of the stack loses.</summary>
    public float hpDamageFactor;

    /// <summary>Hit points lost for each creature in the stack, used instead of <see cref="hpDamageFactor"/>.</summary>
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
