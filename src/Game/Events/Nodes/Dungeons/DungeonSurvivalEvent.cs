/*
 * Runs a dungeon whose battle configuration also reports a stack count, which the start popup
 * shows. ReadData loads the settings that the battle and the rule text use.
 */
namespace Hexbanner;

/// <summary>A dungeon in which a new enemy stack appears for each one that dies.</summary>
public sealed class DungeonSurvivalEvent : DungeonEvent
{
    /// <summary>
    /// Written only by MakeBattle, through an out parameter, so it is 0 until a battle is made and
    /// OpenStartPopup must come afterwards.
    /// </summary>
    private int _stacks;

    public DungeonSurvivalData data { get; private set; }

    public override AdventureBattleInfo GetAdventureBattleInfo() => new(campaignId, dungeonId, AdventureBattleType.Survival);

    protected override void ReadData() => data = DungeonSurvivalData.FromData(campaignId, dungeonId);

    protected override BattleConfiguration? MakeBattle(DungeonData enemies) =>
        new DungeonSurvivalBattleConfiguration(enemies, this, data, out _stacks, _enemyArmy);

    protected override Popup OpenStartPopup(BattleConfiguration battle)
    {
        var popup = Open(Popup.Prototype<DungeonSurvivalBattleStartPopup>(), battle);
        popup.count = _stacks;
        return popup;
    }

    public override string DescribeRule() => data.Describe();

    /// <summary>
    /// Writes both ids itself instead of calling the base method, with the dungeon id under this
    /// kind's own key.
    /// </summary>
    public override string FillCooldownLog(JObject log)
    {
        (log["campaign"], log["dungeonSurvival"]) = (campaignId, dungeonId);
        return "battle.dungeonSurvival.cooldown";
    }
}
