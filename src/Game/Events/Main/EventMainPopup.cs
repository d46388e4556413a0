/*
 * Loads the main event, checks the reply and fills the window from it. Opening, a finished order
 * and the end of the countdown all go through Load, which hands the reply to Read; only a reply
 * that passes every check there reaches Show. A patrol is also polled, and redrawn when its stage
 * differs from the last one read. The reward button opens the chest popup, whose callbacks reopen
 * it, close this window or update the chance shown here. The fields _data and _stage hold the last
 * reply and must change together.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>
/// The main event: what its current stage asks for, a button that leads to where that is done, and the chest for the stage.
/// </summary>
public sealed partial class EventMainPopup : Popup
{
    /// <summary>
    /// The refresh interval is used for patrols alone.
    /// </summary>
    private const float LoadingDelay = 0.5f, SecondsToRefresh = 10;

    public WindowFrame window;
    public Landscape landscape;
    public Countdown timer;

    public QvTextMesh stageStatus;
    public QvTextMesh stageDescription;

    /// <summary>The creatures that the stage wants defeated.</summary>
    public Transform wanted;
    public ProgressBar stageProgress;
    public TextButton _currentStageButton;

    public QvOpacityController progressNode;

    /// <summary>The waiting time between two battles of the event.</summary>
    public Countdown restTimer;
    public QvOpacityController restNode;

    /// <summary>Opens the ladder of the patrols. Other events have none.</summary>
    public TextButton helpButton;
    public QvOpacityController helpNode;

    /// <summary>The super prize of the chest.</summary>
    public ThingTile superPrize;
    public QvOpacityController prizeNode;
    public QvTextMesh rewardText;
    public TextButton _currentRewardButton;
    public QvOpacityController rewardNode;

    /// <summary>
    /// Null before the first reply, and again after a reply without data.
    /// </summary>
    private EventMainData? _data;

    /// <summary>The part of the reply that others can change.</summary>
    private string? _stage;

    /// <summary>When the event ends, in seconds of <see cref="Time.real"/>.</summary>
    private double _end;
    /// <summary>
    /// Becomes true even when the request was refused, as the waiting is over then too.
    /// </summary>
    private bool _isLoaded;

    private static Player player => Player.current;

    /// <summary>Seconds until the player may fight the event's next battle, or search again after cancelling a search.</summary>
    private static float restSeconds => player.teamFightBattleTimer + player.teamFightCancelTimer;

    protected override bool CheckLoading() => !_isLoaded;

    protected override void OnConfigure()
    {
        window.close.Tap = CloseHandler;
        StartCoroutine(Open());
    }

    /// <summary>In a patrol, others also change what the window shows.</summary>
    private IEnumerator Open()
    {
        // The first reply has to be in before this, since only it tells whether the event is a
        // patrol.
        yield return Load();
        if (_data?.type == EventType.Patrol)
            this.Follow(SecondsToRefresh, Remote.GetMainEvent, result => Update(result.Object("data")));
    }

    private void Update(JObject? data)
    {
        // Comparing the stage's JSON text spares a redraw every 10 seconds when nothing has
        // changed. A change outside the stage, such as in the reward, does not cause one.
        if (data.Object("stage")?.ToJson() != _stage)
            Read(data);
    }

    private void Reload() => this.StartRequest(Load());

    private IEnumerator Load()
    {
        using var request = Remote.GetMainEvent();
        yield return LoadingPopup.WaitFor(request, Localization.GetMessage("Common.Loading"), LoadingDelay);
        if (request.status == RemoteRequestStatus.OK)
            Read(request.result.Object("data"));
        else
            Refuse(request.error?.code);
        // These lines run after a refusal as well, so the battle marks are cleared and the event
        // counts as watched either way. Save comes after the changes it has to store.
        player.onlineArenaBattle = false;
        player.onlineHuntBattle = false;
        player.watchedEventmainId = player.cache.eventmainId;
        player.onEventmainInit.Fire();
        player.Save(false);
        _isLoaded = true;
    }

    /// <summary>
    /// Closes the window in both cases, as there is no event to show.
    /// </summary>
    private void Refuse(string? code)
    {
        if (code == "invalid_version")
            CommonUI.current.MakeInvalidVersionPopup(Localization.GetMessage("CommonUI.UpdateApp"), null);
        else
            AlertPopup.Create(Localization.GetMessage("EventMainPopup.Unavailable"));
        Close();
    }

    private void Read(JObject? data)
    {
        // Both fields are set before the checks, so a rejected reply also becomes the one that
        // Update compares with.
        _data = data is null ? null : new EventMainData(data);
        _stage = data.Object("stage")?.ToJson();
        // The order matters: the later checks use values that Validate has to accept first. A
        // player at exactly minLevel gets in; one level below, the window closes with a message.
        if (_data is null)
            ReportError("onMakeRequest");
        else if (_data.Validate() is { } error)
            ReportError(error);
        else if (Resources.Load<Texture>("Backdrops/" + LandscapeOf(_data)) == null)
            ReportError("onConfigureEvent_error");
        else if (player.level < _data.minLevel)
            Close(Localization.GetMessageFormat("EventMainPopup.TeamfightAccess", _data.minLevel));
        else
            Show(_data);
    }

    /// <summary>
    /// Image numbers start at 0 and the backdrops at 1, so image 0 is "event_1".
    /// </summary>
    private static string LandscapeOf(EventMainData data) => $"event_{data.imageId + 1}";

    private void Show(EventMainData data)
    {
        // The remaining seconds become a fixed end time, from which the countdown works out what
        // is left whenever it asks.
        _end = Time.real + data.secondsLeft;
        // Without time left no callback is given, since an event that is already over could
        // otherwise reload again and again.
        timer.Follow(() => _end - Time.real, data.secondsLeft > 0 ? FollowNextEvent : null);
        window.title.text = data.caption;
        landscape.ShowWhole(LandscapeOf(data));
        helpButton.IsEnabled = data.type == EventType.Patrol;
        helpNode.opacity = helpButton.IsEnabled ? 1 : 0;
        helpButton.Tap = _ => OpenLadder();
        ShowStage(data);
        ShowReward(data);
    }

    /// <summary>Shows the next event when this one ends on screen, unless the player is opening its last chest.</summary>
    private void FollowNextEvent()
    {
        if (EngineObject.FindObjectOfType<EventMainRewardPopup>() == null)
            Reload();
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        // Other events ignore the rest timers, even when they are running.
        var isResting = restSeconds > 0
            && (_data?.type == EventType.EventTeamFight || _data?.task == EventMainTask.PointsOnlineDuel);
        // Acts only when the state changes, so the countdown is not attached anew in each frame.
        if (isResting != restNode.opacity > 0)
        {
            restNode.opacity = isResting ? 1 : 0;
            restTimer.Follow(() => restSeconds);
        }
    }

    private void ShowReward(EventMainData data)
    {
        _currentRewardButton.text = Localization.GetMessage(
            data.hasReward || data.isRewarded ? "EventMainPopup.TakeReward"
            : data.type == EventType.EventTeamFight ? "EventMainPopup.CollectPoints"
            : "EventMainPopup.ContentContentFieldRewardButtonText1");
        // The button stays visible but off until there is a reward; once that was taken, its node
        // is hidden.
        _currentRewardButton.IsEnabled = data.hasReward && !data.isDisabled;
        _currentRewardButton.Tap = _ => OpenReward(data);
        rewardNode.opacity = data.isRewarded ? 0 : 1;
        ShowSuperPrize(data);
        // Must follow ShowSuperPrize, which writes the same text for a reward still to be won.
        if (data.isRewarded)
            rewardText.text = data.freeSparring
                ? DescribeSparring(data)
                : Localization.GetMessage("EventMainPopup.CollectAll");
    }

    private static string DescribeSparring(EventMainData data)
    {
        var lines = new List<string>
        {
            Localization.GetMessage("EventMainPopup.CompleteAll2"), Localization.GetMessage("EventMainPopup.FreeSparring"),
        };
        // A factor of 1 is no bonus and gets no line; a factor of 2 is told as 2.
        if (data.freeGoldFactor > 1)
            lines.Add(Localization.GetMessageFormat("EventMainPopup.GoldBonus", (int)MathF.Round(data.freeGoldFactor)));
        return string.Join('\n', lines);
    }

    private void ShowSuperPrize(EventMainData data)
    {
        var others = Localization.GetMessage("EventMainPopup.OtherPrizes");
        prizeNode.opacity = data.rewardType == RewardType.Common || data.isRewarded ? 0 : 1;
        // The tile is reused between replies, so an earlier creature's tap has to be cleared. Only
        // the creature case sets a new one.
        superPrize.Tap = null;
        switch (data.rewardType)
        {
            case RewardType.Diamonds:
                superPrize.Show(new GameCost(GameCurrency.Diamonds, data.rewardAmount));
                rewardText.text = $"{DescribeChance(new GameCost(GameCurrency.Diamonds, data.rewardAmount).ToString(), data.rewardChance)}\n{others}";
                break;
            case RewardType.Creature:
                var creature = CreatureMetadata.Find(data.creatureName)!;
                superPrize.Show(creature);
                superPrize.Tap = () => CreatureFakeOfferPopup.Open(creature);
                rewardText.text = $"{DescribeChance(creature.title, data.rewardChance)}\n{others}";
                break;
            default:
                rewardText.text = others;
                break;
        }
    }

    private static string DescribeChance(string prize, float chance) =>
        Localization.GetMessageFormat("EventMainPopup.ChanceToGet", prize, Utilities.FormatDecimal(chance));

    private void OpenReward(EventMainData data)
    {
        // A player who has added nothing to the stage gets an alert instead of the chest.
        if (data.myAmount < 1)
        {
            AlertPopup.Create(Localization.GetMessage("EventMainPopup.BadAmount"));
            return;
        }
        var popup = Spawn(Prototype<EventMainRewardPopup>());
        // A paid re-roll closes the chest popup, so this opens a fresh one that loads the new
        // contents. The window itself may be gone by the time the order is delivered, hence the
        // check.
        popup.onOperationSuccess = () =>
        {
            if (this != null)
                OpenReward(data);
        };
        popup.onRewardConfirm = Close;
        // The chest's own reply carries the current chance. It is stored in the event's data
        // before ShowReward reads it from there.
        popup.onRewardDataUpdate = chance =>
        {
            data.rewardChance = chance;
            ShowReward(data);
        };
    }
}
