namespace Hexbanner;

/// <summary>
/// One search for the other players of a battle. It ends with a live battle, with a recorded army as a substitute, or without
/// a result. It has no UI: its owner polls it in every frame, and disposes of it.
/// </summary>
public partial class DuelsMatching : IDisposable
{
    /// <summary>Seconds to wait for the server's answer to a cancel.</summary>
    private const float CancelTimeout = 15;

    private NetworkConnection? _connection;
    private JValue? _message;
    private PvpBattleConfiguration? _pvpConfig;
    private DuelsMatchingState _state;

    private readonly float _configGoldFactor;
    private readonly bool _trimLeadership;
    private readonly int? _eventId;
    private readonly long? _clanDuelId;
    private readonly bool _friendlyPvp;
    private readonly string[]? _army;
    private readonly JObject? _campaignParams;
    private readonly bool _isHelpCampaign;
    private readonly EventType _eventType;
    private readonly BossComplexity _bossComplexity = BossComplexity.Unknown;
    private readonly DuelsBattleMode _battleMode;
    private readonly DuelsBattleSide _battleSide = DuelsBattleSide.Unknown;

    /// <summary>When a cancelled search stops waiting for the server, in seconds of <see cref="Time.unscaled"/>. Null before a cancel.</summary>
    private double? _cancel;

    /// <param name="eventId">The arena, the hunt or the event that the battle belongs to.</param>
    /// <param name="duelId">The invitation to a battle among clan mates.</param>
    public DuelsMatching(
        DuelsBattleMode mode, DuelsBattleSide side, bool trimLeadership, int? eventId = null, long? duelId = null,
        bool isRaidbossDuel = false, string[]? army = null, bool friendlyPvp = false, EventType eventType = EventType.Unknown)
    {
        _battleMode = mode;
        _battleSide = side;
        _trimLeadership = trimLeadership;
        _eventId = eventId;
        _clanDuelId = duelId;
        _isRaidbossDuel = isRaidbossDuel;
        _army = army;
        _friendlyPvp = friendlyPvp;
        _eventType = eventType;
    }

    /// <summary>A fight of two teams.</summary>
    public DuelsMatching(DuelsBattleMode mode, DuelsBattleSide side, float configGoldFactor)
    {
        _battleMode = mode;
        _battleSide = side;
        _configGoldFactor = configGoldFactor;
    }

    /// <summary>A raid against a boss, with a partner.</summary>
    public DuelsMatching(long? duelId, string[] army, BossComplexity complexity)
    {
        _clanDuelId = duelId;
        _army = army;
        _bossComplexity = complexity;
        _isRaidbossDuel = true;
        _trimLeadership = true;
    }

    /// <summary>A battle of the campaign, with the help of a clan mate.</summary>
    public DuelsMatching(long? duelId, string[] army, JObject campaignParams, bool trim)
    {
        _clanDuelId = duelId;
        _army = army;
        _campaignParams = campaignParams;
        _trimLeadership = trim;
        _isRaidbossDuel = true;
        _isHelpCampaign = true;
    }

    /// <summary>A raid, or help in the campaign: the others are partners.</summary>
    public bool _isRaidbossDuel { get; }

    public bool IsCompleted { get; private set; }

    /// <summary>There is a battle to fight, live or not.</summary>
    public bool IsSuccess { get; private set; }

    /// <summary>The recorded army that is fought when no live match comes about.</summary>
    public DuelsEnemy? OfflineEnemy { get; private set; }

    /// <summary>The error code with which the server refused the search, or that of a lost connection.</summary>
    public string? Error { get; private set; }

    /// <summary>The players who already wait for this battle, with their sides.</summary>
    public IReadOnlyList<(DuelsEnemy Player, DuelsBattleSide Side)> Joined { get; protected set; } = [];

    /// <summary>The player's own side in a battle of two teams.</summary>
    public DuelsBattleSide Side => _battleSide;

    /// <summary>The invitation was withdrawn, or the battle has begun without the player.</summary>
    public bool IsTooLate => _clanDuelId > 0 && (Error == "not_found" || (State == DuelsMatchingState.Canceled && _cancel is null));

    /// <summary>The player who had invited this one has left while he waited.</summary>
    public bool IsCalledOff => IsTooLate && _message.Bool("isCalledOff");

    public DuelsMatchingState State
    {
        get => _state;
        private set
        {
            if (_state is not (DuelsMatchingState.Disposed or DuelsMatchingState.Canceled))
                _state = value;
        }
    }

    /// <summary>Starts the search in a coroutine that outlives the popup.</summary>
    public virtual void Connect() => Player.current.hostBehaviour.StartCoroutine(Search());

    /// <summary>Asks the server to end the search. A match that was found before still begins.</summary>
    public virtual void Cancel()
    {
        if (_cancel is not null || State == DuelsMatchingState.Disposed)
            return;
        _cancel = Time.unscaled + CancelTimeout;
        if (State is DuelsMatchingState.Registering or DuelsMatchingState.Waiting)
            Send(new JObject { ["c"] = "cancel" });
    }

    /// <summary>Others have been found.</summary>
    protected void Succeed(PvpBattleConfiguration battle)
    {
        _pvpConfig = battle;
        IsSuccess = IsCompleted = true;
    }

    protected void Complete(DuelsMatchingState ending) => (State, IsCompleted) = (ending, true);

    /// <summary>Returns the live battle and gives up its ownership. Later calls return null.</summary>
    public PvpBattleConfiguration? BuildConfiguration()
    {
        var built = _pvpConfig;
        _pvpConfig = null;
        return built;
    }

    public void Dispose()
    {
        BuildConfiguration()?.Dispose();
        _connection?.Dispose();
        _connection = null;
        State = DuelsMatchingState.Disposed;
        IsCompleted = true;
    }
}
