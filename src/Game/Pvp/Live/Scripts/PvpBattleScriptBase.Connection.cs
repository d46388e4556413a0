/*
 * Keeps a live battle's connection under watch with two coroutines that OnStart launches side by
 * side. ReadMessages takes events from the connection, tries to reconnect after a close and hands
 * the rest to the configuration. WatchConnection adds up the silent time and gives up when it
 * lasts too long. They share the two ping counters, which the reader resets and the watcher
 * raises, and both report a loss through LoseConnection.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class PvpBattleScriptBase
{
    private const ushort NormalClosure = 1000;

    /// <summary>Close codes after which the server accepts no reconnection.</summary>
    private static readonly int[] finalCloseCodes = [4001, 4003, 4004, 4005, 4007, 1005];

    /// <summary>All devices have loaded the battle.</summary>
    private bool _isReady;

    /// <summary>Seconds since the last ping, and since the last event of the connection.</summary>
    private float _pingInterval, _pingTimeout;

    private IEnumerator ReadMessages()
    {
        while (true)
        {
            yield return connection;
            while (connection.GetEvent(out var happened))
            {
                if (happened.type == NetworkEventType.Close && IsLost(happened.intValue))
                {
                    LoseConnection();
                    // Leaves only the inner loop; the reader goes on polling in later frames.
                    break;
                }
                if (happened.type == NetworkEventType.Close)
                {
                    var failed = false;
                    // The watcher keeps counting during this wait, since the counters are reset
                    // only afterwards.
                    yield return connection.SoftDisconnect(() => failed = true);
                    if (failed)
                    {
                        LoseConnection();
                        break;
                    }
                }
                _pingInterval = 0;
                _pingTimeout = 0;
                // Only the first "ready" is consumed here; later ones go to the sides like other
                // events.
                if (!_isReady && CheckReady(happened))
                    continue;
                Process(happened);
                yield return null;
            }
            yield return null;
        }
    }

    /// <summary>Passes an event on to the sides. Invalid messages of other devices are logged and skipped.</summary>
    private void Process(in NetworkEvent happened)
    {
        // An exception also ends the round through the filters, so the remaining sides aren't
        // offered this event.
        try
        {
            configuration.ProcessMessage(happened);
        }
        catch (Exception error) when (error is InvalidCastException or FormatException or OverflowException)
        {
            Log.Warning($"A message of the battle can't be read and is left out: {error.Message}");
        }
    }

    private bool IsLost(int closeCode) =>
        configuration.isDisconnected || !connection.reconnectionAvailable || finalCloseCodes.Contains(closeCode);

    private void LoseConnection()
    {
        // A surrender sets isDisconnected as well, so a close that follows it isn't recorded as a
        // lost connection.
        if (!configuration.isDisconnected)
            configuration.ReportDisconnect(PvpBattleOfflineMode.LocalDisconnect);
    }

    /// <summary>True when the event was handled here.</summary>
    private bool CheckReady(in NetworkEvent happened)
    {
        var isReady = happened.command == "ready";
        // A close that gets this far was reconnected. It ends the wait in OnShow too, but returns
        // false so that the sides still receive it.
        _isReady |= isReady || happened.type == NetworkEventType.Close;
        return isReady;
    }

    private IEnumerator WatchConnection()
    {
        while (true)
        {
            _pingInterval = _pingInterval + Time.unscaledDelta;
            _pingTimeout = _pingTimeout + Time.unscaledDelta;
            if (_pingTimeout >= rules.pingTimeout)
            {
                // Comes before Disconnect, so that IsLost treats a resulting close as final and no
                // reconnection is tried.
                LoseConnection();
                connection.Disconnect(NormalClosure, "");
                yield break;
            }
            if (_pingInterval >= rules.pingInterval)
            {
                // _pingTimeout keeps running, as only an incoming event clears it. With an
                // interval of 5 and a timeout of 20, a silent connection gets about three pings
                // before it is dropped.
                _pingInterval = 0;
                connection.Ping();
            }
            yield return null;
        }
    }
}
