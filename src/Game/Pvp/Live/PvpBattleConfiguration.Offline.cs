namespace Hexbanner;

/// <summary>Why a live battle is one no more.</summary>
[Flags]
public enum PvpBattleOfflineMode
{
    None = 0,
    LocalDisconnect = 1,
    LocalSurrender = 2,
    RemoteDisconnect = 4,
    RemoteSurrender = 8,
}

// What follows when somebody leaves.
public partial class PvpBattleConfiguration
{
    /// <summary>Null until there was something to tell; false once the player knows.</summary>
    protected bool? _showLocalDisconnect, _showRemoteDisconnect;

    /// <summary>Seconds until the next duel; null when the match brings no waiting time.</summary>
    public float? cooldown;

    /// <summary>Whoever loses the connection before this round has no result that counts.</summary>
    public int offlineRound;

    /// <summary>Until this round it is early to leave.</summary>
    public int escapeRound;

    public PvpBattleOfflineMode offlineModes;

    /// <summary>This device takes no part any more. What it does from now on the others never hear.</summary>
    public bool isDisconnected;

    public int? disconnectRound;

    /// <summary>The server has to be told the result.</summary>
    public bool battleFinishedOffline;

    public bool defeatOnDisconnect;
    public float? defeatBeforeSeconds;
    public bool defeatNoGold;
    public float? defeatNoGoldBeforeSeconds;
    public float? surrenderEarlyCooldown, surrenderLateCooldown, dropEarlyCooldown, dropLateCooldown;
    public float? loseEarlyCooldown, loseLateCooldown, winEarlyCooldown, winLateCooldown;
    public bool resetLateCooldown;

    /// <summary>The places of those who are gone, in team battles.</summary>
    public readonly List<int> disconnectedPlayers = [];

    /// <summary>The lost connection has lost the battle, and perhaps the gold.</summary>
    public bool autoSurrender, autoSurrenderNoGold;

    /// <summary>It was the partner who left.</summary>
    public bool allySurrender;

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

    /// <summary>Somebody has left, here or elsewhere.</summary>
    public void ReportDisconnect(PvpBattleOfflineMode mode)
    {
        offlineModes |= mode;
        if (mode is PvpBattleOfflineMode.RemoteDisconnect or PvpBattleOfflineMode.RemoteSurrender)
            _showRemoteDisconnect = true;
        if (mode is not (PvpBattleOfflineMode.LocalDisconnect or PvpBattleOfflineMode.LocalSurrender))
            return;
        if (mode == PvpBattleOfflineMode.LocalDisconnect)
            NoteLostConnection();
        disconnectRound ??= BattleScene.current != null ? BattleScene.current.currentRound : 0;
        isDisconnected = true;
    }

    private void NoteLostConnection()
    {
        _showLocalDisconnect ??= true;
        if (!defeatOnDisconnect)
            return;
        var elapsed = (float)Time.unscaled - startTime;
        autoSurrender = !(elapsed > defeatBeforeSeconds);
        if (autoSurrender)
            autoSurrenderNoGold = defeatNoGold && !(elapsed > defeatNoGoldBeforeSeconds);
    }

    /// <summary>A player of the others is gone.</summary>
    public virtual void NoteDisconnectedPlayer(int index) { }

    /// <summary>Tells the player, once, why he goes on alone. Null when there is nothing to tell.</summary>
    public virtual PopupBase? ShowOfflinePopup()
    {
        if (offlineModes.HasFlag(PvpBattleOfflineMode.LocalSurrender))
            return null;
        if (_showLocalDisconnect == true)
        {
            _showLocalDisconnect = false;
            return Tell((autoSurrender, autoSurrenderNoGold, disconnectRound < offlineRound) switch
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
        return Tell(allySurrender ? "RaidbossBattleConfiguration.Retreat" : "PvpBattleConfiguration.EnemyLeaveBeatHim");
    }

    protected static PopupBase Tell(string key) => AlertPopup.Create(Localization.GetMessage(key));
}
