using System.Collections;

namespace Hexbanner;

/// <summary>A dungeon that asks for stacks of one profession.</summary>
public sealed class DungeonLimitedEvent : DungeonEvent
{
    /// <summary>The routine of the story that sets <see cref="data"/>.</summary>
    public string onConfigure = "";

    public DungeonLimitedData? data { get; set; }

    protected override IEnumerator FireUnlocked()
    {
        yield return Prepare();
        yield return base.FireUnlocked();
    }

    protected override IEnumerator? StartProcessNotification(JValue notification) => Prepare();

    private IEnumerator Prepare()
    {
        if (data is null)
            yield return StartScript(onConfigure);
    }

    protected override BattleConfiguration? MakeBattle(DungeonData enemies) =>
        data is null ? null : new DungeonLimitedBattleConfiguration(enemies, data, this, _enemyArmy);

    protected override Popup OpenStartPopup(BattleConfiguration battle)
    {
        var popup = Open(Popup.Prototype<DungeonLimitedBattleStartPopup>(), battle);
        popup.data = data!;
        return popup;
    }

    public override string FillCooldownLog(JObject log)
    {
        base.FillCooldownLog(log);
        return "battle.dungeonLimited.cooldown";
    }
}
