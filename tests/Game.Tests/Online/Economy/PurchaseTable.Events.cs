/*
 * Brings the player and the server's database into a state in which one particular thing can be
 * bought, and describes the purchase by its screen, its button and a counter. A preparing method
 * runs once, but the functions it returns run again whenever a test reopens the screen, presses or
 * counts, so they look up the current state each time. Clan purchases start from FoundClan,
 * because requests, raids, chests and teams need a clan and a second member. The counters read the
 * player, the server's state or the confirmed orders, whichever shows the purchase.
 */
using Hexbanner.Server;

namespace Hexbanner.Tests;

// Purchases in the battle pass, contests, events, clans and on the islands.
public abstract partial class PurchaseTable
{
    // Battle pass

    [Sells(23)]
    private Purchase PassReward()
    {
        player.tasks.AddStars(8);
        return Buy(OpenPass, pass => FindButton(pass, "Take it"), () => CountOrders(23));
    }

    [Sells(24)]
    private Purchase PassPoints()
    {
        player.tasks.AddStars(100);
        // The points are sold in a second popup, so each opening goes through the pass again.
        return Buy(() => Next<BattlepassPopup, BattlepassExtraPointsPopup>(OpenPass(), pass => pass.pointsButton),
            shop => shop._availableSlots.gameObject.GetComponentInChildren<PriceButton>(), () => CountOrders(24));
    }

    [Sells(26)]
    private Purchase PremiumPass()
    {
        player.tasks.AddStars(8);
        // Clicking a reward that is still locked opens the premium offer, so its label serves to
        // find the way there.
        var lockedReward = Localization.GetMessage("ComplexBundleOfferPopupSlot.Open");
        return Buy(
            () => Next<BattlepassPopup, BattlepassPremiumDiamondsPopup>(OpenPass(), pass => FindButton(pass, lockedReward)),
            popup => popup._buyButton, () => PassState.Current(call).IsPremium ? 1 : 0);
    }

    private static BattlepassPopup OpenPass()
    {
        var pass = Spawn<BattlepassPopup>();
        // Almost 28 hours, set on each new popup, so that the pass doesn't run out during a test.
        pass.secondsLeft = 100_000;
        return pass;
    }

    /// <summary>
    /// Disabled buttons are passed over; null means that nothing with this text can be pressed now.
    /// </summary>
    private static QvButtonBase? FindButton(Popup popup, string text) =>
        popup.GetComponentsInChildren<TextButton>().Find(button => button.text == text && button.IsEnabled);

    // Contests

    [Sells(18)]
    private Purchase SeasonReward()
    {
        // The season and the player's result in it must both exist before the popup asks for a
        // reward.
        server!.Db.Run("insert into season values (1)");
        server!.Db.Run("insert into season_result (account, season, rating, duels) values (?1, 1, 1200, 1000)", player.userId);
        return Buy<PvpSeasonRewardPopup>(popup => popup._button, () => CountOrders(18));
    }

    /// <summary>
    /// Protected and not private, like the other rows that PurchaseClickTests names with nameof.
    /// </summary>
    [Sells(20)]
    protected Purchase HuntHero() => Buy<OnlineHuntPopup>(hunt => hunt._buttonChangeHero, () => CountOrders(20));

    [Sells(21)]
    private Purchase HuntChest()
    {
        // The points go to the week that is current on the server, the same one whose claimed
        // chests are counted.
        Standings.Add(call, Standings.Hunt, HuntState.Current(call).Week.Id, 20);
        return Buy<OnlineHuntPopup>(hunt => hunt.stage.rewardButton, () => HuntState.Current(call).Claimed);
    }

    // Main event

    [Sells(14)]
    private Purchase OtherEventChest()
    {
        WinEventStage();
        return Buy(OpenEventChest, chest => chest._buttonDiamonds, () => EventState.Current(call).AttemptCount);
    }

    /// <summary>
    /// Shares the popup with OtherEventChest, but this button leads to the next stage, while the
    /// one for diamonds adds an attempt to the same stage.
    /// </summary>
    [Sells(15)]
    private Purchase EventChest()
    {
        WinEventStage();
        return Buy(OpenEventChest, chest => chest.button, () => EventState.Current(call).StageNumber);
    }

    private void WinEventStage()
    {
        // The clock moves before the points are added, because they belong to the event state that
        // is current at that moment.
        while (EventChests.PrizeOf(EventState.Current(call)) == RewardType.Common)
            Clock.Skip(TimeSpan.FromDays(1));
        EventState.Current(call).Add(1000);
    }

    private EventMainRewardPopup? OpenEventChest()
    {
        // Null is passed on as a screen that can't be opened, for instance while the reward button
        // is disabled.
        var chest = Next<EventMainPopup, EventMainRewardPopup>(Spawn<EventMainPopup>(), main => main._currentRewardButton);
        if (chest is null)
            return null;
        // The slots are copied to a list first, so that clicks that change them can't disturb the
        // loop.
        foreach (var slot in chest.slots.gameObject.GetComponentsInChildren<QvSpriteButton>().ToList())
            Click(slot);
        // The buttons fade in only after the slots were clicked, and a test presses one as soon as
        // it gets the popup.
        Assert.True(HeadlessHost.RunUntil(() => chest.buttonOpacity.opacity == 1));
        return chest;
    }

    // Clan

    private ClanMember FoundClan()
    {
        Finish(Remote.CreateClan("Night Larks"));
        player.chestClan.CreateClan();
        Clock.Skip(TimeSpan.FromHours(2));
        // Fetched after the clock has moved, so that the cache has the clan's id, which the next
        // line and many callers use. First throws if the clan has no AI member.
        Finish(Remote.GetClan(0, 0));
        return ClanMember.FindAll(server!, player.cache.clans.id).First(member => member.IsAi);
    }

    /// <summary>A request that doesn't need more than one piece.</summary>
    private ClanRequest Ask(ClanMember member, ClanMessageKind kind, string thing)
    {
        Server.ClanRequests.Post(server!, member, kind, thing, 1, Clock.utcNow);
        // Takes the last request of this member, which is the one just posted.
        return ClanRequest.FindOf(server!, member.Account)[^1];
    }

    /// <summary>
    /// Giving lowers the stock, so the counter is negated: from 100 to 99 pieces it goes from -100
    /// to -99, a rise of one.
    /// </summary>
    private Purchase Give(ClanMessageKind kind, string thing, Func<long> stock)
    {
        var request = Ask(FoundClan(), kind, thing);
        return Buy<ClansPopupChat>(chat => FindRequest(chat, request), () => -stock());
    }

    private Purchase Take(ClanMessageKind kind, string thing, Func<long> stock)
    {
        var mate = FoundClan();
        var request = Ask(ClanMember.Find(server!, player.userId)!, kind, thing);
        // A clan mate fills the player's own request on the server beforehand, so the button in
        // the chat collects the piece and the stock itself rises by one.
        ClanGiving.Give(server!, request, mate.Account, 1, Clock.utcNow);
        return Buy<ClansPopupChat>(chat => FindRequest(chat, request), stock);
    }

    /// <summary>
    /// Matches by id, because the chat can show other requests too. Null while the message is
    /// missing or not visible.
    /// </summary>
    private static QvButtonBase? FindRequest(ClansPopupChat chat, ClanRequest request) =>
        chat.GetComponentsInChildren<ClansPopupChatMessageRequest>().Find(message => message.id == request.Id && message.isVisible)?.giveButton;

    [Sells(1)]
    private Purchase ResourceGift() => Give(ClanMessageKind.ResourceRequest, "iron", () => player.GetItemResource("iron"));

    [Sells(2)]
    private Purchase ResourceFromClan() => Take(ClanMessageKind.ResourceRequest, "iron", () => player.GetItemResource("iron"));

    [Sells(12)]
    private Purchase CreatureGift()
    {
        // With ten more, some Archers remain after the gift and the counter still finds the unit.
        player.AddUnits(CreatureMetadata.Find("Archer"), 10);
        return Give(ClanMessageKind.CreatureRequest, "Archer", () => player.GetAvaliableUnit("Archer")!.amount);
    }

    [Sells(13)]
    private Purchase CreatureFromClan() => Take(ClanMessageKind.CreatureRequest, "Archer", () => player.GetAvaliableUnit("Archer")!.amount);

    /// <summary>
    /// The same click reserves one other order first, so an injected failure waits until that one
    /// was answered.
    /// </summary>
    [Sells(19, OrdersBefore = 1)]
    protected Purchase RightToGiveMore()
    {
        var purchase = ResourceGift();
        // Records 16 pieces as already given by the player, so that the gift prepared above needs
        // the additional right.
        server!.Db.Run("insert into clan_donation (request, account, is_creature, amount, made) values (0, ?1, 0, 16, ?2)",
            player.userId, Clock.utcNow);
        return purchase;
    }

    [Sells(10)]
    private Purchase ClanChest()
    {
        FoundClan();
        // The chest belongs to the event before the current one, so the points are added there.
        var last = ClanEvents.Current(server!, shift: -1);
        ClanEvents.Add(server!, player.cache.clans.id, last, player.userId, 1000, 1000, Clock.utcNow);
        // The player has only just joined; this makes him a member since that earlier event.
        server!.Db.Run("update clan_member set first_event = ?1", last.Id);
        // The number of the last collected chest stays even if the server refuses the next one.
        player.chestClan.CollectChest(last.Id - 1);
        player.chestClan.CreateClan();
        return Buy(
            () => Next<ClansPopupClan, ClansPopupChest>(Spawn<ClansPopupClan>(), clan => clan.applyButton),
            chest => chest.applyButton, () => CountOrders(10));
    }

    [Sells(11)]
    protected Purchase EndOfRaidTime()
    {
        FoundClan();
        Raids.StartCooldown(call, RaidCooldown.Host);
        return Buy(() =>
        {
            var bosses = Spawn<BossSelectionPopup>();
            // Filled from the server at each opening, so a reopened screen shows whether the
            // cooldown is still running.
            bosses.Refresh(Raids.Describe(call).Object("bossSelectionConfig")!);
            return bosses;
        }, bosses => bosses.easyButton, () => Raids.IsFree(call, RaidCooldown.Host) ? 1 : 0);
    }

    [Sells(25)]
    private Purchase PatrolTeam()
    {
        // Stops at one day of a cycle of seven periods: ids 6, 13 and 20 give 5, as (13 - 1) % 7 =
        // 5. The clan is founded afterwards, so these days don't pass for it.
        while ((EventState.CurrentPeriod(server!).Id - 1) % 7 != 5)
            Clock.Skip(TimeSpan.FromDays(1));
        // Only the clan's first team is free.
        ClanTeams.Gather(call.For(Account.Find(server!, FoundClan().Account)!), 0);
        server!.Db.Run("update clan_team set started = begun");
        // Counts the teams of all clans, including the one gathered above; only the rise matters.
        return Buy<EventMainPopup>(main => main._currentStageButton, () => server!.Db.Number("select count(*) from clan_team"));
    }

    /// <summary>
    /// The name is entered at each opening, because every popup spawned is a new one. A clan id of
    /// 0 means no clan.
    /// </summary>
    [Sells(Local)]
    private Purchase NewClan() => Buy(() =>
    {
        var popup = Spawn<ClansPopupCreate>();
        popup.nameClan.text = "Night Larks";
        return popup;
    }, popup => popup.createButton, () => player.cache.clans.id == 0 ? 0 : 1);

    [Sells(27)]
    private Purchase ClanAdvertisement()
    {
        FoundClan();
        return Buy<ClansPopupAd>(
            popup => popup.diamondsButton, () => Clan.Find(server!, player.cache.clans.id)!.IsAdvertised(Clock.utcNow) ? 1 : 0);
    }

    // Islands

    [Sells(28, IsOnlyForNow = true)]
    private Purchase IslandBattle() =>
        Buy(() => Next<AdditionalContentPopup, BattleStartPopup>(OpenIsland(), FindIslandNode), start => start.startButton,
            () => Scenes.current.StartsWith("arena", StringComparison.Ordinal) ? 1 : 0);

    [Sells(29)]
    protected Purchase EndOfIslandTime()
    {
        // The counter turns to 1 when the wait is over, whether it was paid for or the clock has
        // passed it.
        Islands.StartTimer(call, (int)AdditionalContentType.Volcano0);
        return Buy(OpenIsland, FindIslandNode, () => Islands.SecondsToBattle(call, (int)AdditionalContentType.Volcano0) > 0 ? 0 : 1);
    }

    private static AdditionalContentPopup OpenIsland() => Popup.Spawn(AdditionalContentPopup.Of(AdditionalContentType.Volcano0));

    /// <summary>
    /// Takes the first node that can be clicked; null if all are disabled.
    /// </summary>
    private static QvButtonBase? FindIslandNode(AdditionalContentPopup island) =>
        island._nodes.gameObject.GetComponentsInChildren<CustomIslandEvent>().Find(node => node._button.IsEnabled)?._button;
}
