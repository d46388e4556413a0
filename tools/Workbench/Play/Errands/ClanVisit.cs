namespace Hexbanner.Workbench;

/// <summary>Joins a clan. There he gives, asks, opens chests and fights at the side of others.</summary>
internal sealed class ClanVisit : Errand
{
    private readonly HashSet<string> done = [];

    public override int minLevel => 7;
    public override int timesADay => 4;

    protected override Component FindDoor(CityScreen city)
    {
        done.Clear();
        return city.clansButton;
    }

    protected override Component? Choose(Popup popup) => popup switch
    {
        ClansPopupClans clans => clans.rows.FirstOrDefault(row => row.node.opacity > 0 && done.Add(row.nameLabel.text ?? ""))?.button,
        ClansPopupClan clan => FirstOpen(clan.joinButton, clan.openNode.opacity > 0 ? clan.applyButton : null) ?? Turn(clan, clan.tabs),
        ClansPopupChest chest => FirstOpen(chest.applyButton),
        ClansPopupChat chat => ChooseInChat(chat),
        ClansAskCreaturesPopup ask => Once("creature", FirstOpen(ask._items.Select(item => item.tile.button))),
        ClansAskResourcesPopup ask => Once("resource", FirstOpen(ask.GetComponentsInChildren<ClansAskResourcesItem>()
            .OrderBy(_ => GlobalRandom.Range(0, 100)).Select(item => item.tile.button))),
        ClanDuelModePopup mode => FirstOpen(mode._buttonBattleDefault),
        BossSelectionPopup bosses => Once("boss", FirstOpen(bosses.hardButton, bosses.midButton, bosses.easyButton)),
        DuelStartPopup start => Once("start", start.startButton),
        _ => null,
    };

    private Component? ChooseInChat(ClansPopupChat chat)
    {
        var message = chat.GetComponentsInChildren<ClansPopupChatMessageRequest>().Find(request => FirstOpen(request.giveButton) != null
            && done.Add($"{request.descriptionText.text} {request.amountGive.text}"));
        if (message != null)
            return message.giveButton;
        return Once("ask", chat.resourcesButton) ?? Once("raid", chat.raidbossButton) ?? Once("duel", chat.duelsButton);
    }

    /// <summary>From the clan to its chat.</summary>
    private Component? Turn(Popup clan, ClanTabs tabs) =>
        tabs.node.opacity > 0 && tabs.membersNode.opacity > 0 && done.Add("chat") ? tabs.members.tabs[(int)ClanPage.Chat].button : null;

    private Component? Once(string deed, Component? button) => button != null && done.Add(deed) ? button : null;
}
