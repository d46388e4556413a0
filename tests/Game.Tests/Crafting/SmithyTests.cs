/*
 * Plays crafting, enchanting, upgrading and converting through the popups and checks what the
 * player has paid and received. A test calls Begin and usually BeginRich, notes the balances it
 * needs, opens a list through FindRecipe or FindOwned, and drives the returned row with Click and
 * Answer. Results are compared with the noted balances, so these must be read after the setup and
 * before the paying click. WaitFor and RunSeconds let the game run between a click and its effect,
 * and CloseAll clears the popups before a list is opened afresh.
 */
namespace Hexbanner.Tests;

/// <summary>Crafting, enchanting and converting items by clicks, with the real server.</summary>
public class SmithyTests : OnlineTest
{
    /// <summary>
    /// xUnit creates the class anew for each test case, so each one gets its own camera object.
    /// </summary>
    public SmithyTests() => new GameObject("camera").AddComponent<Camera>();

    /// <summary>Like a player, waits for loading popups and scrolls the list to the button before clicking.</summary>
    private static new void Click(Component shown)
    {
        // The assertion makes a loading popup that never goes away fail here and not as a click
        // without effect.
        Assert.True(HeadlessHost.RunUntil(() => EngineObject.FindObjectOfType<LoadingPopup>() == null));
        if (shown.GetComponentInParent<DataList>() is { } list)
        {
            var row = shown.transform;
            // The component may sit deep inside its row, so this climbs until the parent is the
            // rows container. The position of that direct child is the index ScrollTo takes.
            while (row.parent != list.rows.transform)
                row = row.parent!;
            list.ScrollTo(Enumerable.Range(0, list.rows.transform.childCount).First(i => list.rows.transform.GetChild(i) == row));
            RunSeconds(0.5f);
        }
        GameTest.Click(shown);
    }

    /// <summary>
    /// Needs a started player, so Begin comes first. The 100 of each material are counted on later:
    /// one bought grindstone gives 101, and a ring enchantment leaves 98. Gold and diamonds are
    /// added to what the player already has, which is why tests read these balances instead of
    /// assuming them.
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
    /// Waits for a new prompt before each answer, so the number of arguments is the number of
    /// questions expected in a row.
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
    /// Tries again until no popup is counted, because a popup may still be appearing or may come up
    /// only after another has closed. Loading popups are left to end by themselves. Unsaved changes
    /// are saved at the end, so a Restart afterwards finds them.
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
    /// Polls for the row by recipe name, because rows may be filled in later than the popup
    /// appears. The lambda stores the row it found, so the assertion guarantees that the returned
    /// value is not null.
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
    /// The slot to open is taken from the item itself. Single demands exactly one row of that item
    /// among all loaded objects, so a second open list showing it would make this throw.
    /// </summary>
    private static HeroItemsPopupItem FindOwned(string name)
    {
        Popup.Spawn(Popup.Prototype<HeroItemsPopup>()).slot = Item.Find(name)!.slot;
        WaitFor<HeroItemsPopup>();
        return EngineObject.FindObjectsOfType<HeroItemsPopupItem>().Single(row => row.item.className == name);
    }

    /// <summary>
    /// The caller must know that the player has the item; the exclamation mark only quiets the
    /// compiler.
    /// </summary>
    private static PlayerItemData Owned(string name) => player.GetItem(Item.Find(name))!;

    /// <summary>
    /// Takes one item per recipe type through its whole life. Two copies are crafted because the
    /// conversion uses up one and must leave one.
    /// </summary>
    [Theory]
    [InlineData(CraftingRecipeType.Weapon, "WeaponBow")]
    [InlineData(CraftingRecipeType.Armor, "ArmorGold")]
    [InlineData(CraftingRecipeType.Belt, "BeltIron")]
    [InlineData(CraftingRecipeType.Boots, "BootsTitan")]
    public void AnItemIsCraftedEquippedEnchantedAndConverted(CraftingRecipeType type, string name)
    {
        Begin();
        BeginRich();
        var gold = player.gold;
        var recipe = FindRecipe(type, name);
        Click(recipe.craftButton);
        // A refused question must leave the gold untouched.
        Answer(false);
        Assert.Equal(gold, player.gold);
        for (var pieces = 1; pieces <= 2; pieces++)
        {
            Click(recipe.craftButton);
            Answer(true);
            WaitFor<RewardPopup>().Close();
            // The question after the reward is declined, so the item stays unequipped until the
            // row is clicked further down, where the attribute is expected to rise.
            Answer(false);
            Assert.Equal((pieces, gold - pieces * recipe.recipe.cost.value), (Owned(name).amount, player.gold));
        }
        CloseAll();

        // The item's first attribute serves as the measure, read for the main outfit, so equipping
        // and enchanting show up as a change of one number.
        var profession = Owned(name).item.attributes[0];
        int Lead() => player.GetAttributeValue(profession.attribute, player.mainEquipPreset);
        var before = Lead();
        var row = FindOwned(name);
        Click(row.itemButton);
        Assert.Equal(before + profession.baseValue, Lead());
        // On an owned item's row, sellButton leads to enchanting, as the popup awaited next shows.
        Click(row.sellButton);
        Click(WaitFor<HeroItemsEnchantPopup>().diamondsButton.button);
        Answer(true);
        Assert.True(WaitFor<EnchantResultPopup>().isSuccess);
        CloseAll();
        // The value of level 1 replaces the base value and is not added to it, so the sum starts
        // again from the attribute without the item.
        Assert.Equal((1, before + profession.GetValue(1)), (Owned(name).level, Lead()));

        // For an owned item the recipe's picture opens the conversion, which must show the level
        // just gained.
        Click(FindRecipe(type, name).itemImage.button);
        var card = WaitFor<ItemConversionPopup>();
        Assert.Equal(Owned(name).level, card.itemLevel);
        Click(card.conversionButton);
        Answer(true, true);
        Assert.Equal(1, Owned(name).amount);
        CloseAll();
        // The same numbers after a restart prove that amount, level and equipment were saved.
        Restart();
        Assert.Equal((1, 1, before + profession.GetValue(1)), (Owned(name).amount, Owned(name).level, Lead()));
    }

    /// <summary>The sword of the kingdom is made of a hammer.</summary>
    [Fact]
    public void AnEquippedIngredientIsOnlyTakenAfterASecondQuestion()
    {
        Begin();
        BeginRich();
        var hammer = player.AddItem(Item.Find("WeaponHammer"), ItemSource.Craft)!;
        player.SetEquippedItem(PlayerItemSlot.Weapon, hammer, 0);
        // Outfits are numbered from 0 in code and from 1 in the message, so outfits 0 and 2 are
        // reported as "1, 3".
        player.SetEquippedItem(PlayerItemSlot.Weapon, hammer, 2);
        var recipe = FindRecipe(CraftingRecipeType.ItemResource, "WeaponKingdom");
        Click(recipe.craftButton);
        Answer(true);
        Assert.Equal(
            Localization.GetMessageFormat("CraftItemsPopupItem.TakesFromOutfits", hammer.item.GetTitle(null, -1), "1, 3"),
            WaitFor<PromptPopup>().message);
        // Refusing the second question must leave the very same hammer in place, although the
        // first was confirmed.
        Answer(false);
        Assert.Same(hammer, player.GetEquippedItem(PlayerItemSlot.Weapon, 0));
        Click(recipe.craftButton);
        // Only with both questions confirmed is the hammer used up and the weapon slot emptied.
        Answer(true, true);
        Assert.Null(player.GetEquippedItem(PlayerItemSlot.Weapon, 0));
    }

    /// <summary>
    /// The two cases differ only in the upgrades of the worn armor: at 0 the bronze armor is
    /// offered, at 5 it is not.
    /// </summary>
    [Theory]
    [InlineData("ArmorIron", 0, true)]
    [InlineData("ArmorIron", 5, false)]
    public void OnlyABetterItemIsOfferedWithAllUpgradesOfTheEquippedOne(string worn, int upgrades, bool isOffered)
    {
        Begin();
        var old = player.AddItem(Item.Find(worn), ItemSource.Craft)!;
        // The level is set directly, without the cost or the chance of an enchantment.
        old._level = upgrades;
        player.SetEquippedItem(PlayerItemSlot.Armor, old, player.mainEquipPreset);
        player.AddItem(Item.Find("ArmorBronze"), ItemSource.Craft);
        // PromptEquip is called without a popup list; null means that no question is asked.
        Assert.Equal(isOffered, CraftingRecipeItemBase.PromptEquip(Item.Find("ArmorBronze")!, new CraftingSession()) != null);
    }

    [Fact]
    public void MissingMaterialsAreReportedWithoutAskingForConfirmation()
    {
        Begin();
        // Level and gold match BeginRich but no materials are added, so the shortage of these is
        // what stops the crafting.
        player.level = 45;
        player.AddGold(1_000_000);
        Click(FindRecipe(CraftingRecipeType.Weapon, "WeaponBow").craftButton);
        // The alert must follow the click directly, with no question answered in between.
        WaitFor<AlertPopup>();
        PopupTest.CloseAlert(Localization.GetMessage("CraftItemsPopupItem.NotEnoughResources"));
    }

    [Fact]
    public void GrindstonesAreSoldWhileBetterMaterialsAreStillLocked()
    {
        Begin();
        BeginRich();
        // Must come after BeginRich, which sets level 45, and before the list is opened.
        player.level = 14;
        var (diamonds, recipe) = (player.diamonds, FindRecipe(CraftingRecipeType.ItemResource, "GrindStoneMage"));
        Click(recipe.craftButton);
        Answer(false);
        Assert.Equal(diamonds, player.diamonds);
        Click(recipe.craftButton);
        Answer(true);
        RunSeconds(1);
        // One grindstone costs 50 diamonds and raises the stock from 100 to 101. No popup marks
        // the end of the purchase, hence the second of waiting above.
        Assert.Equal((diamonds - 50, 101), (player.diamonds, player.GetItemResource("mage_stone")));
    }

    [Fact]
    public void TheListOfMaterialsFollowsTheirAmounts()
    {
        Begin();
        BeginRich();
        var list = FindRecipe(CraftingRecipeType.ItemResource, "GrindStoneMage").GetComponentInParent<DataList>()!;
        // The first tile of the first row is expected to show the first material that is no
        // grindstone.
        var tile = list.rows.transform.GetChild(0).gameObject.GetComponentsInChildren<ThingTile>()[0];
        var material = Tables.ItemResources.First(one => !one.isGrindstone);
        Assert.Equal("100", tile.count);
        player.AddItemResource(material.Id, 5);
        // The list is still open and no time has passed, so the tile must reflect the new amount
        // at once: 100 + 5.
        Assert.Equal("105", tile.count);
    }

    /// <summary>
    /// Success is random, so the test enchants for gold until an attempt fails. It needs one
    /// failure within 50 attempts, because the rest works with the popup of the failed result.
    /// </summary>
    [Fact]
    public void AFailedEnchantmentIsNotRefundedAndItsCooldownEndsForDiamonds()
    {
        Begin();
        BeginRich();
        player.AddItem(Item.Find("WeaponBow"), ItemSource.Craft)!._level = 4;
        var row = FindOwned("WeaponBow");
        for (var attempt = 0; attempt < 50; attempt++)
        {
            // A success raises the level, so it is put back to 4 to make each attempt start alike
            // and cost the same 200 gold.
            player.GetItem(row.item)!._level = 4;
            row.sellButton.DoTap();
            var gold = player.gold;
            Click(WaitFor<HeroItemsEnchantPopup>().goldButton.button);
            var result = WaitFor<EnchantResultPopup>();
            // Checked before the result is looked at: the price is gone whether the attempt
            // succeeded or not.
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
        Assert.True(again.GetCooldown() > 180);
        Click(again.button);
        Answer(true);
        // The variable is never reassigned; it equals null once the engine has destroyed the
        // button. The button is therefore looked up again below.
        Assert.True(HeadlessHost.RunUntil(() => again == null, 600));
        // Ending the cooldown costs 4 diamonds and leaves none of it.
        Assert.Equal((diamonds - 4, 0f), (player.diamonds, WaitFor<HeroItemsEnchantPopup>().goldButton.GetCooldown()));
    }

    [Fact]
    public void AnItemWithoutATierIsUpgradedWithoutTheServer()
    {
        Begin();
        BeginRich();
        player.AddItem(Item.Find("WeaponKingdom"), ItemSource.Craft);
        // Stopped before the list is even opened, so neither showing nor upgrading the item can
        // rely on the server.
        StopServer();
        var row = FindOwned("WeaponKingdom");
        var (gold, price) = (player.gold, row.itemData!.GetUpgradeCost());
        Click(row.sellButton);
        Answer(false);
        Click(row.sellButton);
        Answer(true);
        // Exactly one price is missing after one refusal and one confirmation, so the refusal cost
        // nothing.
        Assert.Equal((1, gold - price), (row.itemData.level, player.gold));
    }

    [Fact]
    public void CraftingAnAmuletAddsItsCopiesAndStartsACooldown()
    {
        Begin();
        BeginRich();
        var recipe = FindRecipe(CraftingRecipeType.Amulet, "AmuletIron");
        Click(recipe.craftButton);
        Answer(true);
        var made = WaitFor<CraftAmuletInfoPopup>();
        // The level is random, so the expected number of copies is computed from the level that
        // came out.
        Assert.Contains(made.itemLevelResult, new[] { 1, 2 });
        Click(made._okButton);
        RunSeconds(1);
        // The same button needs a second click before the amulet's own popup appears.
        Click(made._okButton);
        WaitFor<ItemAccessoryInfoPopup>();
        Assert.Equal(ItemAmulet.GetAmountWoodAmulet(made.itemLevelResult), player.GetItem(made.item)!.amount);
        Assert.True(recipe.recipe.SecondsToCraft() > 200);
        Assert.False(recipe.craftButton.IsEnabled);
        CloseAll();
        // The same amulet may come from several recipes, so the picture explains the recipe and not the amulet.
        recipe = FindRecipe(CraftingRecipeType.Amulet, "AmuletIron");
        // The row was looked up again because CloseAll closed the list that held the old one.
        Click(recipe.itemImage.button);
        Assert.Equal(recipe.recipe.hint!.Value.text, WaitFor<AlertPopup>().message);
    }

    /// <summary>The item is added before the question, so quitting then loses nothing.</summary>
    [Fact]
    public void TheHeavenForgeExchangesDuplicatesForGrindstones()
    {
        Begin();
        BeginRich();
        // With all three variants owned, whatever the forge yields is a duplicate.
        foreach (var name in (string[])["BeltSeaGL3", "BeltSeaGL3_5", "BeltSeaGL4"])
            player.AddItem(Item.Find(name), ItemSource.Craft);
        Click(FindRecipe(CraftingRecipeType.Belt, "BeltSeaGL3").craftButton);
        var forge = WaitFor<HeavenForgePopup>();
        // Counts the three variants together, since the result may be any of them: 3 before, 4
        // while the question is open, 3 after the exchange.
        int Belts() => player.GetItem(Item.Find("BeltSeaGL3"))!.amount + Owned("BeltSeaGL3_5").amount + Owned("BeltSeaGL4").amount;
        var (diamonds, stones) = (player.diamonds, player.GetItemResource("archer_stone"));
        Click(forge._applyButton);
        Answer(true);
        // Waits without answering, so that the state can be checked while the question is still
        // open.
        WaitFor<PromptPopup>();
        Assert.Equal((diamonds - 300, 4), (player.diamonds, Belts()));
        Prompts.Answer(true);
        WaitFor<Shop2ChestResultPopup>();
        Assert.Equal((3, stones + 3), (Belts(), player.GetItemResource("archer_stone")));
    }

    /// <summary>Some days an offer opens the heaven forge with a discount.</summary>
    [Fact]
    public void TheHeavenForgeIsCheaperThroughAnOffer()
    {
        Begin();
        BeginRich();
        player.RefreshFactions();
        ComplexItemOffer? FindOffer() => player.offers.activeOffers.OfType<ComplexItemOffer>().FirstOrDefault(one => one.type is ComplexBundleHeavenForge);
        // The offer depends on the day, so the clock moves on day by day, for at most 30 days.
        // Popups that come up with a new day are closed before the next look.
        for (var day = 0; day < 30 && FindOffer() is null; day++)
        {
            Clock.Skip(TimeSpan.FromDays(1));
            player.Save(true);
            Save();
            player.offers.RefreshOffers();
            RunSeconds(3);
            CloseAll();
        }
        var offer = FindOffer()!;
        // The forge offer is only part of a bundle, so its parent is what gets presented.
        player.offers.activeOffers.Single(one => one.id == offer.parentId).Present();
        var stall = WaitFor<ComplexBundleOfferPopup>();
        var slot = EngineObject.FindObjectsOfType<ComplexBundleOfferPopupSlot>().Single(one => one.offer == offer);
        // A slot with opacity 0 is not on view yet, so the stall is paged to the right until it
        // is.
        while (slot.node.opacity == 0)
            Click(stall.right);
        Click(slot.buyButton);
        var forge = WaitFor<HeavenForgePopup>();
        var diamonds = player.diamonds;
        Click(forge._applyButton);
        Answer(true);
        WaitFor<Shop2ChestResultPopup>();
        // The forge costs 300 diamonds without an offer; 225 is a quarter less.
        Assert.Equal(diamonds - 225, player.diamonds);
    }

    [Fact]
    public void EnchantingARingCostsGrindstonesOfAllKinds()
    {
        Begin();
        BeginRich();
        player.AddItem(Item.Find("RingMaster"), ItemSource.Craft);
        Click(FindOwned("RingMaster").sellButton);
        Click(WaitFor<HeroItemsRingEnchantPopup>()._enchantButton);
        Answer(true);
        WaitFor<EnchantResultPopup>();
        // Two stones of each checked kind are taken: 100 - 2 = 98.
        Assert.Equal((1, 98, 98), (Owned("RingMaster").level, player.GetItemResource("mage_stone"), player.GetItemResource("archer_stone")));
    }

    [Fact]
    public void CraftingWithoutTheServerCostsNothing()
    {
        Begin();
        BeginRich();
        player.AddItem(Item.Find("WeaponBow"), ItemSource.Craft);
        var recipe = FindRecipe(CraftingRecipeType.Weapon, "WeaponBow");
        Click(FindOwned("WeaponBow").sellButton);
        var enchanter = WaitFor<HeroItemsEnchantPopup>();
        // Both popups are opened while the server still runs, so only the enchanting and crafting
        // themselves meet its absence.
        StopServer();
        var (gold, diamonds) = (player.gold, player.diamonds);
        Click(enchanter.goldButton.button);
        Assert.Equal(Localization.GetMessage("RecoverEmailPasswordPopup.NetworkNotReachable"), WaitFor<AlertPopup>().message);
        WaitFor<AlertPopup>().Close();
        recipe.craftButton.DoTap();
        // Crafting is confirmed, and the question that follows without the server is refused.
        Answer(true, false);
        // The empty list of exchange operations shows that no crafting is left pending to be
        // charged later.
        Assert.Equal((gold, diamonds, 1, 0), (player.gold, player.diamonds, Owned("WeaponBow").amount, player._exchangeOperations.Count));
    }

    [Fact]
    public void AnEnchantmentContinuesAfterBuyingTheMissingGrindstones()
    {
        Begin();
        BeginRich();
        // Spends the whole stock from BeginRich, so that the enchantment lacks its stone.
        player.SpendItemResource("archer_stone", 100);
        player.AddItem(Item.Find("BeltGold"), ItemSource.Craft);
        Click(FindOwned("BeltGold").sellButton);
        var diamonds = player.diamonds;
        Click(WaitFor<HeroItemsEnchantPopup>().diamondsButton.button);
        Click(WaitFor<GrindStoneBuyDirectlyPopup>().buyButton);
        Answer(true);
        WaitFor<EnchantResultPopup>();
        // The 50 diamonds buy one stone, which the enchantment uses up without another click on
        // its button: 0 + 1 - 1 = 0.
        Assert.Equal((diamonds - 50, 0, 1), (player.diamonds, player.GetItemResource("archer_stone"), Owned("BeltGold").level));
    }

    [Fact]
    public void SeveralCopiesAreConvertedAtOnceButNotTheEquippedOne()
    {
        Begin();
        BeginRich();
        var bow = player.AddItem(Item.Find("WeaponBow"), 7, ItemSource.Craft)!;
        player.SetEquippedItem(PlayerItemSlot.Weapon, bow, 3);
        // Opens the conversion anew and picks an amount by its place among 1, 5 and 10. It expects
        // 5 to 9 owned copies, so that the first two choices are enabled and the third is not.
        void Choose(int place)
        {
            CraftingRecipeItemBase.FindRecipe(bow.item)!.ShowHint();
            var card = WaitFor<ItemConversionPopup>();
            player.cache.vars.raw = new JObject { ["itemsMulticraftMode"] = 0, ["itemsMulticraft"] = new JArray { 1, 5, 10 } };
            Click(card.conversionButton);
            var choice = WaitFor<MultiplyItemCraftPopup>();
            Assert.Equal([true, true, false], choice.buttons.Select(button => button.IsEnabled));
            Click(choice.buttons[place]);
        }
        Choose(1);
        Answer(true);
        RunSeconds(1);
        // 7 copies less 5 leaves 2, the equipped one among them.
        Assert.Equal(2, bow.amount);
        player.AddItem(bow.item, 3, ItemSource.Craft);
        Choose(1);
        // With 2 + 3 = 5 copies the choice of 5 is enabled, but it would take the equipped bow
        // too, so an alert comes and nothing is converted.
        Assert.Equal(Localization.GetMessage("ItemConversionPopup.CantConvertEq"), WaitFor<AlertPopup>().message);
        Assert.Equal(5, bow.amount);
    }
}
