/*
 * Defines two kinds of ring. An ItemRing has no stored grade: it is worked out from the amount
 * owned, and title, icon, frame and first bonus all follow from it. An ItemRingCustom keeps the
 * level rules of Item and changes only how it is shown.
 */
namespace Hexbanner;

/// <summary>The grade of a ring follows from the number owned, as with amulets.</summary>
public sealed class ItemRing : Item
{
    private static int topLevel => Tables.allRingKind.Length - 1;

    /// <summary>
    /// Divides the amount by the count per upgrade until too few are left. With a count of 3, 10
    /// rings become 3, then 1, which is grade 2; topLevel caps the result.
    /// </summary>
    public override int GetLevelPlayerItem(IPlayerItemData? data, int amount) =>
        ItemAmulet.LevelOfAmount(data is { amount: > 0 } ? data.amount : amount, Tables.CountRingForUpgrade, topLevel);

    /// <summary>
    /// Being above 0, it makes GetCountOfGrade split the amount into grades and lets GetHint show
    /// progress to the next.
    /// </summary>
    protected override int countForNextGrade => Tables.CountRingForUpgrade;

    public override int GetMaxLevelUpdate() => topLevel;

    public override int GetFrameRarity(IPlayerItemData? data) => GetLevelPlayerItem(data, 0);

    public string title(int level) =>
        Localization.GetMessage($"Items.{className}{Tables.allRingKind[Math.Clamp(level, 0, topLevel)]}.Title");

    public override string GetTitle(IPlayerItemData? data, int level) => title(LevelOr(level, data));

    /// <summary>The icon of a grade; empty for an invalid one.</summary>
    public string GetIconSprite(int level) => level < 0 || level > topLevel ? "" : "Ring" + Tables.allRingKind[level];

    /// <summary>
    /// A grade outside the table gives an empty name, and the item's own iconSprite takes over.
    /// </summary>
    public override string GetIconSprite(IPlayerItemData? data, int level) =>
        GetIconSprite(LevelOr(level, data)) is { Length: > 0 } icon ? icon : iconSprite;

    public override int GetValueAttributes(int number, IPlayerItemData? data, int level)
    {
        if (!HasAttribute(number))
            return 0;
        // Only the first bonus comes from the table by grade. The others pass -1, so they follow
        // the owned grade, not the level argument.
        return number == 0
            ? Tables.RingAttributesValue[Math.Clamp(LevelOr(level, data), 0, topLevel)]
            : base.GetValueAttributes(number, data, -1);
    }

    public override void ShowHint(IPlayerItemData? itemData) =>
        CommonUI.current.MakeItemAccessoryInfoPopup(itemData, this, -1, false, 0);

    /// <summary>
    /// Unlike an amulet's card, this one also lists bonuses of 0.
    /// </summary>
    public override void FillAttributeIcons(List<ItemAttributeIcon> target, IPlayerItemData? data, int level)
    {
        for (var number = 0; number < attributes.Length; number++)
            target.Add(MakeLine(attributes[number].attribute, GetValueAttributes(number, data, level).ToString()));
    }
}

/// <summary>A ring with the same icon at every level, won on an island.</summary>
public sealed class ItemRingCustom : Item
{
    public string Title() => Localization.GetMessage($"Items.{className}.Title");

    /// <summary>
    /// An overload, not an override: calls with data and level still get iconSprite from Item.
    /// </summary>
    public string GetIconSprite() => className;

    public override void ShowHint(IPlayerItemData? itemData) =>
        CommonUI.current.MakeItemAccessoryInfoPopup(itemData, this, true);
}
