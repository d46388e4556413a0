using System.Collections;

namespace Hexbanner;

// Damage, effects and healing: what most abilities do to a stack.
public abstract partial class CreatureAction
{
    /// <summary>The number of creatures in the owner's stack, by which many effects are multiplied.</summary>
    protected int casterCount => owner != null ? owner.count : 1;

    /// <summary>The living stack on a tile, or a true null (not a destroyed object).</summary>
    protected static CreatureStack? StackOn(FieldTile? tile) =>
        tile != null && tile.creature != null ? tile.creature : null;

    /// <summary>Damages a stack, if there is one and the ability deals damage at all. Returns the damage dealt.</summary>
    internal int Hit(CreatureStack? stack, ActionDamage damage, Fix64 factor) =>
        stack != null && damage.maxValue > 0
            ? stack.TakeActionDamage(owner, this, damage, factor, animationSequence)
            : 0;

    /// <summary>Deals one of the hits that <see cref="ActionBase.FindHits"/> has found.</summary>
    protected int Hit(in ActionHit hit) => hit.damage.maxValue > 0
        ? hit.stack.TakeActionDamage(owner, Math.Max(1, casterCount), this, hit.damage, animationSequence)
        : 0;

    /// <summary>
    /// Deals all hits that the preview has shown. They are listed first, because a hit can change who is a friend.
    /// </summary>
    protected void HitAll()
    {
        foreach (var hit in FindHits(requiredOwner.tile, requiredTargetTile).ToList())
            Hit(hit);
    }

    /// <summary>Rolls effects after the hit, and adds them to the stack if it has survived.</summary>
    protected void AddEffects(CreatureStack? stack, ActionEffect[]? effects)
    {
        foreach (var effect in effects ?? [])
            if (stack != null && !stack.isDead)
                effect.Apply(player, stack, casterCount, animationSequence);
    }

    /// <summary>Heals the owner by a share of the damage dealt. Some victims can't be drained.</summary>
    protected void DrainLife(CreatureStack victim, int dealt, float share, GameObject? visual)
    {
        // The victim may have retaliated and killed the owner.
        if (owner == null || owner.isDead || victim.GetEffectiveAttributes().Has(CreatureAttributes.CantHeal))
            return;
        var healing = (int)Fix64.Round(dealt * Utilities.ToFix64(share));
        owner.TakeHealing(null, this, healing, CreatureStackHealing.Resurrect, animationSequence);
        animationSequence.ShowOn(owner.tile, visual, owner, targetTile);
    }

    /// <summary>Counts for the battle result how often the player's creatures have healed a stack.</summary>
    protected void CountHealing()
    {
        var user = BattleScene.current.userPlayer;
        if (user != null && player != null && player.side == PlayerSide.Player)
            user.spellsAppliedHeal++;
    }

    /// <summary>Runs a coroutine that the action waits for.</summary>
    protected void RunAlong(IEnumerator routine) => EnumeratorAnimation.Run(this, routine, animationSequence);
}
