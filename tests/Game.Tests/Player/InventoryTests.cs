/*
 * Covers the items a player owns: adding, spending, equipping, upgrading and enchanting them, and
 * reading them from a save. AddItem returns the player's own entry for an item, and the equipping,
 * upgrade and enchantment calls work on that entry rather than on the definition from Item.Find.
 * Time passes only through player.Step, which runs down enchantments and the cooldown between
 * them. Events are checked with the counters that Count attaches, so a counter must exist before
 * the calls it should see.
 */
namespace Hexbanner.Tests;

public class InventoryTests : PlayerTest
{
    /// <summary>
    /// Deliberately not in ordinal order, so that the sorting test cannot pass by keeping the order
    /// of insertion.
    /// </summary>
    private static readonly string[] names = ["WeaponDagger", "ArmorIron", "BeltRope"];

    [Fact]
    public void ItemsAreSortedByNameAndCountTheirSources()
    {
        var changes = Count(player.onItemsChanged);
        foreach (var name in names)
            player.AddItem(Item.Find(name), 3, ItemSource.Chest);
        // ArmorIron ends with 3 pieces from the chest and 2 bought, 5 in all, each source in its
        // own total. The six AddItem calls of this test raise five change events, and the one
        // without an item returns null.
        player.AddItem(Item.Find("ArmorIron"), 2, ItemSource.BuyLocal);
        player.AddItem(Item.Find("ArmorIron"), 0, ItemSource.BuyLocal);
        Assert.Null(player.AddItem(null, ItemSource.Chest));
        Assert.Equal(names.Order(StringComparer.Ordinal), player.items.Select(item => item.name));
        var armor = (Player.ItemData)player.GetItem(Item.Find("ArmorIron"))!;
        Assert.Equal((5, 3, 2, 5), (armor.amount, armor.amountEarnedChest, armor.amountEarnedBuyLocal, changes()));
    }

    [Fact]
    public void AnItemIsUnequippedWhenItsLastPieceIsSpent()
    {
        var dagger = Item.Find("WeaponDagger")!;
        var owned = player.AddItem(dagger, 2, ItemSource.Craft);
        // The same entry is worn under three indexes at once, although only two pieces are owned.
        player.SetEquippedItem(dagger.slot, owned, 0);
        player.SetEquippedItem(dagger.slot, owned, 2);
        player.SetEquippedItem(dagger.slot, owned, 4);
        // Both refusals must leave the amount alone: 3 is more than the 2 owned, and a negative
        // amount would add pieces. The two single pieces spent below prove that 2 were still
        // there.
        Assert.False(player.SpendItem(dagger, 3) || player.SpendItem(dagger, -1));
        Assert.True(player.SpendItem(dagger, 1));
        Assert.Same(owned, player.GetEquippedItem(dagger.slot, 2));
        Assert.True(player.SpendItem(dagger, 1));
        Assert.Null(player.GetEquippedItem(dagger.slot, 0) ?? player.GetEquippedItem(dagger.slot, 2));
        // The entry outlives its last piece, so HasItem stays true at amount 0. Being known is
        // therefore not enough to spend the item or to equip it again.
        Assert.True(player.HasItem(dagger) && !player.CheckSpendItem(dagger, 1));
        player.SetEquippedItem(dagger.slot, owned, 0);
        Assert.Null(player.GetEquippedItem(dagger.slot, 0));
    }

    /// <summary>The grade of rings and amulets follows from their number: five make one of the next grade.</summary>
    [Theory]
    [InlineData("WeaponHammer", 2, 1, false)]
    [InlineData("WeaponHammer", 2, 2, true)]
    [InlineData("Ring", 7, 2, false)]
    [InlineData("Ring", 7, 3, true)]
    [InlineData("AmuletMage", 25, 1, true)]
    public void EquippedItemsAreLostWithTheLastPieceOrTheGrade(string name, int owned, int lost, bool expected)
    {
        // A hammer is lost only when none is left: 2 - 1 keeps it, 2 - 2 does not. Seven rings
        // keep their grade down to 5, so losing 2 is harmless and losing 3 is not. For 25 amulets,
        // which are 5 times 5, one piece less already lowers the grade.
        var item = Item.Find(name)!;
        var entry = player.AddItem(item, owned, ItemSource.Craft);
        Assert.False(player.WouldLoseEquipped(item, lost));
        player.SetEquippedItem(item.slot, entry, 3);
        Assert.Equal(expected, player.WouldLoseEquipped(item, lost));
    }

    [Fact]
    public void WornItemsSetTheFlagsOfThePlayer()
    {
        var dagger = Item.Find("WeaponDagger")!;
        dagger.stateTag = "armed";
        Assert.Empty(player.state);
        player.SetEquippedItem(dagger.slot, player.AddItem(dagger, ItemSource.Craft), 0);
        Assert.Equal(["armed"], player.state);
    }

    [Fact]
    public void UpgradesEndAtTheHighestLevel()
    {
        // Seven attempts give five levels and five events, so a call at the highest level changes
        // nothing and tells no listener. The cost at level 5 is 50 + 5 * 50 = 300.
        var (upgrades, owned) = (Count(player.onItemUpgraded), player.AddItem(Item.Find("WeaponDagger"), ItemSource.Craft)!);
        for (var i = 0; i < 7; i++)
            player.UpgradeItem(owned);
        Assert.Equal((5, 5, 50 + 5 * 50, 1 + 3), (owned.level, upgrades(), owned.GetUpgradeCost(), owned.GetCurrentMinLevel()));
    }

    [Fact]
    public void EnchantmentsEnd()
    {
        var owned = (Player.ItemData)player.AddItem(Item.Find("WeaponDagger"), ItemSource.Craft)!;
        // Fire is set twice, for 10 and then for 20 seconds. The times do not add up: a sum of 30
        // would leave fire active after the step of 20. Ice has 30 - 20 = 10 seconds left by then.
        owned.SetEnchant("fire", 7, 10);
        owned.SetEnchant("ice", 8, 30);
        owned.SetEnchant("fire", 9, 20);
        owned.SetEnchant("stone", 9, 0);
        player.Step(20, false);
        Assert.False(owned.GetEnchant("fire", out _));
        Assert.True(owned.GetEnchant("ice", out var ice) && ice == new PlayerItemEnchantData("ice", 8, 10));
        var copy = Player.ItemData.FromJson(owned.ToJson())!;
        Assert.Equal(owned.ToJson().ToJson(), copy.ToJson().ToJson());
        // When the last enchantment ends, the entry drops its enchantData and leaves
        // _itemsTicking. Removing an enchantment by hand must clean up the list in the same way.
        player.Step(10, false);
        Assert.Null(owned.enchantData);
        Assert.Empty(player._itemsTicking);
        owned.SetEnchant("fire", 7, 10);
        Assert.True(owned.RemoveEnchant("fire") && !owned.RemoveEnchant("fire"));
        Assert.Empty(player._itemsTicking);
    }

    [Theory]
    [InlineData("""{"name":"WeaponDagger","level":9}""", 5, 1)]
    [InlineData("""{"name":"WeaponDagger","level":-1,"amount":-4}""", 0, 0)]
    public void SavedItemsAreBroughtIntoTheirLimits(string record, int level, int amount)
    {
        // Level 9 is cut to 5 and -1 is raised to 0. A missing amount reads as 1, a negative one
        // as 0, and an item with an unknown name gives no entry at all.
        var owned = Player.ItemData.FromJson(JValue.FromJson(record))!;
        Assert.Equal((level, amount), (owned.level, owned.amount));
        Assert.Null(Player.ItemData.FromJson(new JObject { ["name"] = "Spoon" }));
    }

    [Fact]
    public void TheCooldownBetweenEnchantmentsRunsOut()
    {
        // A duration of 0 starts no cooldown, even with a timestamp. When a real one has run out,
        // the timestamp is cleared together with the time.
        player.SetItemsEnchantCooldown(0, 5);
        Assert.False(player.GetItemsEnchantCooldown(out _, out _));
        player.SetItemsEnchantCooldown(10, 5);
        Assert.True(player.GetItemsEnchantCooldown(out _, out var timestamp) && timestamp == 5);
        player.Step(10, false);
        Assert.Equal((0, 0), (player._itemsEnchantCooldown, player._itemsEnchantCooldownTimestamp));
    }

    /// <summary>
    /// The decimal digits are read as a number in base five: 123 gives 1 * 25 + 2 * 5 + 3 = 38, and
    /// 10 gives 5.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(10, 5)]
    [InlineData(123, 38)]
    public void OldAmuletAndRingCountsAreConverted(int digits, int pieces) => Assert.Equal(pieces, Player.GetNewCountAmulet(digits));
}
