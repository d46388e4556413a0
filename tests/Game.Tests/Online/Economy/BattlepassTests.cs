/*
 * Tests the battle pass from earning stars to taking every reward, with the real server behind the
 * popups. Open prepares a player with saved stars and shows the pass; Tap then presses buttons by
 * their text, as a player finds them. Rewards and purchases go through saves and orders, so the
 * tests compare gold, diamonds and the number of remaining buttons after the replies have come in.
 * FindReward and TakeReward work together to clear a whole season.
 */
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>The popups of the battle pass with the real server.</summary>
public sealed class BattlepassTests : OnlineTest
{
    private BattlepassPopup popup = null!;

    private void Open(int stars)
    {
        Begin();
        player.level = 30;
        player.tasks.AddStars(stars);
        player.Save(true);
        // The server counts the stars of a save, so it must be done before the popup asks for the
        // rewards.
        Save();
        ExampleGround.Show();
        popup = Popup.Spawn(Popup.Prototype<BattlepassPopup>());
        // A fixed remaining time, set before the first frame, keeps the popup independent of the
        // day in the season.
        popup.secondsLeft = 100_000;
        RunSeconds(3);
    }

    private static void Tap(string text)
    {
        // Searches all open windows for an enabled button with exactly this text, and throws if
        // there is none.
        Click(EngineObject.FindObjectsOfType<TextButton>().First(found => found.text == text && found.IsEnabled));
        RunSeconds(3);
    }

    /// <summary>Stars are counted with the next save, also while the player is in the city.</summary>
    [Fact]
    public void TheReplyToASaveTellsTheCityOfAReward()
    {
        Begin();
        var signs = new List<bool>();
        player.onBattlepassRewardConsume.AddListener(signs.Add);
        foreach (var stars in (int[])[0, 8])
        {
            player.tasks.AddStars(stars);
            player.Save(true);
            Save();
        }
        // One signal for each save: 0 stars bring no reward, 8 are enough for one.
        Assert.Equal([false, true], signs);
    }

    [Fact]
    public void ARewardIsPaidOnceAfterALostReply()
    {
        Open(stars: 8);
        var gold = player.gold;
        // The server books the reward but the game doesn't hear of it, so the next save has to
        // settle it without paying twice.
        network.Next("save", NetworkError.LoseReply);
        Tap("Take it");
        CloseAlerts();
        Save();
        RunSeconds(2);
        var paid = player.gold - gold;
        Assert.True(paid > 0);
        // Another save after the payment must leave the gold as it is.
        Save();
        Assert.Equal(gold + paid, player.gold);
    }

    [Fact]
    public void ThePremiumPassIsChargedOnceAndUnlocksItsRewards()
    {
        Open(stars: 8);
        // The pass costs 400, so 50 must remain; a second charge would not go unnoticed.
        player.diamonds = 450;
        Tap(Localization.GetMessage("ComplexBundleOfferPopupSlot.Open"));
        Tap("Buy the pass");
        Click(EngineObject.FindObjectOfType<PromptPopup>()!.yesButton);
        RunSeconds(5);
        Assert.Equal(50, player.diamonds);
        // With the pass there are two rewards to take for the same 8 stars.
        Assert.Equal(2, EngineObject.FindObjectsOfType<TextButton>().Count(button => button.text == "Take it"));
    }

    [Fact]
    public void ThePremiumPassIsSoldForMoneyInSomeSeasons()
    {
        Begin();
        // Goes on by 28 days until a season doesn't sell the pass for diamonds. The save after
        // each skip fetches the values of the new season.
        for (; player.cache.vars.battlepassPremiumAccess != 0; Save())
            Clock.Skip(TimeSpan.FromDays(28));
        Open(stars: 8);
        Tap(Localization.GetMessage("ComplexBundleOfferPopupSlot.Open"));
        Tap("Buy for 7 play coins");
        Prompts.Answer(yes: true);
        RunSeconds(20);
        EngineObject.FindObjectOfType<LoadingPopup>()!._finishButton.DoTap();
        RunSeconds(3);
        Assert.Null(EngineObject.FindObjectOfType<BattlepassOfferPopup>());
        // Counts only the buttons inside the pass, unlike the search through all windows above.
        Assert.Equal(2, popup.GetComponentsInChildren<TextButton>().Count(button => button.text == "Take it"));
    }

    /// <summary>Takes all 60 rewards of a season, one by one.</summary>
    [Fact]
    public void AllRewardsOfASeasonAreTakenByClicks()
    {
        Open(stars: 8);
        player.diamonds = 400;
        Tap(Localization.GetMessage("ComplexBundleOfferPopupSlot.Open"));
        Tap("Buy the pass");
        Prompts.Answer(yes: true);
        RunSeconds(5);
        CloseAlerts();
        popup.Close();
        Clock.Skip(TimeSpan.FromDays(6));
        // Enough stars for every level, together with the 8 from before.
        player.tasks.AddStars(400);
        Save();
        popup = Popup.Spawn(Popup.Prototype<BattlepassPopup>());
        popup.secondsLeft = 100_000;
        RunSeconds(3);
        var taken = 0;
        // A level can hold more than one reward, so its button is searched anew until none is
        // left. The limit of 60 ends the loop if a reward stays on offer after it was taken.
        for (var level = 0; level < popup._scrollMain.rows.transform.childCount; level++)
            while (FindReward(level) is { } reward)
            {
                Assert.True(++taken <= 60);
                // The row is scrolled into view and given two frames before the click.
                popup._scrollMain.ScrollTo(level);
                Run(2);
                Click(reward);
                TakeReward();
            }
        Assert.Equal(60, taken);
    }

    private TextButton? FindReward(int level) => popup._scrollMain.rows.transform.GetChild(level).gameObject
        .GetComponentsInChildren<TextButton>().Find(button => button.text == "Take it");

    /// <summary>Gold and diamonds come with a message, everything else in a chest.</summary>
    private static void TakeReward()
    {
        // Waits for whichever of the two windows comes, because the kind of reward isn't known
        // beforehand.
        if (WaitFor<PopupBase>(open => open is AlertPopup or Shop2ChestResultPopup) is not Shop2ChestResultPopup chest)
        {
            CloseAlerts();
            return;
        }
        // The item in the chest is tapped first, and only then the button that closes the window.
        Click(chest.slots.gameObject.GetComponentsInChildren<QvSpriteButton>()[0]);
        RunSeconds(2);
        Click(chest.button);
        RunSeconds(1);
    }

    /// <summary>
    /// Does nothing but wait if no alert is open, so it can be called without knowing whether one
    /// came.
    /// </summary>
    private static void CloseAlerts()
    {
        foreach (var alert in EngineObject.FindObjectsOfType<AlertPopup>())
            alert.Close();
        RunSeconds(1);
    }
}
