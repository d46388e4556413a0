/*
 * Sets up one battle of a treasure challenge from fixed data instead of a generated army. The
 * battle index picks an element of the challenge, whose enemies supply both the slots on the field
 * and the army in the action log. The map event, if there is one, contributes the arena and the
 * names of the node and event.
 */
namespace Hexbanner;

/// <summary>One battle in the series of a treasure challenge.</summary>
public sealed class ChallengeTreasureBattleConfiguration : BattleConfiguration
{
    private readonly float _coeffGold;
    private readonly ChallengeTreasureData _data;
    private readonly int _numBattle;

    /// <param name="numBattle">The index of the battle in the series, from 0.</param>
    public ChallengeTreasureBattleConfiguration(ChallengeTreasureData data, ChallengeTreasureEvent? source, int numBattle)
    {
        _data = data;
        _numBattle = numBattle;
        _coeffGold = data.coeffGold;
        // Without a map event the scene, node and event names stay as the base class leaves them,
        // and only the data and index are set.
        if (source == null)
            return;
        if (!string.IsNullOrWhiteSpace(source.arena))
            scene = source.arena;
        nodeName = source.node.name;
        eventName = source.name;
    }

    /// <summary>
    /// Looked up on each access, so the index given to the constructor must lie within the
    /// challenge array.
    /// </summary>
    private ChallengeTreasureDataEnemy[] enemies => _data.challenge[_numBattle].enemies;

    public override string category => "PvE";
    public override bool isAiBattleAllowed => true;

    public override bool GetEnemySlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        slot = default;
        outerMorale = OwnMorale;
        // The range test must come first, because the lookup after it reads the array. An unknown
        // creature leaves the slot empty.
        if (index < 0 || index >= enemies.Length || CreatureMetadata.Find(enemies[index].id) is not { } creature)
            return false;
        // With a count of 0 or less the slot stays at its default value, and isUsable decides the
        // result.
        if (enemies[index].count > 0)
            slot = new() { creature = creature, count = enemies[index].count };
        return slot.isUsable;
    }

    public override void GetPossibleItemResources(List<string> target) => _data.loot?.AddIds(target);

    public override void AwakeBattleScene(BattleScene scene)
    {
        base.AwakeBattleScene(scene);
        SpellTutorial.AddIfDue(scene);
        ItemResourcesBattleScript.AddTo(scene, _data.loot);
    }

    public override void ConfigureBattleResult(BattleScene scene) => ConfigureBattleResultBase(scene, _coeffGold, 1);

    public override void BattleStart(BattleScene scene)
    {
        var log = Describe();
        AddArmies(log);
        Player.current.LogAction("battle.challenge.treasure.start", log);
    }

    public override void BattleEnd(BattleScene scene, bool win)
    {
        var log = Describe();
        FillBattleEndLog(scene, log);
        Player.current.LogAction("battle.challenge.treasure.end", log);
        NoteResult(win);
    }

    /// <summary>
    /// Only fills the entry and returns its name; unlike BattleStart, it doesn't call LogAction
    /// itself.
    /// </summary>
    public override string FillAutoBattleLog(JObject log)
    {
        (log["node"], log["num"]) = (nodeName, _numBattle);
        AddArmies(log);
        return "battle.challenge.treasure.auto";
    }

    private JObject Describe() => new() { ["node"] = nodeName, ["num"] = _numBattle };

    private void AddArmies(JObject log)
    {
        log["army"] = GetPlayerArmyLog();
        // Empty entries are dropped, so a position in the logged list isn't a slot index: enemies
        // in slots 0 and 2 are logged as elements 0 and 1.
        log["enemyArmy"] = enemies.Where(enemy => !string.IsNullOrEmpty(enemy.id) && enemy.count > 0)
            .Select(enemy => (JValue?)new JObject { ["id"] = enemy.id, ["count"] = enemy.count }).ToJArray();
    }
}
