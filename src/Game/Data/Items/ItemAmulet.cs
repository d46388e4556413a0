namespace Hexbanner;

/// <summary>The grade of an amulet follows from the number owned: five of one grade make one of the next.</summary>
public sealed class ItemAmulet : Item
{
    /// <summary>The prefix of its icon names, followed by the name of the grade.</summary>
    public string startIconSprite = "";

    /// <summary>The highest grade that the server allows, limited to those in the tables.</summary>
    private static int topLevel => Math.Clamp(Player.current.cache.vars.topAmulet, 0, Tables.allAmuletKind.Length - 1);

    /// <summary>The number of amulets of the first grade that make one of this grade.</summary>
    public static int GetAmountWoodAmulet(int level)
    {
        var amount = 1;
        for (var i = Math.Clamp(level, 0, topLevel); i > 0; i--)
            amount *= Tables.CountAmuletForUpgrade;
        return amount;
    }

    public override int GetLevelPlayerItem(IPlayerItemData? data, int amount) =>
        LevelOfAmount(data is { amount: > 0 } ? data.amount : amount, Tables.CountAmuletForUpgrade, topLevel);

    internal static int LevelOfAmount(int amount, int countForUpgrade, int top)
    {
        var level = 0;
        for (; amount >= countForUpgrade; amount /= countForUpgrade)
            level++;
        return Math.Min(level, top);
    }

    protected override int countForNextGrade => Tables.CountAmuletForUpgrade;

    public override int GetMaxLevelUpdate() => topLevel;

    public override int GetFrameRarity(IPlayerItemData? data) => GetLevelPlayerItem(data, 0);

    public override string GetTitle(IPlayerItemData? data, int level) => Localization.GetMessage(
        $"Items.{className}{Tables.allAmuletKind[Math.Clamp(LevelOr(level, data), 0, topLevel)]}.Title");

    public override string GetIconSprite(IPlayerItemData? data, int level)
    {
        var at = LevelOr(level, data);
        return startIconSprite + Tables.allAmuletKind[at < 0 ? topLevel : Math.Min(at, topLevel)];
    }

    public override int GetValueAttributes(int number, IPlayerItemData? data, int level)
    {
        if (!HasAttribute(number))
            return 0;
        if (number >= Tables.AmuletAttributesValue.Length)
            return base.GetValueAttributes(number, data, -1);
        var row = Tables.AmuletAttributesValue[number];
        return row[Math.Clamp(LevelOr(level, data), 0, row.Length - 1)];
    }

    public override void ShowHint(IPlayerItemData? itemData) =>
        CommonUI.current.MakeItemAccessoryInfoPopup(itemData, this, -1, false, 0);

    public override void FillAttributeIcons(List<ItemAttributeIcon> target, IPlayerItemData? data, int level)
    {
        for (var number = 0; number < attributes.Length; number++)
            if (GetValueAttributes(number, data, level) is not 0 and var value)
                target.Add(MakeLine(attributes[number].attribute, value.ToString()));
    }

    /// <summary>The grade with this name, or -1. The highest grade isn't found.</summary>
    public int GetLevelAmulet(string name)
    {
        for (var level = 0; level < topLevel; level++)
            if (Tables.allAmuletKind[level].ToString() == name)
                return level;
        return -1;
    }
}
