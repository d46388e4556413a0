namespace Hexbanner.Tests;

/// <summary>Quick clicks on the prices of all shops, with the real server.</summary>
public class PurchaseClickTests : OnlineTest
{
    private static readonly Dictionary<string, (Func<Popup> Open, Func<Popup, QvButtonBase> Find)> shops = new()
    {
        ["plain chest"] = (Spawn<Shop2Popup>, market => market.GetComponentInChildren<Shop2ChestNormal>()!.card.button),
        ["noble chest"] = (Spawn<Shop2Popup>, market => market.GetComponentInChildren<Shop2ChestPremiumSmall>()!.card.button),
        ["royal chest"] = (Spawn<Shop2Popup>, market => market.GetComponentInChildren<Shop2ChestPremium>()!.card.button),
        ["other recruits"] = (Spawn<Shop2Popup>, market => ((Shop2Popup)market).updateRefillSlots),
        ["recruiters"] = (Spawn<StorePopup>, store => store.GetComponentInChildren<StoreUnitSlot>()!.slotButton),
        ["tailor"] = (OpenTailor, tailor => tailor.GetComponentsInChildren<ShopSkinSlot>()[^1].applyButton),
        ["material"] = (OpenMaterials, shop => ((ItemResourcesBuyPopup)shop).buttons[0]),
        ["many materials"] = (OpenMaterials, shop => ((ItemResourcesBuyPopup)shop).buttons[2]),
        ["missing gold"] = (() => GoldBuyDirectlyPopup.Spawn(1234, ""), shop => ((GoldBuyDirectlyPopup)shop).buyButton),
        ["blessing"] = (DiamondShopPopup.SpawnDiamondShop, shop => shop.GetComponentInChildren<DiamondShopBlessingSlot>()!.buyButton),
        ["lottery"] = (() => CreatureLotteryPopup.Open(CreatureMetadata.Find("Unicorn")!, 1, () => { }), lottery => ((CreatureLotteryPopup)lottery).buyButton),
        ["heaven forge"] = (() => CommonUI.current.MakeHeavenForgePopup(2, 0, -1), forge => ((HeavenForgePopup)forge)._applyButton),
        ["enchantment"] = (OpenEnchanter, enchanter => ((HeroItemsEnchantPopup)enchanter).goldButton.button),
        ["pedlar's creature"] = (OpenPedlar, stall => stall.GetComponentsInChildren<ComplexBundleOfferPopupSlot>()[1].buyButton),
        ["pedlar's spell"] = (OpenPedlar, stall => stall.GetComponentsInChildren<ComplexBundleOfferPopupSlot>()[2].buyButton),
        ["pedlar's chest"] = (OpenPedlar, stall => stall.GetComponentsInChildren<ComplexBundleOfferPopupSlot>()[3].buyButton),
    };

    public PurchaseClickTests() => new GameObject("camera").AddComponent<Camera>();

    public static TheoryData<string> names => [.. shops.Keys];

    private static Popup Spawn<T>() where T : Popup => Popup.Spawn(Popup.Prototype<T>());

    private static ShopSkinPopup OpenTailor()
    {
        var tailor = (ShopSkinPopup)Spawn<ShopSkinPopup>();
        tailor.faction = player.faction;
        return tailor;
    }

    private static ItemResourcesBuyPopup OpenMaterials() => ItemResourcesBuyPopup.Spawn(Tables.FindItemResourceIndex("powder"));

    private static HeroItemsEnchantPopup OpenEnchanter()
    {
        var bow = player.AddItem(Item.Find("WeaponBow"), ItemSource.Craft)!;
        player.Save(true);
        Save();
        return HeroItemsEnchantPopup.Open(bow);
    }

    private static ComplexBundleOfferPopup OpenPedlar()
    {
        SampleOffers.Give(player, SampleOffers.Pedlar);
        SampleOffers.Find<ComplexBundleOffer>(player).Present();
        return EngineObject.FindObjectOfType<ComplexBundleOfferPopup>()!;
    }

    /// <summary>The second click comes while a popup opens or closes.</summary>
    private static void DoubleClick(Component shown)
    {
        var pixel = PixelOf(shown);
        Click(pixel);
        RunSeconds(0.1f);
        Click(pixel);
        RunSeconds(1);
    }

    /// <summary>Answers with Yes if there is a question.</summary>
    private static void Buy(PriceButton button)
    {
        DoubleClick(button);
        if (EngineObject.FindObjectOfType<PromptPopup>() is { } question)
            DoubleClick(question.yesButton);
        RunSeconds(3);
    }

    [Theory]
    [MemberData(nameof(names))]
    public void ADoubleClickPaysThePriceOnceAndARefusalIsExplained(string shop)
    {
        Begin();
        player.level = 30;
        foreach (var kind in CreatureMetadata.FindFilterSortAvailable(kind => kind.minLevel <= 12))
            player.AddUnits(kind, 1);
        player.Save(true);
        Save();
        var (open, find) = shops[shop];
        var popup = open();
        Assert.True(HeadlessHost.RunUntil(() => popup.isAppeared && EngineObject.FindObjectOfType<LoadingPopup>() == null));
        RunSeconds(2);
        var button = (PriceButton)find(popup);
        var price = button.price;
        void Fill(int amount) => (player.gold, player.diamonds) = price.currency == GameCurrency.Gold ? (amount, 0) : (0, amount);

        Fill(price.value - 1);
        Buy(button);
        Assert.Equal(price.value - 1, price.GetCurrentValue());
        var reasons = EngineObject.FindObjectsOfType<Popup>().FindAll(other => other != popup);
        Assert.NotEmpty(reasons);
        reasons.ForEach(reason => reason.Close());
        RunSeconds(1);

        Fill(2 * price.value);
        Buy(button);
        Assert.Equal(price.value, price.GetCurrentValue());
    }
}
