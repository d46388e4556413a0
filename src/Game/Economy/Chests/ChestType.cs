/*
 * Values are numbered by position from 0, and ChestOperation builds texts such as "ChestNormal"
 * from the names, so reordering or renaming has effects elsewhere.
 */
namespace Hexbanner;

/// <summary>The types of chests in requests and saves.</summary>
public enum ChestType
{
    Free,
    Normal,
    LevelUp,
    PremiumSmall,
    Premium,
    Clan,
    Duel,
    RandomTiny,
    RandomSmall,
    RandomAverage,
    RandomLarge,
    RandomHuge,
    PremiumWithLegend,
    WarriorChest,
    RandomBig,
    RandomBiggest,
    PremiumSpecial,
    ScrollFree,
    ScrollNormal,
    ScrollPremium,
    OnlineHunt,
}
