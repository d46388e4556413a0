/*
 * Asks the server for a short list of clans and shows it in a fixed set of rows. Load makes the
 * first request without a name, and the popup counts as loading until it succeeds; if it fails,
 * the popup closes. Later requests go through OnTapSearchButton and Search, started by the button,
 * the text field or the language check box. Both paths end in Fill. The _locking flag keeps
 * searching, opening a clan, creating one and changing tabs from overlapping.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Lists clans that the player could join: those that the server suggests, or those found by name.</summary>
public sealed class ClansPopupClans : Popup
{
    private const int MaxCountClans = 6;

    /// <summary>A clan as the server lists it.</summary>
    public sealed record Clans(int id, string name, int stars, int size, int minRating, ClanEntryType type)
    {
        /// <summary>
        /// The type is clamped to 0 or 1, so a server value of 7 becomes 1. ClanRow uses the name
        /// of the enum value as the name of its icon, so a number outside the enum would have no
        /// matching one.
        /// </summary>
        public static Clans Read(JValue? obj) => new(obj.Int("id"), obj.String("name") ?? "", obj.Int("stars"), obj.Int("size"),
            obj.Int("minRating"), (ClanEntryType)Math.Clamp(obj.Int("type"), 0, 1));
    }

    public QvSpriteButton closeButton, searchButton;
    public TextButton createButton;
    public QvButton filterLanguage;
    public QvSprite filterTick;
    public InputField filterInput;
    public ClanTabs tabs;
    public QvOpacityController found;
    public QvTextMesh emptyLabel;
    public ClanRow[] rows = [];

    /// <summary>
    /// Must start with the same value as the check box in the template, since the tick is only
    /// updated on a tap.
    /// </summary>
    private bool _filterLanguage = true;
    /// <summary>
    /// The number of lists received so far, including the first. Failed requests don't count.
    /// </summary>
    private int _adViewsCounter;
    /// <summary>
    /// Set while a search runs or a clan is being opened.
    /// </summary>
    private bool _locking;
    private bool _isLoaded;

    private static Player player => Player.current;

    [Template("Popups/ClansPopupClans")]
    private static ClansPopupClans Template() => Kit.Popup<ClansPopupClans>((it, at) =>
    {
        const float Width = ClanRow.Width;
        var window = Kit.Window(at, "ClansPopupClans.Title", WindowStyle.Paper, width: Width + 60);
        it.closeButton = window.close;
        // 38 for the head and 6 rows of 58 make 386. The sheet adds 78, which covers the search
        // bar of 56 and the gap of 4.
        const float ListHeight = ClanRow.Head + MaxCountClans * ClanRow.Height;
        (it.tabs, var sheet) = ClanTabs.Add(window.content, ClanPage.Clan, Width + 24, ListHeight + 78);
        var page = Kit.Column(sheet, gap: 4);
        var search = Kit.Cell(page, Width, 56);
        it.filterInput = Kit.TextField(
            search, "", -Width / 2 + 170, 0, width: 340, maxLength: 20, Localization.GetMessage("ClansPopupClans.InputFilterText"));
        it.searchButton = Kit.RoundButton(search, "icon_glass", -Width / 2 + 374, 0, 48);
        (it.filterLanguage, it.filterTick) = Kit.CheckBox(
            search, Localization.GetMessage("ClansPopupClans.OwnLanguage"), Width / 2 - 330, 0, 330, isOn: true);
        var list = Kit.Cell(page, Width, ListHeight);
        it.found = Kit.Node(Kit.Group(list, "found"));
        it.rows = ClanRow.AddList(it.found.transform, MaxCountClans, "RatingToJoin");
        ClanRow.AddEventSign(it.found.transform, MaxCountClans);
        it.emptyLabel = Kit.Localized(list, "ClansPopupClans.NothingFound", 0, 0, TextLook.Paper, 24, wrapWidth: 500);
        it.createButton = Kit.Button(window.actions, "ClansPopupClans.Create", ButtonLook.Main);
    });

    /// <summary>
    /// True until Load has filled the rows.
    /// </summary>
    protected override bool CheckLoading() => !_isLoaded;

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        searchButton.Tap = _ => OnTapSearchButton();
        filterInput.onSubmit = OnTapSearchButton;
        filterLanguage.Tap = _ =>
        {
            _filterLanguage = !_filterLanguage;
            filterTick.opacity = _filterLanguage ? 1 : 0;
            OnTapSearchButton();
        };
        createButton.Tap = _ =>
        {
            if (_locking)
                return;
            Spawn(Prototype<ClansPopupCreate>());
            Close();
        };
        tabs.isLocked = () => _locking;
        tabs.Show(0);
        StartCoroutine(Load());
    }

    /// <summary>
    /// The language filter is read at the moment of the request, so its handler must flip it before
    /// it starts a search.
    /// </summary>
    private RemoteRequest Ask(string? name, bool ad) => Remote.ListClans(MaxCountClans, name, player.cache.rating, _filterLanguage, ad);

    private IEnumerator Load()
    {
        // The first list asks for ads regardless of the limit, and Fill then counts it as one
        // view.
        using var request = Ask(null, ad: true);
        yield return ClanRequests.Wait(request, "ClansPopupClans.ClansReceiving");
        if (request.status == RemoteRequestStatus.OK)
        {
            Fill(request.result);
            _isLoaded = true;
            yield break;
        }
        Close();
        ClanRequests.AlertUnavailable(request.error);
    }

    private void OnTapSearchButton()
    {
        if (_locking)
            return;
        // Locked before the coroutine starts, so a second tap can't begin another search. Spaces
        // around the name are dropped.
        _locking = true;
        StartCoroutine(Search(filterInput.text.Trim()));
    }

    private IEnumerator Search(string name)
    {
        // A blank name is sent as null, as in the first request. With clanAdPlayerViews at 3, the
        // first list and the next two successful searches ask for ads, and later ones don't.
        using var request = Ask(name == "" ? null : name, ad: _adViewsCounter < player.cache.vars.clanAdPlayerViews);
        yield return ClanRequests.Wait(request, "ClansPopupClans.Receiving");
        if (request.status == RemoteRequestStatus.OK)
            Fill(request.result);
        else
            ClanRequests.Alert("ClansPopupClans.ErrorTryLater");
        // Reached after a failure too, when the previous list stays on screen and the player can
        // search again.
        _locking = false;
    }

    private void Fill(JObject? result)
    {
        _adViewsCounter++;
        // A missing array is treated like an empty one, and both show the label for nothing found.
        // Entries beyond the number of rows are cut off.
        var clans = (result.Array("clans") ?? []).Take(MaxCountClans).Select(Clans.Read).ToList();
        (found.opacity, emptyLabel.opacity) = clans.Count == 0 ? (0, 1) : (1, 0);
        // Rows past the end of the list are cleared, because an earlier, longer list may have
        // filled them.
        for (var i = 0; i < rows.Length; i++)
            if (i < clans.Count)
                Show(rows[i], clans[i]);
            else
                rows[i].Clear();
    }

    private void Show(ClanRow row, Clans clan)
    {
        // ClanRow reads one number for each of its three columns, so exactly these must be given
        // in this order: rating to join, members, stars.
        row.Show(clan.name, clan.type,
            clan.minRating == 0 ? Localization.GetMessage("ClansPopupInfo.Whatever") : Tables.FormatAmount(clan.minRating),
            $"{clan.size}/{player.cache.clans.maxSize}", clan.stars.ToString());
        // Replaced with each new list, so that the row opens the clan it shows now.
        row.button.Tap = _ => Open(clan.id);
    }

    private void Open(int clan)
    {
        if (_locking)
            return;
        _locking = true;
        // The lock stays on until OpenFrom invokes the callback.
        ClansPopupClan.OpenFrom(this, clan, () => _locking = false);
    }
}
