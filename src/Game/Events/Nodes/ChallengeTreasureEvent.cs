using System.Collections;

namespace Hexbanner;

/// <summary>A row of battles that ends at a treasure. After a defeat the player has to wait, but keeps what he has won.</summary>
public sealed class ChallengeTreasureEvent : CooldownEvent
{
    private const string NumberKey = "numberBattle";

    /// <summary>The routine of the story that sets <see cref="challengeData"/> and <see cref="coolDown"/>.</summary>
    public string onConfigure = "";

    /// <summary>The routine that pays the treasure.</summary>
    public string OnComplete = "";

    /// <summary>The routine that explains the row.</summary>
    public string help = "";

    /// <summary>Once that node is enabled the row is closed for good.</summary>
    public Node? terminatorNode;

    public string arena = "";

    /// <summary>The picture of the treasure in the start popup.</summary>
    public string nameTrophySprite = "";

    /// <summary>Where the story finds the pictures of what it pays.</summary>
    public QvSpriteBundle? bundleTreasure;

    /// <summary>The entry of the campaign data that has the loot.</summary>
    public string campaignId = "";
    public string dungeonId = "";

    public string coinNameSprite = "";

    /// <summary>Shows what is in the treasure.</summary>
    public Shop2ChestResultPopup resultPopupPrototype => Popup.Prototype<Shop2ChestResultPopup>();

    private ChallengeTreasureBattleConfiguration? _battleConfig;

    /// <summary>The battles won so far, and so the number of the next.</summary>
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
            if (Rest(notification, coolDown))
                configW["notifyDungeon"] = true;
            if (node.hasHero)
                node.map.StepBack();
        }
        Player.current.Save(false);
    }

    /// <summary>The treasure is paid in the same frame in which the row ends.</summary>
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
