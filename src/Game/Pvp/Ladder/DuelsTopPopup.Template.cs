/*
 * Lays out the ladder window, with ranking buttons on the left, rows on the right, and news and a
 * pager below. The template stores the widgets in the fields that OnConfigure and Load use, and
 * creates the ranking buttons in enum order because they are later found by index. The examples
 * pass a made-up reply through OnRequest, which fills the shared cache before the popup is
 * spawned.
 */
namespace Hexbanner;

public sealed partial class DuelsTopPopup
{
    /// <summary>
    /// Eight rows of 48 plus a margin of 10 above and below give a height of 404.
    /// </summary>
    private const float Height = SLOTS_ONE_PAGE * LadderRow.Height + 20, SideWidth = 206;

    /// <summary>
    /// Indexed by Ranking, so a new ranking needs an icon at the same position.
    /// </summary>
    private static readonly string[] signs = ["medal", "icon_leadership", "hunt", "league_6"];

    [Template("Popups/DuelsTopPopup")]
    private static DuelsTopPopup Template() => Kit.Popup<DuelsTopPopup>((it, at) =>
    {
        var (window, column) = PvpModeTabs.AddWindow(at, "DuelsTopPopup.Title", PvpMode.Ladder);
        it.exitButton = window.close;
        const float InnerWidth = SideWidth + LadderRow.Width + 34;
        var sheet = Kit.Cell(column, InnerWidth, Height);
        Kit.Sheet(sheet, 0, 0, InnerWidth, Height);
        // Positions count from the sheet's centre. With InnerWidth 206 + 690 + 34 = 930, the
        // buttons are centred at -352 and the list at 110, which leaves 10 at both edges and 14
        // between them.
        it.AddRankings(Kit.Group(sheet, "rankings", (SideWidth - InnerWidth) / 2 + 10));
        it.AddList(Kit.Group(sheet, "ranking", (InnerWidth - LadderRow.Width) / 2 - 10));
        var news = Kit.Row(window.content, gap: 8);
        it.textUnderTop = Kit.Text(news, "", TextLook.Paper, 22);
        it.arenaChampionName = Kit.Text(news, "", TextLook.PaperBold, 22);
        it.pager = Kit.Pager(window.content, SLOTS_ONE_PAGE);
    });

    private void AddRankings(Transform at)
    {
        const float Step = 64;
        const float Top = Height / 2 - 40;
        // Top is 162, so the buttons sit at 162, 98, 34 and -30, with the region button at -162. A
        // fifth ranking would fit at -94, but a sixth at -158 would cover the region button.
        rankingButtons = [.. Enum.GetValues<Ranking>().Select(ranking => AddRanking(at, ranking, Top - (int)ranking * Step))];
        // One step below Top is the row of Ranking.Army, whose value is 1. Reordering the enum
        // would put the hint on another button.
        armyHelpButton = Kit.PictureButton(at, "button_hint", SideWidth / 2 - 22, Top - Step, 44);
        (localLanguageButton, regionLabel) = AddSideButton(at, "icon_language", Kit.Common, 40 - Height / 2);
    }

    private static TextButton AddRanking(Transform at, Ranking ranking, float y)
    {
        var (button, label) = AddSideButton(at, signs[(int)ranking], ranking == Ranking.Hunt ? "Duels" : Kit.Common, y);
        label.text = Localization.GetMessage("DuelsTopPopup." + ranking);
        return button;
    }

    private static (TextButton Button, QvTextMesh Label) AddSideButton(Transform at, string icon, string bundle, float y)
    {
        var button = Kit.Button(at, "", 0, y, SideWidth, 54, ButtonLook.Plain);
        Kit.Sprite(button.transform, icon, 34 - SideWidth / 2, 3, 38, bundle);
        var label = Kit.Label(button.transform, "", 60 - SideWidth / 2, 3, TextLook.Button, 22, TextAnchor.MiddleLeft);
        FitText.Add(label, SideWidth - 72);
        return (button, label);
    }

    /// <summary>
    /// AddRanking puts these keys together at run time from the enum's names, so renaming a member
    /// also changes its text key.
    /// </summary>
    [TextKeys]
    private static IEnumerable<string> TextKeys() => Enum.GetNames<Ranking>().Select(ranking => "DuelsTopPopup." + ranking);

    private void AddList(Transform at)
    {
        var list = Kit.Group(at, "list");
        controller = Kit.Node(list);
        // Stays hidden until Load has filled the rows and fades them in.
        controller.startOpacity = 0;
        rows = [.. Enumerable.Range(0, SLOTS_ONE_PAGE).Select(i => LadderRow.Add(list, Height / 2 - 10 - (i + 0.5f) * LadderRow.Height))];
        waitingSprite = Kit.Spinner(at, 0, 0, 110);
    }

    [Example("ladder")]
    private static void Show() => Show(30);

    [Example("ladder-short")]
    private static void ShowShort() => Show(2);

    private static void Show(int players)
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        // The last argument is 3060 for 30 players and 3284 for two. As a rating among rows that
        // fall from 3400 in steps of 40, 3060 takes place 10, on the second page, and 3284 comes
        // last.
        SampleGame.Register(player, "Vesna Holt", 3300 - 40 * players / 5);
        JArray MakeRows(string value) => Enumerable.Range(0, players).Select(i => (JValue?)new JObject
        {
            ["id"] = i + 1,
            ["name"] = i % 4 == 2 ? "Jorun the Magnificently Bearded" : "[AI] Corvin Pike",
            [value] = 3400 - 40 * i,
            ["clanId"] = i % 3,
            ["clanName"] = i % 3 == 0 ? null : "Order of the Sheep",
        }).ToJArray();
        // The popup can use this reply only while s_isGlobal equals the player's isGlobalTop.
        OnRequest(new JObject
        {
            ["days"] = 12,
            ["ladder"] = MakeRows("rating"),
            ["army"] = MakeRows("totalArmyStrength"),
            ["hunt"] = MakeRows("points"),
            ["huntChampion"] = "[AI] Runa Holt",
            ["huntChampionPoints"] = 355,
        }, player.cache.rating);
        Spawn(Prototype<DuelsTopPopup>());
    }
}
