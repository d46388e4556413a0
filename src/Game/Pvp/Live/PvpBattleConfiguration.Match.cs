/*
 * Turns the server's session message into the settings of one live battle and picks the class for
 * its mode. CreateConfiguration tests the clan and team flags before the event type, so a team
 * duel during Patrol still becomes a team fight. The constructor works in a fixed order, because
 * later steps read earlier ones: the log comes before the random sources, and the players before
 * the league and the arena.
 */
namespace Hexbanner;

// Parsing of the server's "session" message.
public partial class PvpBattleConfiguration
{
    private readonly bool _allowMedals;
    private readonly BattleLog? _log;
    private readonly string? _logId;
    private readonly int? _arenaObstaclesRandom;
    private readonly JObject? _armageddon;
    private readonly JObject? _turnTime;

    /// <summary>Whether the log gets the state of each round.</summary>
    public readonly bool logState;

    /// <summary>Whether "check" messages and their answers contain the state of the battle.</summary>
    public readonly bool reportStateOnCheck;

    /// <summary>Seconds of an overdue turn before the first "check" message, and between the later ones.</summary>
    public readonly float primaryCheckTimeout, secondaryCheckTimeout;

    public readonly bool useWinCountFactor;
    public float goldFactor, xpFactor;

    /// <summary>The league of the player with the highest rating.</summary>
    public readonly int arenaLeague;

    /// <param name="session">The server's "session" message.</param>
    public PvpBattleConfiguration(NetworkConnection connection, JValue session)
    {
        _connection = connection;
        // OnConnectionLost measures elapsed seconds from here, so defeatBeforeSeconds counts from
        // the creation of the configuration.
        startTime = (float)Time.unscaled;
        _allowMedals = session.Bool("allowMedals", true);
        goldFactor = session.Float("goldFactor", 1);
        xpFactor = session.Float("xpFactor", 1);
        useWinCountFactor = session.Bool("useWinCountFactor", true);
        primaryCheckTimeout = session.Float("primaryCheckTimeout", 5);
        secondaryCheckTimeout = session.Float("secondaryCheckTimeout", 20);
        reportStateOnCheck = session.Bool("reportStateOnCheck", true);
        effects = session.Array("effects");
        ReadRulesOfLeaving(session);
        // Without this flag _log and _logId stay null and logState stays false. The log must exist
        // before the random sources below, which take it in their initializers.
        if (session.Bool("logBattle"))
        {
            _log = new PvpLog(connection);
            logState = session.Bool("logState");
            _logId = session.String("logId");
        }
        _random = new BattleRandom(session.Int("random")) { logTag = "pvp", log = _log };
        _armageddon = session.Object("armageddon");
        _turnTime = session.Object("turnTime");
        // The AI gets its own source, seeded with a draw from _random. That draw also advances
        // _random, so moving or dropping it on one device would shift the later numbers there and
        // break the lockstep.
        _aiState = new AILogicState
        {
            random = new BattleRandom(_random.Range(int.MinValue, int.MaxValue)) { logTag = "ai", log = _log },
        };
        _random.notDecide = true;
        _players = [.. session.Array("players")!.Select(player => DuelsEnemy.Read(player, adaptData: false))];
        _playerIndex = session.Int("index");
        // Index 0 faces 1 and any other index faces 0, so a player with index 2 gets enemy 0.
        _enemyIndex = _playerIndex == 0 ? 1 : 0;
        // The cast rejects negative indices too: -1 becomes 4294967295. Once this has passed, both
        // self and enemy lie within the array.
        if (_players.Length < 2 || (uint)_playerIndex >= (uint)_players.Length)
            throw new FormatException("The match has no place for this player.");
        TrimLeadership();
        arenaLeague = Tables.GetPlayerLeague(_players.Max(player => player.rating));
        // An arena that is missing or unknown to Scenes falls back to that of the league, so
        // arenaLeague must be set first.
        scene = session.String("arena") is { } arena && Scenes.Has(arena) ? arena : Tables.Leagues[arenaLeague].Arena;
        // Only an integer counts; a missing value or another type gives null, which stays distinct
        // from 0.
        _arenaObstaclesRandom = session.Value("arenaObstacles") is { ValueType: JValueType.Int } seed ? seed.Int() : null;
        _log?.Log(new JObject { ["t"] = "start", ["armies"] = _players.Select(player => (JValue?)DescribeArmy(player)).ToJArray() });
    }

    private static JArray? DescribeArmy(DuelsEnemy player) => player.army?.Select(Describe).ToJArray();

    /// <summary>
    /// An empty slot gives null, so the start entry keeps the positions of the stacks, while
    /// GetArmyLog drops the nulls.
    /// </summary>
    private static JValue? Describe(DuelsEnemyUnit unit) =>
        unit.type is null ? null : new JObject { ["id"] = unit.type, ["count"] = unit.count };

    /// <summary>The stacks of an army, without empty slots.</summary>
    protected static JArray GetArmyLog(DuelsEnemy player) =>
        (player.army ?? []).Select(Describe).Where(unit => unit is not null).ToJArray();

    /// <summary>Creates the configuration for the match's mode.</summary>
    /// <param name="configGoldFactor">The gold factor of team fights.</param>
    public static PvpBattleConfiguration CreateConfiguration(
        NetworkConnection connection, JValue session, float configGoldFactor, EventType eventType) =>
        (session.Bool("clanDuel"), session.Bool("teamDuel"), eventType) switch
        {
            (true, true, _) => new TeamPvpBattleConfiguration(connection, session),
            (true, _, _) => new FriendlyPvpBattleConfiguration(connection, session),
            (_, true, _) => new TeamFightPvpBattleConfiguration(connection, session, configGoldFactor),
            (_, _, EventType.OnlinePoints) => new OnlinePointsPvpBattleConfiguration(connection, session),
            (_, _, EventType.Patrol) => new PatrolPvpBattleConfiguration(connection, session),
            _ => new PvpBattleConfiguration(connection, session),
        };
}
