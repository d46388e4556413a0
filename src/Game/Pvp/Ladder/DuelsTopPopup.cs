/*
 * Shows one of the four rankings at a time, a page of rows at once. A tap on a ranking reaches
 * OnTopTap, which stores the choice and starts Load. Load takes the shared cache or waits for
 * Request, then fills the footer and the page and fades the list in. While it runs, _locking makes
 * further taps on rankings or the region do nothing. Turning a page only runs ConfigurePage again
 * on the lists already held.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The ladder: the best players by rating, by army strength, in the hunt and in the arena.</summary>
public sealed partial class DuelsTopPopup : Popup
{
    private const int SLOTS_ONE_PAGE = 8;
    private const float FadeSeconds = 0.12f;

    public QvSpriteButton exitButton;
    public TextButton localLanguageButton;
    public QvTextMesh regionLabel;

    /// <summary>Indexed by <see cref="Ranking"/>.</summary>
    public TextButton[] rankingButtons;

    public QvButtonBase armyHelpButton;
    public QvOpacityController controller;
    public QvSprite waitingSprite;
    public LadderRow[] rows;
    public Pager pager;
    public QvTextMesh textUnderTop, arenaChampionName;

    /// <summary>The player's own rating.</summary>
    public int rating = player.cache.rating;

    private Ranking _ranking;
    /// <summary>
    /// Load sets _isSuccessful from the cache, and Request sets it after a usable reply.
    /// </summary>
    private bool _isSuccessful, _locking;

    private static Player player => Player.current;

    protected override void OnConfigure()
    {
        exitButton.Tap = CloseHandler;
        armyHelpButton.ExplainAndTell(static () =>
            new Hint(Localization.GetMessage("DuelsTopPopup.Army"), Localization.GetMessage("DuelsTopPopup.ArmyHelpText")));
        localLanguageButton.Tap = _ => AskForRegion();
        pager.turned = ConfigurePage;
        for (var i = 0; i < rankingButtons.Length; i++)
        {
            // A copy for each pass. The lambda would otherwise share i, which equals the number of
            // buttons by the time of a tap.
            var ranking = (Ranking)i;
            rankingButtons[i].Tap = _ => OnTopTap(ranking);
        }
        OnTopTap(Ranking.Rating);
    }

    private void OnTopTap(Ranking ranking)
    {
        if (_locking)
            return;
        _ranking = ranking;
        StartCoroutine(Load());
    }

    private IEnumerator Load()
    {
        // Each way out of this coroutine has to reset the lock, or later taps on rankings and the
        // region would be ignored.
        _locking = true;
        for (var i = 0; i < rankingButtons.Length; i++)
        {
            var isChosen = i == (int)_ranking;
            rankingButtons[i].ChangeSprite("button" + (int)(isChosen ? ButtonLook.Info : ButtonLook.Plain));
            rankingButtons[i].keepPressed = isChosen;
            // The chosen ranking takes no taps, so it is not loaded twice in a row. A change of
            // region reloads it through OnTopTap instead.
            rankingButtons[i].ShouldReceiveInput = !isChosen;
        }
        armyHelpButton.IsEnabled = _ranking == Ranking.Army;
        pager.Rewind();
        // False before the first reply, after a change of region, or once the reply is 300 seconds
        // old. A failed Request leaves it false, which the check after the wait relies on.
        _isSuccessful = isCached;
        if (!_isSuccessful)
        {
            // Hides the rows of the previous ranking while the request runs.
            controller.opacity = 0;
            waitingSprite.opacity = 1;
            yield return Request();
        }
        waitingSprite.opacity = 0;
        if (!_isSuccessful)
        {
            // Otherwise this window would cover the message.
            while (!isAppeared)
                yield return null;
            AlertPopup.Create(Localization.GetMessage("DuelsTopPopup.CantGetTop")).onClose = _ => Close();
            _locking = false;
            yield break;
        }
        regionLabel.text = Localization.GetMessage(s_isGlobal ? "DuelsTopPopup.ShowsWorld" : "DuelsTopPopup.ShowsRegion");
        ShowFooter();
        ConfigurePage();
        yield return MatchFigure.Fade(controller, 0, 1, FadeSeconds);
        _locking = false;
    }

    /// <summary>Shows the season's remaining days, the last champion, or the strength of the player's army.</summary>
    private void ShowFooter()
    {
        // With 7200 seconds left, the remaining time is shown. With two days left, or after the
        // season's end, the test fails and the day count is used, which gives no text at 0 or
        // below.
        var season = s_seasonEnd - Time.real is > 0 and < SecondsOfLastDay and var left
            ? Localization.GetMessageFormat("DuelsTopPopup.LastHours", Utilities.MakeTime((long)left))
            : s_countDay <= 0 ? "" : Localization.GetMessageFormat("DuelsTopPopup.FightingLast", s_countDay);
        // A hunt or arena ranking without a known champion falls through to the season's text.
        var (text, champion) = _ranking switch
        {
            Ranking.Hunt when s_huntChampion is { } hunter => (Localization.GetMessage("DuelsTopPopup.LastHunter"), hunter),
            Ranking.Prestige when s_lastArenaChampion is { } winner => (Localization.GetMessage("DuelsTopPopup.LastChampion"), winner),
            Ranking.Army => (Localization.GetMessage("DuelsTopPopup.ArmyTotalStrength"), Tables.FormatAmount(player.CalculateTotalStrengthArmy())),
            _ => (season, ""),
        };
        textUnderTop.text = text;
        arenaChampionName.text = champion;
    }

    /// <summary>
    /// Rows beyond the end of the page are cleared, or they would keep players of the page shown
    /// before. The place follows from the position in the whole list: if pager.first is 8, the top
    /// row gets place 9.
    /// </summary>
    private void ConfigurePage()
    {
        var page = pager.Take(s_list[(int)_ranking]);
        for (var i = 0; i < rows.Length; i++)
            if (i < page.Count)
                Show(rows[i], page[i], pager.first + i + 1);
            else
                rows[i].Clear();
    }

    private void Show(LadderRow row, PlayerInfo info, int place)
    {
        // Only the number is hidden, not the player: with a limit of 100, place 101 reads "???".
        // The player's own row can land there, as it may be added after the server's last row.
        row.Show(place > player.cache.vars.ladderMaxItems ? "???" : place.ToString(), info);
        // Rows are reused, so both handlers are replaced with the ids of the player now shown.
        row.playerInfoButton.Tap = _ => HeroProfilePopup.Create(info.id);
        row.infoButton.Tap = _ => OpenClan(info.clanId);
    }

    private void OpenClan(int clan)
    {
        // Remembered to notice whether the player joined or left a clan in the popup. The ladder
        // then closes, as its own row still names the old clan.
        var before = player.cache.clans.id;
        var popup = Spawn(Prototype<ClansPopupClan>());
        popup.clanId = clan;
        popup.onClose = _ =>
        {
            if (player.cache.clans.id != before)
                Close();
        };
    }

    /// <summary>Switches between the ladders of the world and of the region. The ladder of clans uses the same setting.</summary>
    private void AskForRegion()
    {
        if (_locking)
            return;
        var other = Localization.GetMessage(player.isGlobalTop ? "DuelsTopPopup.Region2" : "DuelsTopPopup.GlobalTop");
        PromptPopup.Ask(Localization.GetMessageFormat("DuelsTopPopup.Region1", other), () =>
        {
            // isCached compares this setting with the region of the stored reply, so the reload
            // below asks the server again.
            player.isGlobalTop = !player.isGlobalTop;
            OnTopTap(_ranking);
        });
    }
}
