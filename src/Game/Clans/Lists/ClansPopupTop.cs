/*
 * Loads the clan ladder, keeps it in static fields and shows it page by page. OnConfigure draws
 * whatever is cached and then starts Load, which asks the server if IsKnown rejects the cache,
 * stores the reply through Take and fades the rows in. SwitchRegion flips the player's setting and
 * runs the same Load. The static fields describe one reply and belong together, so they are
 * replaced or cleared as a set, while _locking belongs to the single popup and blocks rows and
 * tabs while a clan is being opened.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>
/// The clan ladder, for the player's language or for all. The last reply is cached for 15 minutes, also while the popup is
/// closed.
/// </summary>
public sealed class ClansPopupTop : Popup
{
    private const double TimeLastRequestExpires = 900;
    private const int CountOnePage = 7;

    public sealed record ClansInfo(int id, string name, int stars, int eventValue, int members, int rating);

    private static readonly List<ClansInfo> s_topClans = [];
    /// <summary>
    /// Which ladder the server's last reply held, which may differ from the one the player has
    /// chosen.
    /// </summary>
    private static bool s_isGlobal;
    private static DateTime? s_timeLastRequestUtc;
    private static string s_locale = "";
    private static ChestClanType s_eventType;

    public QvSpriteButton closeButton;
    public QvSpriteButton localLanguageButton;
    public QvTextMesh regionLabel;
    public Pager pager;
    public QvSprite iconWaiting, eventSign;
    public QvOpacityController controller;
    public ClanTabs tabs;
    public ClanRow[] rows = [];

    /// <summary>The number of unread chat messages.</summary>
    public int countUnreadMessages;

    private bool _locking;

    private static Player player => Player.current;

    /// <summary>
    /// A static constructor runs once per type, so the handler is registered once however many
    /// popups are opened.
    /// </summary>
    static ClansPopupTop() => World.onReset += ClearCache;

    /// <summary>Clears the cached ladder. Called when the account changes.</summary>
    public static void ClearCache()
    {
        s_topClans.Clear();
        s_isGlobal = false;
        s_timeLastRequestUtc = null;
        s_locale = "";
        s_eventType = ChestClanType.None;
    }

    [Template("Popups/ClansPopupTop")]
    private static ClansPopupTop Template() => Kit.Popup<ClansPopupTop>((it, at) =>
    {
        const float Width = ClanRow.Width;
        const float Height = ClanRow.Head + CountOnePage * ClanRow.Height;
        var window = Kit.Window(at, "ClansPopupTop.Title", WindowStyle.Paper, width: Width + 60);
        it.closeButton = window.close;
        (it.tabs, var sheet) = ClanTabs.Add(window.content, ClanPage.Ladder, Width + 24, Height + 16);
        var list = Kit.Cell(sheet, Width, Height);
        it.controller = Kit.Node(Kit.Group(list, "ladder"));
        it.controller.startOpacity = 0;
        it.rows = ClanRow.AddList(it.controller.transform, CountOnePage, "Rating");
        it.eventSign = ClanRow.AddEventSign(it.controller.transform, CountOnePage);
        it.iconWaiting = Kit.Spinner(list, 0, 0, 110);
        var foot = Kit.Cell(window.content, Width, 60);
        it.localLanguageButton = Kit.PictureButton(foot, "world", 40 - Width / 2, 0, 68, "Duels");
        it.regionLabel = Kit.Label(foot, "", 80 - Width / 2, 0, TextLook.PaperBold, 22, TextAnchor.MiddleLeft);
        it.pager = Kit.Pager(foot, CountOnePage).At(Width / 2 - 110, 0);
    });

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        pager.turned = Fill;
        localLanguageButton.Tap = _ => AskForRegion();
        tabs.isLocked = () => _locking;
        tabs.Show(countUnreadMessages);
        ShowRegion(player.isGlobalTop);
        Fill();
        this.StartRequest(Load());
    }

    private IEnumerator Load()
    {
        if (!IsKnown())
        {
            controller.opacity = 0;
            iconWaiting.opacity = 1;
            using var request = Remote.GetClansLadder(player.isGlobalTop);
            yield return request;
            // Take runs if the status is OK and not otherwise, so a failed request leaves the
            // cached ladder as it was.
            if (request.status != RemoteRequestStatus.OK || !Take(request.result))
            {
                iconWaiting.opacity = 0;
                // Otherwise this window would cover the message.
                while (!isAppeared)
                    yield return null;
                ClanRequests.Alert("ClansPopupTop.CantGetClanList");
                yield break;
            }
        }
        // Back to the first page before filling, since the page shown so far may belong to another
        // ladder.
        pager.Rewind();
        ShowRegion(s_isGlobal);
        Fill();
        yield return null;
        yield return ClanRequests.FadeIn(controller, iconWaiting);
    }

    /// <summary>
    /// The cache counts if it holds the chosen ladder and is younger than 900 seconds: 899 passes,
    /// 900 doesn't. Duration drops the sign, so a clock set back by a quarter of an hour or more
    /// also makes it expire. Without a stored time the answer is false.
    /// </summary>
    private static bool IsKnown() => s_isGlobal == player.isGlobalTop
        && s_timeLastRequestUtc is { } time && (Clock.utcNow - time).Duration().TotalSeconds < TimeLastRequestExpires;

    private static bool Take(JObject? result)
    {
        // A reply without a ladder is turned down before any field is written, so the older data
        // stays whole.
        if (result.Array("ladder") is not { } ladder)
            return false;
        s_isGlobal = result.Bool("isCluster");
        // An event name this client doesn't know becomes None instead of failing the whole ladder.
        s_eventType = Enum.TryParse<ChestClanType>(result.String("eventType"), out var type) ? type : ChestClanType.None;
        s_locale = result.String("locale") ?? "";
        s_timeLastRequestUtc = Clock.utcNow;
        s_topClans.Clear();
        foreach (var entry in ladder)
            s_topClans.Add(new(entry.Int("id"), entry.String("name") ?? "", entry.Int("stars"), entry.Int("eventValue"),
                entry.Int("size"), entry.Int("rating")));
        return true;
    }

    private void ShowRegion(bool isGlobal)
    {
        localLanguageButton.ChangeSprite(isGlobal ? "world" : "local");
        regionLabel.text = Localization.GetMessage(isGlobal ? "ClansPopupTop.ShowsWorld" : "ClansPopupTop.ShowsRegion");
    }

    /// <summary>
    /// Asks whether to switch between the ladder of the player's language and the global one. The duel ladder has the same
    /// setting.
    /// </summary>
    private void AskForRegion() => PromptPopup.Ask(
        Localization.GetMessageFormat("ClansPopupTop.Region1",
            Localization.GetMessage(player.isGlobalTop && s_locale != "" ? "ClansPopupTop.Region2" : "ClansPopupTop.GlobalTop")),
        () => this.StartRequest(SwitchRegion()));

    private IEnumerator SwitchRegion()
    {
        var shown = controller.opacity;
        // Flipped before Load because both IsKnown and the request read this setting.
        player.isGlobalTop = !player.isGlobalTop;
        yield return Load();
        // Load returns no result, so IsKnown tells whether the wanted ladder has arrived. If it
        // hasn't, the setting goes back and the rows regain their former opacity, as Load hid them
        // while waiting.
        if (IsKnown())
            yield break;
        player.isGlobalTop = !player.isGlobalTop;
        controller.opacity = shown;
    }

    private void Fill()
    {
        var page = pager.Take(s_topClans);
        ChestClanEventBase.ShowIcon(s_eventType, eventSign, 32);
        // A short last page leaves rows over; they are cleared so that they don't keep clans of
        // the page before. Places go on across pages: with pager.first at 7, the top row shows
        // place 8.
        for (var i = 0; i < rows.Length; i++)
            if (i < page.Count)
                Show(rows[i], page[i], pager.first + i + 1);
            else
                rows[i].Clear();
    }

    private void Show(ClanRow row, ClansInfo clan, int place)
    {
        // The last column depends on the event: the clan's stars if the event counts them, its
        // event value otherwise.
        var score = ChestClanEventScored.CountsStars(s_eventType) ? clan.stars : clan.eventValue;
        row.Show($"{place}. {clan.name}", null,
            Tables.FormatAmount(clan.rating), clan.members.ToString(), Tables.FormatAmount(score));
        row.Mark(clan.id == player.cache.clans.id);
        row.button.Tap = _ => Open(clan.id);
    }

    private void Open(int clan)
    {
        if (_locking)
            return;
        // Held until ClansPopupClan.OpenFrom calls back, so a second tap in the meantime opens
        // nothing. The tabs read the same flag through isLocked.
        _locking = true;
        ClansPopupClan.OpenFrom(this, clan, () => _locking = false);
    }
}
