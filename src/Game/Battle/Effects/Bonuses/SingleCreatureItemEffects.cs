/*
 * Gives a bonus to the stacks of one creature class on one side. The base class compares the side
 * and the class name; the subclasses then act at different moments: some change attributes when
 * these are computed, others change the critical chance or the damage value of a single hit. The
 * bonus for weakness works from the other end: it sits on enemy stacks and raises the damage they
 * take.
 */
namespace Hexbanner;

/// <summary>An item's bonus for one kind of creature.</summary>
public abstract class SingleCreatureItemEffect : ItemEffect
{
    /// <summary>The creature's class name.</summary>
    public string creatureType = "";

    /// <summary>
    /// Stands in for the fixed side check of ItemEffect, which CanAffect below doesn't call.
    /// </summary>
    public PlayerSide side = PlayerSide.Player;

    public override bool CanAffect(CreatureStack? stack) =>
        stack != null && stack.player != null && stack.player.side == side
        && stack.creature.metadata.className == creatureType;
}

public sealed class CreatureCriticalChanceItemEffect : SingleCreatureItemEffect
{
    public float factor = 2;

    /// <summary>
    /// Multiplies the chance instead of adding to it: 10 percent with a factor of 2 becomes 20, and
    /// a chance of 0 stays 0.
    /// </summary>
    public override void AffectDealtDamage(ActionBase? action, CreatureStack? target, ref DamageInput damage) =>
        damage.criticalPercent = (int)Fix64.Round(damage.criticalPercent * Utilities.ToFix64(factor));
}

public sealed class CreatureCriticalDamageItemEffect : SingleCreatureItemEffect
{
    public int value;

    public override void AffectDealtDamageValue(
        ActionBase? action, CreatureStack? target, bool critical, ref int value)
    {
        // The parameter is the damage and this.value the percentage: a critical hit of 200 with 25
        // percent becomes 250. Other hits stay unchanged.
        if (critical)
            value += (int)Fix64.Round(value * ((Fix64)this.value / 100));
    }
}

public sealed class CreatureDamageItemEffect : SingleCreatureItemEffect
{
    public int value;

    public override void Affect(CreatureStack target, CreatureAttributes attributes) => AddDamage(attributes, value);
}

public sealed class CreatureDamageWeaknessItemEffect : SingleCreatureItemEffect
{
    public int value;

    /// <summary>
    /// Only a default, but without it the bonus would go to the player's own stacks and make them
    /// take more damage.
    /// </summary>
    public CreatureDamageWeaknessItemEffect() => side = PlayerSide.Enemy;

    /// <summary>
    /// A hit of 200 with 10 percent becomes 220. The division drops fractions, so a hit of 5 stays
    /// 5; zero and negative values are left alone. 100L makes the product 64 bits wide before it is
    /// clamped.
    /// </summary>
    public override void AffectTakenDamageValue(
        CreatureStack? source, ActionBase? action, bool critical, ref int value)
    {
        // The result for a hit on a raid boss doesn't fit into 32 bits.
        if (value > 0)
            value = (int)Math.Clamp(value * (this.value + 100L) / 100, int.MinValue, int.MaxValue);
    }
}

public sealed class CreatureDefenseItemEffect : SingleCreatureItemEffect
{
    public CreatureDefenseItemEffectType type;
    public int value;

    public override void Affect(CreatureStack target, CreatureAttributes attributes) =>
        AddDefense(attributes, type, value);
}

public sealed class CreatureHitPointsItemEffect : SingleCreatureItemEffect
{
    public int percent;

    public override void Affect(CreatureStack target, CreatureAttributes attributes)
    {
        // 40 hit points with 25 percent give a bonus of 10. The next line keeps at least 1, as a
        // percentage of -100 would leave 0.
        var bonus = (int)Fix64.Round(attributes.maxHitPoints * ((Fix64)percent / 100));
        attributes.maxHitPoints = Math.Max(1, attributes.maxHitPoints + bonus);
    }
}

public sealed class CreatureInitiativeItemEffect : SingleCreatureItemEffect
{
    public int value;

    public override void Affect(CreatureStack target, CreatureAttributes attributes) => attributes.initiative += value;
}

public sealed class CreatureSpeedItemEffect : SingleCreatureItemEffect
{
    public int value;

    public override void Affect(CreatureStack target, CreatureAttributes attributes) => attributes.speed += value;
}
