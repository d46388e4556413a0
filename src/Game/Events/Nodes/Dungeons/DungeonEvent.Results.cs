using System.Collections;

namespace Hexbanner;

// What a dungeon keeps in the record of the map: its enemies, and how the player has fared.
public partial class DungeonEvent
{
    private const string EnemyArmyKey = "enemyArmy";

    /// <summary>A shorter defeat doesn't make the next army weaker.</summary>
    private const int RoundsOfDefeat = 3;

    private const int WinsLostByDefeat = 10;

    private static readonly TimeSpan armyStays = TimeSpan.FromMinutes(15);

    protected List<BattleSlotConfiguration>? _enemyArmy;

    private void ReadEnemyArmy(JObject? record)
    {
        if (record.Object(EnemyArmyKey) is not { } kept)
            return;
        var army = (kept.Array("array") ?? []).Select(unit =>
            new BattleSlotConfiguration { creature = CreatureMetadata.Find(unit.String("name")), count = unit.Int("count") });
        _enemyArmy = Clock.utcNow - kept.DateTimeUtc("time") < armyStays ? [.. army.Where(slot => slot.isUsable)] : null;
    }

    /// <summary>Keeps an army that was just drawn, so that the player can't draw an easier one.</summary>
    public void SaveEnemyArmy(List<BattleSlotConfiguration>? units)
    {
        if (units is null)
            return;
        _enemyArmy = units.FindAll(slot => slot.isUsable);
        var array = _enemyArmy.Select(slot =>
            (JValue?)new JObject { ["name"] = slot.creature!.className, ["count"] = slot.count }).ToJArray();
        configW[EnemyArmyKey] = new JObject { ["array"] = array, ["time"] = Clock.utcNow };
        Player.current.Save(false);
    }

    private void ForgetEnemyArmy()
    {
        if (config is not null && config.Remove(EnemyArmyKey))
            _enemyArmy = null;
    }

    public override IEnumerator ProcessNotification(JValue notification)
    {
        yield return StartProcessNotification(notification);
        if (!IsFirstTime(notification))
            yield break;
        if (dungeonData is { } data)
            configW["preset"] = data.preset = Player.current.currentPreset;
        if (notification.IntOrNull("countRound") is { } rounds)
            CountBattle(notification.Bool("win"), rounds);
        else
            yield return FinishBattle(notification);
    }

    /// <summary>A row of victories makes the next armies stronger, and a defeat weaker.</summary>
    private void CountBattle(bool win, int rounds)
    {
        if (!win && rounds < RoundsOfDefeat)
            return;
        var before = dungeonData?.countWin ?? 0;
        var wins = win ? before + 1 : Math.Max(0, before - WinsLostByDefeat);
        if (dungeonData is { } data)
            data.countWin = wins;
        configW["countWin"] = wins;
    }

    private IEnumerator FinishBattle(JValue notification)
    {
        OnBattleFinish(notification);
        var isAuto = notification.Bool("auto");
        if (!isAuto && dungeonData is { } data && Rest(notification, data.Cooldown))
            configW["notifyDungeon"] = true;
        // The battle that the player was offered has been fought.
        if (isAuto)
            battleConfig = null;
        if (isAuto || notification.Bool("win"))
            ForgetEnemyArmy();
        if (notification.Bool("win"))
            configW["cleared"] = true;
        if (autoStepBack && node.hasHero)
            node.map.StepBack();
        Player.current.Save(false);
        yield return EndProcessNotification(notification);
    }

    /// <summary>Before anything is done with a result.</summary>
    protected virtual IEnumerator? StartProcessNotification(JValue notification) => null;

    /// <summary>Hears of each battle once, also of those that nobody has played.</summary>
    protected virtual void OnBattleFinish(JValue notification) { }

    protected virtual IEnumerator? EndProcessNotification(JValue notification) => null;
}
