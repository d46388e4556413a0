using System.Collections;

namespace Hexbanner;

/// <summary>A dungeon for squads of one faction. It is drawn again after some time and with each battle, and can stay the same.</summary>
public sealed class FactionDungeonEvent : DungeonEvent
{
    private const string StateKey = "eventData";

    public FactionDungeonData factionData { get; private set; }

    public CreatureFaction currentFaction { get; private set; }

    /// <summary>The time in UTC at which the faction changes.</summary>
    public DateTime endTime { get; private set; }

    /// <summary>The faction at the start of the battle, which determines the hero.</summary>
    public CreatureFaction startBattleFaction { get; set; }

    public override AdventureBattleInfo GetAdventureBattleInfo() => new(campaignId, dungeonId, AdventureBattleType.FactionDungeon);

    protected override void ReadData() => factionData = FactionDungeonData.FromData(campaignId, dungeonId);

    /// <summary>Without a faction the dungeon has to stay closed.</summary>
    protected override bool isOpen(DayOfWeek day) => factionData is { availableFactions.Length: > 0 } && base.isOpen(day);

    public override void Configure(JObject? record)
    {
        base.Configure(record);
        var state = record.Object(StateKey);
        endTime = state.DateTimeUtc("endTime");
        currentFaction = Enum.TryParse(state.String("currentFaction"), out CreatureFaction kept) ? kept : CreatureFaction.Unknown;
    }

    /// <summary>Picks the next faction at random and restarts its time.</summary>
    public void UpdateDataEvent()
    {
        currentFaction = factionData.GetRandomFaction(CreatureFaction.Unknown);
        endTime = Clock.utcNow + TimeSpan.FromMinutes(factionData.durationMinutes);
        configW[StateKey] = new JObject { ["currentFaction"] = currentFaction.ToString(), ["endTime"] = endTime };
    }

    protected override IEnumerator? FireUnlocked()
    {
        if (currentFaction == CreatureFaction.Unknown || Clock.utcNow > endTime)
            UpdateDataEvent();
        return base.FireUnlocked();
    }

    protected override void OnBattleStart()
    {
        base.OnBattleStart();
        UpdateDataEvent();
    }

    protected override BattleConfiguration? MakeBattle(DungeonData enemies) =>
        new FactionDungeonBattleConfiguration(enemies, this, _enemyArmy);

    protected override Popup OpenStartPopup(BattleConfiguration battle)
    {
        var popup = Open(Popup.Prototype<FactionDungeonBattleStartPopup>(), battle);
        popup.data = factionData;
        popup.factionEvent = this;
        return popup;
    }

    public override string DescribeRule() => currentFaction == CreatureFaction.Unknown || Clock.utcNow > endTime
        ? Localization.GetMessage("FactionDungeonBattleStartPopup.OneFaction")
        : Localization.GetMessageFormat("FactionDungeonBattleStartPopup.OnlyFactionSquad", Tables.GetFaction(currentFaction).GetTitleNominative());

    public override string FillCooldownLog(JObject log)
    {
        base.FillCooldownLog(log);
        return "battle.factionDungeon.cooldown";
    }
}
