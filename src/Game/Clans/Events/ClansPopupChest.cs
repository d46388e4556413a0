/*
 * Ranks the participants of a clan's previous event, works out a chest level for each, and lets
 * the player collect his own chest. The caller sets clan and numChest before OnConfigure, which
 * runs the steps in a fixed order: ListContributors sorts, SetChestLevels turns positions in that
 * order into levels, ShowOwn reads the player's level, and Fill draws a page. The pager calls Fill
 * again on each turn, and the button starts Collect. ClanChestRow draws one entry and is reused
 * from page to page.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>
/// The clan chests of the last event: lists the contributors with their scores and chest levels, and opens the player's own.
/// </summary>
public sealed class ClansPopupChest : Popup
{
    /// <summary>
    /// Serves both as the number of rows built and as the pager's page size, so that a page fits
    /// the rows.
    /// </summary>
    private const int MaxCountParticipantsOnPage = 10;

    public QvSpriteButton closeButton;
    public TextButton applyButton;
    public QvTextMesh rewardText, chestText;
    public CornerBadge numberChestLabel;
    public Pager pager;
    public ClanChestRow[] rows = [];

    /// <summary>
    /// Must be set before OnConfigure. If it is null, only the close button gets a handler and the
    /// list is not filled.
    /// </summary>
    public ClansPopupClan.Clan? clan;

    /// <summary>The level of the chest that the whole clan has reached.</summary>
    public int numChest;

    /// <summary>
    /// Invoked once the chest counts as collected: by Collect after the server call, or by ShowOwn
    /// when the player has no score.
    /// </summary>
    public Action? onRefresh;

    private List<ClansPopupClan.Participant> _tmpParticipants = [];

    /// <summary>Enough members have contributed for the best ones to get bonus levels.</summary>
    private bool _extraRewardAvailable;

    private static Player player => Player.current;

    [Template("Popups/ClansPopupChest")]
    private static ClansPopupChest Template() => Kit.Popup<ClansPopupChest>((it, at) =>
    {
        var window = Kit.Window(at, "ClansPopupChest.Title", WindowStyle.Paper, width: 966);
        it.closeButton = window.close;
        var halves = Kit.Row(window.content, gap: 18);
        var own = Kit.Cell(halves, 280, 460);
        Kit.Inset(own, 0, 0, 280, 460);
        Kit.Sprite(own, "chest3", 0, 110, 190, "Shop");
        it.numberChestLabel = Kit.Badge(own, 74, 44, ground: "plate_count");
        it.chestText = Kit.Label(own, "", 0, -24, TextLook.PaperBold, 22, wrapWidth: 250);
        it.rewardText = Kit.Label(own, "", 0, -128, TextLook.Paper, 18, wrapWidth: 250);
        var list = Kit.Cell(halves, ClanChestRow.Width, 460);
        ClanChestRow.AddHeadings(list, 218);
        // Row centers go down from 186 in steps of 38 to -156, which leaves room for the pager at
        // -208.
        it.rows = [.. Enumerable.Range(0, MaxCountParticipantsOnPage).Select(
            i => ClanChestRow.Add(list, 205 - (i + 0.5f) * ClanChestRow.Height))];
        it.pager = Kit.Pager(list, MaxCountParticipantsOnPage).At(0, -208);
        it.applyButton = Kit.Button(window.actions, "ClansPopupChest.Open", ButtonLook.Main);
    });

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        if (clan is null)
            return;
        applyButton.Tap = _ => StartCoroutine(Collect(clan));
        // The order matters: levels depend on the sorted positions, and ShowOwn and Fill read the
        // levels.
        _tmpParticipants = ListContributors(clan);
        _extraRewardAvailable = SetChestLevels(_tmpParticipants, clan, numChest);
        rewardText.text = (_extraRewardAvailable ? Localization.GetMessage("ClansPopupChest.BestPlayers") + "\n" : "")
            + Localization.GetMessage("ClansPopupChest.Desc");
        if (_tmpParticipants.Find(ClansPopupClan.IsPlayer) is { } own)
            ShowOwn(own, clan);
        pager.turned = Fill;
        Fill();
    }

    /// <summary>Shows the player's chest. Without a contribution he gets none, and it is marked as collected.</summary>
    private void ShowOwn(ClansPopupClan.Participant own, ClansPopupClan.Clan clan)
    {
        var hasChest = own.prevEventStarsValue > 0;
        numberChestLabel.text = hasChest ? own.chestLevel : "0";
        chestText.text = Localization.GetMessage(hasChest ? "ClansPopupChest.Yours" : "ClansPopupChest.NotYours");
        applyButton.IsEnabled = hasChest;
        if (hasChest)
            return;
        // Runs while the popup is being configured, without a tap, because there is nothing for
        // the player to open.
        player.chestClan.CollectChest(clan.previousClanEvent.id);
        player.Save(false);
        onRefresh?.Invoke();
    }

    /// <summary>The members and former members who have contributed, sorted by score.</summary>
    public static List<ClansPopupClan.Participant> ListContributors(ClansPopupClan.Clan clan)
    {
        // The list is a copy, so removing and adding entries leaves the clan's own list as it is.
        // The participants in it are shared, though, and SetChestLevels writes to them.
        var listed = clan.participant.ToList();
        foreach (var rewarded in clan.rewardedParticipant)
        {
            // The same name with the same score counts as the same person, who is already listed.
            if (listed.Exists(one => one.name == rewarded.name && one.prevEventStarsValue == rewarded.prevEventStarsValue))
                continue;
            // A member who has left and rejoined the clan is listed without his stars.
            if (rewarded.prevEventStarsValue > 0
                && listed.Find(one => one.name == rewarded.name && one.prevEventStarsValue == 0) is { } empty)
                listed.Remove(empty);
            listed.Add(rewarded);
        }
        // Highest score first. Equal scores above zero go by the smaller lastContribution, and
        // entries without a score come last, by name. SetChestLevels relies on the zeros being at
        // the end.
        listed.Sort((a, b) => a.prevEventStarsValue != b.prevEventStarsValue ? b.prevEventStarsValue.CompareTo(a.prevEventStarsValue)
            : a.prevEventStarsValue == 0 ? string.Compare(a.name, b.name, StringComparison.CurrentCulture)
            : a.lastContribution.CompareTo(b.lastContribution));
        return listed;
    }

    /// <summary>
    /// Sets the chest level of each contributor: that of the clan, with bonus levels for the best if enough have contributed.
    /// </summary>
    /// <returns>Whether there are bonus levels.</returns>
    public static bool SetChestLevels(List<ClansPopupClan.Participant> sorted, ClansPopupClan.Clan clan, int numChest)
    {
        // As the list is sorted, this count is also the index of the first entry without a score.
        // With numChest 4, 12 helpers, topPlayersCount 10 and reward limits of 3 and 6, the levels
        // are 7, then 6 twice, 5 three times, 4 six times, and "-" from index 12 on.
        var helpers = sorted.Count(one => one.prevEventStarsValue > 0);
        var hasExtra = helpers >= clan.topPlayersCount;
        for (var i = 0; i < sorted.Count; i++)
            sorted[i].chestLevel = i >= helpers ? "-" : (numChest + (hasExtra ? ExtraLevels(clan, i) : 0)).ToString();
        return hasExtra;
    }

    /// <summary>
    /// The place counts from 0, and both limits count from the top, so they overlap. With limits of
    /// 3 and 6, place 0 gets 3 levels, places 1 and 2 get 2, places 3 to 5 get 1, and later ones
    /// none.
    /// </summary>
    public static int ExtraLevels(ClansPopupClan.Clan clan, int place) =>
        place == 0 ? 3 : place < clan.rewardedPlayersCount ? 2 : place < clan.lowRewardedPlayersCount ? 1 : 0;

    private void Fill()
    {
        // Positions continue across pages: with pager.first at 10, the third row shows place 13
        // but asks ExtraLevels for index 12. The clan can't be null here, since OnConfigure
        // returns before the first call if it is.
        var page = pager.Take(_tmpParticipants);
        for (var i = 0; i < rows.Length; i++)
            if (i < page.Count)
                rows[i].Show(page[i], pager.first + i + 1,
                    _extraRewardAvailable ? ExtraLevels(clan!, pager.first + i) : 0, clan!.previousClanEvent);
            else
                rows[i].Clear();
    }

    private IEnumerator Collect(ClansPopupClan.Clan clan)
    {
        yield return clan.previousClanEvent.ConsumeChest();
        // If the chest was not marked as collected, the popup stays open and the player can tap
        // again.
        if (!player.chestClan.isCollected)
            yield break;
        onRefresh?.Invoke();
        Close();
    }
}

/// <summary>A row with a contributor's score and the level of his chest.</summary>
public sealed class ClanChestRow : Component
{
    public const float Width = 620;
    public const float Height = 38;

    private const int MaxNameLength = 22;

    /// <summary>Text colors of a chest's level, by its number of bonus levels.</summary>
    private static readonly Color[] extraColors =
        [TextLook.PaperBold.ink, Color.Hex("#2C5AA0"), Color.Hex("#800080"), Color.Hex("#A84300")];

    public QvOpacityController node;
    public QvTextMesh nameLabel, starsLabel, timeLabel;
    public QvSprite eventIcon, chestIcon;
    public QvTextMesh levelLabel;

    /// <summary>
    /// The x positions follow the columns that Add lays out, so both must be moved together. The
    /// chest heading is at 270, between the icon at 256 and the level at 290.
    /// </summary>
    public static void AddHeadings(Transform at, float y)
    {
        foreach (var (key, x, width) in new[] { ("Points", 62, 100), ("Ago", 176, 120), ("Chest", 270, 78) })
            FitText.Add(Kit.Localized(at, "ClansPopupChest." + key, x, y, TextLook.PaperNote, 18), width);
    }

    public static ClanChestRow Add(Transform at, float y) => Kit.Group(at, "row", 0, y).gameObject.AddComponent<ClanChestRow>(it =>
    {
        var row = it.transform;
        it.node = Kit.Node(row);
        Kit.Inset(row, 0, 0, Width, Height - 4);
        it.nameLabel = Kit.Label(row, "", 14 - Width / 2, 0, TextLook.PaperBold, 21, TextAnchor.MiddleLeft);
        it.eventIcon = Kit.Sprite(row, "", 40, 0);
        it.starsLabel = Kit.Label(row, "", 62, 0, TextLook.Paper, 21, TextAnchor.MiddleLeft);
        it.timeLabel = Kit.Label(row, "", 176, 0, TextLook.PaperNote, 19);
        it.chestIcon = Kit.Sprite(row, "chest2", 256, 0, 32, "Shop");
        it.levelLabel = Kit.Label(row, "", 290, 0, TextLook.PaperBold, 22);
    });

    /// <summary>
    /// Only hides the row. Its old texts stay until Show overwrites them and makes it visible
    /// again.
    /// </summary>
    public void Clear() => node.opacity = 0;

    /// <param name="extraLevels">The bonus levels of the contributor's chest.</param>
    public void Show(ClansPopupClan.Participant one, int place, int extraLevels, ChestClanEventBase clanEvent)
    {
        var hasStars = one.prevEventStarsValue > 0;
        node.opacity = 1;
        // The name is shortened before it is escaped, so the cut can't fall inside an escape
        // sequence.
        nameLabel.text = $"{place}. {Utilities.ScaleStringWidth(one.name, MaxNameLength)!.EscapeMarkup()}";
        nameLabel.color = ClansPopupClan.IsPlayer(one) ? CommonUI.current.positiveColor
            : hasStars ? TextLook.PaperBold.ink : CommonUI.current.uiDarkGrayColor;
        clanEvent.SetIconEvent(eventIcon, 28);
        starsLabel.text = Tables.FormatAmount(one.prevEventStarsValue);
        timeLabel.text = one.lastContribution < 1 ? "-" : Utilities.MakeTime(one.lastContribution);
        chestIcon.opacity = hasStars ? 1 : 0;
        levelLabel.text = one.chestLevel;
        // Fill passes bonus levels by position alone, so an entry without a score can get some
        // too. With 3 helpers and limits of 3 and 6, index 3 comes with 1 although its level is
        // "-"; the check gives it the plain color. The colors cover 0 to 3, the range of
        // ExtraLevels.
        levelLabel.color = extraColors[hasStars ? extraLevels : 0];
    }
}
