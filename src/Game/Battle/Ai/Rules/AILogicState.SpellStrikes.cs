/*
 * Rates damage spells by the average damage they would deal, with the rounded damage as priority.
 * ChooseTarget is the common loop, used here and by the rules for spell effects: it walks over the
 * spell's targets, rates each with a function from the caller and keeps the best. The rain spell
 * bypasses it, because it picks no target, and submits its choice itself with AddSpell.
 */
namespace Hexbanner;

// Rules for damage spells.
public partial class AILogicState
{
    /// <summary>
    /// Chooses the target with the greatest value above a limit, skipping stacks that already have the effect.
    /// </summary>
    private static void ChooseTarget(
        Spell spell, ref SpecialChoice choice, Fix64 above, Func<CreatureStack, Fix64> value,
        CreatureStackEffectBuilder? lacking = null, bool memorize = false)
    {
        // One instance is built before the loop, only to compare it with the effects on each
        // stack.
        var effect = lacking != null ? lacking.CreateEffect() : null;
        foreach (var found in spell.EnumerateCreatureTargets())
        {
            var stack = found.stack;
            if (!spell.CanTarget(stack.tile, false) || hasEffect(stack, effect))
                continue;
            var reached = value(stack);
            if (reached <= above)
                continue;
            // The limit doubles as the best value so far. From a limit of 0, the values 12, 12 and
            // 20 take the first and the third stack.
            above = reached;
            choice.Take((int)Fix64.Round(reached), stack.tile);
            // Assigned in both cases, so a tile memorized earlier doesn't outlive a new target.
            choice.memorize = memorize ? stack.tile : null;
        }
    }

    /// <summary>
    /// A spell has no acting stack, so the attacker is null and the count is 1.
    /// </summary>
    private static Fix64 GetSpellDamage(Spell spell, CreatureStack stack) =>
        CreatureStack.CalculateDamageDataWithEffects(stack, null, 1, spell, spell.GetDamageInput(stack.tile)).average;

    [Weighs("Fire.Arrow", "Courage.Cannon", "Ice.Shard")]
    private void DecideStrike(CompositeTargetedSpell spell, ref SpecialChoice choice) =>
        ChooseTarget(spell, ref choice, Fix64.Zero, stack => GetSpellDamage(spell, stack));

    /// <summary>The poison deals the same damage again in each of the next turns, unless the stack is immune to it.</summary>
    [Weighs("Mystics.Poison")]
    private void DecidePoison(CompositeTargetedSpell spell, ref SpecialChoice choice)
    {
        // With 3 burn turns and 20 damage a stack is worth (1 + 3) * 20 = 80, an immune one 20.
        // The burn is also passed as lacking, so stacks already poisoned are skipped.
        if (spell.GetComponentInChildren<BurnEffect>(true) is { } burn)
            ChooseTarget(spell, ref choice, Fix64.Zero,
                stack => (stack.Refuses(burn) ? 1 : 1 + burn.turns) * GetSpellDamage(spell, stack), burn);
        else
            ReportMisfit(spell);
    }

    [Weighs("Courage.Bomb")]
    private void DecideBomb(CompositeTargetedSpell spell, ref SpecialChoice choice) =>
        ChooseTarget(spell, ref choice, Fix64.Zero, stack => GetHarm(spell, stack.tile, stack.tile, out _));

    /// <summary>Hits random enemies, so it needs no target.</summary>
    [Weighs("Fire.Rain")]
    private void DecideRain(CompositeRandomTargetedSpell spell, ref SpecialChoice choice)
    {
        var enemies = scene.aliveCreatures.FindAll(
            stack => BattleScene.IsEnemy(null, scene.currentPlayer, stack, null));
        var sum = Fix64.Zero;
        foreach (var enemy in enemies)
        {
            var damage = GetSpellDamage(spell, enemy);
            // When there are more enemies than hits, each counts with its chance to be hit: with 3
            // targets among 5 enemies, 50 damage adds 30.
            sum += enemies.Count > spell.maxTargets ? damage * spell.maxTargets / enemies.Count : damage;
        }
        choice.actionPriority = (int)Fix64.Round(sum);
        AddSpell(spell, choice);
    }
}
