namespace Hexbanner;

/// <summary>Describes an item: required level, attributes, and its effects now and at the highest upgrade.</summary>
public partial class ItemInfoPopup : InfoPopup
{
    private const string Dim = "#3b1803", Refused = "#880000";

    public HeroItemsPopupAttribute _attributePrototype;

    /// <summary>Layout of the attribute bonuses.</summary>
    public Transform _attributes;

    /// <summary>The owned item; null to show only the definition.</summary>
    public IPlayerItemData? itemData;

    public Item? item;

    /// <summary>Upgrade level to show; -1 for the level of the owned item.</summary>
    public int itemLevel;

    /// <summary>Whether to show only the first effect of the item.</summary>
    public bool onlyBaseEffect;

    protected int shownLevel => itemLevel == -1 ? item!.GetLevelPlayerItem(itemData, 0) : itemLevel;

    protected override void OnConfigure()
    {
        if (!FindItem())
        {
            Close();
            return;
        }
        title = item!.GetTitle(itemData, itemLevel);
        comment = MakeComment(item);
        description = MakeDescription(item);
        SetIcon(itemData);
        MakeAttributes();
        base.OnConfigure();
        _description.text = description;
    }

    /// <summary>Completes definition and owned item, of which the opener may have set only one.</summary>
    private bool FindItem()
    {
        if (itemData is null || item == null)
            onlyBaseEffect = true;
        if (item == null && itemData?.item is { } owned)
            (item, itemLevel) = (owned, owned.GetLevelPlayerItem(itemData, 0));
        if (item == null)
            return false;
        itemData ??= Player.current.GetItem(item);
        // All pieces have the same upgrades, also one that he is going to get.
        if (itemData is { level: > 0 and var level })
            (itemLevel, onlyBaseEffect) = (level, false);
        return true;
    }

    protected virtual string MakeComment(Item item)
    {
        var upgrades = itemData is { level: > 0 and var level }
            ? Localization.GetMessageFormat("ItemInfoPopup.Upgrade", level, item.upgradeLevels)
            : "";
        if (item.minLevel <= 1)
            return Localization.GetMessage("Popups.Item.NoSpecialProperties") + upgrades;
        var isTooHigh = Player.current.level < item.minLevel;
        var needed = Localization.GetMessageFormat(isTooHigh ? "Hero.MinLevelRequired" : "Hero.LevelRequired", item.minLevel);
        return $"<color={(isTooHigh ? Refused : Dim)}>{needed}</color>{upgrades}";
    }

    private string MakeDescription(Item item)
    {
        var now = item.GetDescriptionItemEffects(shownLevel, onlyBaseEffect);
        var best = item.GetDescriptionItemEffects(item.upgradeLevels, false);
        if (now == best || best == "" || shownLevel >= item.upgradeLevels)
            return now;
        var heading = Localization.GetMessageFormat("HeroItemsEnchantPopup.Ench1", item._effects.Max(effect => effect.activatableLevelFrom));
        return $"{now}\n\n<color={Dim}b3>{heading}</color>\n{best}".TrimStart();
    }

    protected virtual void SetIcon(IPlayerItemData? itemData) =>
        (iconSpriteBundle, iconSprite) = (item!.iconBundle, item.GetIconSprite(itemData, itemLevel));

    protected virtual void MakeAttributes() => _attributePrototype.ShowAll(item!, itemData, itemLevel, _attributes);
}
