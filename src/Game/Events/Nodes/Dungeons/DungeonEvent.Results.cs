using System.Collections;

namespace Hexbanner;

// The saved state of a dungeon: the generated army and the victories.
public partial class DungeonEvent
{
    private const string EnemyArmyKey = "enemyArmy";

    /// <summary>A defeat in an earlier round doesn't reduce the number of counted victories.</summary>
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

    /// <summary>Saves a generated army. Otherwise the player could leave and return until he gets a weak one.</summary>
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

    private void DeleteEnemyArmy()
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

    /// <summary>Updates the number of counted victories, which determines the strength of the next army.</summary>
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
        if (!isAuto && dungeonData is { } data && StartCooldown(notification, data.Cooldown))
            configW["notifyDungeon"] = true;
        // The stored configuration belongs to the battle that was just skipped.
        if (isAuto)
            battleConfig = null;
        if (isAuto || notification.Bool("win"))
            DeleteEnemyArmy();
        if (notification.Bool("win"))
            configW["cleared"] = true;
        if (autoStepBack && node.hasHero)
            node.map.StepBack();
        Player.current.Save(false);
        yield return EndProcessNotification(notification);
    }

    /// <summary>Runs before a battle result is processed.</summary>
    protected virtual IEnumerator? StartProcessNotification(JValue notification) => null;

    /// <summary>Called once for each battle, including instant auto-battles.</summary>
    protected virtual void OnBattleFinish(JValue notification) { }

    protected virtual IEnumerator? EndProcessNotification(JValue notification) => null;
}
