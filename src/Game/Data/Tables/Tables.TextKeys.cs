/*
 * Lists localization keys that are put together at run time from table ids and enum names, and so
 * don't appear as whole literals where they are used.
 */
namespace Hexbanner;

public static partial class Tables
{
    /// <summary>
    /// The patterns must match those in the methods that build the keys; new table rows and enum
    /// members are included by themselves.
    /// </summary>
    [TextKeys]
    private static IEnumerable<string> TextKeys() =>
    [
        .. Leagues.Select(league => $"Leagues.{league.Id}.Title"),
        .. ItemResources.Select(resource => $"ItemResources.{resource.Id}.Title"),
        .. Attributes.Select(attribute => $"Attributes.{attribute.Id}.Title"),
        .. Attributes.Select(attribute => $"Attributes.{attribute.Id}.Description"),
        .. Enum.GetNames<CreatureFaction>().Select(faction => $"Factions.{faction}.Hero"),
        .. Enum.GetNames<CreatureFaction>().Select(faction => $"Factions.{faction}.TitleNominative"),
        .. Enum.GetNames<CreatureFaction>().Select(faction => $"Factions.{faction}.TitleGenitive"),
        .. Enum.GetNames<CreatureProfession>().Select(profession => $"CreatureAttributes.{profession}.Title"),
        .. allAmuletKind.Select(kind => $"Items.Craft{kind}.Title"),
        .. allAmuletKind.Select(kind => $"Items.Craft{kind}Genetive.Title"),
    ];
}
