using System.Collections;

namespace Hexbanner;

/// <summary>A story battle. A victory enables the next nodes; after a defeat the node is locked for some minutes.</summary>
public sealed partial class BattleEvent : CooldownEvent
{
    private const int MinLevelToWait = 7;

    /// <summary>Saved when the player has heard the dialogue before the battle. It isn't repeated when he comes back.</summary>
    private const string HeardKey = "heard";

    public string campaignId = "";
    public string battleId = "";
    public string arena = "";

    /// <summary>Names of map script routines that run before the first battle and after a victory.</summary>
    public string onFire = "";
    public string onComplete = "";

    /// <summary>A boolean server variable that must be true for the battle to be available; empty for none.</summary>
    public string unlockKey = "";

    public bool stayEnabled;
    public Node?[] enableNodes = [];
    public NodeEvent?[] enableEvents = [];
    public bool isBoss;
    public bool coopBattle = true;
    public int furyPercent;
    public float furyTimerMinutes;

    private bool _isProcessed;

    /// <summary>The notification of a victory while the story routine for it is running.</summary>
    private JValue? _won;

    /// <summary>Called after each battle with true for a victory.</summary>
    public static readonly Event<bool> onReportBattleFinish = new();

    /// <summary>
    /// Set by the <see cref="onComplete"/> routine before its first wait, to enable the next nodes only when it has ended.
    /// </summary>
    public bool processManual { get; set; }

    private bool isClosedByServer => unlockKey != "" && !Player.current.cache.vars.Bool(unlockKey, false);

    public override AdventureBattleInfo GetAdventureBattleInfo() => new(campaignId, battleId, AdventureBattleType.Story);

    protected override IEnumerator FireUnlocked()
    {
        var isClosed = isClosedByServer;
        if (isClosed || !config.Bool(HeardKey))
            yield return StartScript(isClosed ? "ChatComingSoon" : onFire);
        if (isClosed || isCancelled)
        {
            LeaveNode();
            yield break;
        }
        if (onFire != "" && !config.Bool(HeardKey))
        {
            configW[HeardKey] = true;
            Player.current.Save(false);
        }
        var popup = Popup.Spawn(Popup.Prototype<BattleStartPopup>());
        popup.battleConfig = MakeBattle();
        popup.onCancel = LeaveNode;
        popup.onReinforcement = camp => node.map.StartCoroutine(GoTo(camp));
        yield return Utilities.WaitForPopup(popup);
    }

    private CampaignBattleConfiguration MakeBattle() =>
        new(campaignId, battleId, arena, node.map.GetNodeDifficulty(node), furyPercent, furyTimerMinutes * 60,
            false, AdditionalContentType.Unknown)
        {
            leader = leader,
            nodeName = node.name,
            eventName = name,
            isCoopBattle = coopBattle,
            storyFuryPercent = furyPercent,
            storyFuryTimer = furyTimerMinutes * 60,
        };

    /// <summary>Sends the hero to a camp as soon as this event has unlocked the map's controls.</summary>
    private IEnumerator GoTo(Node camp)
    {
        var map = node.map;
        while (!map.mapControlsEnabled)
            yield return null;
        map.SendHeroTo(camp, Player.current.blessing.hasBlessing);
    }

    public override IEnumerator ProcessNotification(JValue notification)
    {
        var win = notification.Bool("win");
        if (IsFirstTime(notification, "reported"))
            onReportBattleFinish.Fire(win);
        if (win)
            yield return Complete(notification);
        else if (IsFirstTime(notification))
            Retreat(notification);
        Player.current.Save(false);
    }

    private static bool mustWait => Player.current.level >= MinLevelToWait;

    /// <summary>What happens after a defeat; null for beginners, who can try again at once.</summary>
    internal static string? DescribeCooldown()
    {
        var minutes = (int)Tables.AdventureCooldown.TotalMinutes;
        return mustWait
            ? Localization.GetMessageFormat("NodeEventCooldownPopup.AfterDefeat", minutes, Tables.GetTimerUnlockCost(minutes))
            : null;
    }

    private void Retreat(JValue notification)
    {
        if (mustWait)
            StartCooldown(notification, Tables.AdventureCooldown);
        if (node.hasHero)
            node.map.StepBack();
    }

    private IEnumerator Complete(JValue notification)
    {
        if (!notification.Bool("handled"))
        {
            processManual = false;
            _won = notification;
            var story = StartScript(onComplete);
            if (!processManual)
                ProcessComplete();
            yield return story;
        }
        Settle();
    }

    /// <summary>Also marks the notification as handled, so that the story routine doesn't run again after a restart.</summary>
    public override void Settle()
    {
        if (_won is { } notification)
            IsFirstTime(notification);
        _won = null;
        ProcessComplete();
    }

    /// <summary>Enables the next nodes and events. Does nothing when called again.</summary>
    public void ProcessComplete()
    {
        if (_isProcessed)
            return;
        _isProcessed = true;
        Finish(stayEnabled, enableNodes, enableEvents);
    }

    public override string FillCooldownLog(JObject log)
    {
        (log["campaign"], log["battle"]) = (campaignId, battleId);
        return "battle.campaign.cooldown";
    }
}
