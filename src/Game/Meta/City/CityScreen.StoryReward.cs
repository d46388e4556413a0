/*
 * Gives the player grindstones, a royal item or an amulet, and rings once endStory is set.
 * CheckTutorial returns RewardStory as the last of its steps. Each Give method works in two
 * halves: it adds its gift to the player at once and returns a function that opens the popup
 * later. RewardStory calls the first halves, saves, and then runs the functions one by one,
 * waiting for each popup.
 */
using System.Collections;

namespace Hexbanner;

// The reward at the end of the main story.
public sealed partial class CityScreen
{
    /// <summary>A player with more rings than this has already been rewarded.</summary>
    private const int MostRings = 124;

    private const string RewardText = "AdventureWorldMapScript.ChatC1M12MercenaryBossOutro.6";

    // Indices of the player's saved random generators.
    private const int ItemSequence = 4;
    private const int AmuletSequence = 6;

    private static IEnumerator RewardStory()
    {
        // Cleared before the check below, as CheckTutorial would otherwise return this step again
        // on the next pass of RunGuidedSteps.
        flags[EndStory] = false;
        // A player without the ring item doesn't match and is rewarded; 124 rings still pass, 125
        // don't.
        if (player.GetItem(Item.Find("Ring")) is { amount: > MostRings })
            yield break;
        var amounts = player.StoryExtraLoot(PlayerExtensions.s_MainStoryLoot);
        // All gifts are added before the first popup opens, or a save between two popups could lose the rest.
        List<Func<Popup>> announcements = [GiveGrindStones(amounts.Int("GrindStone", 20)), GiveRoyalGift(amounts.Int("Amulet", 4))];
        if (Item.Find("Ring") is ItemRing ring)
            announcements.Add(GiveRings(ring, amounts.Int("Ring", 125)));
        player.Save(true);
        foreach (var announce in announcements)
            yield return Utilities.WaitForPopup(announce());
    }

    private static Func<Popup> GiveGrindStones(int amount)
    {
        ChestResult stones = new ChestResultResources(Tables.GetRandomGrindStone(), amount);
        stones.Apply();
        return () => CommonUI.current.MakeChestResultPopup([stones], ChestResultType.Resources);
    }

    private static Func<Popup> GiveRoyalGift(int amuletLevel)
    {
        // When no royal gift is left, an amulet is given instead of drawing an index from an empty
        // range.
        var gifts = FindRoyalGifts();
        return gifts.Count > 0
            ? GiveItem(gifts[player.GetRandomValue(ItemSequence, 0, gifts.Count)])
            : GiveAmulet(amuletLevel);
    }

    /// <summary>Royal items for the equipment slots for which the player owns none.</summary>
    private static List<Item> FindRoyalGifts()
    {
        var better = player.MainStoryLoot("extraMain");
        var royal = player.MainStoryLoot("main");
        // Better items are included only so that owning one fills its slot; the last line drops
        // them from the gifts. A player who owns a better item for one slot is offered royal items
        // for the other empty slots only.
        var all = Item.FindFilterSort(item => royal.Contains(item.className) || better.Contains(item.className));
        var worn = all.Where(item => player.GetItem(item) is { amount: > 0 }).Select(item => item.slot).ToHashSet();
        return all.FindAll(item => !worn.Contains(item.slot) && !better.Contains(item.className));
    }

    private static Func<Popup> GiveItem(Item gift)
    {
        player.AddItem(gift, ItemSource.Chest);
        return () => ShowGift(gift, 0,
            () => CommonUI.current.MakeItemInfoPopup(null, gift, 0, true));
    }

    private static Func<Popup> GiveAmulet(int level)
    {
        var amulets = Item.FindFilterSort(item => item is ItemAmulet);
        var amulet = amulets[player.GetRandomValue(AmuletSequence, 0, amulets.Count)];
        // The level is handed over as the amount that GetAmountWoodAmulet returns for it, while
        // the popup shows the level itself.
        player.AddItem(amulet, ItemAmulet.GetAmountWoodAmulet(level), ItemSource.Chest);
        return () => ShowGift(amulet, level,
            () => CommonUI.current.MakeItemAccessoryInfoPopup(null, amulet, level, false, 0));
    }

    private static Func<Popup> GiveRings(ItemRing ring, int amount)
    {
        // Title, icon and hint of the gift use grade 3, while the info popup gets grade 2.
        const int ShownGrade = 3, ExplainedGrade = 2;
        player.AddItem(ring, amount, ItemSource.Chest);
        return () => ShowGift(ring, ShownGrade,
            () => CommonUI.current.MakeItemAccessoryInfoPopup(null, ring, ExplainedGrade, false, 0));
    }

    private static RewardPopup ShowGift(Item gift, int level, Action explain)
    {
        var popup = RewardPopup.Create(Localization.GetMessageFormat(RewardText, gift.GetTitle(null, level)), gift.iconBundle, gift.GetIconSprite(null, level));
        popup.OffsetImageToCenter();
        popup.SetHint(gift.GetHint(null, level), explain);
        return popup;
    }
}
