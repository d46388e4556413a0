using System.Collections;

namespace Hexbanner;

/// <summary>
/// A battle that can be fought again and again, against an army that is drawn each time. Who comes back within a quarter of
/// an hour meets the same one, and each victory makes the next a little stronger.
/// </summary>
public partial class DungeonEvent : CooldownEvent
{
    /// <summary>Once that node is enabled the dungeon is closed for good.</summary>
    public Node? terminatorNode;

    public string campaignId = "";
    public string dungeonId = "";
    public string arena = "";

    /// <summary>All such dungeons share one squad.</summary>
    public bool useCommonPreset;

    /// <summary>The hero leaves the node after a battle.</summary>
    public bool autoStepBack = true;

    public string coinNameSprite = "";

    /// <summary>The battle that the player was shown last, until he fights it.</summary>
    protected BattleConfiguration? battleConfig;

    /// <summary>What the campaign data say; null without both ids.</summary>
    public DungeonData? dungeonData { get; private set; }

    protected override string coinSprite => coinNameSprite.IfWhiteSpace("coin");
    protected override bool isIconVisible => base.isIconVisible && !IsTerminated();

    public override AdventureBattleInfo GetAdventureBattleInfo() => new(campaignId, dungeonId, AdventureBattleType.Dungeon);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        if (campaignId == "" || dungeonId == "")
            return;
        dungeonData = DungeonData.FromData(campaignId, dungeonId);
        ReadData();
    }

    /// <summary>Reads what a kind of dungeon adds.</summary>
    protected virtual void ReadData() { }

    public override void Configure(JObject? record)
    {
        base.Configure(record);
        if (dungeonData is { } data)
        {
            data.countWin = record.Int("countWin");
            data.preset = record.Int("preset", Player.current.currentPreset);
        }
        ReadEnemyArmy(record);
    }

    public bool IsTerminated() => terminatorNode != null && terminatorNode.isEnabled;

    protected override bool isOpen(DayOfWeek day) =>
        dungeonData is { } data && (Player.current.level < data.minLevelClosed || data.openedDays?.Contains(day) == true);

    public override string GetSpotSprite() =>
        IsTerminated() ? "spot_common" : isUnlocked && isOpen(today) ? "spot_battle" : "spot_active";

    public override IEnumerator? Fire()
    {
        if (IsTerminated())
            return Refuse(Localization.GetMessage("ChallengeTreasureEvent.NewEnemiesNewLands"));
        return isOpen(today) ? base.Fire() : Refuse(DescribeOpenDays());
    }

    private IEnumerator Refuse(string message)
    {
        yield return Utilities.WaitForPopup(AlertPopup.Create(message));
        node.map.StepBack();
    }

    private string DescribeOpenDays() => GetStringOpenDays() is { } days
        ? Localization.GetMessageFormat("DungeonEvent.ScareAllTheBandits", days)
        : Localization.GetMessage("DungeonEvent.Closed");

    /// <summary>"Monday, Friday and Saturday"; null when it is never open.</summary>
    public string? GetStringOpenDays()
    {
        string[] names = [.. (dungeonData?.openedDays ?? []).Select(day => Localization.GetMessage("Common." + day))];
        return names switch
        {
            [] => null,
            [var only] => only,
            _ => $"{string.Join(", ", names[..^1])} {Localization.GetMessage("Common.And")} {names[^1]}",
        };
    }

    [TextKeys]
    private static IEnumerable<string> TextKeys() => Enum.GetNames<DayOfWeek>().Select(day => "Common." + day);

    protected override IEnumerator? FireUnlocked()
    {
        if (EnsureBattleConfig() is not { } battle)
        {
            Log.Error($"{node.name} has no battle.");
            LeaveNode();
            yield break;
        }
        battle.nodeName = node.name;
        battle.eventName = name;
        yield return Utilities.WaitForPopup(OpenStartPopup(battle));
    }

    /// <summary>The battle that the player has seen here before, or a new one. Null when the data for it are missing.</summary>
    protected BattleConfiguration? EnsureBattleConfig() => battleConfig ??= dungeonData is { } data ? MakeBattle(data) : null;

    protected virtual BattleConfiguration? MakeBattle(DungeonData data) => new DungeonBattleConfiguration(data, this, _enemyArmy);

    protected virtual Popup OpenStartPopup(BattleConfiguration battle) => Open(Popup.Prototype<BattleStartPopup>(), battle);

    /// <summary>A start popup of any kind, for a battle whose armies change when it begins.</summary>
    protected T Open<T>(T prototype, BattleConfiguration battle) where T : BattleStartPopup
    {
        var popup = Popup.Spawn(prototype);
        popup.battleConfig = battle;
        popup.onBeforeStartBattle = OnBattleStart;
        popup.onCancel = LeaveNode;
        return popup;
    }

    /// <summary>The next firing shows a new battle.</summary>
    protected virtual void OnBattleStart()
    {
        battleConfig?.RefreshArmy();
        battleConfig = null;
    }

    public override string FillCooldownLog(JObject log)
    {
        (log["campaign"], log["dungeon"]) = (campaignId, dungeonId);
        return "battle.dungeon.cooldown";
    }
}
