namespace Hexbanner.Server;

// Who is there, and who has lost by not being there.
internal sealed partial class Room
{
    private static readonly TimeSpan startPatience = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(20);
    private static readonly TimeSpan repeatAfter = TimeSpan.FromSeconds(3);

    /// <summary>As the devices report it. One of them alone can't make it an early one.</summary>
    private int round => people.Max(seat => seat.Stats.Value("currentRound") is JNumber reported ? reported.Int() : 0);

    /// <summary>His socket has closed. Unless he has given up, he may come back.</summary>
    public void Miss(Seat seat, bool hasGivenUp)
    {
        seat.AwaySince = server.Now;
        if (hasGivenUp)
            Leave(seat, hasGivenUp: true);
    }

    /// <summary>A new socket for a seat. False when its match has gone on without it.</summary>
    public bool Return(LiveLine line, string? secret)
    {
        var place = Array.IndexOf(secrets, secret);
        if (place < 0 || !seats[place].IsPerson || seats[place].HasLeft)
            return false;
        var seat = seats[place];
        if (seat.Line is { } former)
        {
            former.Seat = null;
            former.HangUp(LiveClosure.Replaced);
        }
        seat.Line = line;
        line.Seat = seat;
        seat.AwaySince = null;
        seat.CheckedSince = null;
        line.Post("""{"c":"reconnected"}""");
        seat.Repeat(server.Now);
        return true;
    }

    /// <summary>Once a second. True when the room can go.</summary>
    public bool Tick()
    {
        var now = server.Now;
        StartIfReady();
        foreach (var seat in people.Where(seat => !seat.HasLeft).ToList())
            if (now - seat.AwaySince > patience || now - seat.CheckedSince > patience)
                Leave(seat, hasGivenUp: false);
            else
                seat.Repeat(now, now - repeatAfter);
        SettleIfClear();
        return people.All(seat => seat.IsSettled && (seat.Line is null || now - seat.SettledAt > patience * 3));
    }

    /// <summary>The others go on without him. Unless the battle was over for him, he has lost it.</summary>
    public void Leave(Seat seat, bool hasGivenUp)
    {
        if (seat.HasLeft)
            return;
        seat.HasLeft = true;
        if (isRunning)
            TellThatGone(seat);
        if (!seat.IsSettled)
            Settle(seat, win: false, isRated: hasGivenUp || round >= match.Session.Int("offlineRound"));
        seat.Line?.HangUp(LiveClosure.Lost);
        StartIfReady();
        SettleIfClear();
    }
}
