/*
 * Plays through the clan windows against the real server: settings, chat messages, resource
 * requests and calls. Found creates the hero's clan, and Open then shows the chat and waits for
 * it. Most actions need frames to run before their result can be read, which WaitFor, CloseAlert
 * and RunSeconds do. Network faults and clock jumps are set up just before the action they
 * concern, and some cases hand replies straight to ImportMessages to control their exact content.
 */
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>The clan chat with the real server.</summary>
public class ClanChatTests : OnlineTest
{
    public ClanChatTests() => new GameObject("camera").AddComponent<Camera>();

    private static ClansPopupChat Open()
    {
        Popup.Spawn(Popup.Prototype<ClansPopupChat>());
        return WaitFor<ClansPopupChat>();
    }

    /// <summary>
    /// The message is read after the popup has closed, so callers can act and check the text in one
    /// step; the two seconds let the closing finish.
    /// </summary>
    private static string CloseAlert()
    {
        var alert = WaitFor<AlertPopup>();
        alert.Close();
        RunSeconds(2);
        return alert.message;
    }

    /// <summary>
    /// The raised level is saved first so that the server knows it when the clan is created.
    /// Skipping a day afterwards means that the cases start with a clan that isn't brand new.
    /// </summary>
    private void Found()
    {
        Begin();
        player.level = 12;
        player.Save(true);
        Save();
        var request = Remote.CreateClan("Night Larks");
        Finish(request);
        Assert.Equal(RemoteRequestStatus.OK, request.status);
        Clock.Skip(TimeSpan.FromDays(1));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ADescriptionCanBeSavedWhenThePlayerClosesTheWindow(bool byMouse)
    {
        Found();
        Popup.Spawn(Popup.Prototype<ClansPopupClan>());
        var page = WaitFor<ClansPopupClan>();
        RunSeconds(1);
        Click(page.settingsButton);
        InputFeed.Type("Friends");
        RunSeconds(0.5f);
        // With unsaved text the first attempt to leave only raises a question. Yes saves the
        // description and shows an alert, but the window stays open until the second attempt.
        Leave();
        Prompts.Answer(yes: true);
        CloseAlert();
        Assert.Equal("Friends", server!.Db.Text("select info from clan where name = 'Night Larks'"));
        Leave();
        Assert.True(HeadlessHost.RunUntil(() => page == null));

        void Leave()
        {
            if (byMouse)
                Click(page.closeButton);
            else
            {
                InputFeed.KeyDown(KeyCode.Escape);
                InputFeed.KeyUp(KeyCode.Escape);
            }
            RunSeconds(0.5f);
        }
    }

    [Fact]
    public void APlayerChatsRequestsResourcesAndGivesThemToOthers()
    {
        Found();
        var chat = Open();
        Click(chat.writeButton);
        RunSeconds(0.5f);
        Assert.Equal((1, true), (chat.inputArea.opacity, chat.input.isSelected));
        Click(chat.onlineStatusLabel);
        // A click outside the input area closes it.
        Assert.Equal(0, chat.inputArea.opacity);
        Click(chat.writeButton);
        chat.input.text = " <b>Hello</b>";
        InputFeed.KeyDown(KeyCode.Escape);
        InputFeed.KeyUp(KeyCode.Escape);
        RunSeconds(0.5f);
        // Escape closes only the input area, not the chat popup, and the draft survives, as the
        // check after the next clicks shows.
        Assert.Equal((true, 0), (chat.isAppeared, chat.inputArea.opacity));
        Click(chat.writeButton);
        // "Send" is now in this place.
        Click(chat.writeButton);
        // A quick second click lands on the send button but must not send the draft: the area is
        // still open and the text unchanged.
        Assert.Equal((1, " <b>Hello</b>"), (chat.inputArea.opacity, chat.input.text));
        Click(chat.input);
        InputFeed.Type(" ");
        RunSeconds(0.5f);
        network.Next("postClanMessage", NetworkError.LoseReply);
        chat.Submit();
        RunSeconds(20);
        // When the reply is lost the text stays in the input, including the space just typed, so
        // the player can submit it again.
        Assert.Equal(" <b>Hello</b> ", chat.input.text);
        chat.Submit();
        RunSeconds(2);
        var own = chat.messages.OfType<ClansPopupChatMessage>().First(message => message.messageType == 0);
        Assert.True(own.self);
        // A zero-width space after each "<" keeps the text from being read as formatting tags. The
        // trailing space of the draft is gone.
        Assert.EndsWith("<\u200Bb>Hello<\u200B/b>", own.bodyText.text);
        Assert.Equal((0, ""), (chat.inputArea.opacity, chat.input.text));
        // The player's own message counts as read, so no unread ones remain.
        Assert.Equal(player.cache.clans.maxIdMessages, player.cache.clans.lastIdMessages);

        // The player requests resources, and after a while AI members have given some.
        chat.resourcesButton.DoTap();
        var asking = WaitFor<ClansAskResourcesPopup>();
        asking._verticalContainers[0].gameObject.GetComponentInChildren<ClansAskResourcesItem>()!.tile.button.DoTap();
        Assert.EndsWith(Tables.ItemResources[Tables.FindItemResourceIndex("iron")].GetTitle(), CloseAlert());
        Clock.Skip(TimeSpan.FromMinutes(15));
        chat.OnResourcesMessageComplete();
        RunSeconds(2);
        var request = Assert.IsType<ClansPopupChatMessageResources>(chat.messages[0]);
        Assert.True(request is { self: true, isVisible: true });
        var iron = player.GetItemResource("iron");
        // The server forgets the order before the save confirms it.
        network.whenAnswered = action =>
        {
            if (action == "reserveExchangeOperation")
                server!.Db.Run("delete from exchange_order");
        };
        request.giveButton.DoTap();
        Assert.Equal(Localization.GetMessage("ClansPopupChatMessageResources.CantCollect"), CloseAlert());
        // The server confirmed the reservation but not the save, so the resources must not stay
        // with the player.
        Assert.Equal(iron, player.GetItemResource("iron"));
        network.whenAnswered = null;
        request.giveButton.DoTap();
        // The second tap comes before the first has been answered and must not collect again: the
        // iron rises by 10 just once and the request disappears.
        request.giveButton.DoTap();
        Assert.Contains("[AI]", CloseAlert());
        Assert.Equal(iron + 10, player.GetItemResource("iron"));
        Assert.False(request.isVisible);

        // AI members send requests as well.
        foreach (var resource in Tables.ItemResources)
            player.AddItemResource(resource.Id, 1);
        // One piece of each resource was added above, so the player can fulfil the wish whichever
        // resource it names.
        var wish = chat.messages.OfType<ClansPopupChatMessageResources>().First(message => message is { self: false, isVisible: true });
        var gold = player.gold;
        var before = Tables.ItemResources.Sum(resource => player.GetItemResource(resource.Id));
        wish.giveButton.DoTap();
        RunSeconds(1);
        // If a popup asks how much to send, nothing has been given yet and it is simply closed.
        // Otherwise one piece has left and gold was paid. The sum over all resources avoids having
        // to know which one was wanted.
        if (EngineObject.FindObjectOfType<MultiplyItemSendPopup>() is { } choice)
            choice.Close();
        else
        {
            CloseAlert();
            Assert.True(player.gold > gold);
            Assert.Equal(before - 1, Tables.ItemResources.Sum(resource => player.GetItemResource(resource.Id)));
        }
    }

    [Fact]
    public void WhoeverFollowsACallThatIsOverIsTold()
    {
        Found();
        // The flag is set right after spawning, before any frame runs, so the chat already has it
        // when it looks for the call.
        Popup.Spawn(Popup.Prototype<ClansPopupChat>()).followsCall = true;
        Assert.Equal(Localization.GetMessage("PvpMatchingPopup.TooLate"), CloseAlert());
    }

    [Fact]
    public void WithoutAFirstReplyTheChatOffersAllRequests()
    {
        Found();
        // The player removes himself from the clan, so the server has no chat to send and the
        // popup must show its defaults: no waiting icons and one player online.
        Finish(Remote.MemberClan("kick", player.userId));
        var chat = Open();
        Assert.Empty(chat.messages);
        Assert.Equal((0, 0, "1"), (chat.resourcesButtonIconClock.opacity, chat.raidbossCooldownIcon.opacity, chat.onlineStatusLabel.text));
    }

    /// <summary>
    /// Started minutes count in full: 30 seconds show as 1m and 125 seconds, or 2:05, as 3m. From
    /// an hour on the text is split, so 4020 seconds, or 67 minutes, give 1h 7m.
    /// </summary>
    [Theory]
    [InlineData(30, "1m")]
    [InlineData(125, "3m")]
    [InlineData(4020, "1h 7m")]
    public void TheButtonForRequestsShowsTheWaitForTheNextOne(int seconds, string wait)
    {
        Found();
        var chat = Open();
        chat.ImportMessages(new JObject { ["canAskResources"] = false, ["timeToAskResource"] = seconds });
        Assert.Equal((wait, 1, 0), (chat.resourcesButton.text, chat.resourcesButtonIconClock.opacity, chat.resourcesButtonIconRes.opacity));
    }

    [Fact]
    public void AnInvalidChatMessageDoesNotHideTheOthers()
    {
        Found();
        var chat = Open();
        var count = chat.messages.Count;
        // Entries with an unreadable body, a negative id or an unknown type are dropped, as is the
        // bare number. The unknown resource "moonshine" only hides its message, and the unknown
        // role 77 does no harm.
        chat.ImportMessages((JObject)JValue.FromJson(
            """
            {"messages": [
                {"id": 1000, "type": 0, "author": "A", "body": "first"},
                {"id": 1001, "type": 7, "author": "A", "body": "no JSON"},
                {"id": 1002, "type": 2, "resourceId": "moonshine", "isVisible": true},
                {"id": 1003, "type": 3, "mode": 1, "body": "{"},
                {"id": 1004, "type": 2, "resourceId": "iron", "isSelf": true, "totalAmount": 10},
                {"id": 1005, "type": 0, "author": "A", "body": "last", "role": 77},
                {"id": 1007, "type": 4, "author": "A", "level": "12", "army": ["Ogre"]},
                {"id": -1, "type": 0, "author": "A", "body": "never"}, {"id": 1006, "type": 9, "body": "never"}, 5
            ]}
            """)!);
        RunSeconds(1);
        // Newer messages come first, but the player's own open request, 1004, is placed above them
        // all.
        Assert.Equal([1004, 1007, 1005, 1002, 1000], chat.messages.Where(message => message.id >= 1000).Select(message => message.id));
        Assert.False(chat.messages.First(message => message.id == 1002).isVisible);
        Assert.Equal(count + 5, chat.messages.Count);
        // Only text messages move this mark, so it stops at 1005 although 1007 has a higher id.
        Assert.Equal(1005, player.lastReadTextMessageId);
        Assert.Contains("JsonException", TakeErrors());
    }
}
