/*
 * Connects a dungeon to a battle with a generated squad. ReadData loads the settings by campaign
 * and dungeon id, and OpenStartPopup hands them to the popup, while MakeBattle passes the event
 * itself to the configuration.
 */
namespace Hexbanner;

/// <summary>A dungeon in which the player fights with a randomly generated squad.</summary>
public sealed class RandomDungeonEvent : DungeonEvent
{
    public RandomDungeonData randomData { get; private set; }

    public override AdventureBattleInfo GetAdventureBattleInfo() => new(campaignId, dungeonId, AdventureBattleType.RandomDungeon);

    protected override void ReadData() => randomData = RandomDungeonData.FromData(campaignId, dungeonId);

    protected override BattleConfiguration? MakeBattle(DungeonData enemies) =>
        new RandomDungeonBattleConfiguration(enemies, this, _enemyArmy);

    protected override Popup OpenStartPopup(BattleConfiguration battle)
    {
        // The settings are assigned after Open returns, so code that runs inside Open can't read
        // them yet.
        var popup = Open(Popup.Prototype<RandomDungeonBattleStartPopup>(), battle);
        popup.data = randomData;
        return popup;
    }

    public override string DescribeRule() => Localization.GetMessage("RandomDungeonBattleStartPopup.SquadWillCreated");

    public override string FillCooldownLog(JObject log)
    {
        base.FillCooldownLog(log);
        return "battle.random_dungeon.cooldown";
    }
}
