namespace Hexbanner;

// From the arena to the result. The kinds of dungeons differ in what they pay and in their names in the log.
public partial class DungeonBattleConfiguration
{
    /// <summary>A battle that nobody has played counts as one that went on for so many rounds.</summary>
    private const int RoundsOfAutoBattle = 3;

    /// <summary>Multiplies the gold of the battle.</summary>
    protected virtual float goldFactor => 1;

    /// <summary>Between "battle." and ".start" or ".end" in the player's log.</summary>
    protected virtual string logName => "dungeon";

    public override void AwakeBattleScene(BattleScene scene)
    {
        base.AwakeBattleScene(scene);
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

    /// <summary>Tells the event how long the battle was: who gives up at once doesn't make the next army weaker.</summary>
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

    /// <summary>About half of what a battle on the field would yield.</summary>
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
