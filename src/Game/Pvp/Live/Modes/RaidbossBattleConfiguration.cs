/*
 * Sets up a raid, in which the players at index 0 and 1 fight the boss at index 2. The constructor
 * makes the base class's opponent the partner and puts the boss in his place; CreateBattlePlayer
 * then gives each location a local, remote or AI side. When a connection is lost, ShowOfflinePopup
 * compares the round with _escapeRound and sets _isLowReward. ConfigureBattleResult reads that
 * flag for gold and resources, so the notice has to come before the settlement to have an effect.
 */
namespace Hexbanner;

/// <summary>A raid: two players at two devices fight a boss, which the AI leads.</summary>
public partial class RaidbossBattleConfiguration : PvpBattleConfiguration
{
    /// <summary>
    /// Has to match the position of PlayerLocation.Right in the list in CreateBattlePlayer.
    /// </summary>
    private const int BossIndex = 2;

    /// <summary>The index of the partner.</summary>
    public readonly int _allyIndex;

    // How many resources a victory gives: with the low reward, usually, and with a blessing.
    public readonly int _raidbossResCountFailed, _raidbossResCountNormal, _raidbossResCountBlessing;

    /// <summary>A connection lost before this round, on either side, leads to the low reward.</summary>
    public readonly int _escapeRound;

    public readonly int _goldWin;
    public readonly List<ItemResourcesConfigurationItem> _reward = [];

    public bool _isLowReward;
    /// <summary>
    /// Null as long as the partner hasn't left.
    /// </summary>
    private int? partnerLeftInRound;

    protected RaidbossBattleConfiguration(NetworkConnection connection, JValue session) : base(connection, session)
    {
        if (_players.Length <= BossIndex)
            throw new FormatException("The match has no boss.");
        // The order matters: the base constructor has left the other player in _enemyIndex, and
        // the next line overwrites it.
        _allyIndex = _enemyIndex;
        _enemyIndex = BossIndex;
        scene = "arena_raidboss";
        var reward = session.Object("reward");
        var rules = reward.Object("params");
        goldFactor = rules.Float("raidbossBattleGoldFactor", 1);
        _raidbossResCountFailed = rules.Int("raidbossResCountFailed", 1);
        _raidbossResCountNormal = rules.Int("raidbossResCountNormal", 3);
        _raidbossResCountBlessing = rules.Int("raidbossResCountBlessing", 5);
        _escapeRound = rules.Int("escapeRound", 3);
        _goldWin = rules.Int("goldWin");
        // Keeps the resources that the local player's level allows and that the table knows. An
        // unknown id gives a negative index and is dropped.
        foreach (var (id, rule) in reward.Object("resources") ?? [])
            if (rule.Int("level") <= Player.current.level && Tables.FindItemResourceIndex(id) is >= 0 and var resource)
                _reward.Add(new(resource, rule.Int("weight")));
    }

    public static RaidbossBattleConfiguration CreateConfiguration(NetworkConnection connection, JValue session) => new(connection, session);

    public DuelsEnemy ally => _players[_allyIndex];
    public override bool coopOnly => true;
    public override string? category => "PvE";
    internal override int goldOfVictory => _goldWin;

    public override bool GetAllySlot(int index, out BattleSlotConfiguration slot) => GetSlot(ally, index, out slot);

    protected override PvpBattleScriptBase CreateBattleScript(BattleScene scene) =>
        scene.gameObject.AddComponent<RaidbossPvpBattleScript>();

    public override BattlePlayerBase? CreateBattlePlayer(PlayerLocation location, GameObject host)
    {
        // The position in this list is the player's index, so both devices show the same player at
        // the same place: index 0 at the left, index 1 at the left bottom. Other locations stay
        // empty.
        var index = Array.IndexOf([PlayerLocation.Left, PlayerLocation.LeftBottom, PlayerLocation.Right], location);
        if (index < 0)
            return null;
        if (index == _playerIndex)
            return AddLocalSide<PvpLocalBattlePlayer>(host, index);
        if (index != BossIndex)
        {
            ShowOpponentAt(PlayerLocation.Left);
            return AddRemoteSide(host, index, PlayerSide.Ally);
        }
        var boss = host.AddComponent<BattleCpuPlayer>(made => made.side = PlayerSide.Enemy);
        boss.Setup(enemy, _aiState);
        return boss;
    }

    public override void AwakeBattleScene(BattleScene scene)
    {
        // Has to come first, because the base method shows the boss as the opponent and sets
        // isRaidbossBattle to false. The lines below replace both.
        base.AwakeBattleScene(scene);
        scene.SetHelpArrowEnabled(true);
        if (scene.ui != null)
            scene.ui.ShowOpponent(ally, isOnline: true);
        scene.isRaidbossBattle = true;
    }

    /// <summary>
    /// With a goldFactor of 2 the result is 2 after a normal battle, 1 with the low reward or
    /// without a script, and 0 if the battle was cancelled and autoSurrenderNoGold is set.
    /// </summary>
    internal override float GetReportedGoldFactor(BattleWinMode mode) =>
        mode == BattleWinMode.CancelBattle && autoSurrenderNoGold ? 0 : script is null || _isLowReward ? 1 : goldFactor;

    public override void ConfigureBattleResult(BattleScene scene)
    {
        ConfigureBattleResultBase(scene, GetReportedGoldFactor(BattleResult.winMode), script?.xpFactor ?? 1);
        if (BattleResult.win)
        {
            BattleResult.itemResources = DrawReward();
            // Added after the base settlement, so the gold factor doesn't multiply it.
            BattleResult.goldPlus += _goldWin;
        }
        // Rounded down: 45 points at a factor of 1.5 give 67.
        BattleResult.xp = (int)MathF.Floor(Player.current.cache.vars.raidXPFactor * BattleResult.xp);
    }

    private List<ItemResource> DrawReward()
    {
        // The low reward goes before the blessing. With the default rules that makes 1, 5 or 3
        // draws.
        var count = _isLowReward ? _raidbossResCountFailed
            : Player.current.blessing.hasBlessing ? _raidbossResCountBlessing
            : _raidbossResCountNormal;
        var rule = new ItemResourcesConfiguration(_reward);
        // A negative draw gives nothing, so the list can be shorter than count. A resource drawn
        // twice appears as two entries of 1.
        return
        [
            .. Enumerable.Range(0, count).Select(_ => rule.GenerateLoot()).Where(drawn => drawn >= 0)
                .Select(drawn => new ItemResource { id = Tables.ItemResources[drawn].Id, amount = 1 }),
        ];
    }

    /// <summary>
    /// Keeps the round of the first report; later ones don't move it. Outside a scene it is 0,
    /// which is before the default escape round.
    /// </summary>
    public override void NoteDisconnectedPlayer(int index) =>
        partnerLeftInRound ??= BattleScene.current != null ? BattleScene.current.currentRound : 0;

    public override PopupBase? ShowOfflinePopup()
    {
        if (offlineModes.HasFlag(PvpBattleOfflineMode.LocalSurrender))
            return null;
        if (_showLocalDisconnect == true)
        {
            _showLocalDisconnect = false;
            // With an automatic surrender the notice only tells about the gold; _isLowReward stays
            // as it was.
            if (autoSurrender)
                return Alert(autoSurrenderNoGold
                    ? "PvpRemoteBattlePlayer.LostConnectionOfflineNoGold"
                    : "PvpRemoteBattlePlayer.LostConnectionOffline");
            // The escape round itself is late enough: with the default of 3, losing the connection
            // in round 2 lowers the reward, in round 3 it doesn't.
            _isLowReward = disconnectRound < _escapeRound;
            return Alert(_isLowReward ? "RaidbossBattleConfiguration.Disconnect" : "PvpRemoteBattlePlayer.LostConnection");
        }
        if (_showRemoteDisconnect != true)
            return null;
        _showRemoteDisconnect = false;
        // If no round was noted, the comparison with null is false and the full reward stays.
        _isLowReward = partnerLeftInRound < _escapeRound;
        return Alert(_isLowReward ? "RaidbossBattleConfiguration.RetreatReward" : "RaidbossBattleConfiguration.Retreat");
    }
}
