namespace Hexbanner.Workbench;

/// <summary>
/// Joins a clan, gives and requests resources, opens its chests and fights with its members. Later the player leaves it and
/// founds another one.
/// </summary>
internal sealed class ClanVisit : Errand
{
    private const int LevelOfFounders = 50;
    private const int GoldOfFounders = 10_000;

    private readonly SquadPlan plan = new(page: 3);
    private readonly HashSet<string> done = [];

    /// <summary>Every other visit stays on the clan page; the rest go to the chat.</summary>
    private bool looksAround;

    private bool hasFounded, hasSkippedCooldown;

    /// <summary>The points that the cheapest creature costs. He asks for one only once, to cover that operation.</summary>
    private int pointsForCreature;

    public override int minLevel => 7;
    public override int timesADay => 3;
    public override int reservedGold => !hasFounded && player.level >= LevelOfFounders ? GoldOfFounders : 0;

    private bool wantsToFound => reservedGold > 0 && player.gold >= reservedGold;

    protected override Component FindDoor(CityScreen city)
    {
        done.Clear();
        plan.Forget();
        looksAround = !looksAround;
        return city.clansButton;
    }

    protected override Component? Choose(Popup popup) => popup switch
    {
        ClansPopupClans clans when wantsToFound => clans.createButton,
        ClansPopupClans clans => clans.rows.FirstOrDefault(row => row.node.opacity > 0 && done.Add(row.nameLabel.text ?? ""))?.button,
        ClansPopupCreate create => Write(create.nameClan, "Lantern Bearers") ?? Found(create),
        ClansPopupClan clan => FirstOpen(clan.joinButton, clan.openNode.opacity > 0 ? clan.applyButton : null)
            ?? (wantsToFound ? FirstOpen(clan.rows.FirstOrDefault(row => row.leaveSign.opacity > 0)?.settingsButton, clan.pager.next) : null)
            ?? Once("rules", hasFounded ? clan.infoButton : null)
            ?? Turn(clan.tabs),
        ClansPopupChest chest => FirstOpen(chest.applyButton),
        ClansPopupChat chat => ChooseInChat(chat),
        ClansAskCreaturesPopup ask => Once("creature", AskForCreature(ask)),
        ClansAskResourcesPopup ask => Once("resource", FirstOpen(ask.GetComponentsInChildren<ClansAskResourcesItem>()
            .OrderBy(item => !IsWayToCreatures(ask, item))
            .ThenBy(_ => GlobalRandom.Range(0, 100)).Select(item => item.tile.button))),
        ClanDuelModePopup mode => FirstOpen(Clock.utcNow.Day % 4 == 0 ? mode._buttonBattleCustom : mode._buttonBattleDefault),
        BossSelectionPopup bosses => Once("boss", FirstOpen(bosses.hardButton, bosses.midButton, bosses.easyButton)),
        RaidbossBattleStartPopup raid => plan.Prepare(raid.squad, "raid", _ => true, SquadPlan.IsTeam)
            ?? (plan.hasSquad ? Once("start", raid.startButton) : null),
        PromptPopup question when EngineObject.FindObjectOfType<RaidbossBattleStartPopup>() != null => AnswerToCooldown(question),
        ArmySelectPopup editor => plan.Edit(editor),
        DuelStartPopup { squad.page: > 0 } start => start.squad.leftArrow,
        DuelStartPopup start => Once("start", start.startButton),
        _ => null,
    };

    private bool IsWayToCreatures(ClansAskResourcesPopup ask, ClansAskResourcesItem item) =>
        item._rating.opacity == 0 && item.stock.text == Localization.GetMessage("ClansAskResourcesItem.Creatures")
        && ReadAmount(ask._donation.text) >= pointsForCreature;

    /// <summary>Reads a number that is shown with separated thousands. A text without a number counts as unaffordable.</summary>
    private static int ReadAmount(string? text) =>
        int.TryParse(string.Concat((text ?? "").Where(char.IsAsciiDigit)), out var amount) ? amount : int.MaxValue;

    /// <summary>The cheapest creature, if he has enough points.</summary>
    private QvButtonBase? AskForCreature(ClansAskCreaturesPopup ask)
    {
        var (cheapest, price) = ask._items.Select(item => (Item: item, Price: ReadAmount(item.price.text)))
            .MinBy(entry => entry.Price);
        var isAffordable = price <= ReadAmount(ask._donation.text);
        pointsForCreature = isAffordable ? int.MaxValue : price;
        return isAffordable ? cheapest.tile.button : null;
    }

    /// <summary>Pays diamonds to skip the cooldown of a raid only once, to cover that operation.</summary>
    private QvButtonBase AnswerToCooldown(PromptPopup question)
    {
        var answer = hasSkippedCooldown ? question.noButton : question.yesButton;
        hasSkippedCooldown = true;
        return answer;
    }

    private Component? Found(ClansPopupCreate create)
    {
        hasFounded = true;
        return FirstOpen(create.createButton);
    }

    private Component? ChooseInChat(ClansPopupChat chat)
    {
        // The city's button opens the chat if there is news. He leaves his clan on its own page.
        if (wantsToFound && FirstOpen(chat.tabs.members.tabs[(int)ClanPage.Clan].button) is { } page)
            return page;
        if (chat.inputArea.opacity > 0)
            return Write(chat.input, "Good evening!") ?? FirstOpen(chat.chatButton);
        var message = chat.GetComponentsInChildren<ClansPopupChatMessageRequest>().Find(request => FirstOpen(request.giveButton) != null
            && done.Add($"{request.descriptionText.text} {request.timeLeft.text}"));
        if (message != null)
            return message.giveButton;
        return Once("write", looksAround ? chat.writeButton : null)
            ?? Once("ask", chat.resourcesButton) ?? Once("raid", chat.raidbossButton) ?? Once("duel", chat.duelsButton);
    }

    private Component? Turn(ClanTabs tabs) =>
        !looksAround && tabs.node.opacity > 0 && tabs.membersNode.opacity > 0 ? Once("chat", tabs.members.tabs[(int)ClanPage.Chat].button) : null;

    private Component? Once(string deed, Component? button) => button != null && done.Add(deed) ? button : null;
}
