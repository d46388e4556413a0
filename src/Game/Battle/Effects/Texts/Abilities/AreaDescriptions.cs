/*
 * Puts the numbers of waves, mass attacks, lightning, spawned stones and traps into the
 * descriptions of creature abilities. Each class refers to the components that hold the numbers
 * and names the tokens that stand for them in the text. ProcessDescription passes the text through
 * a chain of Put calls and returns the result; nothing is kept between calls, so the same object
 * can describe different stacks. Without its main action a class returns the text as it came,
 * except for the trap, whose range is handled separately. The creature parameter isn't read here:
 * amounts depend on the stack alone.
 */
using static Hexbanner.TextValues;

namespace Hexbanner;

/// <summary>
/// Damage and range come from the action, while the turns come from a separate freeze effect, which
/// may be missing.
/// </summary>
public sealed class CreatureActionDescriptionActionBuffDamage : CreatureActionDescription
{
    public ActionBuff? action;
    public FreezeEffect? freezeEffect;
    public LevelConditionalEffectBuilder? levelConditional;
    public string template = "";
    public string range = "";
    public string turns = "";
    public string minLevel = "";
    public string maxLevel = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack)
    {
        if (action == null || template == "")
            return description;
        // The freeze is shown with one turn less than it stores: 3 turns appear as 2.
        description = description
            .Put(template, Damage(action.damage, stack))
            .Put(range, action.range)
            .Put(turns, freezeEffect != null ? freezeEffect.turns - 1 : null);
        // The two level tokens are filled together or not at all, so a text that uses just one of
        // them still needs both fields set.
        return levelConditional == null || minLevel == "" || maxLevel == ""
            ? description
            : description.Put(minLevel, levelConditional.minLevel).Put(maxLevel, levelConditional.maxLevel);
    }
}

/// <summary>
/// The damage is that of the mass action; the second action only supplies the number of targets and
/// may be missing.
/// </summary>
public sealed class CreatureActionDescriptionActionBuffMassDamage : CreatureActionDescription
{
    public ActionBuffMass? action;
    public ActionBuffRandom? action2;
    public string template = "";
    public string targets = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null || template == "" ? description : description
            .Put(template, Damage(action.damage, stack))
            .Put(targets, action2 != null ? action2.maxTargets : null);
}

/// <summary>
/// The leadership limit is stored per creature and multiplied by the size of the stack: a limit of
/// 5 gives 50 for a count of 10. The level limit doesn't grow with the stack.
/// </summary>
public sealed class CreatureActionDescriptionActionBuffObliviate : CreatureActionDescription
{
    public ActionBuffObliviate? action;
    public string template = "";
    public string maxLevel = "";
    public string maxLeadership = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null || template == "" ? description : description
            .Put(template, Damage(action.damage, stack))
            .Put(maxLevel, action.maxLevel)
            .Put(maxLeadership, CountOf(stack) * action.maxLeadership);
}

/// <summary>
/// An empty template also keeps the radius from being filled, so a text that shows only the radius
/// needs a template nevertheless.
/// </summary>
public sealed class CreatureActionDescriptionActionWaveDamage : CreatureActionDescription
{
    public ActionWave? action;
    public string template = "";
    public string radius = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null || template == ""
            ? description
            : description.Put(template, Damage(action.damage, stack)).Put(radius, action.radius);
}

/// <summary>
/// Wave and splash are two separate damages of the same action, each with its own token. Neither
/// token is checked for being empty before it is passed on.
/// </summary>
public sealed class CreatureActionDescriptionActionWaveImpSplashDamage : CreatureActionDescription
{
    public ActionWaveSplashImp? action;
    public string templateWave = "";
    public string templateSplash = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null ? description : description
            .Put(templateWave, Damage(action.damage, stack))
            .Put(templateSplash, Damage(action.splashDamage, stack));
}

/// <summary>
/// Works like the imp's variant, but for another action type, and also shows the range.
/// </summary>
public sealed class CreatureActionDescriptionActionWaveSplashDamage : CreatureActionDescription
{
    public ActionWaveSplash? action;
    public string templateWave = "";
    public string templateSplash = "";
    public string range = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null ? description : description
            .Put(templateWave, Damage(action.damage, stack))
            .Put(templateSplash, Damage(action.splashDamage, stack))
            .Put(range, action.range);
}

/// <summary>
/// Shows only the damage of the wave; nothing else of the action reaches the text.
/// </summary>
public sealed class CreatureActionDescriptionActionWaveSplashLeach : CreatureActionDescription
{
    public ActionWaveSplashLeach? action;
    public string templateWave = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null ? description : description.Put(templateWave, Damage(action.damage, stack));
}

/// <summary>
/// The tokens in damage are matched to the hits by position: the first token gets the damage of the
/// first target, and so on.
/// </summary>
public sealed class CreatureActionDescriptionLightningBolt : CreatureActionDescription
{
    public ActionLightningBolt? action;
    public string[] damage = [];
    public string radius = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null ? description : Fill(description, action, damage, stack).Put(radius, action.radius);

    /// <summary>One number for each target of the lightning, in the order of the hits.</summary>
    internal static string Fill(string description, ActionLightningBolt action, string[] tokens, CreatureStack? stack)
    {
        // A missing damage table counts as an empty one, so no damage token is replaced.
        var hits = action.damage ?? [];
        // Stops at the shorter of the two lists. With 3 tokens and 2 hits the third token isn't
        // filled; with 2 tokens and 3 hits the third hit isn't shown.
        for (var i = 0; i < tokens.Length && i < hits.Length; i++)
            description = description.Put(tokens[i], PlainDamage(hits[i], CountOf(stack)));
        return description;
    }
}

/// <summary>
/// Shares Fill with the plain lightning bolt, so a change there affects both texts. In addition it
/// shows how many targets are hit.
/// </summary>
public sealed class CreatureActionDescriptionLightningBoltHammerman : CreatureActionDescription
{
    public ActionLightningBolt? action;
    public string[] damage = [];
    public string radius = "";
    public string damageSize = "";
    public string percent = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack)
    {
        if (action == null)
            return description;
        // Needed here as well, because the null check in Fill only covers its own local variable,
        // and the length is read below.
        var hits = action.damage ?? [];
        return CreatureActionDescriptionLightningBolt.Fill(description, action, damage, stack)
            .Put(radius, action.radius)
            .Put(damageSize, hits.Length)
            .Put(percent, GetLoss(hits));
    }

    /// <summary>The loss of damage from the first target to the second; null for a single target.</summary>
    private static int? GetLoss(ActionDamage[] hits) => hits.Length switch
    {
        0 => 0,
        1 => null,
        _ => 99 - (hits[0].maxValue != 0 ? hits[1].maxValue * 100 / hits[0].maxValue : 0),
    };
}

/// <summary>
/// The action itself has no damage to show. It is taken from the wave found on the creature that
/// the action spawns.
/// </summary>
public sealed class CreatureActionDescriptionCyclopsStone : CreatureActionDescription
{
    public ActionTargetedSpawnCyclopsStone? action;
    public string template = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack)
    {
        if (action == null || action.creature == null)
            return description;
        // The argument true includes inactive objects, which the search would otherwise skip. The
        // first wave found is used.
        var wave = action.creature.GetComponentInChildren<ActionWave>(true);
        // The damage is that of the stone's wave, but it is scaled by the size of the stack that
        // places it.
        return wave == null ? description : description.Put(template, PlainDamage(wave.damage, CountOf(stack)));
    }
}

/// <summary>
/// Damage and range are independent of each other: the first comes from the trap's prototype, the
/// second from the targeting component, and either may be missing.
/// </summary>
public sealed class CreatureActionDescriptionTrapSpawn : CreatureActionDescription
{
    public ActionTargetedSpawnTrap? action;
    public ActionTargetingProximityCurrent? actionPlace;
    public string template = "";
    public string range = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack)
    {
        if (action != null && action.trapPrototype != null)
            description = description.Put(template, PlainDamage(action.trapPrototype.damage, CountOf(stack)));
        return description.Put(range, actionPlace != null ? actionPlace.proximity : null);
    }
}
