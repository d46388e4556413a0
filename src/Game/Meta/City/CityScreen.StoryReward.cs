using System.Collections;

namespace Hexbanner;

// What the king gives when the main story has been played to its end.
public sealed partial class CityScreen
{
    /// <summary>Who has so many rings has been rewarded before.</summary>
    private const int MostRings = 124;

    private const string RewardText = "AdventureWorldMapScript.ChatC1M12MercenaryBossOutro.6";

    // The player's random sequences that decide about the gifts.
    private const int ItemSequence = 4;
    private const int AmuletSequence = 6;

    private static IEnumerator RewardStory()
    {
        flags[EndStory] = false;
        if (player.GetItem(Item.Find("Ring")) is { amount: > MostRings })
            yield break;
        var amounts = player.StoryExtraLoot(PlayerExtensions.s_MainStoryLoot);
        yield return GiveGrindStones(amounts.Int("GrindStone", 20));
        var gifts = FindRoyalGifts();
        yield return gifts.Count > 0
            ? GiveItem(gifts[player.GetRandomValue(ItemSequence, 0, gifts.Count)])
            : GiveAmulet(amounts.Int("Amulet", 4));
        yield return GiveRings(amounts.Int("Ring", 125));
    }

    private static IEnumerator GiveGrindStones(int amount)
    {
        ChestResult stones = new ChestResultResources(Tables.GetRandomGrindStone(), amount);
        stones.Apply();
        yield return Utilities.WaitForPopup(CommonUI.current.MakeChestResultPopup([stones], ChestResultType.Resources));
    }

    /// <summary>Royal items for those parts of the body on which the player has none yet.</summary>
    private static List<Item> FindRoyalGifts()
    {
        var better = player.MainStoryLoot("extraMain");
        var royal = player.MainStoryLoot("main");
        var all = Item.FindFilterSort(item => royal.Contains(item.className) || better.Contains(item.className));
        var worn = all.Where(item => player.GetItem(item) is { amount: > 0 }).Select(item => item.slot).ToHashSet();
        return all.FindAll(item => !worn.Contains(item.slot) && !better.Contains(item.className));
    }

    private static IEnumerator GiveItem(Item gift)
    {
        player.AddItem(gift, ItemSource.Chest);
        return ShowGift(gift.GetTitle(null, 0), gift.iconBundle, gift.GetIconSprite(null, 0),
            () => CommonUI.current.MakeItemInfoPopup(null, gift, 0, true));
    }

    private static IEnumerator GiveAmulet(int level)
    {
        var amulets = Item.FindFilterSort(item => item is ItemAmulet);
        var amulet = amulets[player.GetRandomValue(AmuletSequence, 0, amulets.Count)];
        player.AddItem(amulet, ItemAmulet.GetAmountWoodAmulet(level), ItemSource.Chest);
        return ShowGift(amulet.GetTitle(null, level), amulet.iconBundle, amulet.GetIconSprite(null, level),
            () => CommonUI.current.MakeItemAccessoryInfoPopup(null, amulet, level, false, 0));
    }

    private static IEnumerator GiveRings(int amount)
    {
        const int ShownGrade = 3, ExplainedGrade = 2;
        if (Item.Find("Ring") is ItemRing ring)
        {
            player.AddItem(ring, amount, ItemSource.Chest);
            player.Save(true);
            yield return ShowGift(ring.title(ShownGrade), ring.iconBundle, ring.GetIconSprite(ShownGrade),
                () => CommonUI.current.MakeItemAccessoryInfoPopup(null, ring, ExplainedGrade, false, 0));
        }
        player.Save(true);
    }

    private static IEnumerator ShowGift(string title, QvSpriteBundle? bundle, string sprite, Action explain)
    {
        var popup = RewardPopup.Create(Localization.GetMessageFormat(RewardText, title), bundle, sprite);
        popup.OffsetImageToCenter();
        popup.SetHint(_ => explain());
        return Utilities.WaitForPopup(popup);
    }
}
