/*
 * Lets the player equip and upgrade the owned items of one slot, which must be set before
 * OnConfigure runs. OnConfigure builds a row per item, ties its buttons to OnItemTap and
 * OnItemSell and marks the worn one. Equipping changes the marked row, the player's equipment and
 * the worn tile together. Upgrading runs as a coroutine that opens an enchanting popup or, for
 * items without a tier, asks and pays on the spot; rows are redrawn when the player's
 * onItemUpgraded event arrives.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Lists the player's items for one equipment slot, to equip and upgrade them.</summary>
public sealed partial class HeroItemsPopup : Popup
{
    public QvButtonBase okButton;
    public QvTextMesh titleLabel;
    public DataList list;
    public FigureView hero;

    /// <summary>The equipped item.</summary>
    public ThingTile wornTile;

    /// <summary>Shown when the list is empty.</summary>
    public QvTextMesh emptyText;

    /// <summary>Set by who opens the popup.</summary>
    public PlayerItemSlot slot;

    private readonly List<HeroItemsPopupItem> _items = [];
    /// <summary>
    /// The row marked as equipped, or null if none is. It changes only in Accept, which keeps the
    /// mark on at most one row.
    /// </summary>
    private HeroItemsPopupItem? _acceptedItem;

    private static Player player => Player.current;

    protected override void OnConfigure()
    {
        titleLabel.text = Localization.GetMessage($"HeroItemsPopup.{slot}");
        hero.ShowOwnHero();
        var worn = player.GetEquippedItem(slot, player.mainEquipPreset);
        list.Fill(FindItems(), (entry, item) =>
        {
            var row = HeroItemsPopupItem.Add(entry);
            row.Configure(item);
            row.itemButton.Tap = _ => OnItemTap(row);
            row.sellButton.Tap = _ => OnItemSell(row);
            _items.Add(row);
            // Must follow Configure, which resets the row to not worn.
            if (worn is not null && worn.item.name == item.name)
                Accept(row);
        });
        // The callback above fills _items, so this count is right only once Fill has made its
        // rows.
        emptyText.opacity = _items.Count == 0 ? 1 : 0;
        ShowWorn();
        okButton.Tap = CloseHandler;
        this.Listen(player.onItemUpgraded, OnItemUpgraded);
    }

    /// <summary>The owned items for the slot, strongest first.</summary>
    private List<Item> FindItems() => Item.FindFilterSort(
        item => item.slot == slot && player.GetItem(item) is { amount: > 0 },
        (one, other) => Rank(other).CompareTo(Rank(one)));

    /// <summary>
    /// Tuples compare from left to right, so a later value matters only when all earlier ones are
    /// equal: of two items with the same attribute total, one with minimum level 8 is listed before
    /// one with 5. FindItems swaps the operands to get the highest first.
    /// </summary>
    private static (int, int, ItemCostCurrency, int) Rank(Item item) =>
        (item.GetValueAttributes(0, player.GetItem(item), -1), item.minLevel, item.costCurrency, item.cost);

    private void OnItemTap(HeroItemsPopupItem row)
    {
        if (row.itemData is not { } tapped)
            return;
        // Tapping the worn row takes the item off. This is tested before the level, so an item can
        // be removed whatever level it requires.
        if (row == _acceptedItem)
            Accept(null);
        else if (player.level < row.item.minLevel)
        {
            AlertPopup.Create(Localization.GetMessageFormat("Hero.MinLevelAlert", row.item.minLevel));
            return;
        }
        else
            Accept(row);
        // Accept has already updated _acceptedItem, so null here means that the item was just
        // taken off.
        player.SetEquippedItem(slot, _acceptedItem == null ? null : tapped, player.mainEquipPreset);
        player.Save(false);
        ShowWorn();
    }

    private void Accept(HeroItemsPopupItem? row)
    {
        // The old row loses its mark before the field moves on, as afterwards nothing would point
        // to it.
        if (_acceptedItem != null)
            _acceptedItem.Accept(false);
        _acceptedItem = row;
        if (row != null)
            row.Accept(true);
    }

    private void ShowWorn()
    {
        if (player.GetEquippedItem(slot, player.mainEquipPreset) is { } worn)
            wornTile.Show(worn.item, worn.level);
        else
            wornTile.Clear();
    }

    private void OnItemSell(HeroItemsPopupItem row)
    {
        if (row.canUpgrade)
            this.StartRequest(UpgradeItem(row));
    }

    private void OnItemUpgraded(Player owner, PlayerItemData itemData)
    {
        foreach (var row in _items.Where(row => row.itemData == itemData))
            row.Refresh();
        ShowWorn();
    }

    private IEnumerator UpgradeItem(HeroItemsPopupItem row)
    {
        if (!row.canUpgrade || row.itemData is not { } data)
            yield break;
        // The order matters: too low a level stops every kind of upgrade, then items without a
        // tier are paid for here, and only the rest go to an enchanting popup, with one of its own
        // for rings.
        if (player.level < data.GetUpgradeLevel())
            AlertPopup.Create(Localization.GetMessageFormat("HeroItemsPopup.UpgradeItem", data.GetUpgradeLevel()));
        else if (row.item.tier == ItemTier.None)
            yield return UpgradeItemOld(data);
        else if (row.item.slot == PlayerItemSlot.Ring)
            HeroItemsRingEnchantPopup.Open(data);
        else
            HeroItemsEnchantPopup.Open(data);
    }

    /// <summary>An item without a tier is upgraded for gold or diamonds at once, without the server.</summary>
    private static IEnumerator UpgradeItemOld(PlayerItemData data)
    {
        var price = PriceOf(data);
        var prompt = EnchantPromptPopup.Create(Localization.GetMessageFormat("HeroItemsPopup.UpgradeItemFor", price), data);
        yield return prompt.WaitForResult();
        // Level and limit are checked again because they may have changed while the prompt was
        // open.
        if (prompt.result != PromptPopupResult.Yes || data.level >= data.item.upgradeLevels
            || player.level < data.GetUpgradeLevel())
            yield break;
        // TryUpgrade fails only when the price can't be paid; the player is then told so, and the
        // callback can try once more.
        if (!TryUpgrade(data))
            PriceOf(data).ShowNotEnough(data.item.className, () => TryUpgrade(data));
    }

    /// <summary>
    /// Any currency other than diamonds is charged as gold.
    /// </summary>
    internal static GameCost PriceOf(PlayerItemData data) => new(
        data.item.costCurrency == ItemCostCurrency.Diamonds ? GameCurrency.Diamonds : GameCurrency.Gold, data.GetUpgradeCost());

    private static bool TryUpgrade(PlayerItemData data)
    {
        // Read before the upgrade, so that the amount logged is the amount paid even if the next
        // level costs something else.
        var price = PriceOf(data);
        // Paying comes first: if it fails, nothing is upgraded, logged or saved here.
        if (!player.Spend(price, "UpgradeItem", data.item.className))
            return false;
        player.UpgradeItem(data);
        var log = new JObject { ["id"] = data.item.className, ["level"] = data.level };
        price.AddToLog(log, subtract: true);
        player.LogAction("item.upgrade", log);
        player.Save(false);
        CommonUI.current.MakeEnchantResultPopup(data.item, isSuccess: true);
        return true;
    }
}
