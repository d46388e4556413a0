/*
 * Fills one row of the equipment list and keeps it current. Configure runs once, after Add has
 * built the row: it sets what stays fixed, such as title and hint, then calls Accept and Refresh
 * for the parts that change. Later HeroItemsPopup calls Refresh after an upgrade and Accept when
 * the worn item changes. The row only displays; the popup handles taps on its two main buttons.
 */
namespace Hexbanner;

/// <summary>An owned item in the list of an equipment slot, with buttons to equip and upgrade it.</summary>
public sealed partial class HeroItemsPopupItem : Component
{
    private static readonly QvAudioClipAlias putOn = new() { SoundAlias = "ui_equip" }, takeOff = new() { SoundAlias = "ui_unequip" };

    public ThingTile itemImage;

    /// <summary>Frame around the row of the equipped item.</summary>
    public QvSprite overlay;

    public QvTextMesh title;
    public QvTextMesh description;
    public Transform attributeContainer;
    public HeroItemsPopupAttribute attributePrototype;

    /// <summary>Required player level.</summary>
    public QvTextMesh minLevelText;

    public LevelStars upgradeStars;

    /// <summary>Equips or unequips the item.</summary>
    public TextButton itemButton;

    /// <summary>Upgrades the item.</summary>
    public PriceButton sellButton;

    /// <summary>Replaces the upgrade button at the highest level.</summary>
    public QvTextMesh doneText;

    public QvButtonBase hintButton;

    public Item item { get; private set; }

    public PlayerItemData? itemData { get; private set; }

    /// <summary>
    /// False without owned data and at the top level: with 5 upgrade levels, level 4 can be
    /// upgraded and level 5 can't. Items with 0 upgrade levels never can.
    /// </summary>
    public bool canUpgrade => itemData is { } data && data.level < item.upgradeLevels;

    public void Configure(Item item)
    {
        this.item = item;
        itemData = Player.current.GetItem(item);
        title.text = item.GetTitle(itemData, -1);
        if (item.costCurrency == ItemCostCurrency.Diamonds)
            title.color = CommonUI.current.darkDiamondsColor;
        ShowMinLevel();
        hintButton.IsEnabled = item.hasHint;
        hintButton.Tap = _ => item.ShowHint(itemData);
        hintButton.Explain(() => item.GetHint(itemData));
        ProfessionHint.Add(description, TextWidth);
        // Every row starts as not worn; the popup marks the equipped one after Configure.
        Accept(false);
        Refresh();
    }

    private void ShowMinLevel()
    {
        var isTooHigh = Player.current.level < item.minLevel;
        // A minimum level of 1 or less isn't worth a line. With a minimum of 5, a player at level
        // 4 sees the "required" text in the negative colour, and one at level 5 the ordinary text.
        minLevelText.text = item.minLevel <= 1 ? "" : Localization.GetMessageFormat(
            isTooHigh ? "Hero.MinLevelRequiredShort" : "Hero.LevelRequiredShort", item.minLevel);
        if (isTooHigh)
            minLevelText.color = CommonUI.current.negativeColor;
    }

    /// <summary>Updates the row after the item has changed.</summary>
    public void Refresh()
    {
        var level = itemData?.level ?? 0;
        itemImage.Show(item, level);
        // Items without upgrade levels can be owned in several copies, so the tile shows how many
        // share the item's current grade, such as "×3". A single copy gets no such count.
        if (item.upgradeLevels == 0 && itemData is { } owned
            && item.GetCountOfGrade(owned, item.GetLevelPlayerItem(owned, 0)) is > 1 and var amount)
            itemImage.count = "×" + Tables.FormatAmount(amount);
        description.text = item.GetDescriptionItemEffects(level, false);
        ShowAttributes();
        upgradeStars.Show(level, item.upgradeLevels);
        ShowUpgrade();
    }

    private void ShowAttributes()
    {
        // Runs backwards because each child is gone at once and would shift the indexes after it.
        // Removing them immediately also keeps old icons out of the row when the new ones are
        // added.
        for (var i = attributeContainer.childCount - 1; i >= 0; i--)
            DestroyImmediate(attributeContainer.GetChild(i).gameObject);
        attributePrototype.ShowAll(item, itemData, -1, attributeContainer);
    }

    /// <summary>Shows the price of a local upgrade. Prices of enchantments come from the server, in their own popup.</summary>
    private void ShowUpgrade()
    {
        sellButton.gameObject.SetActive(canUpgrade);
        // Three cases: below the top level the button shows, at the top this text replaces it, and
        // an item with no upgrade levels shows neither.
        doneText.opacity = !canUpgrade && item.upgradeLevels > 0 ? 1 : 0;
        if (!canUpgrade || itemData is not { } data)
            return;
        var needed = data.GetUpgradeLevel();
        var (isTooEarly, isLocal) = (Player.current.level < needed, item.tier == ItemTier.None);
        // Too low a player level comes first and names the level needed; only then does the tier
        // choose between "upgrade" and "enchant".
        sellButton.text = isTooEarly
            ? Localization.GetMessageFormat("Hero.LevelRequiredShort", needed)
            : Localization.GetMessage(isLocal ? "HeroItemsPopup.Upgrade" : "HeroItemsPopup.Enchant");
        sellButton.look = isTooEarly ? ButtonLook.Plain : ButtonLook.Go;
        // The default value leaves the button without a price when the level is too low or the
        // upgrade isn't local.
        sellButton.Set(isTooEarly || !isLocal ? default : HeroItemsPopup.PriceOf(data));
    }

    /// <summary>Marks the item as equipped or not.</summary>
    public void Accept(bool isWorn)
    {
        overlay.opacity = isWorn ? 1 : 0;
        itemButton.text = Localization.GetMessage(isWorn ? "HeroItemsPopup.TakeOff" : "HeroItemsPopup.Wear");
        // The sound belongs to what the next tap will do, so a worn item gets the one for taking
        // off.
        itemButton.TapSound = isWorn ? takeOff : putOn;
    }
}
