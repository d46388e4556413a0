using System.Collections;

namespace Hexbanner;

public abstract partial class PvpBattleScriptBase
{
    private const ushort NormalClosure = 1000;

    /// <summary>The server means these: no other socket would be let in.</summary>
    private static readonly int[] finalCloseCodes = [4001, 4003, 4004, 4005, 4007, 1005];

    /// <summary>The others are ready.</summary>
    private bool _isReady;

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
                    break;
                }
                if (happened.type == NetworkEventType.Close)
                {
                    var failed = false;
                    yield return connection.SoftDisconnect(() => failed = true);
                    if (failed)
                    {
                        LoseConnection();
                        break;
                    }
                }
                _pingInterval = 0;
                _pingTimeout = 0;
                if (!_isReady && CheckReady(happened))
                    continue;
                Process(happened);
                yield return null;
            }
            yield return null;
        }
    }

    /// <summary>Whatever another device sends, the battle goes on.</summary>
    private void Process(in NetworkEvent happened)
    {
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
        if (!configuration.isDisconnected)
            configuration.ReportDisconnect(PvpBattleOfflineMode.LocalDisconnect);
    }

    /// <summary>True when nobody else needs the event.</summary>
    private bool CheckReady(in NetworkEvent happened)
    {
        var isReady = happened.command == "ready";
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
                LoseConnection();
                connection.Disconnect(NormalClosure, "");
                yield break;
            }
            if (_pingInterval >= rules.pingInterval)
            {
                _pingInterval = 0;
                connection.Ping();
            }
            yield return null;
        }
    }
}
