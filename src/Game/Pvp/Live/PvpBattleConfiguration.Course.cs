/*
 * Accompanies a live battle from the arena to its result. AwakeBattleScene creates the battle
 * script through a method that subclasses override, and copies the match's settings into it.
 * BattleStart and BattleEnd write the log entries, while ConfigureBattleResult settles gold,
 * experience and the cooldown of the next duel. These later steps read the factors, medals and
 * kills back from the script, and use neutral values if no script was created.
 */
namespace Hexbanner;

// Setting up the arena, the log entries, and the result.
public partial class PvpBattleConfiguration
{
    public override void AwakeBattleScene(BattleScene scene)
    {
        scene.random = _random;
        scene.log = _log;
        script = CreateBattleScript(scene);
        script.configuration = this;
        script.connection = _connection;
        script.medalsEnabled = _allowMedals;
        // The script gets a copy of the factors. The settlement below reads the script's values,
        // so a later change to this object's goldFactor doesn't reach it.
        script.goldFactor = goldFactor;
        script.xpFactor = xpFactor;
        script.useWinCountFactor = useWinCountFactor;
        script.arenaRandomSeed = _arenaObstaclesRandom;
        if (scene.ui != null)
            scene.ui.ShowOpponent(enemy, isOnline: true);
        // Nothing is created yet: the scene calls this when it raises loadScripts. Without rules
        // for it in the match, the battle has no Armageddon.
        if (_armageddon is { } armageddon)
            scene.loadScripts += (_, scripts) => scripts.Add(MakeArmageddon(scene, armageddon));
        // Needs both rules and a timer. The scene's own times serve as defaults for what the rules
        // leave out.
        if (_turnTime is { } rules && scene.battleSceneTimer != null)
            scene.battleSceneTimer.turnTime = ReadTurnTime(rules, scene.battleSceneTimer.turnTime);
        // A raid sets this to true after calling this method. BattleEnd reads it to decide whether
        // to report a finished duel.
        scene.isRaidbossBattle = false;
        startTime = (float)Time.unscaled;
    }

    protected virtual PvpBattleScriptBase CreateBattleScript(BattleScene scene) =>
        scene.gameObject.AddComponent<PvpBattleScript>();

    private ArmageddonBattleScript MakeArmageddon(BattleScene scene, JObject rules)
    {
        var made = EngineObject.Instantiate(Templates.Load<ArmageddonBattleScript>("Prefabs/Armageddon")!);
        made.name = "Armageddon";
        made.transform.SetParent(scene.transform);
        // The weakest player decides: levels 12 and 9 give 9.
        made.level = _players.Min(player => player.level);
        // From here on, a rule that the match doesn't give keeps the value of the prefab.
        made.roundsBeforeCheck = rules.Int("roundsBeforeCheck", made.roundsBeforeCheck);
        made.roundsWithoutDecrease = rules.Int("roundsWithoutDecrease", made.roundsWithoutDecrease);
        made.roundsBeforeForced = rules.Int("roundsBeforeForced", made.roundsBeforeForced);
        made.period = rules.Int("period", made.period);
        made.levelIncrement = rules.Int("levelIncrement", made.levelIncrement);
        made.levelIncrementRounds = rules.Int("levelIncrementRounds", made.levelIncrementRounds);
        return made;
    }

    /// <summary>
    /// The arguments go by position and have to keep the order of TurnTimeData. Rules with only
    /// "initial" 20 change the first turn time and leave the others as usual.
    /// </summary>
    private static Tables.TurnTimeData ReadTurnTime(JObject rules, Tables.TurnTimeData usual) => new(
        rules.Int("initial", usual.Initial), rules.Int("earlyMin", usual.EarlyMin), rules.Int("earlyMax", usual.EarlyMax),
        rules.Int("earlyIncrement", usual.EarlyIncrement), rules.Int("lateMin", usual.LateMin), rules.Int("lateMax", usual.LateMax),
        rules.Int("lateIncrement", usual.LateIncrement), rules.Int("lateRound", usual.LateRound),
        rules.Int("armageddonMin", usual.ArmageddonMin), rules.Int("armageddonMax", usual.ArmageddonMax),
        rules.Int("armageddonIncrement", usual.ArmageddonIncrement));

    /// <summary>Whether the match has rules for the turn clock. Without them the clock stays off, or every turn would end at once.</summary>
    public bool hasTurnClock => _turnTime is not null;

    public override void BattleStart(BattleScene scene)
    {
        var log = new JObject { ["enemy"] = enemyId, ["enemyArmy"] = GetArmyLog(enemy), ["army"] = GetArmyLog(self) };
        AddLogId(log);
        (log["mana"], log["diamonds"]) = (self.runes, Player.current.diamonds);
        Player.current.LogAction($"battle.{playerLogId}.start", log);
    }

    protected void AddLogId(JObject log)
    {
        // Without an id the field is left out of the entry rather than written empty.
        if (!string.IsNullOrEmpty(_logId))
            log["logId"] = _logId;
    }

    public override void ConfigureBattleResult(BattleScene scene)
    {
        // The factor is 0 for a cancelled battle with autoSurrenderNoGold, else the script's, or 1
        // without a script.
        var gold = BattleResult.winMode == BattleWinMode.CancelBattle && autoSurrenderNoGold ? 0 : script?.goldFactor ?? 1;
        ConfigureBattleResultBase(scene, gold, script?.xpFactor ?? 1);
        // Also runs without a script; only a script with useWinCountFactor off skips it.
        if (script is null or { useWinCountFactor: true })
            Player.current.duelSettings.ConfigurationBattleResult(scene, ChooseCoefficient());
        SettleCooldown(scene);
    }

    /// <summary>Sets a result without gold and experience, for battles among clan members.</summary>
    protected static void PayNothing()
    {
        // Set by hand, because this path doesn't go through ConfigureBattleResultBase.
        BattleResult.isConfigured = true;
        BattleResult.goldPlus = 0;
        BattleResult.goldMinus = 0;
        BattleResult.xp = 0;
    }

    private float ChooseCoefficient()
    {
        var (player, rules) = (Player.current, Player.current.cache.vars);
        // The first match wins, so an arena battle uses its own coefficient even if
        // useMaineventCoeff is true.
        return player.onlineArenaBattle ? rules.onlineArenaCoeff
            : player.onlineHuntBattle ? rules.onlineHuntCoeff
            : useMaineventCoeff ? rules.eventmainGoldFactor
            : rules.onlinePvpCoeff;
    }

    /// <summary>Sets the cooldown until the next duel, which depends on how and when this one ended.</summary>
    private void SettleCooldown(BattleScene scene)
    {
        var rest = Player.current.chestDuels;
        // A victory in a match without a cooldown resets the wait at once. A defeat without one
        // falls through to the last condition and changes nothing.
        if (BattleResult.win && cooldown is null)
        {
            rest.ResetTimeDuel();
            return;
        }
        // A victory counts as such however it came about. A defeat that is neither normal nor a
        // surrender is treated as a drop.
        var (early, late) = (BattleResult.win, BattleResult.winMode) switch
        {
            (true, _) => (winEarlyCooldown, winLateCooldown),
            (_, BattleWinMode.Normal) => (loseEarlyCooldown, loseLateCooldown),
            (_, BattleWinMode.Surrender) => (surrenderEarlyCooldown, surrenderLateCooldown),
            _ => (dropEarlyCooldown, dropLateCooldown),
        };
        // The escape round already counts as late: if it is 3, a normal defeat in round 2 takes
        // loseEarlyCooldown and one in round 3 loseLateCooldown. If the chosen value is null, the
        // wait stays as it is.
        if ((scene.currentRound < escapeRound ? early : late) is { } chosen && cooldown is not null)
            rest.RestoreCooldownDuel(cooldown, chosen);
    }

    public override void BattleEnd(BattleScene scene, bool win)
    {
        // Raids don't count as duels, so their end isn't reported to the listeners.
        if (!scene.isRaidbossBattle)
            DuelBattleConfiguration.onReportDuelFinish.Fire(scene, win);
        var log = new JObject { ["enemy"] = enemyId };
        // The field only appears if medals are enabled and the number isn't 0; without a script
        // the pattern fails as well.
        if (script is { medalsEnabled: true, medalsReported: not 0 })
            log["medals"] = script.medalsReported;
        FinishLog(scene, log);
        Player.current.LogAction($"battle.{playerLogId}.end", log);
    }

    /// <summary>Adds the fields that the log entries of all live battles have.</summary>
    protected void FinishLog(BattleScene scene, JObject log)
    {
        if (battleFinishedOffline)
            log["offline"] = true;
        FillBattleEndLog(scene, log);
        AddLogId(log);
        log["kills"] = script?.kills ?? 0;
        // A scene without a user player logs 0, so the field is present in any case.
        log["consumedMana"] = scene.userPlayer != null ? scene.userPlayer.consumedRunes : 0;
        log["diamondsBalance"] = Player.current.diamonds;
    }
}
