namespace Hexbanner;

public static partial class Tables
{
    public static readonly AmuletKind[] allAmuletKind = Enum.GetValues<AmuletKind>();

    /// <summary>What an amulet gives, by the number of the attribute and the amulet's grade.</summary>
    public static readonly int[][] AmuletAttributesValue =
    [
        [50, 150, 300, 600, 800, 1000, 1300, 1600, 2000],
        [20, 50, 100, 200, 500, 800, 1000, 1200, 1400],
        [0, 0, 0, 0, 0, 0, 0, 200, 400],
    ];

    /// <summary>How many amulets of one grade make one of the next.</summary>
    public const int CountAmuletForUpgrade = 5;

    public static readonly RingKind[] allRingKind = Enum.GetValues<RingKind>();

    /// <summary>What a ring gives to its first attribute, by its grade.</summary>
    public static readonly int[] RingAttributesValue = [50, 100, 200, 400, 500, 500];

    /// <summary>How many rings of one grade make one of the next.</summary>
    public const int CountRingForUpgrade = 5;

    /// <summary>The tabs of the craft screen that list the great recipes too.</summary>
    public static readonly CraftingRecipeType[] allowGreatItems = [CraftingRecipeType.ItemResource];

    /// <summary>The grindstones with which equipment of a kind is worked; null for what takes none.</summary>
    public static GameCurrency? FindGrindStone(CraftingRecipeType kind) => kind switch
    {
        CraftingRecipeType.Weapon => GameCurrency.WarriorStone,
        CraftingRecipeType.Armor => GameCurrency.DefenderStone,
        CraftingRecipeType.Belt => GameCurrency.ArcherStone,
        CraftingRecipeType.Boots => GameCurrency.MageStone,
        _ => null,
    };

    public static readonly PlayerItemSlot[] ItemSlots = Enum.GetValues<PlayerItemSlot>();

    /// <summary>The order in which the player's attribute values are kept.</summary>
    public static readonly PlayerAttribute[] PlayerAttributes =
    [
        PlayerAttribute.LeadershipBase, PlayerAttribute.LeadershipArchers, PlayerAttribute.LeadershipDefenders,
        PlayerAttribute.LeadershipMages, PlayerAttribute.LeadershipWarriors,
    ];

    /// <summary>By <see cref="PlayerAttribute"/>.</summary>
    public static readonly AttributeInfo[] Attributes =
    [
        new("LeadershipArchers", "icon_leadership_archers"),
        new("LeadershipDefenders", "icon_leadership_defenders"),
        new("LeadershipMages", "icon_leadership_mages"),
        new("LeadershipWarriors", "icon_leadership_warriors"),
        new("LeadershipBase", "icon_leadership"),
    ];
}
