/*
 * Runs the clan windows of one player's game against the real server, from founding and joining a
 * clan to its chest, gifts and advertisements. The helpers open a popup, tap it and check the
 * alert that follows by its localization key. Other people's actions are made by calling the
 * server's classes or its database directly, and the game learns of them only when a page is
 * reopened or refreshes itself. Failures come from the test network, which can lose a request,
 * lose a reply or answer in the server's place. The clock is skipped where AI members or events
 * need time.
 */
using System.Text;
using Hexbanner.Server;
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>Clan popups with the real server, played by a single player.</summary>
public class ClanTests : OnlineTest
{
    public ClanTests() => new GameObject("camera").AddComponent<Camera>();

    /// <summary>
    /// Leaves other popups open, so a test can check how several windows behave together.
    /// </summary>
    private static T Open<T>() where T : Popup
    {
        Popup.Spawn(Popup.Prototype<T>());
        return WaitFor<T>();
    }

    private static void CloseAlert(string key)
    {
        var alert = WaitFor<AlertPopup>();
        // Compares only the text before the first placeholder, since the rest is filled in at run
        // time. For a message like "Welcome to {0}!" just "Welcome to " must match.
        Assert.Equal(Localization.GetMessage(key).Split('{')[0], alert.message[..Localization.GetMessage(key).Split('{')[0].Length]);
        alert.Close();
        RunSeconds(0.5f);
    }

    /// <summary>
    /// Tries a name that is too short first. The refusal leaves the window open, so the same popup
    /// is used again. The second name has spaces around it that don't become part of the clan's
    /// name. Founding costs 10,000, which leaves 2,000 of the 12,000 gold.
    /// </summary>
    private static ClansPopupClan Found()
    {
        player.gold = 12_000;
        Open<ClansPopupClans>().createButton.DoTap();
        var founding = WaitFor<ClansPopupCreate>();
        founding.nameClan.text = "oh";
        founding.createButton.DoTap();
        CloseAlert("ClansPopupCreate.NameValidation");
        founding.nameClan.text = " Night Larks ";
        founding.createButton.DoTap();
        Prompts.Answer(yes: true);
        CloseAlert("ClansPopupCreate.NewClanCreated");
        Assert.Equal(2_000, player.gold);
        return WaitFor<ClansPopupClan>();
    }

    /// <summary>Whatever happens while a clan is founded, the player has either the clan or his gold.</summary>
    [Theory]
    [InlineData(null, false, true)]
    [InlineData(null, true, true)]
    [InlineData(NetworkError.LoseReply, false, true)]
    [InlineData(NetworkError.LoseReply, true, true)]
    [InlineData(NetworkError.LoseRequest, true, true)]
    [InlineData(null, false, false)]
    [InlineData(NetworkError.LoseRequest, true, false)]
    public void AClanIsPaidOnce(NetworkError? error, bool isKilled, bool isNameFree)
    {
        Begin();
        player.gold = 12_000;
        player.Save(true);
        Save();
        // Must be set before the tap, because it applies to the next createClan request.
        if (error is { } happens)
            network.Next("createClan", happens);
        // Another clan takes the name directly on the server, without the game knowing.
        if (!isNameFree)
            Clans.Insert(server!, "Night Larks", "en");
        var founding = Open<ClansPopupCreate>();
        founding.nameClan.text = "Night Larks";
        founding.createButton.DoTap();
        Prompts.Answer(yes: true);
        var told = WaitFor<AlertPopup>();
        // With a lost request or reply the game can't know the outcome, so it says that the clan
        // is paid and on its way, even if the name turns out to be taken. Only an answer that
        // arrives tells success from a taken name.
        Assert.Equal(Localization.GetMessage(
            error is not null ? "ExchangeOrder.PaidAndOnItsWay" : isNameFree ? "ClansPopupCreate.NewClanCreated" : "ClansPopupCreate.AlreadyExist"), told.message);
        if (isKilled)
        {
            // The windows are still open.
            RunSeconds(1);
            // Ends the game between payment and outcome; Resume then has to pick up the founding
            // that was left open.
            Restart();
            ClanFounding.Resume();
        }
        RunSeconds(15);
        // A free name gives 2,000 gold and a clan, a taken one 12,000 gold and none. Mixed
        // results, such as 2,000 gold without a clan, fail.
        Assert.Equal((isNameFree ? 2_000 : 12_000, isNameFree), (player.gold, player.cache.clans.id != 0));
        Save();
        // The stored save must agree with the running game, or the next start would bring back
        // another amount of gold.
        Assert.Equal(player.gold, ReadStoredSave().Int("gold"));
        // No note of a paid clan may remain in either case, since it could start the founding
        // again.
        Assert.Equal(0, player.variables.Count(entry => entry.Key == "paidClan"));
    }

    /// <summary>The first request is lost. Its repetition founds the clan while the player types the name again.</summary>
    [Fact]
    public void AClanThatWasFoundedMeanwhileIsntPaidAgain()
    {
        Begin();
        // Enough for two clans, so a second payment wouldn't fail for lack of gold but would show
        // as 5,000 instead of 15,000.
        player.gold = 25_000;
        network.Next("createClan", NetworkError.LoseRequest);
        Pay(Open<ClansPopupCreate>());
        CloseAlert("ExchangeOrder.PaidAndOnItsWay");
        // The second window opens before the success of the first founding is read, so the name is
        // sent again when the player already has a clan.
        var again = Open<ClansPopupCreate>();
        CloseAlert("ClansPopupCreate.NewClanCreated");
        Pay(again);
        CloseAlert("ClansPopupClan.YetInClan");
        Assert.Equal(15_000, player.gold);

        static void Pay(ClansPopupCreate founding)
        {
            founding.nameClan.text = "Night Larks";
            founding.createButton.DoTap();
            Prompts.Answer(yes: true);
        }
    }

    /// <summary>For example because the player has signed in on another device while he thought about a name.</summary>
    [Fact]
    public void NoClanIsPaidWithoutASession()
    {
        Begin();
        player.gold = 12_000;
        var founding = Open<ClansPopupCreate>();
        // The session ends only after the window is open, so the loss shows up at the payment and
        // not before.
        Remote.isAuthenticated = false;
        founding.nameClan.text = "Night Larks";
        founding.createButton.DoTap();
        Prompts.Answer(yes: true);
        CloseAlert("ClansPopupCreate.TemporaryUnavailable");
        Assert.Equal(12_000, player.gold);
    }

    /// <summary>
    /// An open page may show the state from before a skip or a change in the database. Go on with
    /// the returned page, as the old one is closed.
    /// </summary>
    private static ClansPopupClan Reopen(ClansPopupClan page)
    {
        page.Close();
        RunSeconds(1);
        return Open<ClansPopupClan>();
    }

    /// <summary>
    /// Unused rows stay in the list with an opacity of 0, so they are left out here and in the
    /// searches below.
    /// </summary>
    private static string[] Roles(ClansPopupClan page) =>
        [.. page.rows.Where(row => row.node.opacity > 0).Select(row => row.roleLabel.text!)];

    [Fact]
    public void APlayerFoundsAClanAndPromotesAndExpelsMembers()
    {
        Begin();
        var page = Found();
        Assert.Equal(("Night Larks", "1/20"), (page.clanName.text, page.clanSize.text));

        // Change the clan so that the leader must admit new members.
        page.infoButton.DoTap();
        var rules = WaitFor<ClansPopupInfo>();
        // One step up makes the clan admit by decision, which is why the newcomers below are
        // candidates and not members.
        rules.entry.more.DoTap();
        rules.rating.less.DoTap();
        rules.saveButton.DoTap();
        Prompts.Answer(yes: true);
        CloseAlert("ClansPopupInfo.PolicySaved");
        rules.Close();
        // Time for two AI players to apply.
        Clock.Skip(TimeSpan.FromMinutes(40));
        page = Reopen(page);
        Assert.Equal(["Leader", "Candidate", "Candidate"], Roles(page));

        Change(page, "ClansPopupSetting.WantToUp", setting => setting.promoteButton, "ClansPopupSetting.Promote");
        // The leader and the admitted member count, the remaining candidate doesn't.
        Assert.Equal("2/20", page.clanSize.text);
        Assert.Contains("Member", Roles(page));
        Change(page, "ClansPopupSetting.WantToExpel", setting => setting.kickButton, "ClansPopupSetting.Expel");
        // Three rows were visible before, and the expelled one is gone.
        Assert.Equal(2, Roles(page).Length);

        // Only the player's own row shows the sign for leaving.
        var own = page.rows.Single(row => row.node.opacity > 0 && row.leaveSign.opacity > 0);
        own.settingsButton.DoTap();
        Prompts.Answer(yes: true);
        CloseAlert("ClansPopupClan.ClanLeft");
        WaitFor<ClansPopupClans>();
        Assert.Equal(0, player.cache.clans.id);
    }

    /// <summary>Clicks on the first clan of the list and on its join button.</summary>
    private static void ClickJoin()
    {
        Click(Open<ClansPopupClans>().rows[0].button);
        Click(WaitFor<ClansPopupClan>().joinButton);
        Prompts.Answer(yes: true);
    }

    [Fact]
    public void AGuestJoinsAClanFromTheList()
    {
        Begin();
        Assert.Equal(RegisterProvider.Guest, player.cache.registerType);
        // The server carries out the join but its reply is lost, so the game has to find out by
        // itself that it belongs to the clan.
        network.Next("joinClan", NetworkError.LoseReply);
        ClickJoin();
        CloseAlert("ClansPopupClan.JoiningClan2");
        var page = WaitFor<ClansPopupClan>();
        Assert.Equal((player.cache.clans.id, 0, 1), (page.clanId, page.join.opacity, page.tabs.node.opacity));
        // The comparison above would also hold if both ids were 0, that is without any clan.
        Assert.NotEqual(0, page.clanId);
    }

    /// <summary>The player asks to join a clan without AI members, so that only the test decides about him.</summary>
    private ClanMember Apply()
    {
        var clan = Clans.Insert(server!, "Night Larks", Clan.AnyLanguage);
        // Borrows a member of the first clan as leader. Without a rival he counts as a real
        // player, and he was seen just now.
        var leader = ClanMember.FindAll(server!, 1)[0].Account;
        server!.Db.Run("update account set rival = null, seen = ?2 where id = ?1", leader, Clock.utcNow);
        server!.Db.Run("update clan_member set clan = ?2 where account = ?1", leader, clan);
        // Makes the clan ask for admission, so the join button leads to an application.
        server!.Db.Run("update clan set entry = 1 where id = ?1", clan);
        // The id is set before the page has appeared, so it opens with this clan.
        Popup.Spawn(Popup.Prototype<ClansPopupClan>()).clanId = (int)clan;
        WaitFor<ClansPopupClan>().joinButton.DoTap();
        Prompts.Answer(yes: true);
        CloseAlert("ClansPopupClan.AskedToJoin");
        return ClanMember.Find(server!, player.userId)!;
    }

    [Fact]
    public void AnOpenWindowTellsTheApplicantThatHeIsAdmittedAndLaterExpelled()
    {
        Begin();
        var member = Apply();
        var page = WaitFor<ClansPopupClan>();
        Assert.Contains(Localization.GetMessage("ClansPopupClan.Waiting"), Roles(page));
        Assert.Equal(0, page.tabs.membersNode.opacity);
        Clans.SetRole(server!, member.Account, ClanRole.Member);
        // Nothing is tapped here. The open page has to notice the new role by itself within these
        // seconds.
        RunSeconds(11);
        CloseAlert("ClansPopupClan.JoiningClan2");
        Assert.Equal(1, page.tabs.membersNode.opacity);
        page.Close();

        var chat = Open<ClansPopupChat>();
        // Removed only on the server. The game still believes in its membership until the chat
        // message is refused.
        Clans.Remove(server!, member);
        chat.OpenChat();
        chat.input.text = "Who has seen my mug?";
        chat.Submit();
        CloseAlert("ClanMembership.Lost");
        // The chat has closed itself, and a destroyed popup equals null.
        Assert.True(chat == null);
    }

    [Fact]
    public void AGuestMustRegisterBeforeJoiningAClanIfTheServerRequiresIt()
    {
        Begin();
        Configure();
        // Kept in a variable so that other requests still get the usual answers. Calling
        // network.answer inside the new function would call that function again without end.
        var answer = network.answer!;
        network.answer = (path, type, body) => path == "/joinClan"
            ? (200, "application/json", """{"error": {"code": "not_registered"}}"""u8.ToArray())
            : answer(path, type, body);
        ClickJoin();
        // The second yes, after the one in ClickJoin, agrees to register.
        Prompts.Answer(yes: true);
        Assert.False(WaitFor<RegisterEmailPopup>().checkMode);
        // The refusal concerns only the clan; the player stays in the lobby and online.
        Assert.Equal(("lobby", true), (Scenes.current, player.isOnline));
    }

    [Fact]
    public void WhoJoinsTooManyClansReadsWhenHeCanJoinAgain()
    {
        Begin();
        var answer = network.answer!;
        // Built with the server's own refusal, so the game reads the real format. Three minutes
        // are the 180 seconds in the expected message.
        var refusal = new JObject { ["error"] = Server.Refusal.TooOften(Clock.utcNow, TimeSpan.FromMinutes(3)).ToJson() };
        network.answer = (path, type, body) => path == "/joinClan"
            ? (200, "application/json", Encoding.UTF8.GetBytes(refusal.ToJson()))
            : answer(path, type, body);
        ClickJoin();
        Assert.Equal(Localization.GetMessageFormat("ClansPopupClan.TooOften", Utilities.MakeTime(180)), WaitFor<AlertPopup>().message);
    }

    /// <summary>
    /// Opens the settings of the first member whom the player may manage, taps the chosen button
    /// and checks the alert with that member's name. It fits only candidates and simple members,
    /// because it expects that they can be expelled but not demoted.
    /// </summary>
    private static void Change(ClansPopupClan page, string question, Func<ClansPopupSetting, TextButton> button, string outcome)
    {
        page.rows.First(row => row.manageSign.opacity > 0).settingsButton.DoTap();
        var setting = WaitFor<ClansPopupSetting>();
        Assert.Equal((true, false), (setting.kickButton.IsEnabled, setting.demoteButton.IsEnabled));
        button(setting).DoTap();
        Prompts.Answer(yes: true);
        RunSeconds(1);
        var alert = WaitFor<AlertPopup>();
        Assert.Equal(Localization.GetMessageFormat(outcome, setting.member.name), alert.message);
        alert.Close();
        RunSeconds(1);
    }

    [Fact]
    public void TheClanChestOfTheLastEventOpensOnce()
    {
        Begin();
        player.level = 12;
        player.Save(true);
        Save();
        var page = Found();
        // Goes on week by week until the clan's event counts stars, since the stars below only
        // fill that kind of chest.
        while (ClanEvents.TypeOf(server!, ClanEvents.Current(server!)) != ChestClanType.Stars)
        {
            Clock.Skip(TimeSpan.FromDays(7));
            page = Reopen(page);
        }
        player.tasks.AddStars(25);
        player.Save(true);
        // The server must know the stars before the week is over, as the chest belongs to the
        // event that has ended.
        Save();
        Clock.Skip(TimeSpan.FromDays(7));
        page = Reopen(page);
        Assert.False(player.chestClan.isCollected);
        page.applyButton.DoTap();
        var chest = WaitFor<ClansPopupChest>();
        Assert.True(chest.applyButton.IsEnabled);
        var diamonds = player.diamonds;
        chest.applyButton.DoTap();
        // The second tap comes before the first has been dealt with and must not open the chest
        // again.
        chest.applyButton.DoTap();
        WaitFor<Shop2ChestResultPopup>().Close();
        Assert.True(player.chestClan.isCollected);
        Assert.InRange(player.diamonds - diamonds, 10, 60);
        page = Reopen(page);
        // Once collected, the page shows the time in place of the button for opening.
        Assert.Equal((0, 1), (page.openNode.opacity, page.timeNode.opacity));
    }

    /// <summary>The purchase gives the buyer nothing, but a confirmation.</summary>
    [Fact]
    public void APlayerBuysDiamondsForAClanMateAndAnAdvertisementForTheClan()
    {
        Begin();
        var page = Found();
        // Time for an AI member to join, whose row then carries the sign for managing.
        Clock.Skip(TimeSpan.FromMinutes(10));
        page = Reopen(page);
        page.rows.First(row => row.node.opacity > 0 && row.manageSign.opacity > 0).settingsButton.DoTap();
        var rival = WaitFor<ClansPopupSetting>();
        // Nothing can be given to an AI member.
        Assert.False(rival.giftButton.IsEnabled);
        rival.Close();
        // Turn the AI member into a real player.
        server!.Db.Run("update account set rival = null where id in (select account from clan_member where clan = ?1)", player.cache.clans.id);
        page = Reopen(page);
        page.rows.First(row => row.node.opacity > 0 && row.manageSign.opacity > 0).settingsButton.DoTap();
        WaitFor<ClansPopupSetting>().giftButton.DoTap();
        var gift = WaitFor<ClansPopupGift>();
        var diamonds = player.diamonds;
        gift.slots[1].buyButton.DoTap();
        RunSeconds(1);
        Prompts.Answer(yes: true);
        RunSeconds(4);
        // The purchase waits in the loading window until it is finished by hand.
        EngineObject.FindObjectOfType<LoadingPopup>()!._finishButton.DoTap();
        RunSeconds(3);
        Assert.True(gift == null);
        // The bought diamonds go to the mate, so the buyer's own number stays the same. The two
        // queries below find the clan's message about it and a parcel for another account.
        Assert.Equal(diamonds, player.diamonds);
        Assert.True(server!.Db.Exists("select 1 from clan_message where kind = 7"));
        Assert.True(server!.Db.Exists("select 1 from parcel where account <> ?1", player.userId));

        // Exactly the price of the advertisement, so 0 must be left.
        player.diamonds = 30;
        page = Reopen(page);
        page.infoButton.DoTap();
        WaitFor<ClansPopupInfo>().adButton.DoTap();
        WaitFor<ClansPopupAd>().diamondsButton.DoTap();
        Prompts.Answer(yes: true);
        RunSeconds(4);
        Assert.Equal(0, player.diamonds);
        page = Reopen(page);
        page.infoButton.DoTap();
        Assert.Equal(Localization.GetMessageFormat("ClansPopupInfo.AdViews", 50, 50), WaitFor<ClansPopupInfo>().adButton.text);
    }
}
