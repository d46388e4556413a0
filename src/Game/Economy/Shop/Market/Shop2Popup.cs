namespace Hexbanner;

/// <summary>The main shop: chests, and creatures that are replaced every day.</summary>
public sealed partial class Shop2Popup : Popup
{
    private const int MinLevelOfStore = 10;

    // Level and number of owned kinds from which the creatures can be replaced for diamonds.
    private const int RerollMinLevel = 12;
    private const int RerollMinCountCommon = 8;
    private const int RerollMinCountRare = 6;
    private const int RerollMinCountEliteLegend = 4;

    public QvButtonBase closeButton;
    public TextButton armySelectButton;
    public TextButton storeButton;
    public QvOpacityController storeNode;
    public TextButton freeRefillButton;
    public QvOpacityController freeRefillNode;

    /// <summary>Replaces the creatures on offer for diamonds.</summary>
    public PriceButton updateRefillSlots;

    public QvOpacityController updateRefillNode;

    /// <summary>Layout in which the creature slots are created.</summary>
    public Transform refillSlots;

    public Shop2UnitRefillSlot refillSlotPrototype;
    public QvTextMesh refillRefreshLabel;

    /// <summary>Called after a chest has brought enough experience for a new level and the market has closed.</summary>
    public Action? onLevelUp;

    private int _secondsToRefresh = -1;

    private static Player player => Player.current;

    private static UnitRefill refill => player.unitRefill;

    /// <summary>Whether the market is visible; only then a refresh of the creatures shows a loading popup.</summary>
    public static bool s_isOpen => FindObjectOfType<Shop2Popup>() is { isAppeared: true };

    protected override void OnConfigure()
    {
        foreach (var offer in refill.slots.Take(player.cache.vars.unitRefillSlotsCount))
        {
            var slot = Instantiate(refillSlotPrototype, refillSlots);
            slot.GetComponent<QvOpacityController>()!.opacityController = opacityController;
            slot.Configure(offer);
        }
        closeButton.Tap = CloseHandler;
        armySelectButton.Tap = _ => CloseAndOpen(Prototype<ArmySelectPopup>());
        storeButton.Tap = _ => CloseAndOpen(Prototype<StorePopup>());
        freeRefillButton.Tap = _ => refill.FreeRefresh();
        updateRefillSlots.Tap = _ => AskToUpdate();
        Explain(freeRefillButton, () => new Hint(Localization.GetMessage("Shop2Popup.Refill"),
            Localization.GetMessageFormat("Shop2Popup.FreeRefillText", refill.freeAttempts)));
        Explain(updateRefillSlots, () => new Hint(Localization.GetMessage("Shop2Popup.Refill"), Localization.GetMessage("Shop2Popup.RefillText")));
        var store = player.cache.creatureDiamondsStore;
        Show(storeNode, player.level >= MinLevelOfStore && (store is null || store.Bool("enabled")));
        Show(updateRefillNode, CanToShowUpdateButton() && player.cache.vars.unitsRefillEnable);
        refill.CheckRefill("bless_refill", 0);
        refill.CheckRefill("bless_refill_x2", 1);
        OnFreeRefill(refill);
        ShowRefresh();
        this.Listen(player.onCraftPopupOpen, _ => Close());
        this.Listen(refill.onRefresh, OnFreeRefill);
        // A blessing brings free refreshes, also if the player gets it while the market is open.
        this.Listen(player.blessing.onChangeState, () => OnFreeRefill(refill));
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        ShowRefresh();
    }

    public static bool CanToShowUpdateButton()
    {
        var kinds = player.unitsAvailable.Select(unit => CreatureMetadata.Find(unit.name)).OfType<CreatureMetadata>()
            .ToLookup(kind => kind.rareness);
        return player.level >= RerollMinLevel
            && kinds[CreatureRareness.Common].Count() >= RerollMinCountCommon
            && kinds[CreatureRareness.Rare].Count() >= RerollMinCountRare
            && kinds[CreatureRareness.Elite].Count() + kinds[CreatureRareness.Legend].Count() >= RerollMinCountEliteLegend;
    }

    private static void Show(QvOpacityController node, bool isVisible) => node.opacity = isVisible ? 1 : 0;

    private void ShowRefresh()
    {
        if (_secondsToRefresh == refill.secondsToRefresh)
            return;
        _secondsToRefresh = refill.secondsToRefresh;
        refillRefreshLabel.text = player.level < UnitRefill.MinLevel
            ? Localization.GetMessageFormat("Shop2Popup.NoRecruits", UnitRefill.MinLevel)
            : Localization.GetMessageFormat("Shop2Popup.Refresh", Utilities.MakeTime(_secondsToRefresh));
        updateRefillSlots.Set(new GameCost(GameCurrency.Diamonds, refill.costForUpdate));
    }

    private void OnFreeRefill(UnitRefill refill)
    {
        Show(freeRefillNode, refill.freeAttempts > 0 && player.level >= UnitRefill.MinLevel);
        _secondsToRefresh = -1;
    }

    private void CloseAndOpen(Popup next)
    {
        Close();
        Spawn(next);
    }

    private static void AskToUpdate()
    {
        if (refill.ContinueRefresh())
            return;
        var (price, day) = (refill.costForUpdate, refill._updateOnUtc);
        PromptPopup.Ask(Localization.GetMessageFormat("Shop2Popup.ChangeUnit", price), () =>
        {
            // The price may have risen, or new creatures have come, while the question was open.
            if (price != refill.costForUpdate || day != refill._updateOnUtc)
                return;
            if (!player.SpendDiamonds(price, "UpdateUnitRefill", ""))
            {
                DiamondShopPopup.ShowNotEnough();
                return;
            }
            refill.PaidRefresh();
            var log = refill.GetSlots();
            log["diamonds"] = -price;
            player.LogAction("buy.updateUnitRefill", log);
        });
    }
}
