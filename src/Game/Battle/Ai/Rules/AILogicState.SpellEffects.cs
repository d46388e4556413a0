/*
 * Estimates what a spell's effect is worth on each possible target, as damage added or prevented
 * over the turns that the effect lasts. A rule first reads the effect and its strength with
 * TryRead, then passes ChooseTarget a function that rates one stack, and the best value becomes
 * the priority. The limit passed along decides whether a value of zero is acceptable. Estimates
 * that don't change from turn to turn are kept in the shared list _damages, which must be cleared
 * before each stack is rated. The speed boost works differently: it concerns only the acting stack
 * and leaves the decision to helpers.
 */
namespace Hexbanner;

// Rules for spells that strengthen or weaken a stack, rated by the damage that they add or prevent.
public partial class AILogicState
{
    /// <summary>Reads a spell's effect, and its strength at the spell's level.</summary>
    private static bool TryRead<TBuilder, TValue>(Spell spell, out TBuilder builder, out TValue strength)
        where TBuilder : CreatureStackEffectBuilder
    {
        // The builder may be null despite its type, so callers may use the out values only after a
        // result of true.
        builder = spell.GetComponentInChildren<TBuilder>(true)!;
        var levels = spell.GetComponentInChildren<SpellEffectConfigurator<TBuilder, TValue>>(true)?.levels;
        strength = default!;
        // Both the effect and at least one level are required, because the strength is picked from
        // the levels.
        if (builder == null || levels is not { Length: > 0 })
        {
            ReportMisfit(spell);
            return false;
        }
        strength = levels.AtLevel(spell.data.level);
        return true;
    }

    /// <summary>
    /// Reads a strength stored as float and converts it to fixed point. Callers that write "out
    /// var" for the strength get this overload, as the second type parameter of the other one can't
    /// be inferred from that.
    /// </summary>
    private static bool TryRead<TBuilder>(Spell spell, out TBuilder builder, out Fix64 strength)
        where TBuilder : CreatureStackEffectBuilder
    {
        // The explicit float selects the general overload; a Fix64 here would make the method call
        // itself.
        var isRead = TryRead(spell, out builder, out float value);
        strength = Utilities.ToFix64(value);
        return isRead;
    }

    [Weighs("Ice.Shield")]
    private void DecideIceShield(CompositeTargetedSpell spell, ref SpecialChoice choice)
    {
        if (!TryRead(spell, out DefenseEffect shield, out SpellLevelDefenseValue defense))
            return;
        // The level stores percentages, so 25 becomes 0.25. The cast comes before the division to
        // keep the fraction.
        var (physical, magical) = ((Fix64)defense.physicalDefense / 100, (Fix64)defense.magicalDefense / 100);
        // With a limit of -1 a stack worth zero can still be chosen, with priority 0. Rules with a
        // limit of zero need a real gain.
        ChooseTarget(spell, ref choice, -Fix64.One, stack =>
        {
            var sum = Fix64.Zero;
            foreach (var enemy in GetHostile(stack))
                sum += CountAttacks(enemy, stack, shield.turns) * GetDamage(enemy, stack, physical, magical);
            return sum;
        });
    }

    /// <summary>The shield returns physical damage to melee attackers.</summary>
    [Weighs("Fire.Shield")]
    private void DecideFireShield(CompositeTargetedSpell spell, ref SpecialChoice choice)
    {
        if (!TryRead(spell, out BackfireEffect shield, out var share))
            return;
        ChooseTarget(spell, ref choice, -Fix64.One, stack =>
        {
            var sum = Fix64.Zero;
            // Only attacks that can be answered count, and the magical share is zero, as the
            // shield returns physical damage alone.
            foreach (var enemy in GetHostile(stack))
                sum += CountRetaliatedAttacks(enemy, stack, shield.turns) * GetDamage(enemy, stack, share, Fix64.Zero);
            return sum;
        });
    }

    [Weighs("Darkness.BlackSpot")]
    private void DecideBlackSpot(CompositeTargetedSpell spell, ref SpecialChoice choice)
    {
        // Only the stack's attackers are counted, and stacks that already carry the curse are
        // skipped. The chosen tile is memorized in the choice.
        if (TryRead(spell, out CurseEffect curse, out var factor))
            ChooseTarget(spell, ref choice, -Fix64.One,
                stack => GetExposure(stack, GetAttackers(stack), curse.turns, factor), lacking: curse, memorize: true);
    }

    [Weighs("Darkness.DestroyArmor", "Ice.DestroyMagic")]
    private void DecideDestroyArmor(CompositeTargetedSpell spell, ref SpecialChoice choice)
    {
        // No effect is passed as lacking, so a stack isn't ruled out for having its armor lowered
        // already.
        if (TryRead(spell, out DefenseFactorEffect armor, out var factor))
            ChooseTarget(spell, ref choice, Fix64.Zero,
                stack => GetExposure(stack, GetHostile(stack), armor.turns, factor), memorize: true);
    }

    [Weighs("Rage.Furiosity")]
    private void DecideFuriosity(CompositeTargetedSpell spell, ref SpecialChoice choice)
    {
        // This rule and the one for concentration differ only in the effect and in the estimate
        // that turns the factor into damage.
        if (TryRead(spell, out AttackEffect attack, out var factor))
            ChooseTarget(spell, ref choice, -Fix64.One,
                stack => GetOwnDamage(stack, attack.turns, factor, GetDamageMultFactor), lacking: attack);
    }

    [Weighs("Nature.Concentration")]
    private void DecideConcentration(CompositeTargetedSpell spell, ref SpecialChoice choice)
    {
        if (TryRead(spell, out ConcentrationFactorEffect concentration, out var factor))
            ChooseTarget(spell, ref choice, -Fix64.One,
                stack => GetOwnDamage(stack, concentration.turns, factor, GetDamageConcentration), lacking: concentration);
    }

    [Weighs("Mystics.Weakness", "Nature.Slow")]
    private void DecideWeakness(CompositeTargetedSpell spell, ref SpecialChoice choice)
    {
        // Two spells share this rule, and only the slowing one gets the extra value for lost
        // movement.
        var slows = spell.className == "Nature.Slow";
        // The factor is negated so that damage which the enemy no longer deals counts as a gain,
        // which the limit of zero requires.
        if (TryRead(spell, out AttackEffect attack, out var factor))
            ChooseTarget(spell, ref choice, Fix64.Zero, stack =>
                GetOwnDamage(stack, attack.turns, -factor, GetDamageMultFactor)
                + (slows ? GetPriorityFromSlow(stack) : 0), lacking: attack, memorize: true);
    }

    /// <summary>
    /// The damage that the stack will deal over some turns: on average to the enemies in its reach, and by retaliation to those
    /// that attack it.
    /// </summary>
    private Fix64 GetOwnDamage(CreatureStack stack, int turns, Fix64 factor, DamageEstimate estimate)
    {
        // The estimate for an enemy doesn't depend on the turn, so it is made once here and reused
        // in each turn below.
        _damages.Clear();
        foreach (var enemy in GetHostile(stack))
            _damages.Add((enemy, estimate(stack, enemy, factor)));
        var sum = Fix64.Zero;
        for (var turn = 1; turn <= turns; turn++)
        {
            // Each turn starts new averages. If the stack can strike enemies for 30 and 50, and
            // only the first can be answered by retaliation, the turn adds 40 + 30 = 70.
            var (struck, striking) = (new Mean(), new Mean());
            foreach (var (enemy, damage) in _damages)
            {
                if (CanToAttack(stack, enemy, turn))
                    struck.Add(damage);
                if (CanToAttackWithRetaliated(enemy, stack, turn))
                    striking.Add(damage);
            }
            sum += struck.value + striking.value;
        }
        return sum;
    }

    /// <summary>Rates the damage from enemy shooters, and from retaliation when the stack attacks.</summary>
    [Weighs("Rage.Trance")]
    private void DecideTrance(CompositeTargetedSpell spell, ref SpecialChoice choice)
    {
        if (!TryRead(spell, out SpellRageTranceEffect trance, out var factor))
            return;
        ChooseTarget(spell, ref choice, Fix64.Zero, stack =>
        {
            _damages.Clear();
            foreach (var enemy in GetHostile(stack))
                _damages.Add((enemy, GetDamageMultFactor(enemy, stack, factor)));
            var sum = Fix64.Zero;
            for (var turn = 1; turn <= trance.turns; turn++)
            {
                var struck = new Mean();
                foreach (var (enemy, damage) in _damages)
                {
                    // A shooter adds its full damage in each turn, with no check of reach: 20 over
                    // 2 turns adds 40. Retaliation is averaged instead, over the enemies that the
                    // stack could attack in that turn.
                    if (enemy.creature.isShooter)
                        sum += damage;
                    if (CanToAttackWithRetaliated(stack, enemy, turn))
                        struck.Add(damage);
                }
                sum += struck.value;
            }
            return sum;
        }, lacking: trance);
    }

    /// <summary>Speeds up the acting stack when it can then reach an enemy, or get away from one.</summary>
    [Weighs("Courage.Boost")]
    private void DecideBoost(CompositeTargetedSpell spell, ref SpecialChoice choice)
    {
        if (spell.GetComponentInChildren<SpeedEffect>(true) is not { } speed)
        {
            ReportMisfit(spell);
            return;
        }
        // The bonus is added to the action points that the stack has now, not to its base speed.
        var newSpeed = _moverActionPoints + speed.bonus;
        if (_mover.creature.isShooter)
            DecideArcherVagabondBoost(newSpeed, ref choice);
        else
            DecideGoblinBoot(newSpeed, ref choice);
        // This replaces whatever priority the helpers set, so it must stay after them.
        choice.actionPriority = _mover.creature.isShooter ? 500 : 250;
    }
}
