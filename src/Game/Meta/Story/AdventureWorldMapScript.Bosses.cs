/*
 * Plays the talks before and after the boss battles and hands out what follows a victory. An outro
 * first runs Talk, then in some cases asks for feedback, and then passes the won battle to
 * GiveRings, which checks how many rings the player owns, adds and saves the gift, shows it, and
 * may go on to AskToWear. The last outro gives no rings: it settles the battle itself, saves and
 * loads the final comic.
 */
using System.Collections;

namespace Hexbanner;

// Dialogues with the bosses of the regions, and the rings that the player gets from them.
public sealed partial class AdventureWorldMapScript
{
    /// <summary>Rings for players who own at most this number. The first gift is for players without any.</summary>
    /// <param name="grade">The grade of the ring that these rings can be combined to.</param>
    private readonly record struct RingGift(int mostOwned, int amount, int grade, bool asksToWear = true);

    public IEnumerator ChatC1M12MercenaryBoss() => Talk(
    [
        Right("face_mercenary", 1, 2, 3),
        .. Only(CreatureFaction.Knights, Left(Hero, 4), Right("face_mercenary", 5)),
    ]);

    /// <summary>
    /// Under this method's name the texts 5, 6 and 7 are taken by AskForReview, GiveRings and
    /// AskToWear, so a new line of the talk needs another number.
    /// </summary>
    public IEnumerator ChatC1M12MercenaryBossOutro(BattleEvent won)
    {
        yield return Talk([Right("face_mercenary", 1, 2, 3), .. Only(CreatureFaction.Northern, Left(Hero, 4))]);
        // At most one of the two requests appears, since the review is considered only when the
        // feedback popup isn't available.
        if (FeedbackPopup.IsAvailable())
            yield return Utilities.WaitForPopup(CommonUI.current.MakeFeedbackPopup());
        else if (!GameConfig.disableReviews && GameConfig.storeUrl != "")
            yield return AskForReview();
        yield return GiveRings(won, new(mostOwned: 0, amount: 1, grade: 0));
    }

    /// <summary>
    /// The first log entry is written as soon as the question is shown, whatever the answer; the
    /// second entry and the store page follow only after Yes.
    /// </summary>
    private static IEnumerator AskForReview()
    {
        var question = PromptPopup.Create(Localization.GetMessage("AdventureWorldMapScript.ChatC1M12MercenaryBossOutro.5"), 1, 1);
        PlatformExtrasManager.LogOpenFeedback();
        yield return Utilities.WaitForPopup(question);
        if (question.result != PromptPopupResult.Yes)
            yield break;
        PlatformExtrasManager.LogPushFeedback();
        PlatformUtilities.OpenStorePage();
    }

    public IEnumerator ChatA2M10MageBoss() => Talk(
    [
        Right("face_librarian", 1, 2),
        .. Only(CreatureFaction.Academy, Left(Hero, 3), Right("face_librarian", 4, 5)),
    ]);

    public IEnumerator ChatA2M10MageBossOutro(BattleEvent won)
    {
        yield return Talk([Right("face_librarian", 1, 2, 3)]);
        yield return Utilities.WaitForPopup(CommonUI.current.MakeFeedbackPopup());
        yield return GiveRings(won, new(mostOwned: 5, amount: Tables.CountRingForUpgrade, grade: 1));
    }

    public IEnumerator ChatA3M11SnowKingOutro(BattleEvent won)
    {
        yield return Talk([Right("face_guardian_snow", 1, 2), Left(Hero, 3, 4)]);
        yield return Utilities.WaitForPopup(CommonUI.current.MakeFeedbackPopup());
        yield return GiveRings(won, new(mostOwned: 30, amount: ringsOfBronze, grade: 2));
    }

    public IEnumerator ChatA4M11WizardOutro(BattleEvent won)
    {
        yield return Talk([Right("face_wizard", 1, 2, 3), Left(Hero, 4)]);
        yield return GiveRings(won, new(mostOwned: 55, amount: ringsOfBronze, grade: 2));
    }

    public IEnumerator ChatA5M6OrcShamanOutro(BattleEvent won)
    {
        yield return Talk([Right("face_shaman", 1), Left(Hero, 2), Right("face_shaman", 3), Left(Hero, 4)]);
        // Gives the rings without the question whether to wear one.
        yield return GiveRings(won, new(mostOwned: 80, amount: ringsOfBronze, grade: 2, asksToWear: false));
    }

    /// <summary>The end of the story. The player gets his reward in the city, after the final comic.</summary>
    public IEnumerator ChatA6M7ThiefKingOutro(BattleEvent won)
    {
        yield return Talk([Right("face_thief_king", 1), Left(Hero, 2, 3), Right("face_thief_king", 4), Left(Hero, 5)]);
        // Set before the save below, so that it is stored before the screen changes.
        Player.current.variables["endStory"] = true;
        won.Settle();
        Player.current.Save(true);
        map.LoadScreen("comics_final");
    }

    /// <summary>
    /// The number of rings that combine to one ring of grade 2: if 3 rings made one of the next
    /// grade, this would be 3 * 3 = 9. The limits in mostOwned are fixed numbers and don't follow a
    /// change of the table.
    /// </summary>
    private static int ringsOfBronze => Tables.CountRingForUpgrade * Tables.CountRingForUpgrade;

    /// <summary>
    /// The texts of the popups are named after the first boss's outro with their full keys, so the
    /// gifts of all bosses share them.
    /// </summary>
    private static IEnumerator GiveRings(BattleEvent won, RingGift gift)
    {
        var player = Player.current;
        var ring = (ItemRing)Item.Find("Ring")!;
        var owned = player.GetItem(ring)?.amount;
        // With mostOwned 0 an existing entry for the ring ends the method. Otherwise the player
        // must have an entry within the limit: with mostOwned 5, an amount of 5 still gets the
        // gift, while 6 or no entry at all gets nothing.
        if (gift.mostOwned == 0 ? owned is not null : owned is null || owned > gift.mostOwned)
            yield break;
        // The gift is added, settled and saved before the popup opens, so it doesn't depend on how
        // the player leaves the popup.
        var given = player.AddItem(ring, gift.amount, ItemSource.Chest)!;
        won.Settle();
        player.Save(false);
        // Title, icon and hint show the ring of gift.grade, to which the given rings can be
        // combined, not their amount.
        var reward = RewardPopup.Create(
            Localization.GetMessageFormat("AdventureWorldMapScript.ChatC1M12MercenaryBossOutro.6", ring.title(gift.grade)),
            ring.iconBundle, ring.GetIconSprite(gift.grade));
        reward.OffsetImageToCenter();
        reward.SetHint(ring.GetHint(null, gift.grade), () => CommonUI.current.MakeItemAccessoryInfoPopup(null, ring, gift.grade, false, 0));
        yield return Utilities.WaitForPopup(reward);
        if (gift.asksToWear)
            yield return AskToWear(given);
    }

    /// <summary>Asks whether to equip an item that the player has just received.</summary>
    private static IEnumerator AskToWear(PlayerItemData given)
    {
        var (player, item) = (Player.current, given.item!);
        // Below the required level the question is left out, and the item simply stays with the
        // player.
        if (player.level < item.minLevel)
            yield break;
        var question = PromptPopup.Create(Localization.GetMessage("AdventureWorldMapScript.ChatC1M12MercenaryBossOutro.7"), 1, 1);
        // Equipping happens in this callback. The coroutine waits only for the question, not for
        // the hero popup that opens after Yes.
        question.onResult = answered =>
        {
            if (answered.result != PromptPopupResult.Yes)
                return;
            player.SetEquippedItem(item.slot, given, player.mainEquipPreset);
            player.Save(false);
            HeroPopup.Spawn();
        };
        yield return Utilities.WaitForPopup(question);
    }
}
