/*
 * Builds the window of the team popup and its list rows, and supplies two sample scenes. Template
 * creates the fixed controls and stores them in the fields that the popup's logic fills later.
 * ShowTeam then calls AddMember for a participant and AddFreePlace for a gap up to the team's
 * capacity. The samples answer "getClanTeam" with a made-up reply, which has to meet the
 * conditions in Read.
 */
namespace Hexbanner;

public sealed partial class EventAssembleTeamPopup
{
    /// <summary>
    /// RowWidth is 680 - 90 = 590. Rows are laid out from their centre, so 24 - RowWidth / 2 = -271
    /// lies 24 units inside the left edge.
    /// </summary>
    private const float Width = 680, RowWidth = Width - 90, RowHeight = 70;
    private const int MaxNameLength = 22;

    [Template("Popups/EventAssembleTeamPopup")]
    private static EventAssembleTeamPopup Template() => Kit.Popup<EventAssembleTeamPopup>((it, at) =>
    {
        var window = Kit.Window(at, "EventAssembleTeamPopup.AssembleTeam", WindowStyle.Paper, width: Width);
        it._buttonClose = window.close;
        var head = Kit.Row(window.content, gap: 40);
        it._labelTeamCapacity = Kit.Text(head, "", TextLook.Paper, 23);
        var clock = Kit.Row(head, gap: 8);
        Kit.Icon(clock, "clock", 34);
        it._labelTime = Kit.Text(clock, "0:00", TextLook.PaperBold, 24);
        it.members = Kit.List(window.content, Width - 50, 4 * (RowHeight + 6) + 24, gap: 6);
        it.applyNode = Kit.Node(window.actions);
        it._buttonApply = Kit.Button(window.actions, "EventAssembleTeamPopup.JoinLabel", ButtonLook.Main);
    });

    private void AddMember(Transform entry, Participant one)
    {
        var row = Kit.Cell(entry, RowWidth, RowHeight);
        Kit.Inset(row, 0, 0, RowWidth, RowHeight);
        var isPlayer = one.id == player.userId;
        // The name is shortened before it is escaped, so the cut can't split an escape sequence.
        var name = Kit.Label(
            row, Utilities.ScaleStringWidth(one.name, MaxNameLength)!.EscapeMarkup(), 24 - RowWidth / 2, 12, TextLook.PaperBold, 23, TextAnchor.MiddleLeft);
        if (isPlayer)
            name.color = CommonUI.current.positiveColor;
        // The role's enum name completes the key, as in "Common.ClanteamLeader", so renaming a
        // Role member needs new message keys.
        Kit.Localized(row, "Common.Clanteam" + one.role, 24 - RowWidth / 2, -15, TextLook.PaperNote, 19, TextAnchor.MiddleLeft);
        Kit.Sprite(row, "sword_green_circle", 60, 0, 42, "Duels");
        Kit.Label(row, Tables.FormatAmount(one.army), 90, 0, TextLook.PaperBold, 23, TextAnchor.MiddleLeft);
        Explain(Kit.HintArea(row, 100, 0, 130, 50), () => new Hint(Localization.GetMessage("EventAssembleTeamPopup.Army")));
        if (!CanDismiss(one))
            return;
        var button = Kit.Button<QvSpriteButton>(Kit.Sprite(row, "round_blue", RowWidth / 2 - 40, 0, 62), out var face);
        Kit.Sprite(face, "icon_leave", 0, 0, 28);
        button.Tap = _ => AskToLeave(one.id);
        // A leader can't dismiss himself, so a button on the player's own row means leaving and
        // one on another row means excluding.
        Explain(button, () => new Hint(Localization.GetMessage(isPlayer ? "EventAssembleTeamPopup.Leave" : "EventAssembleTeamPopup.Exclude")));
    }

    private static void AddFreePlace(Transform entry)
    {
        var row = Kit.Cell(entry, RowWidth, RowHeight);
        Kit.Inset(row, 0, 0, RowWidth, RowHeight);
        Kit.Localized(row, "EventAssembleTeamPopup.FreeLabel", 0, 0, TextLook.PaperNote, 22);
    }

    [Example("clan-team")]
    private static void Show() => Show(Role.Leader, "[AI] Rowan Ashby", "Berit of the Seven Cold Hills");

    /// <summary>A team that consists only of its leader.</summary>
    [Example("clan-team-new")]
    private static void ShowNew() => Show(Role.NonTeam);

    private static void Show(Role role, params string[] others)
    {
        ClanSamples.Begin(ClanRole.Member, ClanPermissions.Gameplay);
        var popup = Spawn(Prototype<EventAssembleTeamPopup>());
        popup.eventId = 1;
        popup.teamCapacity = 4;
        // The columns follow the order that Read expects: id, name, army, role. When the player
        // isn't the leader, the leader gets the id 77.
        var team = new JArray { new JArray { role == Role.Leader ? player.userId : 77, "Aldo", 2310, (int)Role.Leader } };
        // team.Count grows with each row: the first name gets the id 101 and the army 1330, the
        // second 102 and 1460.
        foreach (var name in others)
            team.Add(new JArray { 100 + team.Count, name, 1200 + 130 * team.Count, (int)Role.Team });
        SampleReplies.Give(popup, "getClanTeam", new JObject
        {
            ["data"] = new JObject
            {
                ["secondsLeft"] = 412,
                ["leaveTimer"] = 0,
                ["minLevel"] = 15,
                ["minAmount"] = 2,
                ["playerRole"] = (int)role,
                ["team"] = team,
            },
        });
    }
}
