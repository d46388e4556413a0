/*
 * Finds the methods marked with Sells by reflection and offers them to the tests as a table, by
 * method name. A test calls BeginRich, invokes one row to prepare the player and the server, and
 * gets a Purchase that it can open, press and count as often as it needs. Preparation changes both
 * sides, so SaveAll should follow before anything is compared or made to fail. Buy, Next and Spawn
 * are the building blocks of the rows here and in the part for events and clans.
 */
using System.Reflection;
using Hexbanner.Server;

namespace Hexbanner.Tests;

/// <summary>Marks a row of the table: a method that prepares the player and the server for a purchase.</summary>
/// <param name="type">The type of the exchange operation.</param>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class SellsAttribute(int type) : Attribute
{
    /// <summary>
    /// Not unique: several chests share type 7, and all rows without an order have Local.
    /// </summary>
    public int Type { get; } = type;

    /// <summary>The orders of other types that the same click reserves first.</summary>
    public int OrdersBefore { get; set; }

    /// <summary>Whether it is withdrawn if the server doesn't answer at once, and costs nothing.</summary>
    public bool IsOnlyForNow { get; set; }

    /// <summary>Whether the game sells it by itself if the server doesn't take the order.</summary>
    public bool IsSoldOffline { get; set; }
}

/// <summary>How the player gets to each kind of purchase.</summary>
public abstract partial class PurchaseTable : LiveOnlineTest
{
    /// <param name="Open">Opens the screen; null if it can't be opened now.</param>
    /// <param name="Button">The button on this screen; null while nothing is offered.</param>
    /// <param name="Count">Rises by one with each purchase.</param>
    protected sealed record Purchase(Func<Popup?> Open, Func<Popup, QvButtonBase?> Button, Func<long> Count);

    /// <summary>In place of a type: the game sells it without an exchange operation.</summary>
    protected const int Local = 0;

    /// <summary>
    /// Only instance methods that aren't public are found, so a static or public row would be left
    /// out silently. The names are the keys, and two marked overloads would throw. The field can't
    /// be plain protected, because SellsAttribute is internal.
    /// </summary>
    private protected static readonly Dictionary<string, (SellsAttribute Terms, MethodInfo Prepare)> rows = typeof(PurchaseTable)
        .GetMethods(BindingFlags.Instance | BindingFlags.NonPublic)
        .Where(row => row.IsDefined(typeof(SellsAttribute)))
        .ToDictionary(row => row.Name, row => (row.GetCustomAttribute<SellsAttribute>()!, row));

    /// <summary>
    /// xUnit creates the class anew for each test case, so each one gets its own camera.
    /// </summary>
    protected PurchaseTable() => new GameObject("camera").AddComponent<Camera>();

    /// <summary>
    /// Made anew at each use, so that it has the account as the server knows it now. Needs a player
    /// who is signed in, thus only after Begin.
    /// </summary>
    private Call call => new(server!, new Form(), Account.Find(server!, player.userId), "");

    /// <summary>
    /// The cast holds as long as the button is looked up on a popup that the same purchase has
    /// opened.
    /// </summary>
    private static Purchase Buy<T>(Func<T?> open, Func<T, QvButtonBase?> button, Func<long> count) where T : Popup =>
        new(open, popup => button((T)popup), count);

    private static Purchase Buy<T>(Func<T, QvButtonBase?> button, Func<long> count) where T : Popup => Buy(Spawn<T>, button, count);

    /// <summary>Clicks on a button of a popup, which opens the next one. Null while the button isn't there.</summary>
    private static TNext? Next<T, TNext>(T popup, Func<T, QvButtonBase?> find) where T : Popup where TNext : Popup
    {
        // The button is looked up only after the popup has appeared and had a second to fill
        // itself.
        Assert.True(HeadlessHost.RunUntil(() => popup.isAppeared));
        RunSeconds(1);
        if (find(popup) is not { IsEnabled: true } button)
            return null;
        Click(button);
        return WaitFor<TNext>();
    }

    private static T Spawn<T>() where T : Popup => Popup.Spawn(Popup.Prototype<T>());

    /// <summary>A player with whom everything is possible.</summary>
    protected void BeginRich()
    {
        Begin();
        player.level = 30;
        BeRich();
        // One of each creature up to level 12.
        foreach (var kind in CreatureMetadata.FindFilterSortAvailable(kind => kind.minLevel <= 12))
            player.AddUnits(kind, 1);
        foreach (var material in Tables.ItemResources)
            player.AddItemResource(material.Id, 100);
        Chat.skipChats = true;
        // The server must have the new level before the parcels are deleted, or the gifts would
        // arrive afterwards.
        SaveAll();
        // The gifts for reaching that level would come at any time.
        server!.Db.Run("delete from parcel");
    }

    /// <summary>
    /// Adds to what the player has, so it also helps a player whose money was taken away.
    /// </summary>
    protected static void BeRich()
    {
        player.AddGold(1_000_000);
        player.AddDiamonds(10_000, "", "");
    }

    protected static void SaveAll()
    {
        player.Save(true);
        Save();
        // Settling an order changes the player again, so a second save follows when none is open.
        Assert.True(HeadlessHost.RunUntil(() => player._exchangeOperations.Count == 0));
        Save();
    }

    /// <summary>The orders of a type that the server has confirmed.</summary>
    protected long CountOrders(int type) =>
        server!.Db.Number("select count(*) from exchange_order where type = ?1 and answer is not null", type);

    // Hero and smithy

    [Sells(3)]
    private Purchase Enchantment()
    {
        // The counter keeps hold of this very bow, whose level rises by one.
        var bow = player.AddItem(Item.Find("WeaponBow"), ItemSource.Craft)!;
        return Buy(() => HeroItemsEnchantPopup.Open(bow), popup => popup.diamondsButton.button, () => bow.level);
    }

    [Sells(4)]
    protected Purchase EndOfEnchantingTime()
    {
        var bow = player.AddItem(Item.Find("WeaponBow"), ItemSource.Craft)!;
        Enchanting.EndCooldown(call, "WeaponBow", "gold", Clock.utcNow.AddHours(2));
        // Without a cooldown the same button would sell an ordinary enchantment, so it is only
        // offered while the player has to wait.
        return Buy(() => HeroItemsEnchantPopup.Open(bow), popup => popup.goldButton.GetCooldown() > 0 ? popup.goldButton.button : null,
            () => Enchanting.GetSecondsLeft(call, "WeaponBow", "gold") > 0 ? 0 : 1);
    }

    /// <summary>
    /// The player may have no bow yet, which counts as 0.
    /// </summary>
    [Sells(5, IsSoldOffline = true)]
    private Purchase CraftedItem() => Buy(
        () => OpenSmithy(CraftingRecipeType.Weapon), smithy => FindRecipe(smithy, recipe => recipe.name == "WeaponBow"),
        () => player.GetItem(Item.Find("WeaponBow"))?.amount ?? 0);

    /// <summary>
    /// Any amulet recipe with a positive result will do, so the confirmed orders are counted and
    /// not a particular item.
    /// </summary>
    [Sells(8)]
    private Purchase Amulet() => Buy(
        () => OpenSmithy(CraftingRecipeType.Amulet), smithy => FindRecipe(smithy, recipe => recipe is CraftingRecipeItemAmulet { result: > 0 }),
        () => CountOrders(8));

    private static CraftItemsPopup OpenSmithy(CraftingRecipeType type)
    {
        var smithy = Spawn<CraftItemsPopup>();
        smithy.type = type;
        return smithy;
    }

    /// <summary>
    /// Null if no row of the list has the wanted recipe.
    /// </summary>
    private static QvButtonBase? FindRecipe(CraftItemsPopup smithy, Predicate<CraftingRecipe> isWanted) =>
        smithy.GetComponentsInChildren<CraftItemsPopupItem>().Find(row => isWanted(row.recipe))?.craftButton;

    /// <summary>
    /// Sums up all items, so it doesn't matter which one the forge makes.
    /// </summary>
    [Sells(17)]
    private Purchase HeavenForge() => Buy(
        () => CommonUI.current.MakeHeavenForgePopup(2, 0, -1), forge => forge._applyButton, () => player._items.Sum(item => item.amount));

    [Sells(22)]
    private Purchase RingEnchantment()
    {
        var ring = player.AddItem(Item.Find("RingGladiator"), ItemSource.Craft)!;
        return Buy(() => HeroItemsRingEnchantPopup.Open(ring), popup => popup._enchantButton, () => ring.level);
    }

    // Market and offers

    [Sells(6)]
    private Purchase CreatureChest()
    {
        // Lowered from 30 and saved before the offers are refreshed, as they are expected to
        // include a creature chest at this level; First throws otherwise.
        player.level = 10;
        SaveAll();
        player.offers.RefreshOffers();
        RunSeconds(1);
        var offer = player.offers.activeOffers.OfType<CreatureChestOffer>().First();
        return Buy(() =>
        {
            var popup = Spawn<BuyCreatureChestOfferPopup>();
            // Each new popup gets the same offer, so its number of purchases goes on counting when
            // the screen is reopened.
            popup.offer = offer;
            return popup;
        }, popup => popup.diamondBuyButton, () => offer.amountBuy);
    }

    [Sells(7)]
    private Purchase Chest() => Buy<Shop2Popup>(
        market => market.GetComponentInChildren<Shop2ChestPremiumSmall>()!.card.button, () => player.chestPremiumSmall._chestsOpened);

    /// <summary>
    /// Shows one purchase at most: 0 while the chest is available, 1 once it was taken.
    /// </summary>
    [Sells(Local)]
    private Purchase PlainChest() => Buy<Shop2Popup>(
        market => market.GetComponentInChildren<Shop2ChestNormal>()!.card.button, () => player.chestNormal.isAvailable ? 0 : 1);

    [Sells(7)]
    private Purchase DuelChest()
    {
        // Exactly the medals that unlock the chest. Opening it uses them up, so a total of 0
        // counts as bought.
        player.chestDuels.ReportMedals(player.cache.vars.medalsToUnlock);
        return Buy<Duels2Popup>(duels => duels.chestButton, () => player.chestDuels.medalsTotal == 0 ? 1 : 0);
    }

    [Sells(7, IsSoldOffline = true)]
    private Purchase FreeScroll()
    {
        // The first ones are drawn by the game.
        player.variables["countOpenedScrollSlice"] = 10;
        // The supply of free scrolls shrinks, so it is negated: from 3 to 2 the counter goes from
        // -3 to -2.
        return Buy<SpellsLibraryPopup>(library => library.GetComponentInChildren<LibraryScrollFree>()!.applyButton, () => -player.scrollFree.count);
    }

    [Sells(7)]
    private Purchase Scroll() => Buy<SpellsLibraryPopup>(
        library => library.GetComponentInChildren<LibraryScrollNormal>()!.applyButton, () => player.scrollNormal._chestsOpened);

    [Sells(7)]
    private Purchase PedlarsChest() => BuyFromPedlar(3);

    [Sells(Local)]
    private Purchase PedlarsCreature() => BuyFromPedlar(1);

    [Sells(Local)]
    private Purchase PedlarsSpell() => BuyFromPedlar(2);

    /// <summary>
    /// The offer is given once, but presented at each opening. The slot counts from 0, so 3 is the
    /// fourth one; that one needs an order, while 1 and 2 are sold by the game itself.
    /// </summary>
    private static Purchase BuyFromPedlar(int slot)
    {
        SampleOffers.Give(player, SampleOffers.Pedlar);
        return Buy(() =>
        {
            SampleOffers.Find<ComplexBundleOffer>(player).Present();
            return EngineObject.FindObjectOfType<ComplexBundleOfferPopup>();
        }, stall => stall.GetComponentsInChildren<ComplexBundleOfferPopupSlot>()[slot].buyButton,
        () => player.offers.activeOffers.OfType<ComplexItemOffer>().Sum(part => part.amountBuy));
    }

    [Sells(Local)]
    private Purchase Recruit() => Buy<StorePopup>(
        store => store.GetComponentInChildren<StoreUnitSlot>()!.slotButton, () => player.unitsAvailable.Sum(unit => unit.amount));

    [Sells(Local)]
    private Purchase Skin() => Buy(() =>
    {
        // The popup needs the player's faction. The last slot is bought, and skins of all factions
        // are counted.
        var tailor = Spawn<ShopSkinPopup>();
        tailor.faction = player.faction;
        return tailor;
    }, tailor => tailor.GetComponentsInChildren<ShopSkinSlot>()[^1].applyButton, () => player._factions.Sum(faction => faction._skinsId.Count));

    /// <summary>
    /// The first button must sell a single piece, since the counter has to rise by exactly one.
    /// </summary>
    [Sells(Local)]
    private Purchase Material() => Buy(
        () => ItemResourcesBuyPopup.Spawn(Tables.FindItemResourceIndex("powder")), shop => shop.buttons[0], () => player.GetItemResource("powder"));

    [Sells(Local)]
    private Purchase Blessing() => Buy<DiamondShopPopup>(
        shop => shop.GetComponentInChildren<DiamondShopBlessingSlot>()!.buyButton, () => player.blessing.hasBlessing ? 1 : 0);

    [Sells(Local)]
    private Purchase MissingGold()
    {
        const int Missing = 12_345;
        // The remainder hides the million from BeRich, even if it is added again during the test.
        // Starting from 0, the purchase leads to 12,345 / 12,345 = 1.
        return Buy(() => GoldBuyDirectlyPopup.Spawn(Missing, ""), shop => shop.buyButton, () => player.gold % 1_000_000 / Missing);
    }

    [Sells(9, IsSoldOffline = true)]
    protected Purchase Recruits()
    {
        // Each refill moves the cost to the next of these, so its index is the counter: from 50 to
        // 80 it goes from 0 to 1. A cost that isn't listed gives -1.
        int[] prices = [50, 80, 130, 210];
        return Buy<Shop2Popup>(market => market.updateRefillSlots, () => Array.IndexOf(prices, player.unitRefill.costForUpdate));
    }

    /// <summary>
    /// Counts confirmed orders, so the result of the lottery doesn't matter.
    /// </summary>
    [Sells(16)]
    private Purchase LotteryTicket() => Buy(
        () => CreatureLotteryPopup.Open(CreatureMetadata.Find("Unicorn")!, 1, () => { }), lottery => lottery.buyButton, () => CountOrders(16));
}
