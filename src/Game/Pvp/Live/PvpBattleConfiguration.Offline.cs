namespace Hexbanner;

/// <summary>Why a live battle goes on without one of its players.</summary>
[Flags]
public enum PvpBattleOfflineMode
{
    None = 0,
    LocalDisconnect = 1,
    LocalSurrender = 2,
    RemoteDisconnect = 4,
    RemoteSurrender = 8,
}

// Lost connections and surrenders, and what they cost.
public partial class PvpBattleConfiguration
{
    /// <summary>Whether a message about it is due. Null until it has happened, false once the player was told.</summary>
    protected bool? _showLocalDisconnect, _showRemoteDisconnect;

    /// <summary>Seconds until the next duel; null when the match brings no waiting time.</summary>
    public float? cooldown;

    /// <summary>A battle whose connection was lost before this round isn't rated.</summary>
    public int offlineRound;

    /// <summary>Leaving before this round has the "early" cooldowns, and later the "late" ones.</summary>
    public int escapeRound;

    public PvpBattleOfflineMode offlineModes;

    /// <summary>This device has left the match. It sends no more decisions.</summary>
    public bool isDisconnected;

    public int? disconnectRound;

    /// <summary>The result was reported by this device, without the server's "result" message.</summary>
    public bool battleFinishedOffline;

    public bool defeatOnDisconnect;
    public float? defeatBeforeSeconds;
    public bool defeatNoGold;
    public float? defeatNoGoldBeforeSeconds;
    public float? surrenderEarlyCooldown, surrenderLateCooldown, dropEarlyCooldown, dropLateCooldown;
    public float? loseEarlyCooldown, loseLateCooldown, winEarlyCooldown, winLateCooldown;
    public bool resetLateCooldown;

    /// <summary>Indices of the players who have left, in team battles.</summary>
    public readonly List<int> disconnectedPlayers = [];

    /// <summary>The lost connection counts as a defeat, and perhaps costs the gold.</summary>
    public bool autoSurrender, autoSurrenderNoGold;

    /// <summary>The player whose leaving was announced last was the partner.</summary>
    public bool allySurrender;

    /// <summary>In seconds of <see cref="Time.unscaled"/>.</summary>
    public float startTime;

    private void ReadRulesOfLeaving(JValue session)
    {
        cooldown = ReadSeconds(session, "cooldown", null);
        escapeRound = session.Int("escapeRound", 3);
        offlineRound = session.Int("offlineRound", 6);
        defeatOnDisconnect = session.Bool("defeatOnDisconnect");
        defeatNoGold = session.Bool("defeatNoGold");
        defeatBeforeSeconds = ReadSeconds(session, "defeatBeforeSeconds", null);
        defeatNoGoldBeforeSeconds = ReadSeconds(session, "defeatNoGoldBeforeSeconds", null);
        resetLateCooldown = session.Bool("resetLateCooldown", true);
        surrenderEarlyCooldown = ReadSeconds(session, "surrenderEarlyCooldown", cooldown);
        surrenderLateCooldown = ReadSeconds(session, "surrenderLateCooldown", cooldown);
        dropEarlyCooldown = ReadSeconds(session, "dropEarlyCooldown", cooldown);
        dropLateCooldown = ReadSeconds(session, "dropLateCooldown", cooldown);
        loseEarlyCooldown = ReadSeconds(session, "loseEarlyCooldown", cooldown);
        loseLateCooldown = ReadSeconds(session, "loseLateCooldown", cooldown);
        winEarlyCooldown = ReadSeconds(session, "winEarlyCooldown", 0);
        winLateCooldown = ReadSeconds(session, "winLateCooldown", 0);
    }

    private static float? ReadSeconds(JValue session, string key, float? missing) =>
        session.IsNull(key) ? missing : session.Float(key);

    /// <summary>Records that a player has left, at this device or another one.</summary>
    /// <param name="isExpected">The AI has led this side from the start, so the player needn't be told.</param>
    public void ReportDisconnect(PvpBattleOfflineMode mode, bool isExpected = false)
    {
        offlineModes |= mode;
        if (!isExpected && mode is PvpBattleOfflineMode.RemoteDisconnect or PvpBattleOfflineMode.RemoteSurrender)
            _showRemoteDisconnect = true;
        if (mode is not (PvpBattleOfflineMode.LocalDisconnect or PvpBattleOfflineMode.LocalSurrender))
            return;
        if (mode == PvpBattleOfflineMode.LocalDisconnect)
            OnConnectionLost();
        disconnectRound ??= BattleScene.current != null ? BattleScene.current.currentRound : 0;
        isDisconnected = true;
    }

    private void OnConnectionLost()
    {
        _showLocalDisconnect ??= true;
        if (!defeatOnDisconnect)
            return;
        var elapsed = (float)Time.unscaled - startTime;
        autoSurrender = !(elapsed > defeatBeforeSeconds);
        if (autoSurrender)
            autoSurrenderNoGold = defeatNoGold && !(elapsed > defeatNoGoldBeforeSeconds);
    }

    /// <summary>Called when another player has left.</summary>
    public virtual void NoteDisconnectedPlayer(int index) { }

    /// <summary>Opens a message about a player who has left, if one is due. Each is shown once.</summary>
    public virtual PopupBase? ShowOfflinePopup()
    {
        if (offlineModes.HasFlag(PvpBattleOfflineMode.LocalSurrender))
            return null;
        if (_showLocalDisconnect == true)
        {
            _showLocalDisconnect = false;
            return Alert((autoSurrender, autoSurrenderNoGold, disconnectRound < offlineRound) switch
            {
                (true, true, _) => "PvpRemoteBattlePlayer.LostConnectionOfflineNoGold",
                (true, _, _) => "PvpRemoteBattlePlayer.LostConnectionOffline",
                (_, _, true) => "PvpBattleConfiguration.LostConnectionNonCounted",
                _ => "PvpRemoteBattlePlayer.LostConnection",
            });
        }
        if (_showRemoteDisconnect != true)
            return null;
        _showRemoteDisconnect = false;
        return AlertPopup.Create(DescribeRemoteDisconnect());
    }

    protected virtual string DescribeRemoteDisconnect() => Localization.GetMessage("PvpBattleConfiguration.EnemyLeaveBeatHim");

    protected static PopupBase Alert(string key) => AlertPopup.Create(Localization.GetMessage(key));
}
