using System.Collections;

namespace Hexbanner;

public sealed partial class NetworkConnection
{
    private const ushort NormalClosure = 1000;
    private const ushort SoftClosure = 4006;
    private const string SoftReason = "soft";

    private LoadingPopup? waitingPopup;
    private Routine? countdown;

    /// <summary>Replaces the socket by a new one.</summary>
    /// <param name="onFailed">The match is lost for this device.</param>
    public IEnumerator SoftDisconnect(Action? onFailed) => Reconnect(SoftClosure, SoftReason, onFailed);

    private IEnumerator Reconnect(ushort closeCode, string reason, Action? onFailed)
    {
        var player = Player.current;
        networkStatus = NetworkStatus.Unstable;
        con.Disconnect(closeCode, reason);
        countdown = player.hostBehaviour.StartCoroutine(WaitingPlayerIssue());
        for (var attempt = 0; attempt < player.cache.vars.attemptsToReconnect && !forceDisconnect; attempt++)
        {
            yield return new WaitSeconds(player.cache.vars.waitTimeReconnectSeconds);
            con = WebSocketConnection.Make(con.url).Connect();
            yield return WaitForAnswer();
            if (!Check(WebSocketEventType.Open, out _))
                continue;
            con.Send(new JObject { ["c"] = "reconnect", ["sid"] = sessionId, ["secretId"] = playerSecretId }, MainQueue);
            yield return WaitForAnswer();
            if (!Check(WebSocketEventType.Message, out var answer))
                continue;
            if (answer.type != WebSocketEventType.Message || (answer.jsonValue as JObject)?.Value("c")?.ToString() != "reconnected")
            {
                con.Disconnect(NormalClosure, "");
                continue;
            }
            networkStatus = NetworkStatus.Stable;
            CloseWaitingPopup();
            if (farewell is { } goodbye)
            {
                con.Disconnect(goodbye.Code, goodbye.Reason);
                yield break;
            }
            AlertPopup.Create(Localization.GetMessage("NetworkConnection.ReconnectionSuccess"));
            Repeat();
            yield break;
        }
        con.Disconnect(NormalClosure, "");
        CloseWaitingPopup();
        onFailed?.Invoke();
    }

    /// <summary>A server that never answers must not hold the battle for longer than the player was told.</summary>
    private IEnumerator WaitForAnswer()
    {
        while (con.keepWaiting && !forceDisconnect)
            yield return null;
    }

    /// <summary>The next event of a kind. Without one the socket is given up.</summary>
    private bool Check(WebSocketEventType kind, out WebSocketEvent happened)
    {
        while (con.GetEvent(out happened))
            if (happened.type == kind)
                return true;
        con.Disconnect(SoftClosure, SoftReason);
        return false;
    }

    /// <summary>Tells the player how long the game goes on trying.</summary>
    private IEnumerator WaitingPlayerIssue()
    {
        var left = Player.current.cache.vars.waitPlayerIssueTimeout;
        waitingPopup = LoadingPopup.Create("", 0.5f, 1);
        for (; left > 0; left -= Time.unscaledDelta)
        {
            if (waitingPopup != null)
                waitingPopup.message = DescribeWait(left);
            yield return null;
        }
        forceDisconnect = true;
    }

    internal static string DescribeWait(float secondsLeft) =>
        $"{Localization.GetMessage("NetworkConnection.ProblemsFound")} ({(int)MathF.Round(secondsLeft)}"
        + $"{Localization.GetMessage("Common.Seconds")})";

    /// <summary>With the popup its countdown ends, or it would still cut off a later loss of the connection.</summary>
    private void CloseWaitingPopup()
    {
        if (countdown is not null)
            Player.current.hostBehaviour.StopCoroutine(countdown);
        if (waitingPopup != null)
            waitingPopup.Close();
        countdown = null;
        waitingPopup = null;
    }
}
