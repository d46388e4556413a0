/*
 * Changes the damage or hit points of a stack by a percentage that may be negative. The base class
 * only carries the profession and the common settings; nothing here compares it with the target's,
 * so whoever adds the effect must choose the stacks.
 */
namespace Hexbanner;

/// <summary>The bonus of a hero's faction for creatures of one profession, for the whole battle.</summary>
public abstract class FactionEffect(CreatureProfession profession) : CreatureStackEffect
{
    public readonly CreatureProfession _profession = profession;

    public override string? id => null;
    public override bool isActive => true;
    public override CreatureStackEffectType type => CreatureStackEffectType.MechanicsHighlighted;
}

public sealed class AttackFactionEffect(int percent, CreatureProfession profession) : FactionEffect(profession)
{
    public readonly int _percent = percent;

    /// <summary>
    /// The floor keeps a large penalty from making damage negative: 1 with -150 percent would be
    /// -0.5 and becomes 0.
    /// </summary>
    public override void Affect(CreatureAttributes attributes) =>
        attributes.damageFactor = Fix64.Max(Fix64.Zero, attributes.damageFactor + (Fix64)_percent / 100);
}

public sealed class HitPointsFactionEffect(int percent, CreatureProfession profession) : FactionEffect(profession)
{
    public readonly int _percent = percent;

    public override void Affect(CreatureAttributes attributes)
    {
        // Taken from the maximum as earlier effects left it: 40 with 10 percent gives 44, and with
        // -100 percent the floor of 1 applies.
        var bonus = (int)Fix64.Round((Fix64)attributes.maxHitPoints * _percent / 100);
        attributes.maxHitPoints = Math.Max(1, attributes.maxHitPoints + bonus);
    }
}
