using System.Collections;

namespace Hexbanner;

/// <summary>
/// A repeatable battle against a randomly generated army. The army stays the same for 15 minutes, and gets stronger with each
/// victory.
/// </summary>
public partial class DungeonEvent : CooldownEvent
{
    /// <summary>When this node is enabled, the dungeon is closed for good.</summary>
    public Node? terminatorNode;

    public string campaignId = "";
    public string dungeonId = "";
    public string arena = "";

    /// <summary>Whether the dungeon uses the squad that is shared by all such dungeons, instead of one of its own.</summary>
    public bool useCommonPreset;

    /// <summary>Whether the hero leaves the node after a battle.</summary>
    public bool autoStepBack = true;

    public string coinNameSprite = "";

    /// <summary>The battle that the start popup has shown, until the player starts it.</summary>
    protected BattleConfiguration? battleConfig;

    /// <summary>The settings from the campaign data; null if an id is missing.</summary>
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

    /// <summary>Loads the additional settings of a subclass.</summary>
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

    /// <summary>Tells on the map what the dungeon demands of a squad; null for a usual battle.</summary>
    public virtual string? DescribeRule() => null;

    /// <summary>Names the creatures in the dungeon that the main event wants defeated; null if none of them can be there.</summary>
    public string? DescribeWanted()
    {
        var wanted = Player.current.cache.events.wanted;
        // The army is only known after a visit.
        var kinds = _enemyArmy?.Select(slot => slot.creature!.className) ?? dungeonData?.creatures?.Select(kind => kind.name) ?? [];
        var titles = kinds.Distinct().Where(wanted.Contains).Select(kind => CreatureMetadata.Find(kind)?.title).OfType<string>().ToList();
        return titles.Count == 0 ? null
            : Localization.GetMessageFormat(_enemyArmy is null ? "WorldMap.Place.MayHave" : "WorldMap.Place.Has", string.Join(", ", titles));
    }

    public override string? DescribeClosure() => DescribeClosedDay() ?? base.DescribeClosure();

    private string? DescribeClosedDay() => IsTerminated() ? Localization.GetMessage("ChallengeTreasureEvent.NewEnemiesNewLands")
        : isOpen(today) ? null
        : DescribeOpenDays();

    public override IEnumerator? Fire() => DescribeClosedDay() is { } refusal ? Refuse(refusal) : base.Fire();

    private IEnumerator Refuse(string message)
    {
        yield return Utilities.WaitForPopup(AlertPopup.Create(message));
        node.map.StepBack();
    }

    private string DescribeOpenDays() => GetStringOpenDays() is { } days
        ? Localization.GetMessageFormat("DungeonEvent.ScareAllTheBandits", days)
        : Localization.GetMessage("DungeonEvent.Closed");

    /// <summary>For example "Monday, Friday and Saturday"; null if the dungeon is never open.</summary>
    public string? GetStringOpenDays()
    {
        string[] names = [.. (dungeonData?.openedDays ?? []).Select(day => Localization.GetMessage("Common." + day))];
        return names.Length == 0 ? null : Utilities.JoinWords(names);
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

    /// <summary>Returns the battle that the player has already seen here, or a new one. Null if its data are missing.</summary>
    protected BattleConfiguration? EnsureBattleConfig() => battleConfig ??= dungeonData is { } data ? MakeBattle(data) : null;

    protected virtual BattleConfiguration? MakeBattle(DungeonData data) => new DungeonBattleConfiguration(data, this, _enemyArmy);

    protected virtual Popup OpenStartPopup(BattleConfiguration battle) => Open(Popup.Prototype<BattleStartPopup>(), battle);

    /// <summary>Opens a start popup that calls <see cref="OnBattleStart"/>.</summary>
    protected T Open<T>(T prototype, BattleConfiguration battle) where T : BattleStartPopup
    {
        var popup = Popup.Spawn(prototype);
        popup.battleConfig = battle;
        popup.onBeforeStartBattle = OnBattleStart;
        popup.onCancel = LeaveNode;
        return popup;
    }

    /// <summary>Discards the battle, so that the next visit generates a new one.</summary>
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
