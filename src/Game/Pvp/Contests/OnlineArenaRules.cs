/*
 * Turns the JSON rules of an arena stage into conditions that can both test a squad and describe
 * themselves. The constructor passes the entries of each rule object through Read, which pairs a
 * stack count with a translated name and a predicate. ValidatePreset runs the predicates and
 * ParseRules joins the names, so the check and the text come from one list that is built once.
 */
namespace Hexbanner;

/// <summary>The rules for squads in a stage of the arena. It is enough to fulfil one condition of one rule.</summary>
public sealed class OnlineArenaRules(JArray rules)
{
    /// <summary>
    /// Indexed by count - 1: a count of 1 gives SquadOne, 5 gives Squads. The length is also the
    /// highest count that Read accepts, which keeps ParseRules within the array.
    /// </summary>
    private static readonly string[] counts =
    [
        "OnlineArenaPopup.SquadOne", "OnlineArenaPopup.SquadTwo", "OnlineArenaPopup.SquadThree", "OnlineArenaPopup.SquadFour",
        "OnlineArenaPopup.Squads",
    ];

    /// <summary>
    /// Entries that Read turns down are dropped, so a rule can end up as an empty list. Such a rule
    /// matches no squad, and ParseRules leaves it out.
    /// </summary>
    private readonly List<List<Condition>> conditions =
        [.. rules.OfType<JObject>().Select(rule => rule.Select(Read).OfType<Condition>().ToList())];

    /// <param name="count">How many stacks have to match.</param>
    private sealed record Condition(int count, string who, Predicate<CreatureMetadata> matches, bool isAboutAnimals = false);

    /// <summary>Whether a rule asks for animals. The card of a creature doesn't tell whether it is one.</summary>
    public bool hasAnimals => conditions.Exists(rule => rule.Exists(static condition => condition.isAboutAnimals));

    /// <summary>
    /// False for every squad if no condition could be read. The squad is enumerated anew for each
    /// condition tried.
    /// </summary>
    public bool ValidatePreset(IEnumerable<CreatureMetadata> squad) =>
        conditions.Exists(rule => rule.Exists(condition => squad.Count(creature => condition.matches(creature)) >= condition.count));

    /// <summary>The rules in one sentence.</summary>
    public string ParseRules()
    {
        var sentence = string.Join(
            " " + Localization.GetMessage("OnlineArenaPopup.Or") + "\n",
            conditions.Where(rule => rule.Count > 0).Select(rule => string.Join(
                " " + Localization.GetMessage("Common.And") + " ",
                rule.Select(condition => Localization.GetMessage(counts[condition.count - 1]) + " " + condition.who))));
        return sentence.Length == 0 ? "" : char.ToUpper(sentence[0]) + sentence[1..];
    }

    [TextKeys]
    private static IEnumerable<string> TextKeys() => counts;

    /// <summary>Null for conditions that this version doesn't know.</summary>
    private static Condition? Read(KeyValuePair<string, JValue?> entry)
    {
        // The key is used twice, as the kind of condition and as the name of a field inside it, as
        // in {"faction": {"faction": "knights", "count": 3}}.
        var (kind, condition) = (entry.Key, entry.Value as JObject);
        var (name, count) = (condition.String(kind) ?? "", condition.Int("count"));
        if (count < 1 || count > counts.Length)
            return null;
        return kind switch
        {
            "level" => ReadLevel(condition!, count),
            "faction" when Enum.TryParse<CreatureFaction>(name, ignoreCase: true, out var faction) && faction != CreatureFaction.Unknown =>
                new(count, Tables.GetFaction(faction).GetTitleNominative(), creature => creature.faction == faction),
            "profession" when Enum.TryParse<CreatureProfession>(name, ignoreCase: true, out var profession) =>
                new(count, Localization.GetMessage(TitleOf(profession)), creature => creature.profession == profession),
            "gender" when name == "beast" => new(count, Localization.GetMessage("OnlineArenaPopup.Beast"), IsBeast, isAboutAnimals: true),
            "gender" when name is "male" or "female" => ReadGender(name == "male", count),
            _ => null,
        };
    }

    private static Condition ReadLevel(JObject condition, int count)
    {
        // Both bounds are inclusive. With 2 and 4 the message gets 4 and "2–"; with 3 and 3 the
        // range is empty and one number is left.
        var (min, max) = (condition.Int("min"), condition.Int("max"));
        var range = min == max ? "" : min + "–";
        return new(count, Localization.GetMessageFormat("OnlineArenaPopup.StarsEach", max, range),
            creature => creature.level >= min && creature.level <= max);
    }

    private static Condition ReadGender(bool isMale, int count)
    {
        var gender = isMale ? CreatureGender.Male : CreatureGender.Female;
        return new(count, Localization.GetMessage(isMale ? "OnlineArenaPopup.Male" : "OnlineArenaPopup.Female"),
            creature => creature.gender == gender);
    }

    private static bool IsBeast(CreatureMetadata creature) => Tables.CreatureGroups["animals"].Contains(creature.className);

    /// <summary>
    /// Professions without a case of their own get the warrior's text, so a new one has to be added
    /// here.
    /// </summary>
    private static string TitleOf(CreatureProfession profession) => profession switch
    {
        CreatureProfession.Archer => "OnlineArenaPopup.Archer",
        CreatureProfession.Defender => "OnlineArenaPopup.Defender",
        CreatureProfession.Mage => "OnlineArenaPopup.Mage",
        _ => "OnlineArenaPopup.Warrior",
    };
}
