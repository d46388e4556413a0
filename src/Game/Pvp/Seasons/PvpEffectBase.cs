/*
 * Models a season's bonuses as effects that raise the damage or health of matching creatures.
 * CanAffect takes a stack's metadata and leaves the decision to the subclass's CanAffectMetadata,
 * which also works without a stack. Affect doesn't test the creature, so the match has to be made
 * before it is called.
 */
namespace Hexbanner;

/// <summary>
/// The constructor casts a plain number to this enum, so the order of the names is part of the data
/// format. Reordering them would change what existing season data means.
/// </summary>
public enum PvpEffectType { Class, Creature, Faction, CreatureList }

/// <summary>
/// Also cast from a number, so the order matters here too. Affect treats every value other than
/// Health as damage.
/// </summary>
public enum PvpEffectAttribute { Damage, Health }

/// <summary>A bonus for chosen creatures in battles between players, which the server sets for a season.</summary>
public abstract class PvpEffectBase(int effType, int attr, float factor) : CreatureStackEffect
{
    public readonly PvpEffectType effType = (PvpEffectType)effType;
    public readonly PvpEffectAttribute _attr = (PvpEffectAttribute)attr;
    /// <summary>
    /// The unrounded float, from which SeasonBonuses makes its percentages. Affect uses the
    /// fixed-point copy, rounded to thousandths.
    /// </summary>
    public readonly float _factor = factor;

    // In fixed-point, so that both devices of a live battle get the same results.
    private readonly Fix64 exactFactor = (Fix64)(int)MathF.Round(factor * 1000) / 1000;

    public override string? id => null;
    public override bool isActive => true;
    public override CreatureStackEffectType type => CreatureStackEffectType.MechanicsHighlighted;

    public bool CanAffect(CreatureStack stack) => CanAffectMetadata(stack.creature.metadata);

    public abstract bool CanAffectMetadata(CreatureMetadata creature);

    /// <summary>
    /// A factor of 0.15 turns 200 hit points into 230. Health bonuses compound, since each one
    /// works on the total raised so far, while damage bonuses are simply added to the factor.
    /// </summary>
    public override void Affect(CreatureAttributes attributes)
    {
        if (_attr == PvpEffectAttribute.Health)
            attributes.maxHitPoints += (int)Fix64.Round(attributes.maxHitPoints * exactFactor);
        else
            attributes.damageFactor += exactFactor;
    }
}

/// <summary>A bonus for creatures of one profession within a range of levels.</summary>
public sealed class PvpEffectClass(int effType, int attr, float factor, int profession, int minLevel, int maxLevel)
    : PvpEffectBase(effType, attr, factor)
{
    public readonly CreatureProfession _profession = (CreatureProfession)profession;
    public readonly int _minLevel = minLevel, _maxLevel = maxLevel;

    /// <summary>
    /// Both ends belong to the range: 1 to 3 covers levels 1, 2 and 3.
    /// </summary>
    public override bool CanAffectMetadata(CreatureMetadata creature) =>
        creature.profession == _profession && creature.level >= _minLevel && creature.level <= _maxLevel;
}

public sealed class PvpEffectCreature(int effType, int attr, float factor, string? id) : PvpEffectBase(effType, attr, factor)
{
    public readonly string? _id = id;

    public override bool CanAffectMetadata(CreatureMetadata creature) => creature.className == _id;
}

public sealed class PvpEffectCreatureList(int effType, int attr, float factor, string[]? id) : PvpEffectBase(effType, attr, factor)
{
    public readonly string[]? _id = id;

    /// <summary>
    /// A null or empty list matches no creature.
    /// </summary>
    public override bool CanAffectMetadata(CreatureMetadata creature) => _id is not null && _id.Contains(creature.className);
}

/// <summary>A bonus for creatures of one faction within a range of levels.</summary>
public sealed class PvpEffectFaction(int effType, int attr, float factor, int faction, int minLevel, int maxLevel)
    : PvpEffectBase(effType, attr, factor)
{
    public readonly CreatureFaction _faction = (CreatureFaction)faction;
    public readonly int _minLevel = minLevel, _maxLevel = maxLevel;

    public override bool CanAffectMetadata(CreatureMetadata creature) =>
        creature.faction == _faction && creature.level >= _minLevel && creature.level <= _maxLevel;
}
