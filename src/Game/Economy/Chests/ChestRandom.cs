using System.Collections;

namespace Hexbanner;

/// <summary>Chests of seven sizes, for offers and parcels. They are opened at once, so they have no state.</summary>
public sealed class ChestRandom : Chest
{
    public const string Id = "random";

    private static readonly (string name, ChestType type)[] sizes =
    [
        ("Tiny", ChestType.RandomTiny), ("Small", ChestType.RandomSmall), ("Average", ChestType.RandomAverage),
        ("Large", ChestType.RandomLarge), ("Huge", ChestType.RandomHuge), ("Big", ChestType.RandomBig),
        ("Biggest", ChestType.RandomBiggest),
    ];

    /// <summary>The names of the sizes with their number of rewards.</summary>
    public static readonly IReadOnlyList<KeyValuePair<string, int>> ChestTypes =
        [.. sizes.Select((size, i) => KeyValuePair.Create(size.name, i + 1))];

    public override string id => Id;

    public override string GetAdjective() => Localization.GetMessage("ChestRandom.Random");

    /// <summary>The type of a chest with this number of rewards.</summary>
    public static ChestType GetChestType(int countSlots) =>
        countSlots >= 1 && countSlots <= sizes.Length ? sizes[countSlots - 1].type : ChestType.RandomTiny;

    /// <summary>Opens a chest that was sold by an offer.</summary>
    public IEnumerator GetChest(int countSlots, GameCost cost, ValueRef<bool>? flag, int offerId) =>
        Order(GetChestType(countSlots), cost, flag, offerId);

    public static QvSpriteBundle? GetSpriteBundle() => QvSpriteBundle.Load("CommonUI");

    public static string GetIconSprite(string? type) =>
        Array.Exists(sizes, size => size.name == type) ? "chest_random_" + type!.ToLowerInvariant() : "";

    public static string GetTitle(int rewards) => Localization.GetMessageFormat("ChestRandom.Title", rewards);
}
