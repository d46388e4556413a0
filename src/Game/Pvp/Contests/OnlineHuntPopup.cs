/*
 * Shows the state of the online hunt as the server last reported it and starts battles from it.
 * Load fetches a reply, checks it, keeps it in _data together with the time of arrival, and lets
 * Configure fill the popup from both. Timers that run out lead back to Load through one delayed
 * reload, while claiming a chest or changing the hero reloads at once. A battle goes from TryStart
 * through the squad's checks to StartBattle, which searches for an opponent.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>
/// The online hunt. Each day one faction hunts, led by its own hero, and the player has a few attempts. Points open the chests,
/// whose contents the server draws.
/// </summary>
public sealed partial class OnlineHuntPopup : ContestPopup
{
    /// <summary>Seconds before a reload, so that a late server isn't asked in every frame.</summary>
    private const float ReloadDelay = 2;

    /// <summary>The keys that a valid reply must have.</summary>
    private static readonly string[] requiredKeys =
    [
        "huntHeroTimer", "huntAttemptTimer", "huntTimer", "eventId", "maxStage", "stagePoints", "currentStage", "currentPoints",
        "currentAttempts", "currentFaction", "currentChest", "chestSpecialChance",
    ];

    /// <summary>The portrait of today's hero.</summary>
    public QvSprite _iconFaction;

    public QvTextMesh _textAttempts;
    public Countdown factionTimer, attemptTimer;
    public QvOpacityController attemptTimerNode;
    public QvButtonBase _buttonChangeHero;

    /// <summary>Called when the popup has its data.</summary>
    public Action? onLoaded;

    /// <summary>
    /// The last accepted reply, empty until the first load succeeds. Load replaces it as a whole,
    /// so a failed reload leaves the old values in place.
    /// </summary>
    private JObject _data = new();
    private DateTime loadedAt;
    /// <summary>
    /// Set while a delayed reload is waiting. ReloadLater starts nothing as long as it isn't null.
    /// </summary>
    private Routine? reload;

    /// <summary>
    /// The cast relies on IsComplete, which has checked the number against the table of factions.
    /// </summary>
    internal CreatureFaction _currentFaction => (CreatureFaction)_data.Int("currentFaction");
    private int _currentAttempts => _data.Int("currentAttempts");
    private string factionTitle => Tables.GetFaction(_currentFaction).GetTitleNominative();

    protected override void OnConfigure()
    {
        base.OnConfigure();
        // The hint is built in a lambda because _data is still empty here, and the text needs the
        // chest chance from the reply.
        helpButton.ExplainAndTell(() => new Hint(Localization.GetMessage("OnlineHuntPopup.Title"), DescribeHunt()));
        _buttonChangeHero.Tap = _ => AskForOtherFaction();
        startButton.start = TryStart;
        StartCoroutine(Load(isSoft: false));
    }

    /// <summary>Loads the hunt again. A soft reload shows no loading popup.</summary>
    public void Reload(bool softReload) => StartCoroutine(Load(softReload));

    private IEnumerator Load(bool isSoft)
    {
        var loading = isSoft ? null : LoadingPopup.Create(Localization.GetMessage("Common.Loading"), 0.5f, 1);
        using var request = Remote.GetOnlineHunt(checkHero: false);
        yield return request;
        if (loading != null)
        {
            // Waits until the loading popup is gone, so that neither the alert nor the filled page
            // appears beneath it.
            loading.Close();
            yield return Utilities.WaitForPopup(loading);
        }
        // A soft reload that fails closes the popup as well, just like a failed first load.
        if (request.status != RemoteRequestStatus.OK || request.result.Object("data") is not { } data || !IsComplete(data))
        {
            AlertPopup.Create(Localization.GetMessage("OnlineHuntPopup.CantLoad"));
            Close();
            yield break;
        }
        // Both fields must be set before Configure, which computes the end of each timer from
        // them.
        _data = data;
        loadedAt = Clock.utcNow;
        player.onlineHuntId = data.Int("eventId");
        Configure();
        _isLoaded = true;
    }

    /// <summary>
    /// A missing key reads as -1 and fails the check, while 0 is a valid value, for example when no
    /// attempts are left. The faction must lie between 1 and the table's length - 1, since 0 is
    /// refused and the number is used as an index.
    /// </summary>
    private static bool IsComplete(JObject data) =>
        Array.TrueForAll(requiredKeys, key => data.Int(key, -1) != -1) && data.Int("currentFaction") is > 0 and var faction
        && faction < Tables.Factions.Length;

    private void Configure()
    {
        _iconFaction.ChangeBundle(QvSpriteBundle.Load("WorldMapUI-" + _currentFaction), _iconFaction.startSprite);
        rules.text = factionTitle;
        gains.text = DescribeGold(vars.onlineHuntCoeff);
        var hasAttempts = _currentAttempts > 0;
        _textAttempts.text = hasAttempts
            ? Localization.GetMessageFormat("OnlineHuntPopup.Attempts", _currentAttempts)
            : Localization.GetMessage("OnlineHuntPopup.AttemptUpdate");
        attemptTimerNode.opacity = hasAttempts ? 0 : 1;
        startButton.refusal = hasAttempts ? null : Localization.GetMessage("OnlineHuntPopup.NoHunts");
        stage.endTimer.Until(GetEnd("huntTimer"), End);
        factionTimer.Until(GetEnd("huntHeroTimer"), ReloadLater);
        // While attempts are left, the end of this timer triggers nothing. With none left it
        // reloads, to fetch the new attempts.
        attemptTimer.Until(GetEnd("huntAttemptTimer"), hasAttempts ? null : ReloadLater);
        squad.heroFaction = _currentFaction;
        squad.PreparePresetPage(FindBestPreset());
        ShowStage();
        onLoaded?.Invoke();
    }

    /// <summary>
    /// The factor is a fraction shown as a percentage, so 0.25 becomes 25. Rounding comes before
    /// the cast, which alone would cut 28.99 down to 28.
    /// </summary>
    private string DescribeHunt() =>
        Localization.GetMessageFormat("OnlineHuntPopup.Help", (int)MathF.Round(vars.huntRankDecreaseFactor * 100))
        + "\n" + Localization.GetMessageFormat("OnlineHuntPopup.RewardChest", _data.Int("chestSpecialChance"));

    /// <summary>
    /// The server sends seconds that remain, not a date. A timer of 3600 in a reply that came at
    /// 12:00 ends at 13:00.
    /// </summary>
    private DateTime GetEnd(string timer) => Utilities.AddSeconds(loadedAt, _data.Double(timer));

    /// <summary>Called when the hunt ends. The next one is loaded if the faction changes at the same moment.</summary>
    private void End()
    {
        // If both timers had 100 seconds left, the hero's has run out too and the next hunt is
        // loaded. If the hero's had 5000, it is still running and the popup closes.
        if (GetEnd("huntHeroTimer") > Clock.utcNow)
            Close();
        else
            ReloadLater();
    }

    /// <summary>Several timers can end in the same frame, but there is only one reload.</summary>
    private void ReloadLater() => reload ??= StartCoroutine(WaitAndReload());

    private IEnumerator WaitAndReload()
    {
        yield return new WaitSeconds(ReloadDelay);
        // Cleared before loading, because Configure restarts the timers and one of them may ask
        // for the next reload. If it were still set then, that request would be lost.
        reload = null;
        yield return Load(isSoft: false);
    }

    /// <summary>The preset with the most creatures of today's faction.</summary>
    private int FindBestPreset() => Enumerable.Range(0, SquadPage.LastPage + 1).MaxBy(preset =>
        Enumerable.Range(0, Player.SquadSize).Count(slot =>
            CreatureMetadata.Find(player.GetPickedUnit(slot, out _, preset)?.name) is { } creature && creature.faction == _currentFaction));

    private void ShowStage()
    {
        var (current, points) = (_data.Int("currentStage"), _data.Int("currentPoints"));
        // The last stage is still playable: with a maxStage of 10, stage 10 is shown as usual and
        // 11 counts as complete.
        if (_data.Int("maxStage") < current)
            stage.ShowComplete(Localization.GetMessage("OnlineHuntPopup.AllCollect"), points);
        else
            stage.Show(current, points, _data.Int("stagePoints"), _data.Int("currentChest"), "OnlineHuntPopup.Reward",
                Localization.GetMessageFormat("OnlineHuntPopup.ChestHunt", _data.Int("currentChest")),
                Localization.GetMessageFormat("OnlineHuntPopup.ChestText", _data.Int("currentChest")),
                () => ExchangeOrder.Place(
                    new HuntRewardOperation(ExchangeOperation.GetTimestamp()), this, () => Reload(softReload: true)));
    }

    /// <summary>
    /// The test for an empty preset is needed because All is true for a squad without creatures.
    /// </summary>
    protected override bool ValidatePreset() =>
        !squad.EmptyPreset && squad.creatures.All(creature => creature.faction == _currentFaction);

    protected override string DescribeError() => Localization.GetMessage("OnlineHuntPopup.OnlyFaction");

    protected override bool MayStart()
    {
        if (_currentAttempts > 0)
            return base.MayStart();
        AlertPopup.Create(Localization.GetMessage("OnlineHuntPopup.NoAttempts"));
        return false;
    }

    private void TryStart()
    {
        // The pattern also covers a faction that the player has no entry for.
        if (player.GetFaction(_currentFaction) is not { isBought: true })
            AlertPopup.Create(Localization.GetMessageFormat("OnlineHuntPopup.OpenHeroVia", factionTitle));
        else
            squad.CheckAndStart(StartBattle, vars.needFullArmy, ignoreWeak: false, () =>
                ValidatePreset() ? null : Localization.GetMessage("FactionDungeonBattleStartPopup.BadSquad"));
    }

    private void StartBattle()
    {
        // The faction is changed here and not in TryStart, so a refusal for a hero that isn't
        // bought leaves the player's own faction alone.
        player.FreezeFaction();
        player.ChangeFaction(_currentFaction);
        Search(_data.Int("eventId"), isArena: false);
    }

    private void AskForOtherFaction()
    {
        // Rounded up and never negative, even if the timer has just run out.
        var seconds = (int)Math.Ceiling(Math.Max(0, (GetEnd("huntHeroTimer") - Clock.utcNow).TotalSeconds));
        // The price counts whole minutes, at least one, and is rounded up. At a cost of 0.5 a
        // minute, 3599 seconds are 59 minutes and cost 30 diamonds; 45 seconds count as one minute
        // and cost 1.
        var price = new GameCost(GameCurrency.Diamonds, (int)MathF.Ceiling(vars.huntHeroChangeCost * Math.Max(1, seconds / 60)));
        var operation = new HuntHeroChangeOperation(ExchangeOperation.GetTimestamp(), price) { waitEnd = GetEnd("huntHeroTimer") };
        ExchangeOrder.Place(
            operation, this, () => Reload(softReload: false),
            question: Localization.GetMessageFormat("OnlineHuntPopup.HeroChangePrompt", Utilities.MakeTime(seconds), price));
    }
}
