namespace Hexbanner.Server;

// The result of the battle.
internal sealed partial class Room
{
    /// <summary>
    /// How long a player can be absent after another one has reported a result, which then counts alone. Clients wait a little longer for
    /// the final result.
    /// </summary>
    private static readonly TimeSpan claimTimeout = TimeSpan.FromSeconds(10);

    /// <summary>Somebody has played on after another one had reported the end.</summary>
    private bool isDisputed;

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

    /// <summary>A device reports that the battle is over. Whoever still plays is waited for.</summary>
    private void TakeClaim(Seat seat, JObject claim)
    {
        seat.Claim ??= claim;
        SettleIfClear();
        if (!seat.IsSettled)
            AskOthers(seat);
    }

    /// <summary>
    /// Settles the battle when everyone whose result is still open has reported one. If the reports contradict each other, nobody can
    /// tell who is right, so the battle isn't rated.
    /// </summary>
    private void SettleIfClear()
    {
        var open = humanSeats.Where(seat => !seat.IsSettled).ToList();
        if (open.Count == 0 || open.Exists(seat => seat.Claim is null))
            return;
        var winners = open.Select(FindWinners).Distinct().ToList();
        foreach (var seat in open)
            Settle(seat, HasWon(seat.Claim!), isRated: winners.Count == 1 && !isDisputed);
    }

    /// <summary>
    /// Whether all others who have stayed until the end report that the player's team has won. Then his own report isn't needed: he may have
    /// minimized the window after the last blow.
    /// </summary>
    private bool IsVictoryReported(Seat seat)
    {
        var others = humanSeats.Where(other => other != seat && (other.Claim is not null || !other.HasLeft)).ToList();
        return others.Count > 0 && others.TrueForAll(other => other.Claim is not null && FindWinners(other) == seat.Team);
    }

    /// <summary>The team that has won, as the player's device reports it.</summary>
    private static int FindWinners(Seat seat) => HasWon(seat.Claim!) ? seat.Team : 1 - seat.Team;

    private static bool HasWon(JObject claim) => claim.Value("win") is JNumber win && win.Bool();

    /// <summary>A player who has left the battle keeps the stacks that he had beaten.</summary>
    private static int CountKills(Seat seat) => Math.Clamp(
        seat.Claim is { } claim ? Number(claim, "kills") : Number(seat.Stats, "currentKills"), 0, Duels.MaxKills);

    private (long Account, bool IsMate)? FindRemaining(Seat gone) => humanSeats
        .Where(other => other is { HasLeft: false, IsSettled: false }).OrderByDescending(other => other.Team == gone.Team)
        .Select(other => ((long, bool)?)(other.Account!.Value, other.Team == gone.Team)).FirstOrDefault();

    private void Settle(Seat seat, bool win, bool isRated)
    {
        seat.IsSettled = true;
        seat.SettledAt = server.Now;
        (seat.CheckedSince, seat.NeededSince) = (null, null);
        // Against the AI, to which another player has left the battle, a defeat costs nothing.
        var isAbandoned = humanSeats.Any(other => other != seat && other.IsGone);
        var remaining = seat.Claim is null ? FindRemaining(seat) : null;
        JObject? result = null;
        server.RunPart("The result of a live battle", () =>
            result = Duels.Settle(server, seat.Duel, win, isRated, CountKills(seat), seat.Stats, isAbandoned, remaining));
        if (result is null)
            return;
        if (seat.HasLeft)
            Duels.StoreResult(server, seat.Duel, result);
        result["c"] = "result";
        seat.SendReliably(result, server.Now);
    }
}
