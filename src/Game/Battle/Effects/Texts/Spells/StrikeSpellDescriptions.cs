/*
 * Writes the numbers of damaging, summoning, healing and teleporting spells into their
 * descriptions. ProcessDescription gets the spell's level, the hero's level and the text; it picks
 * a row with AtLevel(level), a number in it with At(playerLevel), and hands that to Put, which
 * returns a new text for the next Put in the chain. Nothing is stored between calls. Some classes
 * return the text untouched when a reference or token is missing, while others pass null to Put,
 * so that only the affected token stays.
 */
using static Hexbanner.TextValues;

namespace Hexbanner;

public sealed class SpellDescriptionDamage : SpellDescription
{
    public SpellDamageApplicator? damageConfigurator;
    public SpeedEffect? speedEffect;
    public BurnEffect? burnEffect;
    public string template = "";
    public string speed = "";
    public string turns = "";

    public override string ProcessDescription(int level, int playerLevel, string description)
    {
        // Leaves before any replacement, so speed and turns keep their tokens as well. A missing
        // damageConfigurator, in contrast, skips only the damage.
        if (template == "")
            return description;
        if (damageConfigurator != null)
            description = description.Put(template, damageConfigurator.levels.AtLevel(level).At(playerLevel));
        // The sign of the speed bonus is dropped, so -2 and 2 both show as 2. The burn shows one
        // more than its configured turns: 2 becomes 3.
        return description
            .Put(speed, speedEffect != null ? Math.Abs(speedEffect.bonus) : null)
            .Put(turns, burnEffect != null ? burnEffect.turns + 1 : null);
    }
}

public sealed class SpellDescriptionCourageBomb : SpellDescription
{
    public SpellSplashDamageApplicator? damageApplicator;
    public string template0 = "";
    public string template1 = "";

    /// <summary>
    /// All or nothing: both tokens are filled or neither. The share for neighbours becomes a whole
    /// percentage, with halves going to the even number: 0.5 gives 50 and 0.125 gives 12.
    /// </summary>
    public override string ProcessDescription(int level, int playerLevel, string description) =>
        damageApplicator == null || template0 == "" || template1 == "" ? description : description
            .Put(template0, damageApplicator.levels.AtLevel(level).At(playerLevel))
            .Put(template1, Percent(damageApplicator.percentToNeighbours));
}

public sealed class SpellDescriptionFireRain : SpellDescription
{
    public SpellDamageApplicator? damageApplicator;
    public CompositeRandomTargetedSpell? targetedSpell;
    public string template1 = "";
    public string template2 = "";

    /// <summary>
    /// Both tokens must be set, but the two references are checked one by one: without
    /// targetedSpell the damage is still filled in and template2 stays in the text.
    /// </summary>
    public override string ProcessDescription(int level, int playerLevel, string description) =>
        template1 == "" || template2 == "" ? description : description
            .Put(template1, damageApplicator != null ? damageApplicator.levels.AtLevel(level).At(playerLevel) : null)
            .Put(template2, targetedSpell != null ? targetedSpell.maxTargets : null);
}

public sealed class SpellDescriptionIceTrap : SpellDescription
{
    public SpellSpawnTrapApplicator? trapApplicator;
    public string template = "";

    public override string ProcessDescription(int level, int playerLevel, string description) =>
        description.Put(
            template, trapApplicator != null ? trapApplicator.levels.AtLevel(level).At(playerLevel) : null);
}

public sealed class SpellDescriptionInfernal : SpellDescription
{
    public SpellSpawnInfernalApplicator? infernalApplicator;
    public string template = "";

    public override string ProcessDescription(int level, int playerLevel, string description) =>
        description.Put(
            template, infernalApplicator != null ? infernalApplicator.levels.AtLevel(level).At(playerLevel) : null);
}

public sealed class SpellDescriptionDarknessParcel : SpellDescription
{
    public SpellSpawnInfernalApplicator? app;
    public string template = "";

    public override string ProcessDescription(int level, int playerLevel, string description) =>
        description.Put(template, app != null ? app.levels.AtLevel(level).At(playerLevel) : null);
}

public sealed class SpellDescriptionPhantom : SpellDescription
{
    public SpellSpawnPhantomApplicator? phantomConfigurator;
    public string turns = "";

    /// <summary>
    /// The lifetime in turns is the same at every level; only the number for X comes from the
    /// table.
    /// </summary>
    public override string ProcessDescription(int level, int playerLevel, string description) =>
        phantomConfigurator == null ? description : description
            .Put(X, phantomConfigurator.levels.AtLevel(level).At(playerLevel))
            .Put(turns, phantomConfigurator.turnsToLive);
}

public sealed class SpellDescriptionNatureResurrect : SpellDescription
{
    public HealingApplicatorLevels? healApplicator;
    public string template = "";

    public override string ProcessDescription(int level, int playerLevel, string description) =>
        description.Put(
            template, healApplicator != null ? healApplicator.levels.AtLevel(level).At(playerLevel) : null);
}

public sealed class SpellDescriptionNatureResurrectMass : SpellDescription
{
    public HealingApplicatorLevelsMass? healApplicator;
    public string template = "";
    public string template2 = "";

    public override string ProcessDescription(int level, int playerLevel, string description)
    {
        if (healApplicator == null || template == "")
            return description;
        // Kept in a variable because the second number is a share of it.
        var healing = healApplicator.levels.AtLevel(level).At(playerLevel);
        // percentToAllies is used as a factor, not as a number out of 100: 0.5 with a healing of
        // 15 gives 7.5. Decimal keeps the fraction and writes it in the player's current culture.
        return description.Put(template, healing).Put(template2, Decimal(healApplicator.percentToAllies * healing));
    }
}

public sealed class SpellDescriptionTeleport : SpellDescription
{
    public ActionTargetingProximityCreature? actionTeleport;
    public string tripleCell = "";
    public string doubleCell = "";
    public string cells0 = "";
    public string cells1 = "";

    /// <summary>Replaced by the distances of creatures of level 1, 2 and so on: "3/2/2".</summary>
    public string distances = "";

    public int minLevel;
    public int maxLevel;

    public override string ProcessDescription(int level, int playerLevel, string description)
    {
        // Also makes sure that table[0] exists for the last step.
        if (actionTeleport == null || actionTeleport.levels is not { Length: > 0 } table)
            return description;
        // The highest creature level that can be moved by three tiles; creatures above it move by two.
        var triple = Array.LastIndexOf(table.AtLevel(level).lvls, 3) + 1;
        // With distances 3, 3, 2 the last 3 is at index 1, so triple is 2 and above is 3; with
        // levels from 1 to 3 the text gets "1–2" and "3". Since only the last 3 is searched for,
        // distances mustn't rise with the creature level.
        var above = triple + 1;
        description = description
            .Put(distances, string.Join('/', table.AtLevel(level).lvls))
            .Put(tripleCell, Span(minLevel, triple))
            .Put(doubleCell, Span(above, maxLevel));
        // These two numbers are the first and last distance of the table's first row, whatever the
        // spell's level. An empty row or a missing token leaves the text as it is.
        return cells0 == "" || cells1 == "" || table[0].lvls is not [var nearest, ..]
            ? description
            : description.Put(cells0, nearest).Put(cells1, table[0].lvls[^1]);
    }
}
