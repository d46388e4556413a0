namespace Hexbanner;

/// <summary>The definition of one kind of equipment: its price, bonuses and appearance at each level.</summary>
public partial class Item : Component
{
    /// <summary>The required levels from which on items have the next colour of frame.</summary>
    private static readonly int[] levelsOfColours = [4, 7, 14, 20, 30];

    public QvSpriteBundle? iconBundle;
    public string iconSprite = "";
    public PlayerItemSlot slot;

    /// <summary>The player level required for the first upgrade.</summary>
    public int minLevel = 1;

    public ItemCostCurrency costCurrency;
    public int cost;
    public bool isGreat;
    public int greatness = -1;
    public ItemTier tier;
    public int upgradeLevels = 5;

    /// <summary>The increase of the required player level with each upgrade.</summary>
    public Fraction minLevelIncrease = new(0, 1);

    public int upgradeCostBase;
    public int upgradeCostIncrease;
    public ItemAttributeBonus[] attributes = [];

    /// <summary>The state tag that the player gets while the item is equipped, if any.</summary>
    public string stateTag = "";

    private CraftingResourceItem? _resource;

    public string className => name;
    public string description => Localization.GetMessage($"Items.{className}.Description");

    public virtual bool hasHint => true;

    /// <summary>The item as an ingredient of recipes.</summary>
    public CraftingResourceItem GetResource() => _resource ??= new CraftingResourceItem(this);

    // In the following methods, a level of -1 means the level of the owned item.

    public virtual int GetLevelPlayerItem(IPlayerItemData? data, int amount) => data is { amount: > 0 } ? data.level : 0;

    protected int LevelOr(int level, IPlayerItemData? data) => level == -1 ? GetLevelPlayerItem(data, 0) : level;

    public virtual int GetMaxLevelUpdate() => upgradeLevels;

    /// <summary>The colour of its frame, from 0 to 5. It follows the required level, as the item's bonuses do.</summary>
    public virtual int GetFrameRarity(IPlayerItemData? data) => levelsOfColours.Count(level => minLevel >= level);

    public virtual string GetTitle(IPlayerItemData? data, int level) => Localization.GetMessage($"Items.{className}.Title");

    public virtual string GetIconSprite(IPlayerItemData? data, int level) => iconSprite;

    /// <summary>The item's value for the attribute of one of its bonuses.</summary>
    public virtual int GetValueAttributes(int number, IPlayerItemData? data, int level) =>
        HasAttribute(number) ? attributes[number].GetValue(LevelOr(level, data)) : 0;

    protected bool HasAttribute(int number) => (uint)number < (uint)attributes.Length;

    /// <summary>
    /// How many the player has of what is shown as this grade. Amulets and rings are counted in pieces of the lowest grade, which
    /// combine by themselves.
    /// </summary>
    public int GetCountOfGrade(IPlayerItemData data, int grade)
    {
        if (countForNextGrade == 0)
            return data.amount;
        var count = data.amount;
        for (var i = 0; i < grade; i++)
            count /= countForNextGrade;
        return grade < GetMaxLevelUpdate() ? count % countForNextGrade : count;
    }

    /// <summary>How many of one grade make one of the next; 0 for items without grades.</summary>
    protected virtual int countForNextGrade => 0;

    /// <summary>A tooltip with the item's bonuses and special effects.</summary>
    public Hint GetHint(IPlayerItemData? data, int level = -1)
    {
        var bonuses = attributes.Select((bonus, number) => (bonus.attribute, value: GetValueAttributes(number, data, level)))
            .Where(bonus => bonus.value != 0)
            .Select(bonus => $"{Tables.Attributes[(int)bonus.attribute].GetLocalizedTitle()}: {(bonus.value > 0 ? "+" : "")}{Tables.FormatAmount(bonus.value)}");
        var effects = GetDescriptionItemEffects(LevelOr(level, data), false).Replace(ItemEffect.PaperBlue, ItemEffect.NightBlue);
        var hint = new Hint(GetTitle(data, level), string.Join('\n', effects == "" ? bonuses : bonuses.Append(effects)));
        return countForNextGrade > 0 && level == -1 && data is { amount: > 0 }
            && GetLevelPlayerItem(data, 0) is var grade && grade < GetMaxLevelUpdate()
            ? hint.With(Localization.GetMessageFormat("Hero.NextGrade", GetCountOfGrade(data, grade), countForNextGrade))
            : hint;
    }

    public virtual void ShowHint(IPlayerItemData? itemData) =>
        CommonUI.current.MakeItemInfoPopup(itemData, this, GetLevelPlayerItem(itemData, 0), false);

    /// <summary>Appends the lines of the item's card; values changed by upgrades are coloured.</summary>
    public virtual void FillAttributeIcons(List<ItemAttributeIcon> target, IPlayerItemData? data, int level)
    {
        var at = LevelOr(level, data);
        foreach (var bonus in attributes)
        {
            var value = at < 1 ? "" : bonus.GetUpgradeBonus(at) switch
            {
                > 0 => $"<color=#080>{bonus.GetValue(at)}</color>",
                < 0 => $"<color=#800>{bonus.GetValue(at)}</color>",
                _ => "",
            };
            target.Add(MakeLine(bonus.attribute, value == "" ? bonus.baseValue.ToString() : value));
        }
    }

    protected static ItemAttributeIcon MakeLine(PlayerAttribute attribute, string value) => new()
    {
        icon = Tables.Attributes[(int)attribute].Icon,
        value = value,
        extraOffset = Array.IndexOf(CreatureMetadata.LeadershipAttributes, attribute) >= 0 ? LeadershipOffset : 0,
    };

    internal const float LeadershipOffset = 50;
}
