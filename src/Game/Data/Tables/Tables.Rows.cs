namespace Hexbanner;

public static partial class Tables
{
    /// <summary>Amulet grades, from the cheapest.</summary>
    public enum AmuletKind { Wood, Iron, Bronze, Silver, Gold, Platinum, Diamond, Titan, Mithril }

    /// <summary>Ring grades, from the cheapest.</summary>
    public enum RingKind { Wood, Iron, Bronze, Silver, Gladiator, Master }

    public enum ResourceRareness { Common, Rare, Elite, Legend, Event }

    /// <summary>A people: its hero, his spells, and what he gives to his army.</summary>
    public readonly partial record struct FactionInfo
    {
        public CreatureFaction Id { get; init; }
        public string? HeroSpriteBundle { get; init; }
        public string? HeroSprite { get; init; }

        /// <summary>The player level at which the faction comes.</summary>
        public int MinLevel { get; init; }

        public SpellSchool[]? SpellSchools { get; init; }

        /// <summary>Three trees of spells.</summary>
        public string[][]? spellsName { get; init; }

        public int diamondCost { get; init; }

        /// <summary>What a hero of the faction gives to each of his stacks.</summary>
        public Action<CreatureStack>? onInitializeCreatureStack { get; init; }

        public FactionSpecialSpellInfo heroAbility { get; init; }
        public string? startSpell { get; init; }

        /// <summary>The server variable that opens the faction, or nothing.</summary>
        public string? unlockKey { get; init; }

        /// <summary>The place in lists.</summary>
        public int index { get; init; }
    }

    /// <summary>The ability that a hero has without learning it, with its waiting times in turns.</summary>
    public readonly record struct FactionSpecialSpellInfo(string id, int initialCooldown, int cooldown);

    /// <summary>A player level: the experience at which it ends, and what its level-up screen shows.</summary>
    public readonly record struct LevelInfo(int XP, string? Message, string? SpecialButton, bool skipCity);

    /// <summary>A grade of duellists: its rating, its rewards and its arena.</summary>
    public partial record struct LeagueInfo(
        string Id, int RatingMin, int GoldMin, int GoldMax, int DiamondsMin, int DiamondsMax, string Arena, string Icon,
        int Type = 0);

    /// <summary>A grindstone or material: its price, and how often and in what numbers chests hold it.</summary>
    public readonly partial record struct ItemResourceInfo(
        string Id, string Icon, int DiamondCost, ResourceRareness Rareness, int weight, int minAmount, int maxAmount,
        int minLevel, float iconScale, bool NotForPurchase = false);

    /// <summary>A size of resource chest.</summary>
    public sealed partial record ChestResourcesType(string id, int countSlots);

    public readonly partial record struct AttributeInfo(string Id, string Icon);

    /// <summary>The highest strength ratio of a grade of danger, with its picture.</summary>
    public readonly record struct BattleDangerInfo(string icon, float factor);

    public readonly record struct TurnTimeData(
        int Initial, int EarlyMin, int EarlyMax, int EarlyIncrement, int LateMin, int LateMax, int LateIncrement,
        int LateRound, int ArmageddonMin, int ArmageddonMax, int ArmageddonIncrement);
}
