/*
 * Turns the current season's bonuses into text, either a line for each bonus or a short summary
 * for one creature. Both public methods read the player's cache anew on each call and keep
 * nothing. For the lines, the private Describe chooses the wording by the kind of effect, and
 * DescribeGroup adds a level range where one is needed.
 */
namespace Hexbanner;

/// <summary>Describes the bonuses that creatures have in this season's duels.</summary>
public static class SeasonBonuses
{
    /// <summary>
    /// Indexed by the number of a CreatureProfession, so the order must match that enum.
    /// </summary>
    private static readonly string[] professions =
        ["OnlineArenaPopup.Archer", "OnlineArenaPopup.Defender", "OnlineArenaPopup.Mage", "OnlineArenaPopup.Warrior"];

    /// <summary>A line for each bonus. Null in a season without any.</summary>
    public static List<string>? Describe() => Tables.GetPvpEffects(Player.current.cache.vars.seasonBonus) is { Count: > 0 } effects
        ? [.. effects.Select(Describe).OfType<string>()]
        : null;

    /// <summary>The bonuses of one creature, such as "+10% damage, +5% health". Null when it has none.</summary>
    public static string? Describe(CreatureMetadata creature)
    {
        // Groups the percentages of the matching bonuses by attribute. Each is rounded before they
        // are added: damage factors of 0.08 and 0.25 give 8 + 25 = 33. An attribute without
        // bonuses sums to 0 and is left out.
        var gains = (Tables.GetPvpEffects(Player.current.cache.vars.seasonBonus) ?? [])
            .Where(effect => effect.CanAffectMetadata(creature))
            .ToLookup(effect => effect._attr, PercentOf);
        string[] texts =
        [
            .. from line in ((PvpEffectAttribute, string)[])
                [(PvpEffectAttribute.Damage, "SkinEffectAttack.Damage"), (PvpEffectAttribute.Health, "SkinEffectHealth.Health")]
               let sum = gains[line.Item1].Sum()
               where sum > 0
               select Localization.GetMessageFormat(line.Item2, sum),
        ];
        return texts.Length == 0 ? null : string.Join(", ", texts);
    }

    [TextKeys]
    private static IEnumerable<string> TextKeys() => professions;

    /// <summary>
    /// Null drops the line from the list. This happens for an unknown creature and for an empty
    /// list of names; unknown names within a list are just skipped.
    /// </summary>
    private static string? Describe(PvpEffectBase effect) => effect switch
    {
        PvpEffectCreature one => CreatureMetadata.Find(one._id) is { } creature ? DescribeCreatures(effect, creature.title) : null,
        PvpEffectCreatureList { _id: { Length: > 0 } ids } => DescribeCreatures(
            effect, string.Join(", ", ids.Select(CreatureMetadata.Find).OfType<CreatureMetadata>().Select(creature => creature.title))),
        PvpEffectClass kind =>
            DescribeGroup(effect, DescribeProfession(kind._profession), kind._minLevel, kind._maxLevel),
        PvpEffectFaction kind =>
            DescribeGroup(effect, Tables.GetFaction(kind._faction).GetTitleNominative(), kind._minLevel, kind._maxLevel),
        _ => null,
    };

    /// <summary>
    /// As an unsigned number a negative value becomes huge, so one comparison checks both ends. A
    /// profession outside the table gets an empty name.
    /// </summary>
    private static string DescribeProfession(CreatureProfession profession) =>
        (uint)profession < (uint)professions.Length ? Localization.GetMessage(professions[(int)profession]) : "";

    /// <summary>
    /// The languages differ in the side on which the percent sign stands: "+25%" or "+%25".
    /// </summary>
    private static string DescribeCreatures(PvpEffectBase effect, string who) => string.Format(
        Localization.isRightPercentLanguage ? "+{1}% {2}: {0}." : "+%{1} {2}: {0}.", who, PercentOf(effect), AttributeOf(effect));

    /// <summary>
    /// A range that covers every level isn't mentioned, and the line reads like one for named
    /// creatures.
    /// </summary>
    private static string DescribeGroup(PvpEffectBase effect, string who, int minLevel, int maxLevel) =>
        minLevel <= 1 && maxLevel >= CreatureStars.MaxStars
            ? DescribeCreatures(effect, who)
            : Localization.GetMessageFormat("ReferencePopup.SeasonBonus2", who, minLevel, maxLevel, PercentOf(effect), AttributeOf(effect));

    /// <summary>
    /// Rounds because a float product can land just below the whole number, and a plain cast would
    /// then lose a percent.
    /// </summary>
    private static int PercentOf(PvpEffectBase effect) => (int)MathF.Round(effect._factor * 100);

    private static string AttributeOf(PvpEffectBase effect) => Localization.GetMessage(
        effect._attr == PvpEffectAttribute.Health ? "ReferencePopup.Health" : "ReferencePopup.Damage");
}
