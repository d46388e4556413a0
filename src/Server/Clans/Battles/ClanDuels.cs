/*
 * Runs friendly duels between clan mates, one against one or two against two, on top of
 * ClanBattle. Each class recognises its kind of call in IsAsked, describes the invitation in
 * Describe, seats the players in Fill and passes them to Begin, then shapes the result in
 * DescribeEnd. Places without a player go to a mate from FindMate. In the team duel, Check also
 * stores the chosen side in the wish, and Fill reads it back from the seat.
 */
namespace Hexbanner.Server;

/// <summary>A friendly duel between two clan mates.</summary>
internal sealed class ClanDuel : ClanBattle
{
    public const string Mode = "clanDuel";

    public override string Name => Mode;
    protected override ClanMessageKind MessageKind => ClanMessageKind.Duel;

    public override bool IsAsked(Call call) => call.Flag("clanDuelId") && !call.Flag("isRaidbossDuel") && !MatchFields.IsTeam(call);

    /// <summary>
    /// The rank counts from 1. An author who is missing from the ladder gets 0, as FindIndex then
    /// returns -1.
    /// </summary>
    protected override JObject Describe(Call call) => new()
    {
        ["mode"] = 0,
        ["authorRank"] = Ladder.Read(call.Server, call.Account.Id).FindIndex(row => row.Account == call.Account.Id) + 1,
    };

    protected override void Fill(GameServer server, List<Seat> people)
    {
        if (people.Count > 1)
            Matching.MarkTrimming(people);
        else
            people.Add(FindMate(server, people, 0));
        Begin(server, Match.Duel(server, Name).AsFriendly(), people);
    }

    /// <summary>Whoever gives up first has lost, even if the AI then wins with his army.</summary>
    protected override bool HasWon(DuelResult duel) => duel.Won || duel.IsAbandoned;

    protected override JObject DescribeEnd(bool isWon, JArray ally, JArray enemy) => new() { ["win"] = isWon, ["enemy"] = enemy[0] };
}

/// <summary>A friendly duel with two players on each side.</summary>
internal sealed class ClanTeamDuel : ClanBattle
{
    public const string Mode = "clanTeam";

    private const int TeamSize = 2;

    public override string Name => Mode;
    public override int Size => 2 * TeamSize;
    protected override ClanMessageKind MessageKind => ClanMessageKind.Duel;

    public override bool IsAsked(Call call) => call.Flag("clanDuelId") && !call.Flag("isRaidbossDuel") && MatchFields.IsTeam(call);

    protected override JObject Describe(Call call) => new() { ["mode"] = 1 };

    public override void Check(Call call, JObject wish)
    {
        base.Check(call, wish);
        var side = wish[Side] = call.Int("duelsBattleSide", most: 1);
        // The player's own seat is left out, so somebody who asks again while waiting isn't
        // counted twice.
        var others = call.Server.Live.Waiting
            .Where(seat => seat.Account != call.Account.Id && seat.Wish.Long(Battle) == wish.Long(Battle)).ToList();
        if (others.Count >= Size)
            throw new Refusal("full_team");
        if (others.Count(seat => seat.Wish.Int(Side) == side.Int()) >= TeamSize)
            throw new Refusal(side.Int() == 0 ? "full_left" : "full_right");
    }

    /// <summary>Players whose chosen team is full fight in the other one.</summary>
    protected override void Fill(GameServer server, List<Seat> people)
    {
        if (people.Count > 1)
            Matching.MarkTrimming(people);
        // The first two players of each side, in the order of people, keep their choice. With
        // three on side 0 and one on side 1, the third moves to side 1.
        var teams = new[] { 0, 1 }.Select(side => people.Where(seat => seat.Wish.Int(Side) == side).Take(TeamSize).ToList()).ToArray();
        foreach (var late in people.Except(teams[0]).Except(teams[1]))
            teams[teams[0].Count < TeamSize ? 0 : 1].Add(late);
        // Runs on across both teams: people doesn't grow here, so only this number tells one call
        // of FindMate from the next.
        var mates = 0;
        foreach (var team in teams)
            while (team.Count < TeamSize)
                team.Add(FindMate(server, people, mates++));
        Begin(server, Match.Teams2x2(server, Name).AsFriendly(), [.. teams[0], .. teams[1]]);
    }

    protected override JObject DescribeEnd(bool isWon, JArray ally, JArray enemy) => new() { ["win"] = isWon, ["ally"] = ally, ["enemy"] = enemy };
}
