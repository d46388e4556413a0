using System.Collections;

namespace Hexbanner;

// What most abilities do to a stack.
public abstract partial class CreatureAction
{
    /// <summary>An effect grows with the number of those who cause it.</summary>
    protected int casterCount => owner != null ? owner.count : 1;

    /// <summary>The living stack on a tile, or really null.</summary>
    protected static CreatureStack? StackOn(FieldTile? tile) =>
        tile != null && tile.creature != null ? tile.creature : null;

    /// <summary>Hits a stack, if there is one and the ability does damage at all. Returns the damage dealt.</summary>
    internal int Hit(CreatureStack? stack, ActionDamage damage, Fix64 factor) =>
        stack != null && damage.maxValue > 0
            ? stack.TakeActionDamage(owner, this, damage, factor, animationSequence)
            : 0;

    /// <summary>Rolls effects after the hit and adds them to a stack that has survived it.</summary>
    protected void AddEffects(CreatureStack? stack, ActionEffect[]? effects)
    {
        foreach (var effect in effects ?? [])
            if (stack != null && !stack.isDead)
                effect.Apply(player, stack, casterCount, animationSequence);
    }

    /// <summary>What a hit takes off the enemy on average, critical ones included.</summary>
    protected Fix64 GetAverageDamage(CreatureStack enemy, ActionDamage damage)
    {
        var hit = CreatureStack.CalculateDamageData(enemy, owner, this, damage, Fix64.One);
        var critical = (Fix64)damage.criticalPercent / 100 * (Global.CriticalFactor - Fix64.One);
        return (hit.minValue + hit.maxValue) / 2 * (Fix64.One + critical);
    }

    /// <summary>Heals the owner by a share of the damage that it has dealt. Some victims have nothing to give.</summary>
    protected void DrainLife(CreatureStack victim, int dealt, float share, GameObject? visual)
    {
        // The victim may have struck back and killed the owner at once.
        if (owner == null || owner.isDead || victim.GetEffectiveAttributes().Has(CreatureAttributes.CantHeal))
            return;
        var healing = (int)Fix64.Round(dealt * Utilities.ToFix64(share));
        owner.TakeHealing(null, this, healing, CreatureStackHealing.Resurrect, animationSequence);
        animationSequence.ShowOn(owner.tile, visual, owner, targetTile);
    }

    /// <summary>The result of the battle tells how often the player's creatures have healed somebody.</summary>
    protected void CountHealing()
    {
        var user = BattleScene.current.userPlayer;
        if (user != null && player != null && player.side == PlayerSide.Player)
            user.spellsAppliedHeal++;
    }

    /// <summary>Runs something that the action has to wait for.</summary>
    protected void RunAlong(IEnumerator routine) => EnumeratorAnimation.Run(this, routine, animationSequence);
}
