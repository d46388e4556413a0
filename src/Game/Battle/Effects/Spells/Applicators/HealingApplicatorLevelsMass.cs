namespace Hexbanner;

/// <summary>Heals some allies by a smaller amount, then the target.</summary>
public sealed class HealingApplicatorLevelsMass : HealingApplicatorLevels
{
    /// <summary>Played on the other allies; the spell's own animation shows the target.</summary>
    public AnimationBase? anim;

    /// <summary>The share of the healing for the other allies.</summary>
    public float percentToAllies = 1;

    /// <summary>The number of other allies.</summary>
    public int targetCount = 1;

    public override void Apply(FieldTile? tile)
    {
        if (FindLiving(tile) is not { } target)
            return;
        var share = (int)(float)(percentToAllies * (float)_value);
        foreach (var ally in PickAllies(target))
        {
            Heal(ally, share);
            spell.animationSequence?.Play(AnimationBase.GetAnimation(anim), spell.owner, ally.tile);
        }
        Heal(target, _value);
    }

    private List<CreatureStack> PickAllies(CreatureStack target)
    {
        var allies = BattleScene.current.aliveCreatures.FindAll(stack =>
            stack != target && stack.creature.metadata.gender != CreatureGender.Mechanism
            && !BattleScene.IsEnemy(spell.owner, spell.player, stack, null));
        while (allies.Count > targetCount)
            allies.RemoveAt(BattleScene.current.random.Range(0, allies.Count));
        return allies;
    }
}
