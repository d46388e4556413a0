/*
 * Fills names, numbers and leadership of summoned creatures into ability descriptions. The spawn
 * component builds the creature's name, counts how many would appear when the title takes a
 * number, and ends with Finish, which adds the leadership figures. The Demonolog component lists
 * its possible creatures instead and reuses InSingular and Finish, so changes to these two affect
 * both. The phantom and digger stone components stand alone and just scale a value by the stack.
 * No fields are changed by a call.
 */
using static Hexbanner.TextValues;

namespace Hexbanner;

public sealed class CreatureActionDescriptionActionTargetedSpawn : CreatureActionDescription
{
    public ActionTargetedSpawn? action;
    public string template = "";
    public string leadership = "";
    public bool appendSuffix = true;
    public bool extraSuffixFlag;

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack)
    {
        // Name and CountSpawn use action and its creature without further null checks, so this
        // test has to stay in front of them.
        if (action == null || action.creature == null || template == "")
            return description;
        return Finish(description.Put(template, Name(creature, stack)), action, leadership, stack);
    }

    /// <summary>The title of the summoned creature, with its number when the title has a plural form.</summary>
    private string Name(CreatureMetadata? caster, CreatureStack? stack)
    {
        var title = action!.creature!.metadata.title;
        // With appendSuffix off, no number is shown and CountSpawn isn't run; extraSuffixFlag
        // matters in this branch alone.
        if (!appendSuffix)
            return extraSuffixFlag ? WithEnding(title, Localization.GetMessage(EndingKey + "ExtraSuffix")) : title;
        var count = CountSpawn(caster, stack);
        var many = title + Localization.GetMessage(EndingKey + "Suffix");
        // Decline gets one singular form and the same plural for both remaining forms, so a
        // language with two different plurals sees one text for both.
        return Localization.GetMessageFormat(EndingKey + "Count", count, QvText.Decline(count, InSingular(title), many, many));
    }

    /// <summary>Calculated in the same way as by the summons itself.</summary>
    private int CountSpawn(CreatureMetadata? caster, CreatureStack? stack)
    {
        var spawn = action!;
        // Used as a divisor below; the lower limit of 1 prevents a division by zero for creatures
        // with a leadership of 0.
        var weight = Math.Max(1, spawn.creature!.metadata.leadership);
        var count = 0;
        // A percentage of the stack's starting size comes first, then a percentage of its
        // leadership. All of it is integer arithmetic, so the products are formed before dividing.
        // A starting size of 50 at 30 percent gives 1500 / 100 = 15. A leadership share of 20
        // percent, a count of 10, a caster's leadership of 100 and a weight of 50 give 20000 /
        // 5000 = 4.
        if (spawn.spawnCountPercent > 0)
            count = (stack != null ? stack.startCount : 1) * spawn.spawnCountPercent / 100;
        else if (spawn.spawnLeadershipPercent > 0 && caster != null)
            count = spawn.spawnLeadershipPercent * CountOf(stack) * caster.leadership / (weight * 100);
        // Also reached when a percentage above was set but rounded down to 0, such as 5 percent of
        // 10. The fixed leadership is then divided by the weight: 30 per creature, a count of 4
        // and a weight of 50 give 120 / 50 = 2.
        if (count < 1)
            count = spawn.spawnLeadership * CountOf(stack) / weight;
        // The fixed spawnCount is the last resort, when the steps above gave nothing. The minimum
        // applies to every outcome, including that one.
        return Math.Max(spawn.spawnMinCount, count > 0 ? count : spawn.spawnCount);
    }

    /// <summary>Replaces the last letters of the title with another ending.</summary>
    private static string WithEnding(string title, string ending) =>
        ending == "" || ending.Length > title.Length ? title : title.Replace(title[^ending.Length..], ending);

    internal static string InSingular(string title) => title + Localization.GetMessage(EndingKey + "SuffixSingular");

    private const string EndingKey = "CreatureActionDescriptionActionTargetedSpawn.";

    /// <summary>Adds the leadership of the summons to the description.</summary>
    internal static string Finish(
        string description, ActionTargetedSpawn action, string leadership, CreatureStack? stack)
    {
        // Appended before Put runs, so the added sentence is part of the text that Put works on.
        if (action.spawnLeadershipPercent > 0)
            description += Localization.GetMessageFormat("Actions.LeadershipPercent", action.spawnLeadershipPercent);
        // The fixed leadership is per creature of the stack; without one, null is passed instead
        // of 0.
        return description.Put(
            leadership, action.spawnLeadership > 0 ? CountOf(stack) * action.spawnLeadership : null);
    }
}

public sealed class CreatureActionDescriptionActionTargetedSpawnDemonolog : CreatureActionDescription
{
    public ActionTargetedSpawnDemonolog? action;
    public string template = "";
    public string leadership = "";

    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack)
    {
        if (action == null || template == "")
            return description;
        // A non-empty list of random creatures wins over the single creature, and a null list
        // counts as empty. Listed titles get the singular suffix, while the single title is used
        // bare. With neither, null is passed to Put, and Finish still runs.
        var names = action.creatureRandom is { Length: > 0 } kinds
            ? string.Join(", ", kinds.Select(
                kind => CreatureActionDescriptionActionTargetedSpawn.InSingular(kind.metadata.title)))
            : action.creature != null ? action.creature.metadata.title : null;
        return CreatureActionDescriptionActionTargetedSpawn.Finish(
            description.Put(template, names), action, leadership, stack);
    }
}

public sealed class CreatureActionDescriptionActionSpawnPhantom : CreatureActionDescription
{
    public ActionTargetedSpawnPhantom? action;
    public string lead = "";
    public string turns = "";

    /// <summary>
    /// The leadership grows with the stack, with a count of 10 and a value of 40 giving 400; the
    /// lifetime in turns doesn't.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        action == null
            ? description
            : description.Put(lead, CountOf(stack) * action.leadership).Put(turns, action.turnsToLive);
}

public sealed class CreatureActionDescriptionDiggerStone : CreatureActionDescription
{
    public ActionTargetedSpawnDiggerStone? action;
    public string template = "";

    /// <summary>
    /// The hit point bonus is multiplied by the stack's count; without an action, Put still runs,
    /// with null.
    /// </summary>
    public override string ProcessDescription(
        string description, CreatureMetadata? creature, CreatureStack? stack) =>
        description.Put(template, action != null ? CountOf(stack) * action.spawnHitPointsBonus : null);
}
