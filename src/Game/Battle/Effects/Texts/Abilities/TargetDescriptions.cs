/*
 * Puts the numbers of a creature's special action into its description text. Each class refers to
 * the action, buff or effect that supplies the values and holds the tokens that stand for them in
 * the text. ProcessDescription passes the text through a chain of Put calls, each working on the
 * result of the one before, and returns the final string. Nothing is written back to the fields,
 * so a description can be asked for repeatedly, with different stacks. When the source is null,
 * some classes return the text as it came, while others still call Put with null and leave the
 * outcome to it.
 */
using static Hexbanner.TextValues;

namespace Hexbanner;

public sealed class CreatureActionDescriptionHypnosis : CreatureActionDescription
{
    public ActionBuffHypnosis? buff;
    public string level = "";
    public string lead = "";
    public string cells = "";
    public string damage = "";
    public string range = "";

    /// <summary>
    /// The leadership shown is for the whole stack: with a count of 10 and buff.leadership of 30
    /// the text gets 300. The stack may be null and goes to CountOf and Damage as it is, so those
    /// helpers decide what a description without a stack shows.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        buff == null ? description : description
            .Put(lead, CountOf(stack) * buff.leadership)
            .Put(level, Span(buff.minLevel, buff.maxLevel))
            .Put(damage, Damage(buff.extraActionDamage, stack))
            .Put(cells, buff.steps)
            .Put(range, buff.range);
}

public sealed class CreatureActionDescriptionDemonessControl : CreatureActionDescription
{
    public ActionTargetingBuffDemonessControl? control;
    /// <summary>
    /// Besides being the token for the leadership total, this switches the whole description: while
    /// it is empty, levels, max_levels and range aren't filled either.
    /// </summary>
    public string template = "";
    public string levels = "";
    public string max_levels = "";
    public string range = "";

    /// <summary>
    /// Levels start at 1 because the control has only an upper limit. A maxLevel of 3 gives Span(1,
    /// 3) for levels and a plain 3 for max_levels, so a text can use the span, the limit or both.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        control == null || template == "" ? description : description
            .Put(template, CountOf(stack) * control.leadershipUnit)
            .Put(levels, Span(1, control.maxLevel))
            .Put(max_levels, control.maxLevel)
            .Put(range, control.range);
}

public sealed class CreatureActionDescriptionPossessedControl : CreatureActionDescription
{
    public ActionTargetingBuffPossesedControl? control;
    public string template = "";
    public string levels = "";
    public string templatePvp = "";

    /// <summary>
    /// Two leadership totals come from the same stack count: a count of 5 with leadershipUnit 20
    /// and leadershipUnitPvp 10 gives 100 and 50. An empty template stops all three replacements,
    /// the PvP total included.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        control == null || template == "" ? description : description
            .Put(template, CountOf(stack) * control.leadershipUnit)
            .Put(levels, Span(1, control.maxLevel))
            .Put(templatePvp, CountOf(stack) * control.leadershipUnitPvp);
}

public sealed class CreatureActionDescriptionSoulReaperEffect : CreatureActionDescription
{
    public ActionMeleeHalf? control;
    public string template = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack)
    {
        // Without the action there is no factor to multiply by, so the token stays in the text.
        if (control == null)
            return description;
        // A missing creature counts as leadership 0. The token is then still replaced, by a
        // product of 0, unlike the case of a missing action.
        var leadership = creature != null ? creature.leadership : 0;
        // Multiplies three values: a count of 4, a leadership of 50 and a factor of 2 give 400.
        return description.Put(template, CountOf(stack) * leadership * control.leadershipFactor);
    }
}

public sealed class CreatureActionDescriptionDemon : CreatureActionDescription
{
    public ActionBuffDemon? buff;
    public string templateLevel = "";

    /// <summary>
    /// Both limits come from the buff, so the lower one isn't fixed at 1 as it is in the control
    /// descriptions.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        buff == null ? description : description.Put(templateLevel, Span(buff.minLevel, buff.maxLevel));
}

public sealed class CreatureActionDescriptionActionWaveCryLevels : CreatureActionDescription
{
    public ActionWaveFear? action;
    public string template = "";

    /// <summary>
    /// The span starts at 1 unless the maximum is lower, which keeps its start from exceeding its
    /// end: a maxFearLevel of 3 gives Span(1, 3), and 0 gives Span(0, 0).
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null
            ? description
            : description.Put(template, Span(Math.Min(1, action.maxFearLevel), action.maxFearLevel));
}

public sealed class CreatureActionDescriptionActionBuffTarget : CreatureActionDescription
{
    public ActionBuffTargetBonus? action;
    public string targets = "";

    /// <summary>
    /// Lists the titles of the target types in array order, separated by commas. The pattern
    /// rejects both a null and an empty array, so the token isn't replaced by an empty list; the
    /// text stays as it came.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null || action.targetTypes is not { Length: > 0 } kinds
            ? description
            : description.Put(targets, string.Join(", ", kinds.Select(kind => kind.title)));
}

public sealed class CreatureActionDescriptionBuffMassBard : CreatureActionDescription
{
    public ActionBuffRandomTargetsAndEffects? action;
    public string template = "";
    public string levels = "";

    /// <summary>
    /// The number of targets is an upper limit, and the levels take both ends from the action.
    /// Neither token is checked for being empty before it goes to Put.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null ? description : description
            .Put(template, action.maxTargets)
            .Put(levels, Span(action.minLevel, action.maxLevel));
}

public sealed class CreatureActionDescriptionBuffLevel : CreatureActionDescription
{
    public ActionTargetingBuffLevel? targeting;
    public string levels = "";

    /// <summary>
    /// There is no early return here: without targeting, Put is called with null in place of a span
    /// starting at 1.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        description.Put(levels, targeting != null ? Span(1, targeting.maxLevel) : null);
}

public sealed class CreatureActionDescriptionCharges : CreatureActionDescription
{
    public CreatureAction? action;
    public string templateCharges = "";

    /// <summary>
    /// A charge count of 0 is passed on as a number; only a missing action leads to null. The range
    /// descriptions differ, as they turn 0 into null.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        description.Put(templateCharges, action != null ? action.charges : null);
}

public sealed class CreatureActionDescriptionRange : CreatureActionDescription
{
    public LegacyCreatureAction? action;
    public string templateMin = "";
    public string templateRange = "";

    /// <summary>
    /// A limit of 0 or less is passed as null, not as a number. With rangeMin 0 and range 4,
    /// templateMin gets null and templateRange gets 4. The two limits are judged separately.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null ? description : description
            .Put(templateMin, action.rangeMin > 0 ? action.rangeMin : null)
            .Put(templateRange, action.range > 0 ? action.range : null);
}

public sealed class CreatureActionDescriptionButcher : CreatureActionDescription
{
    public ActionRangedButcher? action;
    public string templateMin = "";
    public string templateRange = "";
    public string maxLevel = "";

    /// <summary>
    /// Follows the same rule for the two ranges as CreatureActionDescriptionRange, so a change
    /// there is likely needed here too. maxLevel has no such check, and a 0 is passed on as 0.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null ? description : description
            .Put(templateMin, action.rangeMin > 0 ? action.rangeMin : null)
            .Put(templateRange, action.range > 0 ? action.range : null)
            .Put(maxLevel, action.maxLevel);
}

public sealed class CreatureActionDescriptionJump : CreatureActionDescription
{
    public ActionTargetingMove? action;
    public string template = "";

    /// <summary>
    /// The range goes to Put unfiltered, so 0 stays a number here.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        description.Put(template, action != null ? action.range : null);
}

public sealed class CreatureActionDescriptionTeleport : CreatureActionDescription
{
    public ActionTargetingPlaceCreature? action;
    public string template = "";

    /// <summary>
    /// Reads the same action type and the same range as
    /// CreatureActionDescriptionTargetingPlaceCreature; only the name of the token field differs. A
    /// new rule for this number has to go into both classes.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        description.Put(template, action != null ? action.range : null);
}

public sealed class CreatureActionDescriptionTargetingPlaceCreature : CreatureActionDescription
{
    public ActionTargetingPlaceCreature? action;
    public string range = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        description.Put(range, action != null ? action.range : null);
}

public sealed class CreatureActionDescriptionInfernalSpot : CreatureActionDescription
{
    public ActionTeleport? effect;
    public string rounds = "";

    /// <summary>
    /// The number of rounds is the teleport's initialCooldown; its range plays no part here.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        description.Put(rounds, effect != null ? effect.initialCooldown : null);
}

public sealed class CreatureActionDescriptionActionWaveSplashRange : CreatureActionDescription
{
    public ActionWaveSplashImp? action;
    public string templateRange = "";

    /// <summary>
    /// Like the jump and the teleport, passes the range on without testing it for 0.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        description.Put(templateRange, action != null ? action.range : null);
}
