using System.Collections;

namespace Hexbanner;

/// <summary>
/// A series of battles with a treasure at its end. A defeat locks the node for a while, but the victories so far are kept.
/// </summary>
public sealed class ChallengeTreasureEvent : CooldownEvent
{
    private const string NumberKey = "numberBattle";

    /// <summary>The map script routine that sets <see cref="challengeData"/> and <see cref="coolDown"/>.</summary>
    public string onConfigure = "";

    /// <summary>The map script routine that gives the player the treasure.</summary>
    public string OnComplete = "";

    /// <summary>The map script routine that explains the challenge.</summary>
    public string help = "";

    /// <summary>When this node is enabled, the challenge is closed for good.</summary>
    public Node? terminatorNode;

    public string arena = "";

    /// <summary>The sprite of the treasure in the start popup.</summary>
    public string nameTrophySprite = "";

    /// <summary>The bundle with the sprites of the treasure.</summary>
    public QvSpriteBundle? bundleTreasure;

    /// <summary>The entry of the campaign data with the loot.</summary>
    public string campaignId = "";
    public string dungeonId = "";

    public string coinNameSprite = "";

    /// <summary>The popup that shows the contents of the treasure.</summary>
    public Shop2ChestResultPopup resultPopupPrototype => Popup.Prototype<Shop2ChestResultPopup>();

    private ChallengeTreasureBattleConfiguration? _battleConfig;

    /// <summary>The number of victories so far, which is also the index of the next battle.</summary>
    public int numberBattle { get; private set; }

    public TimeSpan coolDown { get; set; }
    public ChallengeTreasureData? challengeData { get; set; }

    protected override string coinSprite => coinNameSprite;

    public override void Configure(JObject? record)
    {
        base.Configure(record);
        numberBattle = record.Int(NumberKey);
    }

    public bool IsTerminated() => terminatorNode != null && terminatorNode.isEnabled;

    public override string GetSpotSprite() => IsTerminated() ? "spot_common" : isUnlocked ? "spot_battle" : "spot_active";

    public override IEnumerator? Fire() => IsTerminated() ? Refuse() : base.Fire();

    private IEnumerator Refuse()
    {
        yield return node.map.ShowMessage(Localization.GetMessage("ChallengeTreasureEvent.NewEnemiesNewLands"));
        node.map.StepBack();
    }

    private IEnumerator EnsureData()
    {
        if (challengeData is null)
        {
            yield return StartScript(onConfigure);
            if (challengeData is { } made)
                made.loot = GetLootFromJson(campaignId, dungeonId);
        }
        if (challengeData is null)
            throw new InvalidOperationException("No challenge data provided");
    }

    public static ItemResourcesConfiguration? GetLootFromJson(string campaignId, string dungeonId) =>
        CampaignData.ReadDungeon(campaignId, dungeonId, entry => ItemResourcesConfiguration.FromJson(entry.Object("loot")));

    protected override IEnumerator FireUnlocked()
    {
        yield return EnsureData();
        if (numberBattle >= challengeData!.challenge.Length)
            yield break;
        _battleConfig = new(challengeData, this, numberBattle);
        var popup = Popup.Spawn(Popup.Prototype<ChallengeTreasureBattleStartPopup>());
        popup.battleConfig = _battleConfig;
        popup.challengeData = challengeData;
        popup.countWinBattle = numberBattle;
        popup.NameTrophySprite = nameTrophySprite;
        popup.onBeforeStartBattle = () => _battleConfig = null;
        popup.onCancel = LeaveNode;
        popup.OnHelp = () => StartScript(help);
        popup.rules = Localization.GetMessage($"AdventureWorldMapScript.{help}.1");
        yield return Utilities.WaitForPopup(popup);
    }

    public override IEnumerator ProcessNotification(JValue notification)
    {
        yield return EnsureData();
        if (!IsFirstTime(notification))
            yield break;
        if (notification.Bool("win"))
            CountVictory();
        else
        {
            if (StartCooldown(notification, coolDown))
                configW["notifyDungeon"] = true;
            if (node.hasHero)
                node.map.StepBack();
        }
        Player.current.Save(false);
    }

    /// <summary>
    /// The treasure is given in the same frame in which the challenge ends, so that it can't be lost or given twice.
    /// </summary>
    private void CountVictory()
    {
        configW["cleared"] = true;
        configW[NumberKey] = ++numberBattle;
        if (numberBattle < challengeData!.challenge.Length)
            return;
        isEnabled = false;
        StartScript(OnComplete);
    }

    public override string FillCooldownLog(JObject log)
    {
        (log["node"], log["num"]) = (node.name, numberBattle);
        return "battle.campaign.treasure.cooldown";
    }
}
