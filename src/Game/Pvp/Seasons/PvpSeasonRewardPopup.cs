/*
 * Fetches the reward of the finished season, shows its gold and league with the new season's
 * bonuses, and places an order for it when the button is tapped. OnConfigure takes either the
 * server's reply or knownReward to DoConfigure, which fills the labels and then sets _isLoaded, so
 * that CheckLoading lets the popup appear. A reply that the reward was already taken skips all
 * this: the callback runs and the popup closes.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Pays the gold of a finished season of duels, and tells the bonuses of the new one.</summary>
public sealed class PvpSeasonRewardPopup : Popup
{
    public QvButtonBase _button;
    public QvTextMesh _goldLabel, _bonusLabel, leagueLabel;
    public Celebration light;
    public QvSprite leagueIcon;

    /// <summary>Called when the reward was taken, now or earlier.</summary>
    public Action? onOperationSuccess;

    /// <summary>The popup stays hidden until then.</summary>
    private bool _isLoaded;

    /// <summary>For examples: a reply that is shown without asking a server.</summary>
    internal JObject? knownReward;

    [Template("Popups/PvpSeasonRewardPopup")]
    private static PvpSeasonRewardPopup Template() => Kit.Popup<PvpSeasonRewardPopup>((it, at) =>
    {
        it.light = Kit.Celebration(at, 1200).At(0, 150);
        var window = Kit.Window(at, "PvpSeasonRewardPopup.Title", WindowStyle.Paper, 720, hasClose: false);
        it.leagueIcon = Kit.Icon(Kit.Cell(window.content, 190, 130), "league_1", 150);
        it.leagueLabel = Kit.Text(window.content, "", TextLook.PaperTitle, 32);
        Kit.Text(window.content, "PvpSeasonRewardPopup.Chest", TextLook.Paper, 23);
        var gold = Kit.Row(window.content, gap: 10);
        Kit.Icon(gold, "coin", 64);
        it._goldLabel = Kit.Text(gold, "", TextLook.PaperTitle, 46);
        it._bonusLabel = Kit.Text(window.content, "", TextLook.Paper, 23, wrapWidth: 670);
        it._button = Kit.Button(window.actions, "PvpSeasonRewardPopup.Take", ButtonLook.Main);
        // The window has no close button, so a cancel must trigger this one.
        it._button.TriggerOnCancel = true;
    });

    [Example("season-reward")]
    private static void Show()
    {
        ExampleGround.Show();
        SeasonSample.Open();
        Player.current.cache.rating = 1300;
        // The rating in the reply is above the cached 1300, so the example also shows the line
        // about the lowered rating.
        Spawn(Prototype<PvpSeasonRewardPopup>()).knownReward = new JObject { ["gold"] = 14800, ["rating"] = 1400 };
    }

    protected override void OnPreConfigure()
    {
        base.OnPreConfigure();
        // Cleared before each configuration, so that the popup hides again until the new data is
        // in.
        _isLoaded = false;
    }

    protected override bool CheckLoading() => !_isLoaded;

    protected override void OnConfigure()
    {
        if (knownReward is null)
            StartCoroutine(MakeRequest());
        else
            DoConfigure(knownReward);
    }

    private IEnumerator MakeRequest()
    {
        using var request = Remote.GetPvpSeasonReward();
        yield return LoadingPopup.WaitFor(request, Localization.GetMessage("Common.Loading"), 0.5f);
        if (request.status == RemoteRequestStatus.OK)
        {
            // A request can succeed and still have no result. That is reported as an error, not
            // shown as an empty reward.
            if (request.result is { } reward)
                DoConfigure(reward);
            else
                ReportError("error_response_data_parse");
            yield break;
        }
        // This one code counts as success and falls through to the callback below. Other codes,
        // and a failure without error details, are reported and leave the callback uncalled.
        if (request.error?.code != "already_rewarded")
        {
            ReportError("request", request.error);
            yield break;
        }
        onOperationSuccess?.Invoke();
        Close();
    }

    private void DoConfigure(JObject reward)
    {
        _goldLabel.text = Tables.FormatAmount(reward.Int("gold"));
        // The new season has lowered the rating already.
        var rating = Player.current.cache.rating;
        // The league comes from the rating in the reply, or from the current one if the reply has
        // none. With 1400 in the reply and 1300 in the cache, the league for 1400 is shown.
        var league = Player.current.GetLeague(reward.Int("rating", rating));
        leagueIcon.Play(league.Icon);
        leagueLabel.text = league.GetLocalizedTitle();
        _bonusLabel.text = SeasonBonuses.Describe() is { } lines
            ? string.Join('\n', lines.Prepend(Localization.GetMessage("PvpSeasonRewardPopup.NewSeasonBonus")))
            : Localization.GetMessage("PvpSeasonRewardPopup.ClassicMode");
        // Puts a line in front of the text set just above, so it has to come after it.
        if (rating < reward.Int("rating"))
            _bonusLabel.text = $"{Localization.GetMessageFormat("PvpSeasonRewardPopup.NewRating", rating)}\n{_bonusLabel.text}";
        _button.Tap = _ => StartCoroutine(Take());
        // Set last, because the popup may appear from here on and its labels and button must be
        // ready.
        _isLoaded = true;
    }

    protected override void OnOpen() => light.Begin(rarity: 4);

    /// <summary>There is no other way out, so the popup also closes if the reward comes later or not at all.</summary>
    private IEnumerator Take()
    {
        // The callback depends on delivery, while Close below runs however the order ends.
        yield return ExchangeOrder.Place(
            new PvpSeasonRewardOperation(ExchangeOperation.GetTimestamp()), whenDelivered: () => onOperationSuccess?.Invoke());
        Close();
    }
}
