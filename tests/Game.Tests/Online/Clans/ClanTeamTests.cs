/*
 * Tests how a patrol team is gathered, joined and sent out when the other clan members are AI
 * players on a real server. Prepare moves the clock to a patrol event and founds the clan, and
 * each test starts from there. Gather places the order as the player's own game does, while
 * GatherFor calls the server directly in the name of a mate. With that and a few direct database
 * updates, two tests let something happen on the server while the player still looks at an older
 * window.
 */
using Hexbanner.Server;

namespace Hexbanner.Tests;

/// <summary>A single player gathers a patrol team from the AI members of his clan.</summary>
public class ClanTeamTests : OnlineTest
{
    public ClanTeamTests() => new GameObject("camera").AddComponent<Camera>();

    /// <summary>Sets the time to a patrol event, and founds a clan with its first AI members.</summary>
    private long Prepare()
    {
        Begin();
        // Goes forward day by day until the running period's entry in the event cycle is a patrol.
        while (EventState.CurrentPeriod(server!).EntryOf(EventState.AllRules(server!).Array("cycle")!).Int("type") != (int)EventType.Patrol)
            Clock.Skip(TimeSpan.FromDays(1));
        player.level = 20;
        player.Save(true);
        Save();
        Finish(Remote.CreateClan("Night Larks"));
        // Two hours give the AI members time to join; the request below then fetches the clan with
        // them.
        Clock.Skip(TimeSpan.FromHours(2));
        Finish(Remote.GetClan(0, 0));
        // Read after the last skip, so the id belongs to the period in which the caller continues.
        return EventState.CurrentPeriod(server!).Id;
    }

    private static void Gather(long patrol)
    {
        var order = ExchangeOrder.Place(new AssembleTeamOperation(
            ExchangeOperation.GetTimestamp(), new GameCost(GameCurrency.Gold, 0), (int)EventType.Patrol, true, (int)patrol));
        Finish(order);
        Assert.True(order.isDelivered);
        WaitFor<AlertPopup>().Close();
        RunSeconds(2);
    }

    /// <summary>
    /// Keeps only labels that start with the AI mark, so buttons, empty places and the player
    /// himself don't count.
    /// </summary>
    private static string[] Names(EventAssembleTeamPopup popup) =>
        [.. popup.members.GetComponentsInChildren<QvTextMesh>().Select(label => label.text ?? "").Where(text => text.StartsWith("[AI]"))];

    [Fact]
    public void APatrolTeamIsGatheredInTheClanChatChangedAndSentOut()
    {
        Gather(Prepare());
        Clock.Skip(TimeSpan.FromSeconds(10));
        Popup.Spawn(Popup.Prototype<ClansPopupChat>());
        var invitation = WaitFor<ClansPopupChat>().messages.OfType<ClansPopupChatMessageAssembleTeam>().Single();
        invitation.duelButton.DoTap();
        var popup = WaitFor<EventAssembleTeamPopup>();
        var mates = Names(popup);
        Assert.NotEmpty(mates);
        // Others join while the window is open.
        Clock.Skip(TimeSpan.FromMinutes(1));
        // Skipping moves only the clock. The open window needs running frames to fetch and show
        // the new mates.
        RunSeconds(6);
        Assert.True(Names(popup).Length > mates.Length);

        // The first button belongs to the first mate, who must then be missing from the list.
        popup.members.GetComponentsInChildren<QvSpriteButton>().First().DoTap();
        Prompts.Answer(yes: true);
        WaitFor<AlertPopup>().Close();
        RunSeconds(3);
        Assert.DoesNotContain(mates[0], Names(popup));

        popup._buttonApply.DoTap();
        Prompts.Answer(yes: true);
        RunSeconds(3);
        // A destroyed popup equals null although the variable still refers to it.
        Assert.True(popup == null);
        Assert.Single(ClanTeam.FindStarted(server!, EventState.CurrentPeriod(server!).Id));
        Assert.Contains(player.cache.name!, EngineObject.FindObjectsOfType<ClansPopupChatMessageAssembleTeam>()[^1].bodyText.text);
    }

    /// <summary>He has already paid for a team of his own. The other window would cover the message.</summary>
    [Fact]
    public void WhoeverGetsHisDiamondsBackReadsItBeforeHeSeesTheOtherTeam()
    {
        Prepare();
        player.diamonds = 1000;
        var mates = ClanMember.FindAll(server!, player.cache.clans.id).FindAll(member => member.IsAi);
        GatherFor(mates[0]);
        // The first mate's team has set out, so it isn't open to the player and he is offered to
        // gather his own.
        server!.Db.Run("update clan_team set started = ?1", server.Now);
        Popup.Spawn(Popup.Prototype<EventMainPopup>());
        WaitFor<EventMainPopup>()._currentStageButton.DoTap();
        // Slips the second mate's team in right after the player's order is reserved and before it
        // is delivered. The handler removes itself first, so this happens once.
        network.whenAnswered = action =>
        {
            if (action != "reserveExchangeOperation")
                return;
            network.whenAnswered = null;
            GatherFor(mates[1]);
        };
        Prompts.Answer(yes: true);
        var alert = WaitFor<AlertPopup>();
        // The full 1000 diamonds must be back by the time the refusal is on the screen.
        Assert.Equal((Localization.GetMessage("ExchangeOrder.Refused"), 1000), (alert.message, player.diamonds));
        RunSeconds(3);
        // The other team's window waits for as long as the alert is open, and comes once it is
        // closed.
        Assert.Null(EngineObject.FindObjectOfType<EventAssembleTeamPopup>());
        alert.Close();
        WaitFor<EventAssembleTeamPopup>();
    }

    private void GatherFor(ClanMember mate) => ClanTeams.Gather(new Call(server!, new Form(), Account.Find(server!, mate.Account)!, ""), 0);

    [Fact]
    public void WhoeverIsTooLateToGatherATeamCanJoinTheOneThatHasRoom()
    {
        Prepare();
        Popup.Spawn(Popup.Prototype<EventMainPopup>());
        var main = WaitFor<EventMainPopup>();
        main._currentStageButton.DoTap();
        var mate = ClanMember.FindAll(server!, player.cache.clans.id).First(member => member.IsAi);
        // The prompt is already open when the mate gathers his team, so the player's yes comes too
        // late.
        GatherFor(mate);
        Prompts.Answer(yes: true);
        var popup = WaitFor<EventAssembleTeamPopup>();
        // Only the mate is listed, as the player has yet to join with the button below.
        Assert.Equal([mate.Name], Names(popup));
        Assert.Null(EngineObject.FindObjectOfType<AlertPopup>());

        // The team sets out while the player still reads that he belongs to it.
        popup._buttonApply.DoTap();
        Prompts.Answer(yes: true);
        var welcome = WaitFor<AlertPopup>();
        // Changed while the welcome is still open. Closing it must then close the team window too,
        // without a second alert.
        server!.Db.Run("update clan_team set started = ?1", server.Now);
        welcome.Close();
        RunSeconds(3);
        Assert.True(popup == null);
        Assert.Null(EngineObject.FindObjectOfType<AlertPopup>());
    }
}
