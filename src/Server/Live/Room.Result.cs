namespace Hexbanner.Server;

// The result of the battle.
internal sealed partial class Room
{
    /// <summary>How long to wait for the other devices after the first has reported a result.</summary>
    private static readonly TimeSpan claimTimeout = TimeSpan.FromSeconds(10);

    private DateTime? firstClaim;

    /// <summary>Stores a duel for each player, so that each result counts once. Returns the seed of the match.</summary>
    private int Register()
    {
        var number = 0L;
        foreach (var seat in humanSeats)
        {
            var enemy = Array.Find(seats, other => other.Team != seat.Team)?.Record.Long("id") ?? 0;
            number = seat.Duel = Duels.Register(server, seat.Account!.Value, enemy, match.Mode, isLive: true);
        }
        return new SeededRandom(server.Secrets.Seed, "live", number).Next(int.MaxValue);
    }

    /// <summary>Settles the battle when all remaining devices have reported a result, or the time limit is over.</summary>
    private void SettleIfClear()
    {
        var open = humanSeats.Where(seat => !seat.IsSettled).ToList();
        if (open.Count == 0 || firstClaim is not { } first
            || (open.Any(seat => seat.Claim is null) && server.Now - first < claimTimeout))
            return;
        var winners = open.Where(seat => seat.Claim is not null)
            .Select(seat => HasWon(seat.Claim!) ? seat.Team : 1 - seat.Team).Distinct().ToList();
        foreach (var seat in open)
            if (winners is [var team])
                Settle(seat, seat.Team == team, isRated: true);
            else
                Settle(seat, seat.Claim is { } claim && HasWon(claim), isRated: false);
    }

    private static bool HasWon(JObject claim) => claim.Value("win") is JNumber win && win.Bool();

    private static int CountKills(Seat seat) =>
        Math.Clamp(seat.Claim is { } claim ? Number(claim, "kills") : 0, 0, Duels.MaxKills);

    private void Settle(Seat seat, bool win, bool isRated)
    {
        seat.IsSettled = true;
        seat.SettledAt = server.Now;
        if (Duels.Settle(server, seat.Duel, win, isRated, CountKills(seat), seat.Stats) is not { } result)
            return;
        if (seat.HasLeft)
            Duels.StoreResult(server, seat.Duel, result);
        result["c"] = "result";
        seat.SendReliably(result, server.Now);
    }
}
