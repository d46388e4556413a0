/*
 * Shows the ladder of the islands page by page. OnConfigure starts MakeRequest, which checks the
 * reply, sets the two island buttons and turns each JSON entry into an Entry through Read.
 * DoConfigure keeps the whole ladder, and ConfigurePage rebuilds the rows whenever the pager
 * turns, without asking the server again. AddRow places the columns by fixed offsets from the
 * row's middle, which have to agree with the headings in Template.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The ladder of the islands, with the progress of each player and the time since his last battle.</summary>
public sealed class AdditionalContentTopPopup : Popup
{
    /// <summary>
    /// Sets the pager's page size, the ladder's height (14 rows of 35 make 490) and the position of
    /// the first row, so these stay in step.
    /// </summary>
    private const int SLOTS_ONE_PAGE = 14;
    private const float LoadingDelay = 0.5f;
    /// <summary>
    /// Tap areas are higher than a row and reach 2.5 into each neighbouring one.
    /// </summary>
    private const float RowWidth = 820, RowHeight = 35, TouchHeight = 40;

    /// <summary>The text color of the fourth cycle and later ones.</summary>
    private static readonly Color latePassColor = Color.Hex("#0044AA");

    /// <summary>
    /// Negative battles mean that the island is finished. The clan and the profile can be opened
    /// only with an id above zero, and secondsSince is the time since the last battle.
    /// </summary>
    private sealed record Entry(
        string name, int id, string clanName, int clanId, bool isSelf, int battles, int cycle, int type, int secondsSince);

    public QvButtonBase _buttonClose;
    public QvButtonBase progressHint;
    public Transform ladder;
    public Pager pager;
    public IslandButton _buttonVolcano;
    public IslandButton _buttonSand;

    /// <summary>The island that opens again when the player closes the ladder.</summary>
    public AdditionalContentType? cameFrom;

    private Entry[] _topPlayers = [];
    private bool _isLoaded;

    [Template("Popups/AdditionalContentTopPopup")]
    private static AdditionalContentTopPopup Template() => Kit.Popup<AdditionalContentTopPopup>((it, at) =>
    {
        var window = Kit.Window(at, "AdditionalContentTopPopup.Title", WindowStyle.Paper, width: 920);
        it._buttonClose = window.close;
        // Uses the same width and offsets as AddRow: the progress stands at 310 in both.
        var headings = Kit.Cell(window.content, RowWidth, 18);
        Kit.Localized(headings, "AdditionalContentTopPopup.LastBattle", 210, 0, TextLook.PaperNote, size: 18);
        it.progressHint = Kit.TapArea(headings, 310, 0, 100, 40);
        Kit.Localized(headings, "AdditionalContentTopPopup.Progress", 310, 0, TextLook.PaperNote, size: 18);
        it.ladder = Kit.Cell(window.content, RowWidth, SLOTS_ONE_PAGE * RowHeight);
        it._buttonVolcano = IslandButton.Add(Kit.Cell(window.actions, 76, 64), "button_volcano", 0, 0);
        it.pager = Kit.Pager(window.actions, SLOTS_ONE_PAGE);
        it._buttonSand = IslandButton.Add(Kit.Cell(window.actions, 76, 64), "button_sand", 0, 0);
    });

    [Example("island-ladder")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        var popup = Spawn(Prototype<AdditionalContentTopPopup>());
        // Twenty entries fill one page and leave six for the second. The first rank shows the
        // tick, every third has no clan name, and the fourth is the player's own row. The integer
        // division gives cycle 2 to ranks 1 to 7, cycle 1 to 8 to 15 and cycle 0 to the rest.
        SampleReplies.Give(popup, "getAdditionalContentTop", new JObject
        {
            ["availableContent"] = new JArray { 0 },
            ["ladder"] = Enumerable.Range(1, 20).Select(rank => (JValue?)new JObject
            {
                ["name"] = "Runa Crow the " + rank,
                ["id"] = rank,
                ["clanName"] = rank % 3 == 0 ? "" : "Salt and Pepper",
                ["clanId"] = 7,
                ["isSelf"] = rank == 4,
                ["battles"] = rank == 1 ? -1 : 70 - 3 * rank,
                ["cycle"] = 2 - rank / 8,
                ["type"] = rank % 2,
                ["lastBattle"] = (rank * 9000).ToString(),
            }).ToJArray(),
        });
    }

    protected override bool CheckLoading() => !_isLoaded;

    protected override void OnConfigure()
    {
        _buttonClose.Tap = _ =>
        {
            // Without cameFrom the ladder just closes and no island opens.
            if (cameFrom is { } island)
                Spawn(AdditionalContentPopup.Of(island));
            Close();
        };
        Explain(progressHint, static () => new Hint(
            Localization.GetMessage("AdditionalContentTopPopup.Progress"), Localization.GetMessage("AdditionalContentTopPopup.ProgressHint")));
        StartCoroutine(MakeRequest());
    }

    private IEnumerator MakeRequest()
    {
        using var request = Remote.GetAdditionalContentTop();
        yield return LoadingPopup.WaitFor(request, Localization.GetMessage("Common.Loading"), LoadingDelay);
        // The branches run in order, so the contents are examined only if the request succeeded.
        // An empty ladder is accepted and shows no rows, but an empty list of islands is an error.
        if (request.status != RemoteRequestStatus.OK)
            ReportError("OnRequesError", request.error);
        else if (request.result.Array("ladder") is not { } entries)
            ReportError("OnResolveDataError");
        else if (request.result.Array("availableContent") is not { Count: > 0 } available)
            ReportError("OnResolveAvailableContentError");
        else
        {
            AdditionalContentType[] islands = [.. available.Select(type => (AdditionalContentType)type.Int())];
            _buttonVolcano.ResolveButtonState(this, AdditionalContentType.Volcano0, islands);
            _buttonSand.ResolveButtonState(this, AdditionalContentType.Sand1, islands);
            DoConfigure([.. entries.Select(Read)]);
        }
    }

    /// <summary>
    /// Missing names become empty text, and a missing type becomes -1. The time of the last battle
    /// arrives as text; if it can't be parsed, it counts as 0 seconds.
    /// </summary>
    private static Entry Read(JValue? entry) => new(
        entry.String("name") ?? "", entry.Int("id"), entry.String("clanName") ?? "", entry.Int("clanId"), entry.Bool("isSelf"),
        entry.Int("battles"), entry.Int("cycle"), entry.Int("type", -1),
        int.TryParse(entry.String("lastBattle"), out var seconds) ? seconds : 0);

    private void DoConfigure(Entry[] entries)
    {
        _isLoaded = true;
        // Must be set before ConfigurePage, which takes its rows from here.
        _topPlayers = entries;
        pager.turned = ConfigurePage;
        ConfigurePage();
    }

    private void ConfigurePage()
    {
        // Rows aren't reused: the old page is removed and the new one built from scratch.
        for (var i = 0; i < ladder.childCount; i++)
            Destroy(ladder.GetChild(i).gameObject);
        var page = pager.Take(_topPlayers);
        // The first row lies at 6.5 * 35 = 227.5 and the fourteenth at -227.5. The offset depends
        // on the slots, not on the page's count, so a short page fills from the top. The rank
        // continues across pages: with pager.first at 14, the first row is number 15.
        for (var i = 0; i < page.Count; i++)
            AddRow(Kit.Group(ladder, "player", 0, ((SLOTS_ONE_PAGE - 1) / 2f - i) * RowHeight), pager.first + i + 1, page[i]);
    }

    private void AddRow(Transform row, int rank, Entry entry)
    {
        // Shades every other row. A page has an even number of slots, so the pattern is the same
        // on each full page.
        if (rank % 2 == 1)
            Kit.Inset(row, 0, 0, RowWidth, RowHeight);
        var look = entry.isSelf ? TextLook.PaperBold : TextLook.Paper;
        // Writes one cell in the row's common style, so the player's own row is bold and colored
        // throughout.
        QvTextMesh Write(string text, float x, int size, TextAnchor anchor)
        {
            var label = Kit.Label(row, text, x, 0, look, size, anchor);
            if (entry.isSelf)
                label.color = CommonUI.current.positiveColor;
            return label;
        }
        // Names are escaped so that characters in them aren't read as markup. The text starts at
        // -394 and may be 300 wide, so it ends at -94, before the clan name at -80.
        FitText.Add(Write($"{rank}. {entry.name.EscapeMarkup()}", -RowWidth / 2 + 16, 22, TextAnchor.MiddleLeft), 300);
        FitText.Add(Write(entry.clanName == "" ? "-" : entry.clanName.EscapeMarkup(), -80, 20, TextAnchor.MiddleLeft), 180);
        // Spans -85 to 105 and so covers the clan name, which is fitted into -80 to 100.
        if (entry.clanId > 0)
            Kit.TapArea(row, 10, 0, 190, TouchHeight).Tap = _ => ClansPopupClan.OpenFrom(this, entry.clanId, () => { });
        Write(Utilities.MakeTime(entry.secondsSince), 234, 20, TextAnchor.MiddleRight);
        // As in TitleOf, any type except Sand1 counts as the volcano, including the -1 of a
        // missing type.
        Kit.Sprite(row, entry.type == (int)AdditionalContentType.Sand1 ? "button_sand" : "button_volcano", 260, 0, 28, "Map");
        // Spans 245 to 355, over both the island's picture and the progress beside it.
        Explain(Kit.HintArea(row, 300, 0, 110, RowHeight), () => ExplainProgress(entry));
        if (entry.battles < 0)
            Kit.Sprite(row, "tick", 310, 0, 32);
        else
            Write(DescribeProgress(entry), 310, 20, TextAnchor.MiddleCenter);
        if (entry.id > 0)
        {
            var profile = Kit.PictureButton(row, "button_hint", RowWidth / 2 - 30, 0, TouchHeight);
            profile.Tap = _ => HeroProfilePopup.Create(entry.id);
            Explain(profile, () => new Hint(entry.name.EscapeMarkup(), Localization.GetMessage("AdditionalContentTopPopup.Profile")));
        }
    }

    private static Hint ExplainProgress(Entry entry)
    {
        var island = AdditionalContentPopup.TitleOf((AdditionalContentType)entry.type);
        // A finished island has no number of battles to report, since the negative value is only a
        // mark.
        return entry.battles < 0
            ? new Hint(island, Localization.GetMessage("AdditionalContentTopPopup.Finished"))
            : new Hint(island, Localization.GetMessageFormat("AdditionalContentTopPopup.Reached", entry.cycle, entry.battles));
    }

    /// <summary>Island, cycle and battles won, such as "0-2-15". From the third cycle on the text is colored.</summary>
    private static string DescribeProgress(Entry entry)
    {
        // The cycle is written as it arrives, counted from zero, so "0-2-15" means the third
        // cycle. The hint on the map adds one instead.
        var progress = $"{entry.type}-{entry.cycle}-{entry.battles}";
        // Cycles 0 and 1 stay plain, cycle 2 takes the elite color, and 3 or more take
        // latePassColor. The elite rareness must have a color, because Value throws on null.
        return entry.cycle switch
        {
            < 2 => progress,
            2 => Utilities.Paint(CommonUI.current.GetRarenessColor(CreatureRareness.Elite, darkOnLight: true)!.Value, progress),
            _ => Utilities.Paint(latePassColor, progress),
        };
    }
}
