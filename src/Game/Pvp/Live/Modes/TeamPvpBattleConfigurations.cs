/*
 * Sets up fights of two against two and settles them for the main event or as friendly duels. The
 * base class reads from the session who stands beside whom, checks it once, and derives each side
 * from those indexes. Players who leave go into a queue, from which they are announced one by one.
 * The two subclasses choose the battle script and the settlement: one pays gold and logs all four
 * players, the other pays nothing.
 */
namespace Hexbanner;

/// <summary>Two players against two. The first two of the "session" message stand at the left on all devices.</summary>
public abstract class TwoTeamsBattleConfiguration : PvpBattleConfiguration
{
    /// <summary>
    /// The position in this list is the player's index in the match. It must have as many entries
    /// as the match has players.
    /// </summary>
    private static readonly PlayerLocation[] places =
        [PlayerLocation.Left, PlayerLocation.LeftBottom, PlayerLocation.Right, PlayerLocation.RightBottom];

    /// <summary>
    /// Like _enemyIndex, these are checked in the constructor, so the code below uses them on
    /// _players without a test.
    /// </summary>
    public readonly int _allyIndex, _enemyAllyIndex;

    /// <summary>Players who have left, which the local player hasn't been told yet.</summary>
    private readonly Queue<int> unannounced = new();

    protected TwoTeamsBattleConfiguration(NetworkConnection connection, JValue session) : base(connection, session)
    {
        _allyIndex = session.Int("allyIndex", -1);
        _enemyIndex = session.Int("enemyIndex0", -1);
        _enemyAllyIndex = session.Int("enemyIndex1", -1);
        // The four indexes have to be 0 to 3 in some order. So 2, 3, 0, 1 passes, while 0, 1, 1, 3
        // or a missing index, read as -1, throws.
        int[] all = [_playerIndex, _allyIndex, _enemyIndex, _enemyAllyIndex];
        if (_players.Length != places.Length || !all.Order().SequenceEqual(Enumerable.Range(0, places.Length)))
            throw new FormatException("The match doesn't say who fights beside whom.");
        scene = "arena_team_duel";
    }

    public DuelsEnemy ally => _players[_allyIndex];
    public DuelsEnemy enemyAlly => _players[_enemyAllyIndex];

    public override string playerLogId => "teamPvp";
    public override bool coopOnly => true;
    public override bool teamBattle => true;

    public override bool GetAllySlot(int index, out BattleSlotConfiguration slot) => GetSlot(ally, index, out slot);
    public override bool GetEnemyAllySlot(int index, out BattleSlotConfiguration slot) => GetSlot(enemyAlly, index, out slot);

    /// <summary>
    /// The location follows from the match, the side from the local player's view. For a local
    /// player at index 2 with his ally at 3, the two enemies stand at the left.
    /// </summary>
    public override BattlePlayerBase? CreateBattlePlayer(PlayerLocation location, GameObject host)
    {
        var index = Array.IndexOf(places, location);
        if (index < 0)
            return null;
        if (index == _playerIndex)
            return AddOwnSide(host);
        if (index == _allyIndex)
            return AddRemoteSide(host, index, PlayerSide.Ally, PlayerSide.Ally);
        // Both opponents are on the enemy side; the last argument tells the main enemy from his
        // ally.
        return AddRemoteSide(host, index, PlayerSide.Enemy, index == _enemyIndex ? PlayerSide.Enemy : PlayerSide.EnemyAlly);
    }

    public override void AwakeBattleScene(BattleScene scene)
    {
        // Comes first because it shows the opponent's panel, which is then made invisible.
        base.AwakeBattleScene(scene);
        // The duel panel only has room for one opponent.
        if (scene.ui != null)
            scene.ui.duelController.opacity = 0;
        scene.SetHelpArrowEnabled(true);
    }

    public override void NoteDisconnectedPlayer(int index)
    {
        // Bots are recorded as gone too, but no notice is queued for them.
        disconnectedPlayers.Add(index);
        if (!_players[index].isBot)
            unannounced.Enqueue(index);
    }

    protected override string DescribeRemoteDisconnect()
    {
        // Needs at least one waiting player, as Dequeue throws on an empty queue.
        var gone = unannounced.Dequeue();
        // Keeps the notice pending while others wait. If two players left, the first call leaves
        // the flag true and the second clears it.
        _showRemoteDisconnect = unannounced.Count > 0;
        allySurrender = gone == _allyIndex;
        // Names are chosen by players and may contain markup signs, so they are escaped before
        // they go into the message.
        return allySurrender
            ? Localization.GetMessage("RaidbossBattleConfiguration.Retreat")
            : Localization.GetMessageFormat("PvpBattleConfiguration.OneEnemyLeft", _players[gone].name.EscapeMarkup());
    }
}

/// <summary>A fight of two teams for the main event.</summary>
public sealed class TeamFightPvpBattleConfiguration(NetworkConnection connection, JValue session, float configGoldFactor)
    : TwoTeamsBattleConfiguration(connection, session)
{
    public readonly float _configGoldFactor = configGoldFactor;

    protected override PvpBattleScriptBase CreateBattleScript(BattleScene scene) =>
        scene.gameObject.AddComponent<TeamFightPvpBattleScript>();

    public override void ConfigureBattleResult(BattleScene scene)
    {
        // A cancelled battle pays nothing if autoSurrenderNoGold is set. Otherwise the script's
        // factor counts, or 1 if no scene has created a script.
        var gold = BattleResult.winMode == BattleWinMode.CancelBattle && autoSurrenderNoGold ? 0 : script?.goldFactor ?? 1;
        ConfigureBattleResultBase(scene, gold, script?.xpFactor ?? 1);
        var rules = Player.current.cache.vars;
        // The three factors multiply: 1.5, 2 and 0.5 give 1.5. Unlike in the ordinary duel, this
        // step doesn't depend on useWinCountFactor, and no duel cooldown is settled.
        Player.current.duelSettings.ConfigurationBattleResult(scene, rules.onlinePvpCoeff * rules.teamFightGoldFactor * _configGoldFactor);
    }

    /// <summary>
    /// Replaces the ordinary duel's entry and doesn't call it, so that all four players are logged
    /// in a single entry.
    /// </summary>
    public override void BattleStart(BattleScene scene)
    {
        var log = new JObject();
        AddPlayer(log, "player", self);
        AddPlayer(log, "ally", ally);
        AddPlayer(log, "enemy", enemy);
        AddPlayer(log, "enemyAlly", enemyAlly);
        AddLogId(log);
        (log["mana"], log["diamonds"]) = (self.runes, Player.current.diamonds);
        Player.current.LogAction($"battle.{playerLogId}.start", log);
    }

    /// <summary>
    /// Writes two fields per player: the key "ally" gives "ally" with the id and "allyArmy" with
    /// the army.
    /// </summary>
    private static void AddPlayer(JObject log, string key, DuelsEnemy player) =>
        (log[key], log[key + "Army"]) = (player.id, GetArmyLog(player));

    public override void BattleEnd(BattleScene scene, bool win)
    {
        if (!scene.isRaidbossBattle)
            DuelBattleConfiguration.onReportDuelFinish.Fire(scene, win);
        var log = new JObject { ["ally"] = ally.id, ["enemy"] = enemy.id, ["enemyAlly"] = enemyAlly.id };
        FinishLog(scene, log);
        Player.current.LogAction($"battle.{playerLogId}.end", log);
    }
}

/// <summary>A friendly team duel among clan members, without rating or gold.</summary>
public sealed class TeamPvpBattleConfiguration(NetworkConnection connection, JValue session)
    : TwoTeamsBattleConfiguration(connection, session)
{
    public override bool disableTasks => true;

    protected override PvpBattleScriptBase CreateBattleScript(BattleScene scene) =>
        scene.gameObject.AddComponent<FriendlyPvpBattleScript>();

    public override BattlePlayerBase? CreateBattlePlayer(PlayerLocation location, GameObject host)
    {
        var side = base.CreateBattlePlayer(location, host);
        // Matches the remote ally only; the local side, the enemies and null pass through.
        if (side is PvpRemoteBattlePlayer { side: PlayerSide.Ally })
            ShowOpponentAt(PlayerLocation.Left);
        return side;
    }

    protected override PvpLocalBattlePlayer AddOwnSide(GameObject host) => AddLocalSide<FriendlyPvpLocalBattlePlayer>(host, _playerIndex);

    /// <summary>
    /// Skips the shared settlement entirely, so the script's factors have no influence here.
    /// </summary>
    public override void ConfigureBattleResult(BattleScene scene) => PayNothing();
}
