namespace Hexbanner;

public static partial class Tables
{
    public static readonly AmuletKind[] allAmuletKind = Enum.GetValues<AmuletKind>();

    /// <summary>The attribute values of an amulet, by attribute and grade.</summary>
    public static readonly int[][] AmuletAttributesValue =
    [
        [50, 150, 300, 600, 800, 1000, 1300, 1600, 2000],
        [20, 50, 100, 200, 500, 800, 1000, 1200, 1400],
        [0, 0, 0, 0, 0, 0, 0, 200, 400],
    ];

    /// <summary>The number of amulets of one grade that make one of the next.</summary>
    public const int CountAmuletForUpgrade = 5;

    public static readonly RingKind[] allRingKind = Enum.GetValues<RingKind>();

    /// <summary>The value of a ring's first attribute, by grade.</summary>
    public static readonly int[] RingAttributesValue = [50, 100, 200, 400, 500, 500];

    /// <summary>The number of rings of one grade that make one of the next.</summary>
    public const int CountRingForUpgrade = 5;

    /// <summary>The tabs of the crafting screen that also list the great recipes.</summary>
    public static readonly CraftingRecipeType[] allowGreatItems = [CraftingRecipeType.ItemResource];

    /// <summary>The grindstones for equipment of a type; null if it needs none.</summary>
    public static GameCurrency? FindGrindStone(CraftingRecipeType kind) => kind switch
    {
        CraftingRecipeType.Weapon => GameCurrency.WarriorStone,
        CraftingRecipeType.Armor => GameCurrency.DefenderStone,
        CraftingRecipeType.Belt => GameCurrency.ArcherStone,
        CraftingRecipeType.Boots => GameCurrency.MageStone,
        _ => null,
    };

    public static readonly PlayerItemSlot[] ItemSlots = Enum.GetValues<PlayerItemSlot>();

    /// <summary>The order in which the player's attribute values are saved.</summary>
    public static readonly PlayerAttribute[] PlayerAttributes =
    [
        PlayerAttribute.LeadershipBase, PlayerAttribute.LeadershipArchers, PlayerAttribute.LeadershipDefenders,
        PlayerAttribute.LeadershipMages, PlayerAttribute.LeadershipWarriors,
    ];

    /// <summary>Indexed by <see cref="PlayerAttribute"/>.</summary>
    public static readonly AttributeInfo[] Attributes =
    [
        new("LeadershipArchers", "icon_leadership_archers"),
        new("LeadershipDefenders", "icon_leadership_defenders"),
        new("LeadershipMages", "icon_leadership_mages"),
        new("LeadershipWarriors", "icon_leadership_warriors"),
        new("LeadershipBase", "icon_leadership"),
    ];
}
