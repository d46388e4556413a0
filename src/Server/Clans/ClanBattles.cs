/*
 * Turns an invitation in the clan chat into a live match, tracked by a row of clan_battle that is
 * open, then fought, then deleted. Check posts an invitation or joins one, and puts its id in the
 * wish, by which CanMeet brings seats together. While people wait, Watch updates the message or
 * withdraws it. A subclass's Begin fills empty places through FindMate and calls the shared Begin,
 * which stores the names of both sides and hides the message. After the author's duel, Tell writes
 * the result into that message.
 */
namespace Hexbanner.Server;

/// <summary>
/// Battles to which somebody invites his clan. The invitation stands in the chat while he waits; afterwards its message tells how
/// the battle has ended. A rival of the clan comes when nobody else does.
/// </summary>
internal abstract class ClanBattle : MatchKind
{
    /// <summary>In the wish of a seat: the invitation, and the team that he has chosen.</summary>
    protected const string Battle = "battle", Side = "side";

    /// <summary>
    /// In the wish too: the ids of up to three units, which TellWhoWaits shows in the chat.
    /// </summary>
    private const string Army = "army";
    /// <summary>
    /// States of a row in clan_battle. Only an open one can be joined, withdrawn or watched; Tell
    /// looks only for fought ones.
    /// </summary>
    private const int Open = 0, Fought = 1;

    /// <summary>Until the game of whoever invites has connected.</summary>
    private static readonly TimeSpan connecting = TimeSpan.FromSeconds(20);

    protected abstract ClanMessageKind MessageKind { get; }

    /// <summary>Whether clan mates fight against each other in battles of this kind.</summary>
    public static bool IsFriendly(string mode) =>
        Features.All.MatchKinds.Find(kind => kind.Name == mode) is ClanBattle { MessageKind: ClanMessageKind.Duel };

    /// <summary>What the invitation says from the start.</summary>
    protected abstract JObject Describe(Call call);

    public override TimeSpan GetPatience(Seat first) => TimeSpan.FromSeconds(60);

    public override bool CanMeet(Seat first, Seat other) => first.Wish.Long(Battle) == other.Wish.Long(Battle);

    /// <summary>The number 0 asks for a new invitation.</summary>
    public override void Check(Call call, JObject wish)
    {
        var member = ClanMember.Playing(call);
        var id = call.Long("clanDuelId");
        if (id == 0)
        {
            // Withdrawing the old ones first leaves an author with one open invitation at most.
            foreach (var old in call.Db.All("select message from clan_battle where author = ?1 and state = ?2", row => row.GetInt64(0), member.Account, Open))
                Withdraw(call.Server, old);
            id = ClanMessages.Post(call.Server, member.Clan, MessageKind, member, "", Describe(call));
            call.Db.Run("insert into clan_battle (message, author, made) values (?1, ?2, ?3)", id, member.Account, call.Now);
        }
        else if (!call.Db.Exists(
            "select 1 from clan_battle join clan_message on id = message where message = ?1 and clan = ?2 and state = ?3 and clan_battle.author <> ?4",
            id, member.Clan, Open, member.Account))
            throw new Refusal("not_found");
        // For a new invitation this is the id of the message just posted, not the 0 that was sent,
        // so others can be matched with it.
        wish[Battle] = id;
        wish[Army] = (call.Payload("army").Array("army") ?? []).Select(unit => unit.Value("id")).Take(3).ToJArray();
    }

    /// <summary>Fills the free places with rivals of the clan, and begins.</summary>
    protected void Begin(GameServer server, Match match, List<Seat> seats)
    {
        // CanMeet has let only people with the same invitation meet, so any person's wish gives
        // the id.
        var id = seats.Find(seat => seat.IsPerson)!.Wish.Long(Battle);
        var author = server.Db.Number("select author from clan_battle where message = ?1", id);
        // Seats and match.Teams run in the same order, so a place in one is a place in the other.
        // If the author has no seat, FindIndex gives -1 and the team of the first seat counts as
        // his.
        var own = match.Teams[Math.Max(0, seats.FindIndex(seat => seat.Account == author))];
        // The comparison reads as (same team) == beside: true lists the author's side, false the
        // opposing one.
        JArray Names(bool beside) => seats.Where((seat, place) => match.Teams[place] == own == beside)
            .Select(seat => seat.Record.Value("name")).ToJArray();
        // The names are kept in the row because Tell, which runs after the battle, has only the
        // result of the duel.
        server.Db.Run("update clan_battle set state = ?2, ally = ?3, enemy = ?4 where message = ?1", id, Fought, Names(true), Names(false));
        Change(server, id, new JObject { ["isVisible"] = false });
        var session = new JObject { ["clanDuel"] = true }.AppendExtra(match.Session)!;
        server.Live.Begin(match with { Session = session }, [.. seats]);
    }

    /// <summary>A rival of the same clan with an army as strong as the others'; if it has none, any rival.</summary>
    protected static Seat FindMate(GameServer server, List<Seat> people, int number)
    {
        var call = Matching.CallOf(server, people[0]);
        var power = people.Average(seat => seat.Wish.Double("power"));
        var clan = ClanMember.Find(server, call.Account.Id)?.Clan ?? 0;
        var mates = ClanMember.FindAll(server, clan).FindAll(member => member is { IsRival: true, IsFull: true });
        if (number >= mates.Count)
            return LiveRooms.Rival(Opponents.MakeRival(call, isLive: true, power, number));
        // Calls for the same battle pass the same key and members, so as long as the order
        // repeats, numbers 0 and 1 pick different mates.
        call.Random("clanMate", people[0].Wish.Long(Battle)).Shuffle(mates);
        var record = RivalArmy.Make(call, Account.Find(server, mates[number].Account)!, call.Account.Level);
        RivalArmy.Scale(call, record, power);
        record["spells"] = new JObject();
        return LiveRooms.Rival(record);
    }

    /// <summary>When a clan mate last asked for help against a boss, if he still waits for it.</summary>
    public static DateTime? FindLastCall(Call call, ClanMember member) => call.Db.First(
        """
        select clan_battle.made from clan_battle join clan_message on id = message
        where clan = ?1 and kind = ?2 and state = ?3 and clan_battle.author <> ?4 order by id desc
        """,
        row => (DateTime?)row.GetTime(0), member.Clan, (int)ClanMessageKind.Raid, Open, member.Account);

    private static void Change(GameServer server, long id, JObject changes)
    {
        // Does nothing if the message no longer exists.
        if (server.Db.First("select details from clan_message where id = ?1", row => row.GetJson(0), id) is { } details)
            ClanMessages.Change(server, id, details.AppendExtra(changes)!);
    }

    private static void Withdraw(GameServer server, long id)
    {
        // The message is only hidden, while the row goes, so nobody can join any more.
        Change(server, id, new JObject { ["isVisible"] = false });
        server.Db.Run("delete from clan_battle where message = ?1", id);
    }

    /// <summary>Invitations of those who have gone disappear, and the others tell who has come already.</summary>
    [OnTick]
    private static void Watch(GameServer server)
    {
        foreach (var (id, author, made) in server.Db.All(
            "select message, author, made from clan_battle where state = ?1", row => (row.GetInt64(0), row.GetInt64(1), row.GetTime(2)), Open))
        {
            // An author who isn't among the waiting has 20 seconds from the making of the
            // invitation. One made at 12:00:00 still stands at 12:00:15 without him, and is
            // withdrawn by the first tick after 12:00:20.
            var waiting = server.Live.Waiting.Where(seat => seat.Wish.Long(Battle) == id).ToList();
            if (waiting.Exists(seat => seat.Account == author))
                TellWhoWaits(server, id, waiting);
            else if (made + connecting < server.Now)
                Withdraw(server, id);
        }
    }

    private static void TellWhoWaits(GameServer server, long id, List<Seat> waiting)
    {
        // One entry per player: name, army, side. The side is set only by the team battle.
        var players = waiting.Select(seat => (JValue)new JArray { seat.Record.Value("name"), seat.Wish.Value(Army), seat.Wish.Value(Side) }).ToJArray();
        var body = new JObject { ["pArmy"] = players }.ToJson();
        // The tick repeats this for as long as people wait, so the message is written only when
        // the list has changed.
        if (server.Db.First("select details from clan_message where id = ?1", row => row.GetJson(0), id).String("body") != body)
            Change(server, id, new JObject { ["body"] = body });
    }

    /// <summary>The result of whoever has invited stays in the chat.</summary>
    [OnDuel]
    private static void Tell(Call call, DuelResult duel)
    {
        // The search by author makes the results of all other participants end here. Without a
        // fought battle there is no id above 0, which ends the method too.
        if (Features.All.MatchKinds.Find(kind => kind.Name == duel.Mode) is not ClanBattle kind || call.Db.First(
            "select message, ally, enemy from clan_battle where author = ?1 and state = ?2 order by message desc",
            row => (Id: row.GetInt64(0), Ally: row.GetString(1), Enemy: row.GetString(2)), call.Account.Id, Fought) is not { Id: > 0 } battle)
            return;
        // Both lists were stored from the author's point of view, and the result is his as well,
        // so the sides agree with duel.Won.
        var details = kind.DescribeEnd(duel, (JArray)JValue.FromJson(battle.Ally)!, (JArray)JValue.FromJson(battle.Enemy)!);
        (details["isVisible"], details["isOver"]) = (true, true);
        Change(call.Server, battle.Id, details);
        // Without the row, a later duel of the author can't overwrite this result.
        call.Db.Run("delete from clan_battle where message = ?1", battle.Id);
    }

    /// <summary>What the message tells of the result.</summary>
    protected abstract JObject DescribeEnd(DuelResult duel, JArray ally, JArray enemy);
}

/// <summary>A friendly duel of clan mates.</summary>
internal sealed class ClanDuel : ClanBattle
{
    public override string Name => "clanDuel";
    protected override ClanMessageKind MessageKind => ClanMessageKind.Duel;

    /// <summary>
    /// ClanTeamDuel has the same conditions except for IsTeam, so a call never fits both.
    /// </summary>
    public override bool IsAsked(Call call) => call.Flag("clanDuelId") && !call.Flag("isRaidbossDuel") && !MatchFields.IsTeam(call);

    /// <summary>
    /// The rank counts from 1: index 0 becomes 1, and an author who isn't on the ladder gets 0.
    /// </summary>
    protected override JObject Describe(Call call) => new()
    {
        ["mode"] = 0,
        ["authorRank"] = Ladder.Read(call.Server, call.Account.Id).FindIndex(row => row.Account == call.Account.Id) + 1,
    };

    public override void Begin(GameServer server, List<Seat> people)
    {
        if (people.Count > 1)
            Matching.TellTrimming(people);
        else
            people.Add(FindMate(server, people, 0));
        Begin(server, Match.Duel(server, Name), people);
    }

    /// <summary>
    /// A duel has one player on each side, so the first name is the only enemy.
    /// </summary>
    protected override JObject DescribeEnd(DuelResult duel, JArray ally, JArray enemy) => new() { ["win"] = duel.Won, ["enemy"] = enemy[0] };
}

/// <summary>The same with two on each side.</summary>
internal sealed class ClanTeamDuel : ClanBattle
{
    private const int TeamSize = 2;

    public override string Name => "clanTeam";
    public override int Size => 2 * TeamSize;
    protected override ClanMessageKind MessageKind => ClanMessageKind.Duel;

    public override bool IsAsked(Call call) => call.Flag("clanDuelId") && !call.Flag("isRaidbossDuel") && MatchFields.IsTeam(call);

    protected override JObject Describe(Call call) => new() { ["mode"] = 1 };

    public override void Check(Call call, JObject wish)
    {
        // Must come first, as it sets the invitation's id in the wish, by which the others are
        // counted below.
        base.Check(call, wish);
        var side = wish[Side] = call.Int("duelsBattleSide", most: 1);
        // The player's own seat is left out, so that he doesn't take a place from himself.
        var others = call.Server.Live.Waiting.Where(seat => seat.Account != call.Account.Id && seat.Wish.Long(Battle) == wish.Long(Battle)).ToList();
        if (others.Count >= Size)
            throw new Refusal("full_team");
        // With two others on side 0, a wish for side 0 is refused as "full_left", while side 1 is
        // still open.
        if (others.Count(seat => seat.Wish.Int(Side) == side.Int()) >= TeamSize)
            throw new Refusal(side.Int() == 0 ? "full_left" : "full_right");
    }

    /// <summary>Who came too late for his team fights in the other.</summary>
    public override void Begin(GameServer server, List<Seat> people)
    {
        if (people.Count > 1)
            Matching.TellTrimming(people);
        // The first two of each side get their wish. If three chose side 0 and one chose side 1,
        // the third is late and moves to team 1, which makes two against two.
        var teams = new[] { 0, 1 }.Select(side => people.Where(seat => seat.Wish.Int(Side) == side).Take(TeamSize).ToList()).ToArray();
        foreach (var late in people.Except(teams[0]).Except(teams[1]))
            teams[teams[0].Count < TeamSize ? 0 : 1].Add(late);
        // Counts on across both teams, so that each empty place asks FindMate for a different
        // number.
        var mates = 0;
        foreach (var team in teams)
            while (team.Count < TeamSize)
                team.Add(FindMate(server, people, mates++));
        // The seats of team 0 go first, since the shared Begin finds each seat's team by its
        // place.
        Begin(server, Match.Teams2x2(server, Name), [.. teams[0], .. teams[1]]);
    }

    protected override JObject DescribeEnd(DuelResult duel, JArray ally, JArray enemy) => new() { ["win"] = duel.Won, ["ally"] = ally, ["enemy"] = enemy };
}
