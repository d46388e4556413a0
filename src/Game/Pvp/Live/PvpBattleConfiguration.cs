namespace Hexbanner;

/// <summary>
/// A live battle between two devices. Both create it from the same "session" message of the server and simulate it in lockstep:
/// only the players' decisions are sent.
/// </summary>
public partial class PvpBattleConfiguration : BattleConfiguration
{
    /// <summary>Phrases of the chat, which are sent as indices. "!" marks emoticons, "#" a message that the player writes himself.</summary>
    public static readonly string[] ChatMessages =
    [
        "Hello", "GoodLuck", "ThankYou", "Destroy", "GoodGame", "!hero_emoticon_smile", "!hero_emoticon_cry", "!hero_emoticon_anger",
        "!hero_emoticon_ok", "#custom_message",
    ];

    /// <summary>The first player stands at the left on all devices, the second at the right.</summary>
    public readonly DuelsEnemy[] _players;

    /// <summary>The index of the local player.</summary>
    public readonly int _playerIndex;

    public int _enemyIndex;

    /// <summary>The battle's random numbers, the same on all devices.</summary>
    public readonly BattleRandom _random;

    public readonly NetworkConnection _connection;

    /// <summary>The message filters of the sides, in the order of their creation.</summary>
    public readonly List<INetworkEventFilter> _messageFilters = [];

    /// <summary>The AI for players who have left and for stacks out of control. It decides the same on all devices.</summary>
    public readonly AILogicState _aiState;

    public PvpBattleScriptBase? script;

    /// <summary>For tools and tests: an AI that decides for the local player.</summary>
    public BattleStateBase? substitute;

    /// <summary>The season's bonuses for creatures, which apply to both sides.</summary>
    public readonly JArray? effects;

    protected DuelsEnemy self => _players[_playerIndex];
    public DuelsEnemy enemy => _players[_enemyIndex];
    public int enemyId => enemy.id;

    public override string? category => "PvP";

    /// <summary>The battle's name in log entries.</summary>
    public virtual string playerLogId => "pvp";

    /// <summary>Whether the gold factor of the main event applies.</summary>
    public virtual bool useMaineventCoeff => false;

    public override string? FillAutoBattleLog(JObject log) => null;

    public override void Dispose() => _connection.Dispose();

    public override bool GetPlayerSlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        outerMorale = OwnMorale;
        return GetSlot(self, index, out slot);
    }

    public override bool GetEnemySlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        outerMorale = OwnMorale;
        return GetSlot(enemy, index, out slot);
    }

    internal static bool GetSlot(DuelsEnemy player, int index, out BattleSlotConfiguration slot)
    {
        slot = default;
        if (player.army is not { } army || (uint)index >= (uint)army.Length)
            return false;
        slot = new() { creature = CreatureMetadata.Find(army[index].type), count = army[index].count };
        if (slot.isUsable)
            return true;
        slot = default;
        return false;
    }

    public override BattlePlayerBase? CreateBattlePlayer(PlayerLocation location, GameObject host)
    {
        if (location is not (PlayerLocation.Left or PlayerLocation.Right))
            return null;
        var index = (int)location;
        if (index == _playerIndex)
            return AddOwnSide(host);
        ShowOpponentAt(location);
        return AddRemoteSide(host, index, PlayerSide.Enemy);
    }

    protected virtual PvpLocalBattlePlayer AddOwnSide(GameObject host) => AddLocalSide<PvpLocalBattlePlayer>(host, _playerIndex);

    protected PvpLocalBattlePlayer AddLocalSide<T>(GameObject host, int index) where T : PvpLocalBattlePlayer, new()
    {
        PvpLocalBattlePlayer local = substitute is null
            ? host.AddComponent<T>(made => made.side = PlayerSide.Player)
            : host.AddComponent<PvpLocalAIBattlePlayer>(made => (made.side, made.aiState) = (PlayerSide.Player, substitute));
        _messageFilters.Add(local.Setup(this, index, _players[index], _connection, _aiState));
        return local;
    }

    protected PvpRemoteBattlePlayer AddRemoteSide(
        GameObject host, int index, PlayerSide side, PlayerSide additionalSide = PlayerSide.Player)
    {
        var remote = host.AddComponent<PvpRemoteBattlePlayer>(made => (made.side, made.additionalSide) = (side, additionalSide));
        _messageFilters.Add(remote.Setup(this, index, _players[index], _players[index].id, _connection, _aiState));
        return remote;
    }

    protected static void ShowOpponentAt(PlayerLocation location)
    {
        if (BattleScene.current is { ui: { } ui })
            ui.ConfigureDuelUI(location);
    }

    /// <summary>Offers an event to the sides until one takes it.</summary>
    public void ProcessMessage(in NetworkEvent happened)
    {
        foreach (var filter in _messageFilters)
            if (filter.Filter(happened, _connection))
                return;
    }

    /// <summary>Sends the statistics of the battle so far.</summary>
    public void ReportStats(
        int currentKills, int consumedMana, int spendDiamonds, int currentRound, int boughtMana, float enemyLossFactor,
        int teamPoints) =>
        _connection.Send(new JObject
        {
            ["c"] = "stats",
            ["d"] = new JObject
            {
                ["currentKills"] = currentKills,
                ["consumedMana"] = consumedMana,
                ["spendDiamonds"] = spendDiamonds,
                ["currentRound"] = currentRound,
                ["boughtMana"] = boughtMana,
                ["enemyLossFactor"] = enemyLossFactor,
                ["bless"] = Player.current.blessing.hasBlessing ? 1 : 0,
                ["teamPoints"] = teamPoints,
            },
        }, NetworkConnection.LogQueue);

    /// <summary>Sends each entry of the battle's log to the server, with a number.</summary>
    private sealed class PvpLog(NetworkConnection connection) : BattleLog
    {
        private int next;

        public override void Log(JObject entry)
        {
            if (entry is { Count: > 0 })
                connection.Send(new JObject { ["c"] = "log", ["n"] = next++, ["d"] = entry }, NetworkConnection.LogQueue);
        }
    }
}
