/*
 * Replaces a lost socket during a match, as a coroutine. Reconnect closes the old socket, then
 * opens new ones until the server answers the session's credentials with "reconnected" or the
 * attempts run out. WaitingPlayerIssue runs beside it and limits the total time: it sets
 * forceDisconnect, which ends both the current wait and the loop. Success makes the status Stable
 * again, which Repeat needs before it sends the unacknowledged commands.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class NetworkConnection
{
    private const ushort NormalClosure = 1000;
    private const ushort SoftClosure = 4006;
    private const string SoftReason = "soft";

    private LoadingPopup? waitingPopup;
    private Routine? countdown;

    /// <summary>Closes the socket and reconnects with a new one.</summary>
    /// <param name="onFailed">Called when all attempts have failed.</param>
    public IEnumerator SoftDisconnect(Action? onFailed) => Reconnect(SoftClosure, SoftReason, onFailed);

    private IEnumerator Reconnect(ushort closeCode, string reason, Action? onFailed)
    {
        var player = Player.current;
        // While the status is Unstable, Send only stores reliable commands and GetEvent leaves the
        // socket's events alone, so Check below can read the server's answer.
        networkStatus = NetworkStatus.Unstable;
        con.Disconnect(closeCode, reason);
        countdown = player.hostBehaviour.StartCoroutine(WaitingPlayerIssue());
        for (var attempt = 0; attempt < player.cache.vars.attemptsToReconnect && !forceDisconnect; attempt++)
        {
            yield return new WaitSeconds(player.cache.vars.waitTimeReconnectSeconds);
            con = WebSocketConnection.Make(con.url).Connect();
            yield return WaitForAnswer();
            // Check has already closed the failed socket, so the next round starts with a fresh
            // one.
            if (!Check(WebSocketEventType.Open, out _))
                continue;
            con.Send(new JObject { ["c"] = "reconnect", ["sid"] = sessionId, ["secretId"] = playerSecretId }, MainQueue);
            yield return WaitForAnswer();
            if (!Check(WebSocketEventType.Message, out var answer))
                continue;
            // The first message decides. Another command, or text that isn't a JSON object, counts
            // as a refusal and costs this attempt.
            if (answer.type != WebSocketEventType.Message || (answer.jsonValue as JObject)?.Value("c")?.ToString() != "reconnected")
            {
                con.Disconnect(NormalClosure, "");
                continue;
            }
            networkStatus = NetworkStatus.Stable;
            CloseWaitingPopup();
            // The player left while the socket was down. The server has to know the session again
            // before this close can reach it, and nothing is repeated afterwards.
            if (pendingClose is { } close)
            {
                con.Disconnect(close.Code, close.Reason);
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

    /// <summary>Waits for an event of the socket, at most until the countdown ends.</summary>
    private IEnumerator WaitForAnswer()
    {
        while (con.keepWaiting && !forceDisconnect)
            yield return null;
    }

    /// <summary>Finds the next event of a type, skipping others. Closes the socket when there is none.</summary>
    private bool Check(WebSocketEventType kind, out WebSocketEvent happened)
    {
        while (con.GetEvent(out happened))
            if (happened.type == kind)
                return true;
        con.Disconnect(SoftClosure, SoftReason);
        return false;
    }

    /// <summary>Shows the seconds that are left for reconnecting, and then stops all attempts.</summary>
    private IEnumerator WaitingPlayerIssue()
    {
        // Counted in unscaled seconds, so a changed game speed doesn't alter the limit.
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

    /// <summary>
    /// Rounds to whole seconds, with halves going to the even number: 12.4 gives 12, 3.5 gives 4
    /// and 2.5 gives 2.
    /// </summary>
    internal static string DescribeWait(float secondsLeft) =>
        $"{Localization.GetMessage("NetworkConnection.ProblemsFound")} ({(int)MathF.Round(secondsLeft)}"
        + $"{Localization.GetMessage("Common.Seconds")})";

    /// <summary>Also stops the countdown, which would otherwise stop a later reconnection.</summary>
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
