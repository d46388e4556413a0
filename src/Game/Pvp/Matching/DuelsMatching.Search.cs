/*
 * Runs one search as a chain of coroutines: Search asks the server by a request, then either
 * WaitOffline counts down to the recorded army, or Register opens a realtime connection and hands
 * over to WaitForOthers. On the connection, each step polls isWaiting once a frame and then calls
 * Take, which stores the event's data in _message for Command and the code after it. Cancel and
 * Dispose act between frames through _cancel, _connection and State, so these are tested again
 * after a wait. The owner sees the end by IsCompleted; IsSuccess tells whether there is a battle.
 */
using System.Collections;

namespace Hexbanner;

// The steps of a search: the request, the connection, the registration, and waiting for a match.
public partial class DuelsMatching
{
    /// <summary>
    /// The WebSocket status code for a normal closure.
    /// </summary>
    private const ushort UsualClosure = 1000;

    /// <summary>The server's reply to the search.</summary>
    /// <param name="endpoint">The address of the realtime server; null or empty without a live match.</param>
    /// <param name="wait">Seconds until a recorded army is fought when there is no live match.</param>
    /// <param name="timeout">Seconds to wait for others after the registration.</param>
    private readonly record struct Reply(string? endpoint, string? registration, float wait, float timeout, bool canReconnect)
    {
        /// <summary>
        /// A missing timeout becomes float.MaxValue. Subtracting a frame's time from so large a
        /// float leaves it unchanged, so WaitForOthers then never times out.
        /// </summary>
        public static Reply Read(JObject? result) => new(
            result.String("endpoint"), result.String("registration"), result.Float("wait"),
            result.Float("timeout", float.MaxValue), result.Bool("reconnectionAvailable"));
    }

    private IEnumerator Search()
    {
        State = DuelsMatchingState.RequestingDuels;
        var reply = default(Reply);
        using (var request = SendRequest())
        {
            yield return request;
            Error = request.error?.code;
            // This comes before the check of the status, because a refusal can also carry a
            // recorded army. If it can't be read, the search still goes on.
            Try(() => ReadEnemy(request));
            // Dispose can run during the request. Going on after it would open a connection that
            // nobody disposes of.
            if (request.status != RemoteRequestStatus.OK || State == DuelsMatchingState.Disposed
                || !Try(() => reply = Reply.Read(request.result)))
            {
                IsCompleted = true;
                yield break;
            }
        }
        if (string.IsNullOrEmpty(reply.endpoint) || string.IsNullOrEmpty(reply.registration))
            yield return WaitOffline(reply.wait);
        else
            yield return Register(reply);
    }

    private RemoteRequestSecure SendRequest()
    {
        var player = Player.current;
        // An event for online points overrides the player's own choice of mode.
        var mode = _eventType == EventType.OnlinePoints ? DuelsMatchingMode.OnlineOnly : player.duelSettings.matchMode;
        return Remote.MatchDuel(
            (int)_battleMode, (int)_battleSide, (int)mode, _eventId, _clanDuelId, _isRaidbossDuel, _army, _friendlyPvp,
            _campaignParams, (int)_bossComplexity, player.currentEquipPreset, (int)_eventType);
    }

    private void ReadEnemy(RemoteRequest request)
    {
        // An enemy in the error's extra data takes precedence over one in the result. Without
        // either, OfflineEnemy stays null.
        if ((request.error?.extra.Object("enemy") ?? request.result.Object("enemy")) is { } enemy)
            OfflineEnemy = DuelsEnemy.Read(enemy, true);
    }

    /// <summary>Parses data that can come from another player's device. An exception ends the search instead of the coroutine.</summary>
    private static bool Try(Action read)
    {
        try
        {
            read();
            return true;
        }
        catch (Exception error)
        {
            Log.Warning($"The server's match can't be read: {error.Message}");
            return false;
        }
    }

    /// <summary>The server offers no live match. After some seconds, in which the popup still shows a search, a recorded army is fought.</summary>
    private IEnumerator WaitOffline(float seconds)
    {
        // A wait of zero or less skips the loop. A cancel ends it in the next frame, since there
        // is no connection whose answer would matter.
        for (var left = seconds; left > 0 && _cancel is null && State != DuelsMatchingState.Disposed; left -= Time.unscaledDelta)
            yield return null;
        if (State == DuelsMatchingState.Disposed)
            yield break;
        // A cancel in the last frame still wins over the recorded army. IsSuccess is then read
        // back from State, so it is true only for Offline.
        State = _cancel is null ? DuelsMatchingState.Offline : DuelsMatchingState.Canceled;
        IsSuccess = State == DuelsMatchingState.Offline;
        IsCompleted = true;
    }

    /// <summary>False when an event has arrived, or when the server hasn't answered a cancel in time.</summary>
    private bool isWaiting => _connection is { keepWaiting: true } && !(Time.unscaled >= _cancel);

    private IEnumerator Register(Reply reply)
    {
        _connection = new NetworkConnection(WebSocketConnection.Make(reply.endpoint!), reply.canReconnect);
        State = DuelsMatchingState.Connecting;
        _connection.Connect();
        // Before a cancel, the comparison with the null _cancel is false, so only an event or
        // Dispose ends the loop. After a cancel at second 100, it ends at 115 at the latest.
        while (isWaiting)
            yield return null;
        if (!Take(NetworkEventType.Open) || State != DuelsMatchingState.Connecting)
            yield break;
        // Cancel sends nothing while the state is Connecting, so its request is honoured here,
        // before the server gets a registration. No yield separates this test from the new State,
        // so a later cancel does send its message.
        if (_cancel is not null)
        {
            Complete(DuelsMatchingState.Canceled);
            yield break;
        }
        State = DuelsMatchingState.Registering;
        var register = new JObject { ["c"] = "register", ["token"] = reply.registration };
        if (DevToolsScreen.devPvpModeEnabled)
            register["devMode"] = true;
        (register["trimLeadership"], register["reconnectionAvailable"]) = (_trimLeadership, reply.canReconnect);
        Send(register);
        while (isWaiting)
            yield return null;
        if (!Take(NetworkEventType.Message))
            yield break;
        // A message without a readable command ends the search here too, because Command is null
        // for it.
        if (Command != "registered")
        {
            Close();
            yield break;
        }
        State = DuelsMatchingState.Waiting;
        yield return WaitForOthers(reply.timeout);
    }

    private IEnumerator WaitForOthers(float seconds)
    {
        // The time is shared by all rounds of the outer loop: with a timeout of 30, a "joined"
        // message after 12 seconds leaves 18, not 30.
        var left = seconds;
        do
        {
            for (; isWaiting; left -= Time.unscaledDelta)
            {
                if (left <= 0)
                {
                    Complete(DuelsMatchingState.Timeout);
                    Send(new JObject { ["c"] = "timeout" });
                    Close();
                    yield break;
                }
                yield return null;
            }
            if (!Take(NetworkEventType.Message))
                yield break;
        }
        while (TakeJoined());
        // A session that can't be read falls through to Close, and the search ends without
        // success.
        if (Command == "session" && Try(BeginBattle))
            yield break;
        // If the player hasn't cancelled himself, _cancel is null here, by which IsTooLate
        // recognises a withdrawn invitation.
        if (Command == "cancel")
            State = DuelsMatchingState.Canceled;
        Close();
    }

    /// <summary>True for a message about the other players who wait for this battle.</summary>
    private bool TakeJoined()
    {
        if (Command != "joined")
            return false;
        // The new list replaces the old one as a whole. If it can't be read, the old one stays and
        // the wait goes on. A missing side becomes -1, which is Unknown.
        Try(() => Joined =
        [
            .. (((JObject)_message!).Array("players") ?? [])
                .Select(player => (DuelsEnemy.Read(player, adaptData: false), (DuelsBattleSide)player.Int("side", -1))),
        ]);
        return true;
    }

    private void BeginBattle()
    {
        var (connection, session) = (_connection!, _message!);
        // Help in the campaign must be tested first, because its constructor sets _isRaidbossDuel
        // as well.
        Succeed(_isHelpCampaign ? HelpCampaignBattleConfiguration.CreateConfiguration(connection, session)
            : _isRaidbossDuel ? RaidbossBattleConfiguration.CreateConfiguration(connection, session)
            : PvpBattleConfiguration.CreateConfiguration(connection, session, _configGoldFactor, _eventType));
        // The battle owns the connection from now on. If the field kept it, Dispose would also
        // close it under a running battle.
        _connection = null;
    }

    private string? Command => _message is JObject message && message.Value("c") is JString name ? name.String() : null;

    private void Send(JObject message) => _connection?.Send(message, NetworkConnection.MainQueue);

    /// <summary>
    /// Leaves State and IsSuccess alone, so a caller sets the ending itself.
    /// </summary>
    private void Close()
    {
        IsCompleted = true;
        _connection?.Disconnect(UsualClosure, "");
    }

    /// <summary>Takes the next event. An event of another type ends the search.</summary>
    private bool Take(NetworkEventType expected)
    {
        // Clearing the old message keeps Command and IsCalledOff from reading it after a failed
        // Take.
        _message = null;
        if (_connection is not { } connection)
            return false;
        var any = connection.GetEvent(out var happened);
        if (any && happened.type == expected)
        {
            _message = happened.jsonValue;
            return true;
        }
        // No event although the wait is over: the deadline of the cancel has passed.
        if (!any && _cancel is not null)
            State = DuelsMatchingState.Canceled;
        if (any && happened.type is NetworkEventType.Close or NetworkEventType.Error)
            Error = "http_error";
        // After a Close event there is nothing left to disconnect.
        if (!any || happened.type != NetworkEventType.Close)
            connection.Disconnect(UsualClosure, "");
        IsCompleted = true;
        IsSuccess = false;
        return false;
    }
}
