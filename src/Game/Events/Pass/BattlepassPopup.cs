/*
 * Runs the battle pass window: loads the season, shows its track and starts the orders for
 * rewards, points and the premium pass. OnConfigure wires the buttons and then either loads the
 * data or shows what _data already holds. Each successful load replaces _data and passes through
 * ConfigureMainSlots. The popups for purchases get their values from _data and call Reload after
 * delivery, as a taken reward does.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The battle pass: a track of levels, each with a free reward and one for the premium pass.</summary>
public sealed partial class BattlepassPopup : Popup
{
    /// <summary>
    /// This and the next constant are the values of battlepassPremiumAccess that OpenPremium knows.
    /// </summary>
    private const int PremiumForMoney = 0;
    private const int PremiumForDiamonds = 1;
    private const float LoadingDelay = 0.5f;

    public QvButtonBase closeButton;
    public QvButtonBase hintButton;
    public TextButton pointsButton;
    public QvTextMesh pointsLabel;
    public Countdown _textTimer;
    public DataList _scrollMain;

    /// <summary>Seconds until the season ends. Set by who opens the popup.</summary>
    public float secondsLeft;

    /// <summary>
    /// Null until the first valid reply. A failed reload keeps the earlier data, and the handlers
    /// read the field when they run, so they see the newest reply.
    /// </summary>
    private BattlepassData? _data;

    /// <summary>When the season ends, in seconds of <see cref="Time.real"/>.</summary>
    private double _end;

    private static Player player => Player.current;

    protected override bool CheckLoading() => _data is null;

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        hintButton.ExplainAndTell(DescribeSeason);
        pointsButton.Tap = _ => SpawnExtraPopup();
        // Explains only a disabled button: either the points needed are still missing, or this
        // season doesn't sell any.
        Explain(pointsButton, () => _data is null || pointsButton.IsEnabled ? null : new Hint(
            pointsButton.text,
            _data.extraPointsEnabled
                ? Localization.GetMessageFormat("Battlepass.ExtraFrom", player.cache.vars.battlepassExtraPointsAvailable)
                : Localization.GetMessage("Battlepass.ExtraNever")));
        // No hint at the end of the track, where nextPoints is 0.
        Explain(Kit.HintArea(pointsLabel.transform, 0, 0, 130, 44), () => _data is { nextPoints: > 0 and var left }
            ? new Hint(Localization.GetMessageFormat("TaskPopup.Stars", _data.currentPoints), Localization.GetMessageFormat("Battlepass.NextPoints", left))
            : null);
        // Turns the remaining seconds into a fixed moment, which the countdown and the premium
        // popups share.
        _end = Time.real + secondsLeft;
        _textTimer.Follow(() => _end - Time.real, Close);
        if (_data is null)
            StartCoroutine(LoadBattlepass(softRefresh: false));
        else
            ConfigureMainSlots(_data, softRefresh: false);
    }

    /// <summary>Loads the track again after a reward was taken or something was bought, unless the popup has closed since.</summary>
    public void Reload() => this.StartRequest(LoadBattlepass(softRefresh: true));

    /// <param name="softRefresh">Without a loading popup, and without scrolling.</param>
    private IEnumerator LoadBattlepass(bool softRefresh)
    {
        using var request = Remote.GetBattlepass();
        if (softRefresh)
            yield return request;
        else
            yield return LoadingPopup.WaitFor(request, Localization.GetMessage("Common.Loading"), LoadingDelay);
        // On a failure or an unreadable reply, the method stops before it touches _data or the
        // list, so a soft refresh leaves the old track on screen.
        if (request.status != RemoteRequestStatus.OK)
        {
            ReportError("request", request.error);
            yield break;
        }
        if (BattlepassData.Read(request.result) is not { } data)
        {
            ReportError("onMakeRequestError_bad_data");
            yield break;
        }
        _data = data;
        // Fired on every successful load, so listeners also learn the state after a reward was
        // taken.
        player.onBattlepassRewardConsume.Fire(data.hasReward);
        ConfigureMainSlots(data, softRefresh);
    }

    private void ConfigureMainSlots(BattlepassData data, bool softRefresh)
    {
        // Read before Fill and put back after it, so that the player stays at the same levels
        // after taking a reward.
        var offset = _scrollMain.scroll.offset;
        _scrollMain.Fill(data.levels, (entry, level) => BattlepassSlot.Build(entry, level, data.currentPoints, OpenSlot, OpenPremium));
        // On the first load, the server's index is capped at the last level: 35 with 30 levels
        // scrolls to 29. A missing index was read as -1 and doesn't scroll.
        if (softRefresh)
            _scrollMain.scroll.offset = offset;
        else if (data.scrollIndex >= 0)
            _scrollMain.ScrollTo(Math.Min(data.scrollIndex, data.levels.Count - 1));
        // 28 points with the next level at 32 show "28/32"; past the last level only the points
        // are shown.
        pointsLabel.text = data.nextPoints == 0
            ? Tables.FormatAmount(data.currentPoints)
            : $"{data.currentPoints}/{data.currentPoints + data.nextPoints}";
        pointsButton.IsEnabled =
            data.extraPointsEnabled && data.currentPoints >= player.cache.vars.battlepassExtraPointsAvailable;
    }

    /// <summary>
    /// The order names the level by its points, not by its index in the list, and the track by 1
    /// for premium or 0 for free.
    /// </summary>
    private void OpenSlot(PassLevel level, bool premium) => ExchangeOrder.Place(
        new BattlepassRewardOperation(ExchangeOperation.GetTimestamp(), level.points, premium ? 1 : 0), whenDelivered: Reload);

    private void OpenPremium()
    {
        // Only slots call this, and they are built from loaded data, so _data is set here. With
        // any other value, nothing opens.
        switch (player.cache.vars.battlepassPremiumAccess)
        {
            case PremiumForDiamonds:
                var popup = Spawn(Prototype<BattlepassPremiumDiamondsPopup>());
                popup.cost = new GameCost(GameCurrency.Diamonds, _data!.diamondsPremiumCost);
                popup.availableData = _data.available;
                popup.potentialData = _data.potential;
                popup.seasonEnd = _end;
                popup.action = Reload;
                break;
            case PremiumForMoney:
                var offer = Spawn(Prototype<BattlepassOfferPopup>());
                offer.availableData = _data!.available;
                offer.potentialData = _data.potential;
                offer.seasonEnd = _end;
                offer.offerData = _data.offerData;
                offer.action = Reload;
                break;
        }
    }

    private void SpawnExtraPopup()
    {
        var popup = Spawn(Prototype<BattlepassExtraPointsPopup>());
        // The popup gets the values of this moment; it closes after a purchase, and the next one
        // opened reads the reloaded data.
        popup.data = _data!.extraPoints;
        popup.limitData = _data.extraPointsLimit;
        popup.nextPoints = _data.nextPoints;
        popup.currentPoints = _data.currentPoints;
        popup.action = Reload;
    }

    /// <summary>
    /// The second line changes once currentLimit reaches totalLimit: 120 of 420 still uses
    /// "Battlepass.Hint2".
    /// </summary>
    private Hint DescribeSeason() => new(Localization.GetMessage("Battlepass.HowItWorks"), string.Join('\n',
        Localization.GetMessage("Battlepass.Hint1"),
        Localization.GetMessageFormat(
            _data!.currentLimit < _data.totalLimit ? "Battlepass.Hint2" : "Battlepass.Hint2Full", _data.currentLimit, _data.totalLimit),
        Localization.GetMessage("Battlepass.Hint3")));
}
