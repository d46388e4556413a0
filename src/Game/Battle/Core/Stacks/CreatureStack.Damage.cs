/*
 * Turns a DamageInput into a damage range and the range into one whole number.
 * CalculateWithEffects scales the input by the attackers, lets the effects of both stacks change
 * it, and Calculate then applies attack and defence. CalculateDamageDataWithEffects stops at that
 * range, while CalculateDamageValueWithEffects goes on to roll within it, with this stack as the
 * defender. ProcessDamageValueEffects is a separate step on the rolled number, which the caller
 * has to make. An optional DamageReport records the stages.
 */
namespace Hexbanner;

// Damage calculation, without side effects on the stacks. Every multiplication and rounding matters: two devices must get the
// same result.
public sealed partial class CreatureStack
{
    /// <summary>The minimum share of the damage that passes the defence.</summary>
    private static readonly Fix64 LeastPassed = Fix64.One - (Fix64)75 / 100;

    /// <summary>The result of a damage roll.</summary>
    private readonly record struct DamageRoll(int value, bool critical, ActionDamageType type, ActionDamageFlags flags);

    /// <summary>The actual damage range, including all effects.</summary>
    public static DamageData CalculateDamageDataWithEffects(
        CreatureStack? defender, CreatureStack? attacker, int attackerCount, ActionBase? action, DamageInput input) =>
        CalculateWithEffects(defender, attacker, attackerCount, action, input, null);

    private static DamageData CalculateWithEffects(
        CreatureStack? defender, CreatureStack? attacker, int attackerCount, ActionBase? action, DamageInput input,
        DamageReport? report)
    {
        if (!input.flags.HasFlag(ActionDamageFlags.IgnoreStackCount))
            Multiply(ref input, attackerCount);
        // Raw damage skips the effects here, and the attack factor and defence in Calculate.
        // Effects may change the type, so the later steps go by the type they leave.
        if (input.type != ActionDamageType.Raw)
        {
            // The attacker's effects come first and the defender's see their result; swapping the
            // loops could change the damage.
            for (var i = 0; attacker != null && i < attacker.effects.Count; i++)
                attacker.effects[i].AffectDealtDamage(action, defender, ref input);
            for (var i = 0; defender != null && i < defender.effects.Count; i++)
                defender.effects[i].AffectTakenDamage(attacker, action, ref input);
        }
        report?.AddEffected(input);
        // An effect can cancel the damage by setting the type to None. The default result has
        // hasDamage false, which ends the roll.
        return input.type == ActionDamageType.None ? default : Calculate(defender, attacker, input, report);
    }

    private static void Multiply(ref DamageInput input, int attackers)
    {
        // Both ends are scaled, so the whole stack shares one roll: 3 to 5 with 10 attackers
        // becomes 30 to 50.
        input.minValue *= attackers;
        input.maxValue *= attackers;
    }

    private static DamageData Calculate(
        CreatureStack? defender, CreatureStack? attacker, in DamageInput input, DamageReport? report)
    {
        var attack = attacker != null && input.type != ActionDamageType.Raw
            ? attacker.GetEffectiveAttributes().damageFactor
            : Fix64.One;
        var passed = GetPassedShare(defender, input, out var defense);
        // The division can't fail, because the passed share is never below LeastPassed.
        report?.AddDefense(attack, Fix64.One / passed, defense);
        // A range of 30 to 50 with a passed share of 0.8, an attack factor of 1.5 and a
        // damageFactor of 1 becomes 36 to 60.
        return new DamageData
        {
            hasDamage = true,
            type = input.type,
            minValue = input.minValue * passed * attack * input.damageFactor,
            maxValue = input.maxValue * passed * attack * input.damageFactor,
            criticalPercent =
                input.flags.HasFlag(ActionDamageFlags.CriticalNotAllowedFlag) ? 0 : input.criticalPercent,
            flags = input.flags,
        };
    }

    /// <summary>Every point of defence reduces the damage by one percent, multiplied by the defence factor.</summary>
    private static Fix64 GetPassedShare(CreatureStack? defender, in DamageInput input, out int defense)
    {
        defense = 0;
        if (defender == null || input.type == ActionDamageType.Raw)
            return Fix64.One;
        var attributes = defender.GetEffectiveAttributes();
        var (points, factor) = input.type switch
        {
            ActionDamageType.Magical => (attributes.magicalDefense, attributes.magicalDefenseFactor),
            ActionDamageType.Physical => (attributes.physicalDefense, attributes.physicalDefenseFactor),
            _ => (0, Fix64.One),
        };
        // Piercing removes a share of the points before the factor applies: 40 points with a
        // piercing of 0.25 leave 30. Negative defence counts as 0.
        defense = Math.Max(0, (int)Fix64.Round(points * (Fix64.One - input.defensePiercing)));
        // 30 points with a factor of 1.5 stop 45 percent, so 0.55 passes. 90 points with a factor
        // of 1 would let 0.1 through, but the minimum raises that to a quarter.
        return Fix64.Max(LeastPassed, Fix64.One - defense * factor / 100);
    }

    /// <summary>Rolls for a critical hit, unless it is certain, and then for the value within the range.</summary>
    private DamageRoll CalculateDamageValueWithEffects(
        CreatureStack? attacker, int attackerCount, ActionBase? action, in DamageInput input, DamageReport? report)
    {
        report?.AddInitial(input, attackerCount);
        var data = CalculateWithEffects(this, attacker, attackerCount, action, input, report);
        // Returns before any random number is drawn, so cancelled damage doesn't advance the
        // scene's random sequence.
        if (!data.hasDamage)
            return new DamageRoll(0, false, ActionDamageType.None, ActionDamageFlags.None);
        report?.AddIntermediate(input.type, data);
        var random = BattleScene.current.random;
        var percent = data.criticalPercent;
        // A number is drawn only for a chance above 0 and up to 99. How many draws a hit takes
        // thus depends on the percentage, which must be equal on all devices to keep their random
        // sequences in step.
        var critical = percent > 0 && (percent > 99 || random.value * 100 < percent);
        var spread = Utilities.ToFix64(random.value);
        var value = ((data.maxValue - data.minValue) * spread + data.minValue)
            * (critical ? Global.CriticalFactor : Fix64.One);
        // Damage that gets this far is at least 1, however small the range.
        return new DamageRoll(Math.Max(1, (int)value), critical, data.type, data.flags);
    }

    /// <summary>Applies the effects of both stacks to a rolled value.</summary>
    public static int ProcessDamageValueEffects(
        int value, CreatureStack? defender, CreatureStack? attacker, ActionBase? action, bool critical,
        ActionDamageType type)
    {
        // Each effect changes the value left by the one before, the attacker's first. No minimum
        // is applied afterwards, unlike in the roll.
        for (var i = 0; attacker != null && i < attacker.effects.Count; i++)
            attacker.effects[i].AffectDealtDamageValue(action, defender, critical, type, ref value);
        for (var i = 0; defender != null && i < defender.effects.Count; i++)
            defender.effects[i].AffectTakenDamageValue(attacker, action, critical, type, ref value);
        return value;
    }
}
