/*
 * Builds the popup's controls and provides example screens for its main states. The template
 * creates everything empty and assigns the fields; texts, taps and visibility come later, when a
 * reply is shown. Whatever has to vanish on its own sits in a node whose opacity can be set apart
 * from its neighbours. The examples go through one Show method, which opens a sample game and
 * gives the popup a reply in the shape of the server's, so they run the same reading and checks as
 * real data.
 */
namespace Hexbanner;

public sealed partial class EventMainPopup
{
    private const float LandscapeWidth = 430, LandscapeHeight = 400, TextWidth = 450;

    [Template("Popups/EventMainPopup")]
    private static EventMainPopup Template() => Kit.Popup<EventMainPopup>((it, at) =>
    {
        it.window = Kit.Window(at, "", WindowStyle.Paper, width: 970);
        var halves = Kit.Row(it.window.content, gap: 22);
        var view = Kit.Cell(halves, LandscapeWidth, LandscapeHeight);
        it.landscape = Kit.Landscape(view, LandscapeWidth, LandscapeHeight);
        // The offset is 30 - 400 / 2 = -170, tied to the landscape's height so that the plate
        // moves along when that constant changes.
        var plate = Kit.Group(view, "time", 0, 30 - LandscapeHeight / 2);
        Kit.Stretched(plate, "plate_count", 0, 0, 190, 44);
        it.timer = Kit.Countdown(plate, TextLook.Button, explanation: "Countdown.Event");
        var side = Kit.Column(halves, gap: 12);
        // The stage is added before the reward row, which puts it above the prize in the column.
        AddStage(it, side);
        var reward = Kit.Row(side, gap: 16);
        // The tile has a row of its own inside the reward row, so hiding it leaves the reward text
        // visible.
        it.prizeNode = Kit.Node(Kit.Row(reward));
        it.superPrize = Kit.Tile(it.prizeNode.transform, 88);
        // The text is 450 - 110 = 340 wide, which leaves room for the tile of 88 and the gap of
        // 16.
        it.rewardText = Kit.Text(reward, "", TextLook.PaperBold, 21, wrapWidth: TextWidth - 110);
        it.helpNode = Kit.Node(Kit.Row(it.window.actions));
        it.helpButton = Kit.Button(it.helpNode.transform, "EventMainPopup.Ladder", ButtonLook.Plain);
        // This button has no node, unlike its neighbours, because it is only ever disabled and not
        // hidden.
        it._currentStageButton = Kit.Button(it.window.actions, "", ButtonLook.Info);
        it.rewardNode = Kit.Node(Kit.Row(it.window.actions));
        it._currentRewardButton = Kit.Button(it.rewardNode.transform, "", ButtonLook.Main);
    });

    private static void AddStage(EventMainPopup it, Transform side)
    {
        it.stageStatus = Kit.Text(side, "", TextLook.PaperTitle, 28);
        it.stageDescription = Kit.Text(side, "", TextLook.Paper, 23, wrapWidth: TextWidth);
        it.wanted = Kit.Row(side, gap: 12);
        it.progressNode = Kit.Node(Kit.Row(side));
        it.stageProgress = Kit.Progress(it.progressNode.transform, "green", 380);
        it.restNode = Kit.Node(Kit.Row(side, gap: 10));
        Kit.Text(it.restNode.transform, "EventMainPopup.NextBattle", TextLook.PaperNote, 21);
        it.restTimer = Kit.Countdown(it.restNode.transform, TextLook.PaperBold, 21);
        // EachFrame compares the wanted state with this opacity, so starting at 0 means that the
        // countdown is attached when a rest begins.
        it.restNode.startOpacity = 0;
    }

    [Example("event-main")]
    private static void ShowHunt() => Show(0, """{"task": 0, "currentStageReference": 0, "num": 5, "amount": 3, "creature": ["Bandit", "ArcherVagabond", "Wulf", "Peon"]}""",
        """{"type": 2, "amount": 100, "diamondChance": 10}""");

    [Example("event-main-duels")]
    private static void ShowDuels() => Show(
        2, """{"task": 2, "currentStageReference": 3, "num": 2, "amount": 1, "faction": 1, "factionCount": 2}""", """{"type": 0}""");

    [Example("event-main-duels-any")]
    private static void ShowAnyDuels() => Show(
        2, """{"task": 2, "currentStageReference": 3, "num": 2, "amount": 1, "faction": 0, "factionCount": 1}""", """{"type": 0}""");

    /// <summary>
    /// The same kind of hunt as in ShowHunt, but with the amount at its goal, 5 of 5.
    /// </summary>
    [Example("event-main-chest")]
    private static void ShowChest() => Show(0, """{"task": 0, "currentStageReference": 0, "num": 5, "amount": 5, "creature": ["Bandit", "Wulf"]}""",
        """{"type": 2, "amount": 100, "diamondChance": 10}""");

    [Example("event-main-points")]
    private static void ShowPoints()
    {
        Show(1, """{"task": 4, "currentStageReference": 5, "num": 90, "amount": 90, "faction": 1}""",
            """{"type": 1, "creature": "ThiefKing", "creatureChance": 8}""", EventType.OnlinePoints);
        // Set after Show, which opens the sample game. Together with task 4, the points duel, it
        // makes EachFrame bring up the resting time.
        player.teamFightBattleTimer = 200;
    }

    /// <summary>
    /// A rewarded stage with free sparring: the bar is hidden, the stage button stays usable and
    /// the gold factor of 2 adds the bonus line.
    /// </summary>
    [Example("event-main-team")]
    private static void ShowTeam() => Show(3, """
        {
            "task": 3, "currentStageReference": 4, "num": 1350, "amount": 1420, "isRewarded": true, "freeSparring": true, "freeGoldFactor": 2,
            "factions": 1, "totalFactions": 3, "usedFactions": [1], "nextReset": 9000
        }
        """, """{"type": 2, "amount": 100, "diamondChance": 10}""", EventType.EventTeamFight);

    [Example("event-main-patrol")]
    private static void ShowPatrol() => ShowPatrol(ClanteamStatus.CanStart);

    [Example("event-main-patrol-started")]
    private static void ShowStartedPatrol() => ShowPatrol(ClanteamStatus.Started);

    /// <summary>
    /// The overloads differ by argument: the one that takes the event's data fills the window,
    /// while this one and the one without arguments only make examples.
    /// </summary>
    private static void ShowPatrol(ClanteamStatus status)
    {
        var stage = (JObject)JValue.FromJson("""
            {"task": 5, "currentStageReference": 6, "num": 450, "amount": 260, "eventId": 12, "clanteamLimit": 4, "clanteamTeams": 0, "totalStages": 1}
            """)!;
        // The status goes in as its number, as in a server reply: 1 for CanStart, 4 for Started.
        stage["clanteamStatus"] = (int)status;
        Show(5, stage.ToJson(), """{"type": 1, "creature": "DragonEmerald", "creatureChance": 8}""", EventType.Patrol);
    }

    private static void Show(int image, string stage, string reward, EventType type = EventType.EventBasic)
    {
        ExampleGround.Show();
        // Level 20 is above the minLevel of 8 in the reply; a lower one would make Read close the
        // popup.
        SampleGame.Open(player, level: 20);
        var data = new JObject
        {
            ["base"] = new JObject { ["type"] = (int)type, ["secondsLeft"] = 200_000 },
            ["event"] = new JObject { ["caption"] = image + 1, ["image"] = image, ["minLevel"] = 8 },
            ["stage"] = new JObject { ["currentStage"] = 1, ["totalStages"] = 4, ["myAmount"] = 1 }.AppendExtra((JObject)JValue.FromJson(stage)!),
            ["reward"] = JValue.FromJson(reward),
        };
        // The popup must exist before the reply, which is given to it by the name of the request.
        SampleReplies.Give(Spawn(Prototype<EventMainPopup>()), "getMainEvent", new JObject { ["data"] = data });
    }
}
