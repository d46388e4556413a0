using System.Collections;

namespace Hexbanner;

/// <summary>The gold of a finished season, and what the new one is like.</summary>
public sealed class PvpSeasonRewardPopup : Popup
{
    public QvButtonBase _button;
    public QvTextMesh _goldLabel, _bonusLabel;
    public Celebration light;
    public QvSprite leagueIcon;

    /// <summary>The reward was taken, now or before.</summary>
    public Action? onOperationSuccess;

    /// <summary>Until there is something to show, nobody sees the popup.</summary>
    private bool _isLoaded;

    /// <summary>What the server has told already; it isn't asked then.</summary>
    internal JObject? knownReward;

    [Template("Popups/PvpSeasonRewardPopup")]
    private static PvpSeasonRewardPopup Template() => Kit.Popup<PvpSeasonRewardPopup>((it, at) =>
    {
        it.light = Kit.Celebration(at, 1200).At(0, 150);
        var window = Kit.Window(at, "PvpSeasonRewardPopup.Title", WindowDress.Paper, 720, hasClose: false);
        it.leagueIcon = Kit.Icon(window.content, "league_1", 130);
        var gold = Kit.Row(window.content, gap: 10);
        Kit.Icon(gold, "coin", 64);
        it._goldLabel = Kit.Text(gold, "", TextLook.PaperTitle, 46);
        it._bonusLabel = Kit.Text(window.content, "", TextLook.Paper, 23, wrapWidth: 640);
        it._button = Kit.Button(window.actions, "PvpSeasonRewardPopup.Take", ButtonLook.Main);
        it._button.TriggerOnCancel = true;
    });

    [Example("season-reward")]
    private static void Show()
    {
        ExampleGround.Show();
        SeasonSample.Open();
        Player.current.cache.rating = 1300;
        Spawn(Prototype<PvpSeasonRewardPopup>()).knownReward = new JObject { ["gold"] = 14800 };
    }

    protected override void OnPreConfigure()
    {
        base.OnPreConfigure();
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
            if (request.result is { } reward)
                DoConfigure(reward);
            else
                ReportRewardError("error_response_data_parse");
            yield break;
        }
        if (request.error?.code == "already_rewarded")
            onOperationSuccess?.Invoke();
        Close();
    }

    private void DoConfigure(JObject reward)
    {
        _goldLabel.text = reward.Int("gold").ToString();
        leagueIcon.Play(Player.current.GetLeague().Icon);
        _bonusLabel.text = SeasonBonuses.Describe() is { } lines
            ? string.Join('\n', lines.Prepend(Localization.GetMessage("PvpSeasonRewardPopup.NewSeasonBonus")))
            : Localization.GetMessage("PvpSeasonRewardPopup.ClassicMode");
        _button.Tap = _ => this.StartRequest(Consume());
        _isLoaded = true;
    }

    protected override void OnOpen() => light.Begin(rarity: 4);

    private IEnumerator Consume()
    {
        var operation = new PvpSeasonRewardOperation(ExchangeOperation.GetTimestamp());
        SaveResultHandler? verdict = null;
        var order = new ExchangeOrder<PvpSeasonRewardOperation>(operation, json => operation = new(json));
        order.whenPaid = () => SaveManager.OnStatusChanged += (verdict = new SaveResultHandler(operation)).StatusChangedHandler;
        yield return order.SendWhileLoading();
        if (order.isForeign)
            yield break;
        if (order.isOffline)
        {
            ShowOperationError(order.error?.code);
            Close();
            yield break;
        }
        if (!order.isDone)
        {
            ReportRewardError("Operation reward error: " + order.error?.code);
            yield break;
        }
        if (verdict is { success: true })
            onOperationSuccess?.Invoke();
        Close();
    }

    private void ReportRewardError(string reason)
    {
        AlertPopup.Create(Localization.GetMessage("HeroItemsEnchantPopupButton.OperationError"));
        Log.Warning(reason);
        Close();
    }

    private static void ShowOperationError(string? code) => AlertPopup.Create(Localization.GetMessage(
        RemoteError.CheckOffline(code) ? "RecoverEmailPasswordPopup.NetworkNotReachable" : "HeroItemsEnchantPopupButton.OperationError"));

    private sealed class SaveResultHandler(ExchangeOperation operation) : ExchangeOperationSaveHandler(operation)
    {
        public bool success { get; private set; }

        protected override void OnOperationSuccess(RemoteRequestSecure request, JObject operationJson) => success = true;

        protected override void OnOperationFailure(RemoteRequestSecure request, string? code, JObject? extra) => ShowOperationError(code);

        protected override void OnRequestFailure(RemoteRequestSecure request) => ShowOperationError(request.error?.code);
    }
}
