namespace Hexbanner.Server;

/// <summary>Reads the fields of "matchDuel" that choose the mode.</summary>
internal static class MatchFields
{
    public static EventType EventOf(Call call) => (EventType)(call.IntOrNull("eventType", least: -1) ?? -1);

    /// <summary>Two against two.</summary>
    public static bool IsTeam(Call call) => call.IntOrNull("duelsBattleMode", least: -1) == 1;

    /// <summary>A duel against one opponent: no team, no boss, and no battle among clan members.</summary>
    public static bool IsDuel(Call call) => !IsTeam(call) && !call.Flag("isRaidbossDuel") && !call.Flag("clanDuelId");
}

/// <summary>Rated duels.</summary>
internal sealed class RankedDuel : MatchKind
{
    public override string Name => "duel";
    public override bool HasRecordedEnemy => true;

    public override bool IsAsked(Call call) =>
        MatchFields.IsDuel(call) && !call.Flag("eventId") && MatchFields.EventOf(call) == EventType.Unknown;

    /// <summary>The share that the player has chosen in the duels screen.</summary>
    public override double GetLiveShare(Call call)
    {
        var shares = call.Server.Rules["match"].Array("liveShareByMode")!;
        return shares[call.Int("mode", most: shares.Count - 1)].Double();
    }
}

/// <summary>Duels for points in the main event, which are always live.</summary>
internal sealed class PointsDuel : MatchKind
{
    public override string Name => "points";
    public override bool IsAsked(Call call) => MatchFields.IsDuel(call) && MatchFields.EventOf(call) == EventType.OnlinePoints;
}

/// <summary>Duels of a clan's patrol.</summary>
internal sealed class PatrolDuel : MatchKind
{
    public override string Name => "patrol";
    public override bool IsAsked(Call call) => MatchFields.IsDuel(call) && MatchFields.EventOf(call) == EventType.Patrol;
}

/// <summary>A fight of two teams for the main event.</summary>
internal sealed class TeamFight : MatchKind
{
    public override string Name => "team";
    public override int Size => 4;
    public override bool IsAsked(Call call) => MatchFields.IsTeam(call) && !call.Flag("clanDuelId");

    public override void Begin(GameServer server, List<Seat> people)
    {
        var isAmongPeople = people.Count > 1;
        var power = people.Average(seat => seat.Wish.Double("power"));
        for (var number = 0; people.Count < Size; number++)
            people.Add(Opponents.SeatAiPlayer(server, people[0], power, number));
        if (isAmongPeople)
            Matching.MarkTrimming(people.Where(seat => seat.IsPerson));
        server.Live.Begin(Match.Teams2x2(server, Name), [.. people]);
    }
}
