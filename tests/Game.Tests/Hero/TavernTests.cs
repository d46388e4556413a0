/*
 * Tests recruiting creatures and heroes in the taverns, and when the popup about missing
 * leadership offers an upgrade. Open spawns a popup and runs a second so that its slots are filled
 * before they are searched. Prompts are answered directly after a tap, and the player's gold or
 * diamonds then tell whether a purchase went through.
 */
namespace Hexbanner.Tests;

public class TavernTests : SessionTest
{
    public TavernTests() => new GameObject("camera").AddComponent<Camera>();

    private static T Open<T>() where T : Popup
    {
        var popup = Popup.Spawn(Popup.Prototype<T>());
        RunSeconds(1);
        return popup;
    }

    /// <summary>The first stack takes 70% of the hero's leadership, for the usual price of its creatures.</summary>
    [Fact]
    public void CreaturesAreSoldInOrderOfStrength()
    {
        player.level = 60;
        var tavern = Open<TavernPopup>();
        var wanted = tavern.factionCreatures.Where(TavernPopup.IsMissing).ToArray();
        TavernPopupSlot Find(CreatureMetadata creature) =>
            tavern.GetComponentsInChildren<TavernPopupSlot>().Single(slot => slot.creature == creature);
        // A creature that needs a higher level than the first missing one can't be recruited
        // before it.
        var stronger = wanted.First(creature => creature.minLevel > wanted[0].minLevel);
        Assert.False(Find(stronger).CheckRecruit());

        // Rounded up first, then divided down: a leadership of 1001 gives 700.7, so 701, and
        // creatures of 50 each make a stack of 14.
        var count = (int)Math.Ceiling(0.7f * player.GetAttributeValue(PlayerAttribute.LeadershipBase, 0)) / wanted[0].leadership;
        var price = wanted[0].GetCost(0, count);
        // Exactly the price, so a single purchase leaves 0.
        player.gold = price;
        Find(wanted[0]).recruitButton.DoTap();
        Find(wanted[1]).recruitButton.DoTap();
        Prompts.Answer(yes: false);
        Assert.Equal(price, player.gold);
        Find(wanted[0]).recruitButton.DoTap();
        Prompts.Answer(yes: true);
        Assert.Equal((0, count), (player.gold, player.GetAvaliableUnit(wanted[0].className)!.amount));
        Assert.False(Find(wanted[0]).recruitButton.IsEnabled);

        // He receives the next one as a present while he is still being asked.
        player.gold = 1_000_000;
        Find(wanted[1]).recruitButton.DoTap();
        player.AddUnits(wanted[1], 1);
        Prompts.Answer(yes: true);
        // The creature is no longer missing when he says yes, so nothing is charged.
        Assert.Equal(1_000_000, player.gold);
    }

    [Fact]
    public void AHeroIsPaidOnceAndCanThenBeSelected()
    {
        Scenes.Load("main");
        RunSeconds(1);
        player.level = 24;
        player.diamonds = 1000;
        player.RefreshFactions();
        var tavern = Open<HeroTavernPopup>();
        var slot = tavern.GetComponentsInChildren<HeroTavernPopupSlot>().Single(one => one.faction == CreatureFaction.Pirates);
        slot.recruitButton.DoTap();
        Prompts.Answer(yes: true);
        var left = player.diamonds;
        Assert.Equal(1000 - Tables.GetFaction(CreatureFaction.Pirates).diamondCost, left);
        EngineObject.FindObjectsOfType<ShopSkinPopup>().Single().Close();
        RunSeconds(1);
        // The first tap bought the hero and this one selects him: the tavern closes and the
        // diamonds stay as they were.
        slot.recruitButton.DoTap();
        Assert.True(HeadlessHost.RunUntil(() => tavern == null, 200));
        Assert.Equal((CreatureFaction.Pirates, left, "main"), (player.faction, player.diamonds, Scenes.current));
    }

    /// <summary>Belts raise the leadership of archers.</summary>
    [Theory]
    [InlineData(null, false)]
    [InlineData(0, true)]
    [InlineData(99, false)]
    public void TheUpgradeButtonNeedsAnItemThatCanBeUpgraded(int? level, bool canUpgrade)
    {
        // The cases are no belt, a fresh belt and one with all its upgrades.
        var belt = Item.EnsurePalette().First(item => item.slot == PlayerItemSlot.Belt && item.GetMaxLevelUpdate() > 0);
        if (level is { } upgrades)
        {
            var worn = player.AddItem(belt, ItemSource.Craft)!;
            // Caps 99 at the belt's highest level, where nothing is left to upgrade.
            worn._level = Math.Min(upgrades, belt.GetMaxLevelUpdate());
            player.SetEquippedItem(PlayerItemSlot.Belt, worn, 0);
        }
        var popup = NotEnoughLeadershipPopup.Spawn(CreatureProfession.Archer);
        RunSeconds(1);
        Assert.Equal(canUpgrade, popup.upgradeButton.gameObject.activeSelf);
    }
}
