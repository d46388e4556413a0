/*
 * Connects a dungeon to a battle in which squad slots are locked. ReadData loads the settings by
 * campaign and dungeon id; the start popup and the rule text both use them, and the battle
 * configuration receives the event.
 */
namespace Hexbanner;

/// <summary>A dungeon that locks some slots of the player's squad.</summary>
public sealed class RestrictedSquadDungeonEvent : DungeonEvent
{
    public RestrictedSquadDungeonData restrictedSquadData { get; private set; }

    public override AdventureBattleInfo GetAdventureBattleInfo() => new(campaignId, dungeonId, AdventureBattleType.RestrictedSquad);

    protected override void ReadData() => restrictedSquadData = RestrictedSquadDungeonData.FromData(campaignId, dungeonId);

    protected override BattleConfiguration? MakeBattle(DungeonData enemies) =>
        new RestrictedSquadDungeonBattleConfiguration(enemies, this, _enemyArmy);

    protected override Popup OpenStartPopup(BattleConfiguration battle)
    {
        var popup = Open(Popup.Prototype<RestrictedSquadDungeonBattleStartPopup>(), battle);
        popup.data = restrictedSquadData;
        return popup;
    }

    /// <summary>
    /// The popup class words the rule through a static method, so no popup has to be open, but
    /// ReadData must have run first.
    /// </summary>
    public override string DescribeRule() => RestrictedSquadDungeonBattleStartPopup.DescribeRoom(restrictedSquadData);

    // The misspelled name is kept, because stored logs contain it.
    public override string FillCooldownLog(JObject log)
    {
        base.FillCooldownLog(log);
        return "battle.restritedSquad_dungeon.cooldown";
    }
}
