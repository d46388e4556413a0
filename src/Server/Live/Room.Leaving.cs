namespace Hexbanner.Server;

// Lost connections, reconnections and surrenders.
internal sealed partial class Room
{
    private static readonly TimeSpan startTimeout = TimeSpan.FromSeconds(10);

    /// <summary>How long a player can be disconnected before he has lost.</summary>
    private static readonly TimeSpan reconnectTimeout = TimeSpan.FromSeconds(20);

    /// <summary>
    /// How long the others wait for a device that answers, but neither decides nor reports a result. They only begin to ask when the
    /// player's time for his turn is over, and his device then decides for him. This is longer than the longest turn and the first question
    /// after it, so that whoever waits for a whole turn can say so in time.
    /// </summary>
    private static readonly TimeSpan decisionTimeout = TimeSpan.FromMinutes(3);

    private static readonly TimeSpan repeatAfter = TimeSpan.FromSeconds(3);

    /// <summary>The current round, as the highest that any device has reported.</summary>
    private int round => humanSeats.Max(seat => seat.Stats.Value("currentRound") is JNumber reported ? reported.Int() : 0);

    /// <summary>A player's socket has closed. Unless he has surrendered, he can reconnect.</summary>
    public void OnDisconnected(Seat seat, bool hasGivenUp)
    {
        seat.AwaySince = server.Now;
        if (hasGivenUp)
            Leave(seat, hasGivenUp: true);
    }

    /// <summary>Reconnects a player with a new socket. False when he has already left the match.</summary>
    public bool Return(LiveConnection line, string? secret)
    {
        var place = Array.IndexOf(secrets, secret);
        if (place < 0 || !seats[place].IsPerson || seats[place].HasLeft)
            return false;
        var seat = seats[place];
        if (seat.Line is { } former)
        {
            former.Seat = null;
            former.PostClose(LiveCloseCode.Replaced);
        }
        seat.Line = line;
        line.Seat = seat;
        seat.AwaySince = null;
        seat.CheckedSince = null;
        line.Post("""{"c":"reconnected"}""");
        seat.Repeat(server.Now);
        return true;
    }

    /// <summary>Called once a second. True when the room can be removed.</summary>
    public bool Tick()
    {
        var now = server.Now;
        StartIfReady();
        var absence = humanSeats.Any(seat => seat.Claim is not null) ? claimTimeout : reconnectTimeout;
        foreach (var seat in humanSeats.Where(seat => !seat.HasLeft).ToList())
            if (now - seat.AwaySince > absence || now - seat.CheckedSince > absence || now - seat.NeededSince > decisionTimeout)
                Leave(seat, hasGivenUp: false);
            else
                seat.Repeat(now, now - repeatAfter);
        SettleIfClear();
        return humanSeats.All(seat => seat.IsSettled && (seat.Line is null || now - seat.SettledAt > reconnectTimeout * 3));
    }

    /// <summary>
    /// Lets all players finish the battle alone, against the AI, when each device waits for another one and no command is on its way.
    /// That only happens after a device has executed a different decision than the others. While all play the same battle, one of them
    /// is always to decide or still lacks a command, however late messages are.
    /// </summary>
    private void EndDeadlock()
    {
        var present = humanSeats.Where(seat => !seat.HasLeft).ToList();
        if (isRunning && present.All(seat => seat.IsWaiting))
            present.ForEach(NotifyPlayerLeft);
    }

    /// <summary>
    /// A player leaves the match, and the others go on without him. If his device hasn't reported a result, he has lost, unless the others
    /// have reported his victory, or he can finish the battle alone.
    /// </summary>
    /// <param name="isClosed">His game was closed, so he can't finish anything.</param>
    public void Leave(Seat seat, bool hasGivenUp, bool isClosed = false)
    {
        if (seat.HasLeft)
            return;
        seat.HasLeft = true;
        // Before the others hear that he has left: their defeat would count as one against the AI.
        if (!hasGivenUp && IsVictoryReported(seat))
            TakeClaim(seat, new JObject { ["win"] = true, ["kills"] = Number(seat.Stats, "currentKills") });
        if (isRunning)
            NotifyPlayerLeft(seat);
        ResetNeeded();
        if (!seat.IsSettled && match.IsFinishedAlone && !hasGivenUp && !isClosed)
        {
            seat.IsSettled = true;
            seat.SettledAt = server.Now;
        }
        else if (seat is { IsSettled: false, Claim: null })
        {
            Settle(seat, win: false, isRated: hasGivenUp || round >= match.Session.Int("offlineRound"));
            if (!hasGivenUp)
                MissedDuels.Add(server, seat.Duel);
        }
        seat.Line?.PostClose(LiveCloseCode.Lost);
        StartIfReady();
        SettleIfClear();
    }
}
