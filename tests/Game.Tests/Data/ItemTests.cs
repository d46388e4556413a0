/*
 * Checks what an item's level does to its icon, attributes and effects, and what the lookups by
 * name return for unknown or default entries. Items are found by name and combined with a handmade
 * ownership record, so no inventory has to be filled. For amulets the level follows from the owned
 * amount, while the other tests pass it in directly.
 */
namespace Hexbanner.Tests;

public class ItemTests : GameTest
{
    /// <summary>
    /// Sets amount and level in the fields directly, without adding the item to the player.
    /// </summary>
    private static PlayerItemData Owned(Item item, int amount, int level = 0) =>
        new Player.ItemData(item) { _amount = amount, _level = level };

    /// <summary>
    /// The grade counts how often five can be multiplied within the amount: 124 lies below 5^3 =
    /// 125 and stays at 2, while 125 reaches 3. 78125 is 5^7 but still gives 6, the highest grade.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 50)]
    [InlineData(4, 0, 50)]
    [InlineData(5, 1, 150)]
    [InlineData(124, 2, 300)]
    [InlineData(125, 3, 600)]
    [InlineData(78125, 6, 1300)]
    public void FiveAmuletsMakeOneOfTheNextGrade(int amount, int level, int leadership)
    {
        var amulet = Item.Find("AmuletMage")!;
        var owned = Owned(amulet, amount);
        Assert.Equal(level, amulet.GetLevelPlayerItem(owned, 0));
        // With -1 as level, the grade is taken from the owned amount.
        Assert.Equal(leadership, amulet.GetValueAttributes(0, owned, -1));
        Assert.Equal("AmuletMage" + (Tables.AmuletKind)level, amulet.GetIconSprite(owned, -1));
    }

    [Fact]
    public void LevelsAboveTheLastGradeUseTheHighestOne()
    {
        // Nothing is owned here, so the level argument alone decides: -2 gives the diamond icon.
        // For the ring, 5 has an icon of its own and 7 gives the item's plain iconSprite.
        Assert.Equal("AmuletMageDiamond", Item.Find("AmuletMage")!.GetIconSprite(null, -2));
        var ring = Item.Find("Ring")!;
        Assert.Equal(ring.iconSprite, ring.GetIconSprite(null, 7));
        Assert.Equal("RingMaster", ring.GetIconSprite(null, 5));
    }

    /// <summary>
    /// The value is base plus upgrade times level: 10 + 2 * 3 = 16 in green, 10 - 2 * 3 = 4 in red.
    /// At level 0 nothing has changed, so the number has no colour tag.
    /// </summary>
    [Theory]
    [InlineData(2, 0, "10")]
    [InlineData(2, 3, "<color=#080>16</color>")]
    [InlineData(-2, 3, "<color=#800>4</color>")]
    public void ValuesChangedByUpgradesAreColoured(int upgrade, int level, string line)
    {
        var item = Item.Find("WeaponDagger")!;
        item.attributes = [new() { attribute = PlayerAttribute.LeadershipMages, baseValue = 10, upgradeValue = upgrade }];
        var lines = new List<ItemAttributeIcon>();
        item.FillAttributeIcons(lines, null, level);
        Assert.Equal((line, "icon_leadership_mages", 50f), (lines[0].value, lines[0].icon, lines[0].extraOffset));
    }

    [Fact]
    public void UpgradesUnlockFurtherEffects()
    {
        var item = Item.Find("WeaponDagger")!;
        // Each level yields a single effect, so the one at level 3 replaces the weaker one and is
        // not added to it.
        Assert.Equal([2], item.GetEffects(2).Cast<CreatureProfessionDamageItemEffect>().Select(effect => effect.value));
        Assert.Equal([3], item.GetEffects(3).Cast<CreatureProfessionDamageItemEffect>().Select(effect => effect.value));
        item.GetNextEffectDescription(0, out var next);
        Assert.Equal(3, next);
        // After the last unlock the text is empty and the level is -1, which callers must not use
        // as a level.
        Assert.Equal("", item.GetNextEffectDescription(3, out next));
        Assert.Equal(-1, next);
    }

    [Fact]
    public void UnknownItemNamesReturnNull()
    {
        Assert.Null(Item.Find("Sock"));
        Assert.Null(Item.Find(""));
        Assert.Null(SkinMetadata.Find("Sock"));
        Assert.Null(CreatureMetadata.Find(null));
    }

    [Fact]
    public void EachFactionHasOneDefaultSkin()
    {
        foreach (var faction in CreatureMetadata.AvailableFactions)
            Assert.Equal(
                faction + "Common",
                Assert.Single(SkinMetadata.FindCreatureFaction(faction), skin => skin.isDefault).className);
    }
}
