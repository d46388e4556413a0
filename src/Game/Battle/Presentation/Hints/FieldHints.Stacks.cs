/*
 * Words the hints for a stack below the mouse. Of enters here in two ways: through
 * OfTargetedAction when a tap would act on the tile, and through OfOtherStack when it would do
 * nothing to another stack there. The former turns the expected damage into losses and adds
 * weaknesses, the chance to miss and the victim's answer. The latter shows health and turn order,
 * with the reason from FindObjection. Helpers return null or an empty string when they have
 * nothing to say.
 */
namespace Hexbanner;

// Hints for a stack below the mouse.
internal readonly partial struct FieldHints
{
    private Hint OfTargetedAction(FieldTile tile, List<ExpectedDamage> expected)
    {
        var about = isPlain ? new Hint(Translate("BattleHints.Attack")) : OfAction(action!);
        // The description would promise a damage that nobody takes.
        if (expected.Count == 0 && action!.GetDamageInput(tile).maxValue > 0)
            about = about with { text = Translate("BattleHints.HitsNobody") };
        // An action may be aimed at an empty tile; then there is no victim to name.
        if (tile.creature == null)
            return about;
        // Some attacks also hit friends, whose tiles are then highlighted in red like those of enemies.
        var isHarmful = action!.GetTargetType() == ActionTargetType.Enemy;
        var victim = tile.creature;
        about = about with { title = $"{about.title}: {(isHarmful ? NameVictim(victim) : NameOf(victim))}" };
        // Find returns the default value for a victim missing from the list, and the pattern
        // rejects it. The hint then says that the victim is spared, or keeps the description.
        if (expected.Find(hit => hit.stack == victim) is not { stack: not null } damage)
            return isHarmful && action.Spares(victim) ? about with { text = Translate("BattleHints.Spared") }
                : about.With(victim == stack && action.CountsCurrentTurn() ? Translate("BattleHints.TurnCounts") : null);
        // The lowest and the highest damage give the range of losses. In a stack of 10, losses of
        // 3 and 5 read as some, 10 and 10 as all, 0 and 0 as none.
        var (fewest, most) = (victim.CountLosses(damage.min), victim.CountLosses(damage.max));
        var losses = fewest == victim.count ? Translate("BattleHints.Losses.All")
            : most == 0 ? Translate("BattleHints.Losses.None")
            : Translate("BattleHints.Losses.Some", TextValues.Span(fewest, most), victim.count);
        // A stack that falls even to the lowest damage can't strike back, so no such answer is
        // announced.
        var answer = damage.strikesFirst ? Translate("BattleHints.StrikesFirst")
            : fewest < victim.count && MayStrikeBack(victim) ? Translate("BattleHints.StrikesBack") : "";
        var amount = Translate(
            damage.mayBeCritical && fewest < victim.count ? "BattleHints.DamageOrMore" : "BattleHints.Damage", TextValues.Span(damage.min, damage.max));
        // Empty parts leave double spaces: a weakness A and an answer B without a chance to miss
        // give "A", two spaces and "B", which shrink to one.
        return (about with { text = $"{amount} {losses}" })
            .With($"{ExplainWeakness(tile, damage)} {NameMissChance(tile)} {answer}".Replace("  ", " ").Trim());
    }

    private string? NameOthers(FieldTile tile, List<ExpectedDamage> expected)
    {
        var others = expected.FindAll(hit => hit.stack.tile != tile);
        // The first entry decides the wording for the whole list.
        return others.Count == 0 ? null
            : Translate(others[0].isRandom ? "BattleHints.MayHit" : "BattleHints.AlsoHits",
                string.Join(", ", others.Select(static hit => hit.stack).Select(NameVictim)));
    }

    /// <summary>
    /// The players are compared, not the sides, so an ally's stack isn't marked as own.
    /// </summary>
    private string NameVictim(CreatureStack victim) =>
        victim.player == stack.player ? Translate("BattleHints.Own", NameOf(victim)) : NameOf(victim);

    private string NameMissChance(FieldTile tile) => action is ActionRangedMiss shot && shot.GetMissChance(tile) is > 0 and var chance
        ? Translate("BattleHints.Misses", (int)MathF.Round(chance * 100)) : "";

    private string ExplainWeakness(FieldTile tile, in ExpectedDamage expected)
    {
        // The checks below are ranked: the first reason that applies is returned and hides the
        // later ones. The tile must hold a creature.
        var input = action!.GetDamageInput(tile);
        if (tile.accent == FieldTileAccent.EnemyHalf && input.damageFactor < Fix64.One)
            return Translate(action is ActionRanged { inProximity: true } ? "BattleHints.Weak.Near" : "BattleHints.Weak.Far");
        if (action!.ForeseeBurn(tile.creature!) is ({ } damage, var turns))
            return Translate("BattleHints.Burns", TextValues.Span(damage.min, damage.max), turns);
        if (string.Join(", ", action.FindResisted(tile.creature!)) is not "" and var resisted)
            return Translate("BattleHints.Resists", resisted);
        if (expected.hasProfessionBonus)
            return Translate("BattleHints.Strong." + stack.creature.metadata.profession);
        // The description of the ability promises much more than this enemy takes.
        var attacker = action.owner;
        // The usual maximum is calculated without passing the victim. Below two thirds of it, the
        // victim counts as guarded: with 90 as usual, 59 does (177 < 180), but 60 doesn't.
        var usual = CreatureStack.CalculateDamageDataWithEffects(null, attacker, attacker?.count ?? 1, action, input).maxValue;
        return !expected.strikesFirst && expected.max * 3 < usual * 2 ? Translate("BattleHints.Weak.Guarded") : "";
    }

    /// <summary>
    /// A melee attacker may still have to walk up to the victim, so proximity is checked only for
    /// other actions.
    /// </summary>
    private bool MayStrikeBack(CreatureStack victim) =>
        BattleScene.AllowsRetaliation(victim, stack, action!)
        && victim.CheckRetaliate(stack, checkProximity: action is not ActionMelee, checkConsumed: true) != null;

    private Hint OfOtherStack(FieldTile tile)
    {
        var other = tile.creature!;
        var health = Translate("BattleHints.Health", other.hitPoints, other.knownAttributes.maxHitPoints);
        // A stack missing from the line gives -1 and counts as done; index 0 is shown as place 1.
        var place = scene.initiativeLine.IndexOf(other);
        var order = place < 0 ? Translate("BattleHints.Order.Done") : Translate("BattleHints.Order.Place", place + 1);
        return new Hint($"{NameOf(other)} × {Tables.FormatAmount(other.count)}", $"{health} {order} {Translate("BattleHints.Hold")}")
            .With(FindObjection(tile) is { } key ? Translate(key) : null);
    }

    /// <summary>Names the effects that the arrow on the stack's plate stands for.</summary>
    private static string? NameEffects(CreatureStack target)
    {
        // Effects with the same title are named once, and those without a title are dropped.
        var names = target.effects
            .Where(static effect => effect.hasDescription && effect.GetIndication() != CreatureStackEffectIndication.None)
            .Select(static effect => effect.GetDescription()?.title).OfType<string>().Distinct().ToList();
        return names.Count == 0 ? null : Translate("BattleHints.Effects", string.Join(", ", names));
    }

    /// <summary>
    /// The localization key of the reason why the choice can't be used on a stack; null when there is nothing to explain.
    /// </summary>
    private string? FindObjection(FieldTile tile)
    {
        var isEnemy = BattleScene.IsEnemy(stack, tile.creature!);
        // A friend below the mouse needs no explanation while the plain attack is chosen.
        if (action == null || (isPlain && !isEnemy))
            return null;
        if (tile.accent == FieldTileAccent.CantTarget || action.FilterTarget(tile) == ActionFilterTargetReason.Immunity)
            return "BattleHints.Cannot.Immune";
        if (isEnemy && action is ActionRanged { inProximity: true })
            return "BattleHints.Cannot.Hindered";
        if (isEnemy && action is ActionRangedButcher or TargetedCreatureAction { targeting: ActionTargetingBarbarian })
            return "BattleHints.Cannot.NoLine";
        if (!isEnemy || action is not ActionMelee)
            return "BattleHints.Cannot.NoTarget";
        // With 4 action points, a distance of -1 means no way, 6 is too far and 4 is a step short;
        // for a smaller one, no particular reason is given.
        var steps = action.GetDistanceToAct(tile, out _);
        return steps < 0 ? "BattleHints.Cannot.NoWay"
            : steps > stack.GetActionPoints() ? "BattleHints.Cannot.TooFar"
            : steps == stack.GetActionPoints() ? "BattleHints.Cannot.StepShort"
            : "BattleHints.Cannot.NoTarget";
    }
}
