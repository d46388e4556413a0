/*
 * Ties a dungeon to settings that a map script routine assigns to data. The inherited routines run
 * it while data is null; MakeBattle and OpenStartPopup then pass the settings on.
 */
namespace Hexbanner;

/// <summary>A dungeon that requires a number of stacks of one profession.</summary>
public sealed class DungeonLimitedEvent : ScriptedDungeonEvent
{
    /// <summary>Created by the <see cref="ScriptedDungeonEvent.onConfigure"/> routine.</summary>
    public DungeonLimitedData? data { get; set; }

    protected override bool isConfigured => data is not null;

    protected override BattleConfiguration? MakeBattle(DungeonData enemies) =>
        data is null ? null : new DungeonLimitedBattleConfiguration(enemies, data, this, _enemyArmy);

    protected override Popup OpenStartPopup(BattleConfiguration battle)
    {
        var popup = Open(Popup.Prototype<DungeonLimitedBattleStartPopup>(), battle);
        popup.data = data!;
        return popup;
    }

    public override string? DescribeRule()
    {
        // Nothing waits for the routine here, so the text is found only if data is assigned before
        // its first wait; otherwise the result is null.
        if (!isConfigured)
            StartScript(onConfigure);
        return data?.negativeText;
    }

    public override string FillCooldownLog(JObject log)
    {
        base.FillCooldownLog(log);
        return "battle.dungeonLimited.cooldown";
    }
}
