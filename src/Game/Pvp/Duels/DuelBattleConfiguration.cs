/*
 * Sets up a duel against a recorded enemy and logs how it starts and ends. The constructor adapts
 * the army and picks the arena, CreateBattlePlayer hands the enemy to the AI, and AwakeBattleScene
 * adds the script that runs the duel. All of them share _enemy, so changes made to it early show
 * up in the battle and in the logs.
 */
namespace Hexbanner;

/// <summary>A duel against a recorded army, which the AI controls.</summary>
public sealed partial class DuelBattleConfiguration : BattleConfiguration
{
    /// <summary>Fired at the end of every duel, live or not, with whether the player has won.</summary>
    public static readonly Event<BattleScene, bool> onReportDuelFinish = new();

    /// <summary>
    /// The caller's own object, not a copy. ConfigureArmy replaces units in its army, and
    /// CreateBattlePlayer may set its faction.
    /// </summary>
    public readonly DuelsEnemy _enemy;
    private readonly int _league;
    /// <summary>
    /// Null until AwakeBattleScene has run, which is why BattleEnd checks it.
    /// </summary>
    private DuelBattleScript? _script;

    public DuelBattleConfiguration(DuelsEnemy enemy)
    {
        _enemy = enemy;
        // Needs _enemy to be set, since it reads and changes the army there.
        ConfigureArmy();
        // The arena follows the player's rating, not the enemy's.
        _league = Tables.GetPlayerLeague(Player.current.cache.rating);
        scene = Tables.Leagues[_league].Arena;
    }

    public override string category => "PvP";

    public override bool GetEnemySlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        outerMorale = OwnMorale;
        return PvpBattleConfiguration.GetSlot(_enemy, index, out slot);
    }

    public override BattlePlayerBase? CreateBattlePlayer(PlayerLocation location, GameObject host)
    {
        var side = base.CreateBattlePlayer(location, host);
        if (side is BattleCpuPlayer { side: PlayerSide.Enemy } ai)
        {
            // Has to come before Setup, which receives the enemy with its faction.
            if (_enemy.faction == CreatureFaction.Unknown)
                _enemy.faction = CreatureFaction.Knights;
            ai.Setup(_enemy, null);
        }
        if (side != null)
            side.MakeDefaultPvpEffects();
        return side;
    }

    public override void AwakeBattleScene(BattleScene scene)
    {
        base.AwakeBattleScene(scene);
        // The script's OnConfigure uses the seed to choose the obstacles, so each duel draws a new
        // one.
        _script = scene.gameObject.AddComponent<DuelBattleScript>(it =>
            (it.enemyId, it.arenaRandomSeed, it.league) = (_enemy.id, GlobalRandom.Range(int.MinValue, int.MaxValue), _league));
        if (scene.ui != null)
        {
            scene.ui.ConfigureDuelUI(PlayerLocation.Right);
            scene.ui.ShowOpponent(_enemy, isOnline: false);
        }
        PlatformExtrasManager.LogStartDuel();
    }

    public override void ConfigureBattleResult(BattleScene scene)
    {
        ConfigureBattleResultBase(scene, 1, 1);
        var player = Player.current;
        player.duelSettings.ConfigurationBattleResultOffline(scene);
        // A lost duel neither resets the chest's time nor is logged as a win.
        if (!BattleResult.win)
            return;
        player.chestDuels.ResetTimeDuel();
        PlatformExtrasManager.LogWinDuel();
    }

    public override void BattleStart(BattleScene scene)
    {
        var log = new JObject();
        FillAutoBattleLog(log);
        Player.current.LogAction("battle.duel.start", log);
    }

    public override void BattleEnd(BattleScene scene, bool win)
    {
        onReportDuelFinish.Fire(scene, win);
        var log = new JObject { ["enemy"] = _enemy.id, ["medals"] = _script != null ? _script.medalsReported : 0 };
        FillBattleEndLog(scene, log);
        Player.current.LogAction("battle.duel.end", log);
    }

    public override string FillAutoBattleLog(JObject log)
    {
        log["enemy"] = _enemy.id;
        // Lists the army as adapted by the constructor, not as recorded. A missing army is logged
        // as an empty list.
        log["enemyArmy"] = (_enemy.army ?? [])
            .Select(unit => (JValue?)new JObject { ["id"] = unit.type, ["count"] = unit.count }).ToJArray();
        log["army"] = GetPlayerArmyLog();
        return "battle.duel.auto";
    }
}
