/*
 * Plays the smithy through its popups: crafting, enchanting, taking apart and the forge, with a
 * server that some tests stop halfway. Each test calls Begin and then BeginRich, opens a list with
 * FindRecipe or FindOwned, taps a button and answers the prompts that follow. Prices are checked
 * as differences from amounts read just before the taps. The waiting helpers fail the test when a
 * popup does not come, so a missing step shows up where it happens.
 */
namespace Hexbanner.Tests;

/// <summary>The player's way from iron to an enchanted masterpiece, by his taps alone, with the real server.</summary>
public class SmithyTests : OnlineTest
{
    public SmithyTests() => new GameObject("camera").AddComponent<Camera>();

    /// <summary>
    /// Must follow Begin, which provides the player. The 100 of each item resource are counted on
    /// later: a ring leaves 98 of two kinds, and spending 100 grindstones leaves none.
    /// </summary>
    private static void BeginRich()
    {
        player.level = 45;
        player.AddGold(1_000_000);
        player.AddDiamonds(20_000, "", "");
        foreach (var material in Tables.ItemResources)
            player.AddItemResource(material.Id, 100);
    }

    /// <summary>
    /// Waits for a prompt before each answer, so two answers fit two questions that come one after
    /// the other, and a question that never comes fails the test.
    /// </summary>
    private static void Answer(params bool[] answers)
    {
        foreach (var answer in answers)
        {
            WaitFor<PromptPopup>();
            Prompts.Answer(answer);
        }
    }

    /// <summary>
    /// Closing takes frames and may bring up further popups, so whatever has appeared is closed
    /// again at each check until none is left. Loading popups are spared and have to go by
    /// themselves. A pending save is then written, which a following Restart relies on.
    /// </summary>
    private static void CloseAll()
    {
        Assert.True(HeadlessHost.RunUntil(() =>
        {
            EngineObject.FindObjectsOfType<Popup>().FindAll(popup => popup.isAppeared && popup is not LoadingPopup)
                .ForEach(popup => popup.Close());
            return PopupBase.popupsCount == 0;
        }, 900));
        if (player.shouldSave)
            Save();
    }

    /// <summary>
    /// The type is set right after spawning, before the popup has appeared. Its rows may come later
    /// than the popup itself, hence the second wait.
    /// </summary>
    private static CraftItemsPopupItem FindRecipe(CraftingRecipeType type, string name)
    {
        Popup.Spawn(Popup.Prototype<CraftItemsPopup>()).type = type;
        WaitFor<CraftItemsPopup>();
        CraftItemsPopupItem? row = null;
        Assert.True(HeadlessHost.RunUntil(
            () => (row = EngineObject.FindObjectsOfType<CraftItemsPopupItem>().Find(one => one.recipe.name == name)) != null, 300));
        return row!;
    }

    /// <summary>
    /// Opens the list for the slot that the item belongs to. The item must be owned, and Single
    /// also fails if it has more than one row.
    /// </summary>
    private static HeroItemsPopupItem FindOwned(string name)
    {
        Popup.Spawn(Popup.Prototype<HeroItemsPopup>()).slot = Item.Find(name)!.slot;
        WaitFor<HeroItemsPopup>();
        return EngineObject.FindObjectsOfType<HeroItemsPopupItem>().Single(row => row.item.className == name);
    }

    /// <summary>
    /// Only for items the player has; for others the result is null in spite of the type.
    /// </summary>
    private static PlayerItemData Owned(string name) => player.GetItem(Item.Find(name))!;

    [Theory]
    [InlineData(CraftingRecipeType.Weapon, "WeaponBow")]
    [InlineData(CraftingRecipeType.Armor, "ArmorGold")]
    [InlineData(CraftingRecipeType.Belt, "BeltIron")]
    [InlineData(CraftingRecipeType.Boots, "BootsTitan")]
    public void AnItemIsCraftedWornEnchantedAndTakenApart(CraftingRecipeType type, string name)
    {
        Begin();
        BeginRich();
        var gold = player.gold;
        var recipe = FindRecipe(type, name);
        recipe.craftButton.DoTap();
        // A refused prompt must cost nothing, which the unchanged gold shows.
        Answer(false);
        Assert.Equal(gold, player.gold);
        // Two pieces are made so that one can be taken apart later while the hero goes on wearing
        // the other.
        for (var pieces = 1; pieces <= 2; pieces++)
        {
            recipe.craftButton.DoTap();
            Answer(true);
            WaitFor<RewardPopup>().Close();
            Assert.Equal((pieces, gold - pieces * recipe.recipe.cost.value), (Owned(name).amount, player.gold));
        }
        CloseAll();

        var profession = Owned(name).item.attributes[0];
        // Reads the attribute anew at each call, so the same expression serves before and after
        // wearing and enchanting.
        int Lead() => player.GetAttributeValue(profession.attribute, player.mainEquipPreset);
        var before = Lead();
        var row = FindOwned(name);
        row.itemButton.DoTap();
        Assert.Equal(before + profession.baseValue, Lead());
        row.sellButton.DoTap();
        WaitFor<HeroItemsEnchantPopup>().diamondsButton.button.DoTap();
        Answer(true);
        Assert.True(WaitFor<EnchantResultPopup>().isSuccess);
        CloseAll();
        // Wearing the item added the base value; at level 1 the total gain is GetValue(1),
        // measured from before it was worn.
        Assert.Equal((1, before + profession.GetValue(1)), (Owned(name).level, Lead()));

        FindRecipe(type, name).itemImage.button.DoTap();
        WaitFor<ItemConversionPopup>().conversionButton.DoTap();
        Answer(true, true);
        Assert.Equal(1, Owned(name).amount);
        CloseAll();
        // The same amount, level and attribute must come back after the restart, not just stay in
        // memory.
        Restart();
        Assert.Equal((1, 1, before + profession.GetValue(1)), (Owned(name).amount, Owned(name).level, Lead()));
    }

    [Fact]
    public void AFailedEnchantmentKeepsItsPriceAndCanBeTriedAgainForDiamonds()
    {
        Begin();
        BeginRich();
        player.AddItem(Item.Find("WeaponBow"), ItemSource.Craft)!._level = 4;
        var row = FindOwned("WeaponBow");
        // Paying with gold may succeed or fail, so it is tried until it fails. A success raises
        // the level, which is why level 4 is set anew each time; the price thus stays 200. On
        // failure the loop ends with the result still open, and the line after it closes that
        // popup.
        for (var attempt = 0; attempt < 50; attempt++)
        {
            player.GetItem(row.item)!._level = 4;
            row.sellButton.DoTap();
            var gold = player.gold;
            WaitFor<HeroItemsEnchantPopup>().goldButton.button.DoTap();
            var result = WaitFor<EnchantResultPopup>();
            Assert.Equal(gold - 200, player.gold);
            if (!result.isSuccess)
                break;
            result.Close();
            RunSeconds(1);
        }
        EngineObject.FindObjectOfType<EnchantResultPopup>()!.Close();
        RunSeconds(1);
        var diamonds = player.diamonds;
        var again = WaitFor<HeroItemsEnchantPopup>().goldButton;
        // The failure has started a cooldown on the gold button, and the next tap offers to end it
        // for diamonds.
        Assert.True(again.GetCooldown() > 180);
        again.button.DoTap();
        Answer(true);
        // The button compares equal to null once its popup is destroyed. Only then is a popup
        // awaited, so that the cooldown of 0 is read from the new one.
        Assert.True(HeadlessHost.RunUntil(() => again == null, 600));
        Assert.Equal((diamonds - 4, 0f), (player.diamonds, WaitFor<HeroItemsEnchantPopup>().goldButton.GetCooldown()));
    }

    [Fact]
    public void AnItemWithoutATierIsUpgradedWithoutTheServer()
    {
        Begin();
        BeginRich();
        player.AddItem(Item.Find("WeaponKingdom"), ItemSource.Craft);
        StopServer();
        var row = FindOwned("WeaponKingdom");
        // The price is read before the taps because it depends on the level that they change. The
        // first prompt is refused and the second accepted, so it is paid once.
        var (gold, price) = (player.gold, row.itemData!.GetUpgradeCost());
        row.sellButton.DoTap();
        Answer(false);
        row.sellButton.DoTap();
        Answer(true);
        Assert.Equal((1, gold - price), (row.itemData.level, player.gold));
    }

    [Fact]
    public void AnAmuletIsMadeAndGrowsWithEachFive()
    {
        Begin();
        BeginRich();
        var recipe = FindRecipe(CraftingRecipeType.Amulet, "AmuletIron");
        recipe.craftButton.DoTap();
        Answer(true);
        var made = WaitFor<CraftAmuletInfoPopup>();
        // Either level may come out, so the expected number of pieces below is worked out from the
        // one that did.
        Assert.Contains(made.itemLevelResult, new[] { 1, 2 });
        made._okButton.DoTap();
        RunSeconds(1);
        made._okButton.DoTap();
        WaitFor<ItemAccessoryInfoPopup>();
        Assert.Equal(ItemAmulet.GetAmountWoodAmulet(made.itemLevelResult), player.GetItem(made.item)!.amount);
        // Making an amulet starts a wait on its recipe, and until it is over the button is
        // disabled.
        Assert.True(recipe.recipe.SecondsToCraft() > 200);
        Assert.False(recipe.craftButton.IsEnabled);
    }

    /// <summary>Quitting before the question is answered loses nothing.</summary>
    [Fact]
    public void TheHeavenForgeGivesGrindstonesForWhatThePlayerHas()
    {
        Begin();
        BeginRich();
        foreach (var name in (string[])["BeltSeaGL3", "BeltSeaGL3_5", "BeltSeaGL4"])
            player.AddItem(Item.Find(name), ItemSource.Craft);
        FindRecipe(CraftingRecipeType.Belt, "BeltSeaGL3").craftButton.DoTap();
        var forge = WaitFor<HeavenForgePopup>();
        // The forge may hand out any of the three belts, so they are counted together.
        int Belts() => player.GetItem(Item.Find("BeltSeaGL3"))!.amount + Owned("BeltSeaGL3_5").amount + Owned("BeltSeaGL4").amount;
        var (diamonds, stones) = (player.diamonds, player.GetItemResource("archer_stone"));
        forge._applyButton.DoTap();
        Answer(true);
        WaitFor<PromptPopup>();
        // The first answer has paid 300 diamonds and added a fourth belt while the second question
        // is open. Accepting that one swaps a belt for three grindstones: 4 − 1 = 3.
        Assert.Equal((diamonds - 300, 4), (player.diamonds, Belts()));
        Prompts.Answer(true);
        WaitFor<Shop2ChestResultPopup>();
        Assert.Equal((3, stones + 3), (Belts(), player.GetItemResource("archer_stone")));
    }

    [Fact]
    public void ARingTakesGrindstonesOfAllKinds()
    {
        Begin();
        BeginRich();
        player.AddItem(Item.Find("RingMaster"), ItemSource.Craft);
        FindOwned("RingMaster").sellButton.DoTap();
        WaitFor<HeroItemsRingEnchantPopup>().enchantButton.DoTap();
        Answer(true);
        WaitFor<EnchantResultPopup>();
        // One enchantment takes two of both kinds: 100 − 2 = 98.
        Assert.Equal((1, 98, 98), (Owned("RingMaster").level, player.GetItemResource("mage_stone"), player.GetItemResource("archer_stone")));
    }

    [Fact]
    public void WithoutTheServerNothingIsTaken()
    {
        Begin();
        BeginRich();
        player.AddItem(Item.Find("WeaponBow"), ItemSource.Craft);
        var recipe = FindRecipe(CraftingRecipeType.Weapon, "WeaponBow");
        FindOwned("WeaponBow").sellButton.DoTap();
        var enchanter = WaitFor<HeroItemsEnchantPopup>();
        // The enchanting popup was opened while the server still ran, so the failure falls on the
        // payment itself.
        StopServer();
        var (gold, diamonds) = (player.gold, player.diamonds);
        enchanter.goldButton.button.DoTap();
        Assert.Equal(Localization.GetMessage("RecoverEmailPasswordPopup.NetworkNotReachable"), WaitFor<AlertPopup>().message);
        WaitFor<AlertPopup>().Close();
        recipe.craftButton.DoTap();
        // Agrees to the craft, then declines the prompt that follows. Gold, diamonds and the bow
        // must be as before, with no operation left waiting.
        Answer(true, false);
        Assert.Equal((gold, diamonds, 1, 0), (player.gold, player.diamonds, Owned("WeaponBow").amount, player._exchangeOperations.Count));
    }

    [Fact]
    public void WhoLacksGrindstonesBuysExactlyThoseAndGoesOn()
    {
        Begin();
        BeginRich();
        player.SpendItemResource("archer_stone", 100);
        player.AddItem(Item.Find("BeltGold"), ItemSource.Craft);
        FindOwned("BeltGold").sellButton.DoTap();
        var diamonds = player.diamonds;
        WaitFor<HeroItemsEnchantPopup>().diamondsButton.button.DoTap();
        WaitFor<GrindStoneBuyDirectlyPopup>().buyButton.DoTap();
        Answer(true);
        WaitFor<EnchantResultPopup>();
        // The purchase leads on to the enchantment without another tap on its button. No
        // grindstone remains, so just the missing ones were bought.
        Assert.Equal((diamonds - 50, 0, 1), (player.diamonds, player.GetItemResource("archer_stone"), Owned("BeltGold").level));
    }

    [Fact]
    public void SeveralPiecesAreTakenApartAtOnceButNotTheOneThatTheHeroWears()
    {
        Begin();
        BeginRich();
        var bow = player.AddItem(Item.Find("WeaponBow"), 7, ItemSource.Craft)!;
        player.SetEquippedItem(PlayerItemSlot.Weapon, bow, 3);
        // Picks one of the choices 1, 5 and 10 by its place. With 7 pieces, and later with 5, the
        // third stays disabled. The setting is written before the tap that opens the choice.
        void Choose(int place)
        {
            CraftingRecipeItemBase.FindRecipe(bow.item)!.ShowHint();
            var card = WaitFor<ItemConversionPopup>();
            player.cache.vars.raw = new JObject { ["itemsMulticraftMode"] = 0, ["itemsMulticraft"] = new JArray { 1, 5, 10 } };
            card.conversionButton.DoTap();
            var choice = WaitFor<MultiplyItemCraftPopup>();
            Assert.Equal([true, true, false], choice.buttons.Select(button => button.IsEnabled));
            choice.buttons[place].DoTap();
        }
        Choose(1);
        Answer(true, true);
        RunSeconds(1);
        // Five of seven are gone. With three more there are five again, but taking all five would
        // include the worn bow, so an alert comes and the amount stays.
        Assert.Equal(2, bow.amount);
        player.AddItem(bow.item, 3, ItemSource.Craft);
        Choose(1);
        Assert.Equal(Localization.GetMessage("ItemConversionPopup.CantConvertEq"), WaitFor<AlertPopup>().message);
        Assert.Equal(5, bow.amount);
    }
}
