/*
 * Builds the widgets of both patrol popups and the rows of their lists. Each Template method fills
 * the public fields that the other half of its class uses from OnConfigure on, so a field left out
 * here would be missing there. PatrolRow.Add draws a row for either list, and its optional
 * arguments decide which parts appear. The Show methods open the popups with sample replies in the
 * layout that their Load methods expect.
 */
namespace Hexbanner;

/// <summary>A row in the lists of patrol teams and of team members.</summary>
internal static class PatrolRow
{
    public const float Width = 730;
    private const float Height = 50;

    /// <param name="note">The member's role, or the time since the team has set out.</param>
    /// <param name="battles">Battles that the member has fought, of how many; "" on the ladder.</param>
    /// <param name="members">A line for each member of a team, which its info button shows; null for a single member.</param>
    public static void Add(
        Transform entry, int place, string name, int points, string note, string battles, bool isOwn, bool isGone, string? members = null)
    {
        var row = Kit.Cell(entry, Width, Height);
        // The player's own colour wins over that of a member who has left. Null keeps the colour
        // of the text look.
        var colour = isOwn ? "#1b8200" : isGone ? "#917c6f" : null;
        // Callers give x from the row's left edge, and subtracting half the width makes it
        // relative to the centre: 44 becomes 44 - 365 = -321. The text may be wrapped in a colour
        // tag, so it is treated as markup and names must be escaped first.
        void Write(string text, float x, TextLook look, float room, TextAnchor anchor = TextAnchor.MiddleLeft) =>
            FitText.Add(Kit.Label(row, colour is null ? text : $"<color={colour}>{text}</color>", x - Width / 2, 0, look, 23, anchor), room);
        Write($"{place}.", 44, TextLook.PaperBold, 40, TextAnchor.MiddleRight);
        Write(name.EscapeMarkup(), 56, TextLook.PaperBold, 270);
        Write(note, 340, TextLook.Paper, 140);
        if (battles != "")
        {
            Kit.Icon(row, "icon_battle", 30).At(510 - Width / 2, 0);
            Write(battles, 530, TextLook.PaperBold, 50);
        }
        Kit.Icon(row, "star_full", 32).At(600 - Width / 2, 0);
        // The info button is centred at 700 from the left edge. Points start at 622, so a room of
        // 50 ends at 672 and leaves space for it, while 76 would reach 698.
        Write(Tables.FormatAmount(points), 622, TextLook.PaperBold, members is null ? 76 : 50);
        // Only null leaves the button out; an empty text would still get one.
        if (members is not null)
            Kit.PictureButton(row, "button_hint", Width / 2 - 30, 0).ExplainAndTell(() => new Hint(name.EscapeMarkup(), members));
    }
}

public sealed partial class EventPatrolTeamPopup
{
    [Template("Popups/EventPatrolTeamPopup")]
    private static EventPatrolTeamPopup Template() => Kit.Popup<EventPatrolTeamPopup>((it, at) =>
    {
        var window = Kit.Window(at, "EventPatrolTeamPopup.ShortDesc", WindowStyle.Paper, width: 830);
        it._buttonClose = window.close;
        it.factionsLabel = Kit.Text(window.content, "", TextLook.PaperTitle, 26);
        it.members = Kit.List(window.content, PatrolRow.Width + 40, 260);
        // The caption and the countdown share this node, so EachFrame shows or hides both through
        // one opacity.
        it.restNode = Kit.Node(Kit.Row(window.content, gap: 10));
        Kit.Text(it.restNode.transform, "EventMainPopup.NextBattle", TextLook.PaperNote, 21);
        it.restTimer = Kit.Countdown(it.restNode.transform, TextLook.PaperBold, 21);
        // Must start hidden, because EachFrame starts the countdown only when the rest time and
        // the opacity disagree.
        it.restNode.startOpacity = 0;
        it._buttonHelp = Kit.Button(window.actions, "EventMainPopup.HowItWorks", ButtonLook.Plain);
        it._buttonTop = Kit.Button(window.actions, "EventMainPopup.Ladder", ButtonLook.Info);
        it._buttonApply = Kit.Button(window.actions, "EventMainPopup.GoPvpTask", ButtonLook.Main, "icon_battle");
    });

    [Example("event-patrol-team")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        var popup = Spawn(Prototype<EventPatrolTeamPopup>());
        popup.patrol = new(12, 4, 120, 30);
        // One used faction of 3 keeps the battle button enabled, and Bram's last column of 1 shows
        // the look of a member who has left.
        SampleReplies.Give(popup, "getPatrolTeam", (JObject)JValue.FromJson("""
            {"data": {"factions": 1, "totalFactions": 3, "usedFactions": [1], "team": [
                [0, "Ilda", 2, 1, 45, 0], [7, "[AI] Grumbling Odo", 1, 2, 92, 0], [8, "[AI] Nimble Tess", 1, 3, 121, 0],
                [9, "[AI] Two-Hat Bram", 1, 0, 0, 1]]}}
            """)!);
    }
}

public sealed partial class EventPatrolTopPopup
{
    [Template("Popups/EventPatrolTopPopup")]
    private static EventPatrolTopPopup Template() => Kit.Popup<EventPatrolTopPopup>((it, at) =>
    {
        var window = Kit.Window(at, "EventPatrolTopPopup.Title", WindowStyle.Paper, width: 830);
        it._buttonClose = window.close;
        it.teams = Kit.List(window.content, PatrolRow.Width + 40, 420);
        it._buttonHelp = Kit.Button(window.actions, "EventMainPopup.HowItWorks", ButtonLook.Plain);
        it._buttonTeam = Kit.Button(window.actions, "EventPatrolTopPopup.OwnTeam", ButtonLook.Main);
    });

    [Example("event-patrol-ladder")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        var popup = Spawn(Prototype<EventPatrolTopPopup>());
        popup.patrol = new(12, 4, 120, 30);
        var top = new JArray();
        // Runs from Captain B with 855 points down to Captain S with 90, so the rows are already
        // in ladder order. The time is made a string because Read parses it from text.
        for (var place = 1; place <= 18; place++)
            top.Add(new JArray
            {
                "[AI] Captain " + (char)('A' + place), 900 - 45 * place, (90_000 - 3000 * place).ToString(),
                new JArray { new JArray { "[AI] Odo", 100 }, new JArray { "[AI] Tess", 80 } },
            });
        SampleReplies.Give(popup, "getPatrolTop", new JObject { ["data"] = new JObject { ["hasTeam"] = true, ["top"] = top } });
    }
}
