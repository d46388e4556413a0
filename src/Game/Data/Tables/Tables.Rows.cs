namespace Hexbanner;

public static partial class Tables
{
    /// <summary>Amulet grades in ascending order.</summary>
    public enum AmuletKind { Wood, Iron, Bronze, Silver, Gold, Platinum, Diamond, Titan, Mithril }

    /// <summary>Ring grades in ascending order.</summary>
    public enum RingKind { Wood, Iron, Bronze, Silver, Gladiator, Master }

    public enum ResourceRareness { Common, Rare, Elite, Legend, Event }

    /// <summary>A faction: its hero, his spells, and his bonuses for the army.</summary>
    public readonly partial record struct FactionInfo
    {
        public CreatureFaction Id { get; init; }
        public string? HeroSpriteBundle { get; init; }
        public string? HeroSprite { get; init; }

        /// <summary>The player level at which the faction is unlocked.</summary>
        public int MinLevel { get; init; }

        public SpellSchool[]? SpellSchools { get; init; }

        /// <summary>The three spell trees.</summary>
        public string[][]? spellsName { get; init; }

        public int diamondCost { get; init; }

        /// <summary>The bonus of a hero of the faction for each of his stacks.</summary>
        public Action<CreatureStack>? onInitializeCreatureStack { get; init; }

        public FactionSpecialSpellInfo heroAbility { get; init; }
        public string? startSpell { get; init; }

        /// <summary>The server variable that unlocks the faction, if any.</summary>
        public string? unlockKey { get; init; }

        /// <summary>The position in lists.</summary>
        public int index { get; init; }
    }

    /// <summary>The innate ability of a hero, with its cooldowns in turns.</summary>
    public readonly record struct FactionSpecialSpellInfo(string id, int initialCooldown, int cooldown);

    /// <summary>A player level: the experience at which it ends, and the content of its level-up screen.</summary>
    public readonly record struct LevelInfo(int XP, string? Message, string? SpecialButton, bool skipCity);

    /// <summary>A league: its rating, rewards and arena.</summary>
    public partial record struct LeagueInfo(
        string Id, int RatingMin, int GoldMin, int GoldMax, int DiamondsMin, int DiamondsMax, string Arena, string Icon,
        int Type = 0);

    /// <summary>A grindstone or resource: its price, and its frequency and amounts in chests.</summary>
    public readonly partial record struct ItemResourceInfo(
        string Id, string Icon, int DiamondCost, ResourceRareness Rareness, int weight, int minAmount, int maxAmount,
        int minLevel, float iconScale, bool NotForPurchase = false);

    /// <summary>A size of resource chest.</summary>
    public sealed partial record ChestResourcesType(string id, int countSlots);

    public readonly partial record struct AttributeInfo(string Id, string Icon);

    /// <summary>The upper limit of the strength ratio for a danger level, with its icon.</summary>
    public readonly record struct BattleDangerInfo(string icon, float factor);

    public readonly record struct TurnTimeData(
        int Initial, int EarlyMin, int EarlyMax, int EarlyIncrement, int LateMin, int LateMax, int LateIncrement,
        int LateRound, int ArmageddonMin, int ArmageddonMax, int ArmageddonIncrement);
}
