namespace Hexbanner;

// The course of the battle: scene set-up, start, result and end. Subclasses change the gold and the names in the action log.
public partial class DungeonBattleConfiguration
{
    /// <summary>The number of rounds that an instant auto-battle reports.</summary>
    private const int RoundsOfAutoBattle = 3;

    /// <summary>Multiplies the gold for the battle.</summary>
    protected virtual float goldFactor => 1;

    /// <summary>The part of the log entry's name between "battle." and ".start" or ".end".</summary>
    protected virtual string logName => "dungeon";

    public override void AwakeBattleScene(BattleScene scene)
    {
        base.AwakeBattleScene(scene);
        SpellTutorial.AddIfDue(scene);
        ItemResourcesBattleScript.AddTo(scene, loot);
    }

    public override void BattleStart(BattleScene scene)
    {
        var player = Player.current;
        if (_useCommonPreset)
            player.commonPreset = player.currentPreset;
        var log = DescribeForLog();
        (log["army"], log["enemyArmy"]) = (GetPlayerArmyLog(), GetEnemyArmyLog());
        player.LogAction($"battle.{logName}.start", log);
    }

    public override void ConfigureBattleResult(BattleScene scene)
    {
        ConfigureBattleResultBase(scene, goldFactor, 1);
        if (BattleResult.win)
            PlatformExtrasManager.LogWinDungeon(_campaign, _battle);
        NotifyRounds(scene.currentRound, BattleResult.win);
    }

    /// <summary>
    /// Reports the length of the battle to the map event: a defeat in the first rounds doesn't make the next army weaker.
    /// </summary>
    protected void NotifyRounds(int rounds, bool win)
    {
        if (!string.IsNullOrEmpty(nodeName) && !string.IsNullOrEmpty(eventName))
            WorldMap.NotifyEvent(nodeName, eventName, new JObject { ["countRound"] = rounds, ["win"] = win });
    }

    public override void BattleEnd(BattleScene scene, bool win)
    {
        var log = DescribeForLog();
        FillBattleEndLog(scene, log);
        Player.current.LogAction($"battle.{logName}.end", log);
        NoteResult(win);
    }

    protected virtual JObject DescribeForLog() => new() { ["campaign"] = _campaign, ["dungeon"] = _battle };

    public override bool GetAutoBattleConfiguration(out AutoBattleConfiguration config)
    {
        config = new() { cost = autoBattleCost, chance = GetAutoWinChance() };
        return true;
    }

    public override void GetAutoBattleReward(bool victory, out AutoBattleReward reward)
    {
        NotifyRounds(RoundsOfAutoBattle, victory);
        base.GetAutoBattleReward(victory, out reward);
        if (victory && loot is not null)
            reward.itemResources = DrawAutoBattleLoot(loot);
    }

    /// <summary>Draws about half the materials that a battle on the field would drop.</summary>
    private static List<ItemResource>? DrawAutoBattleLoot(ItemResourcesConfiguration loot)
    {
        var half = PickBetween(loot.minItems, loot.maxItems) * 0.5f;
        var count = (int)half;
        if (half - count > GlobalRandom.value)
            count++;
        if (count < 1)
            return null;
        var drawn = new List<ItemResource>();
        while (drawn.Count < count && loot.GenerateLoot() is >= 0 and var index)
            drawn.Add(new ItemResource { id = Tables.ItemResources[index].Id, amount = 1 });
        return drawn;
    }

    public override string? FillAutoBattleLog(JObject log)
    {
        (log["campaign"], log["dungeon"]) = (_campaign, _battle);
        (log["army"], log["enemyArmy"]) = (GetPlayerArmyLog(), GetEnemyArmyLog());
        return "battle.dungeon.auto";
    }
}
