namespace Hexbanner.Server;

/// <summary>
/// A battle to which a player invites his clan mates. The invitation is a chat message while he waits, and shows the result
/// afterwards. If nobody joins, an AI member of the clan does.
/// </summary>
internal abstract class ClanBattle : MatchKind
{
    /// <summary>Keys of a player's match request: the invitation, and the team that he has chosen.</summary>
    protected const string Battle = "battle", Side = "side";

    private const string Army = "army";
    private const int Open = 0, Fought = 1;
    private const int ShownOfArmy = 3;

    /// <summary>The withdrawn invitations of a player that are kept for a while, because other games may still show them.</summary>
    private const int MaxWithdrawn = 5;

    protected abstract ClanMessageKind MessageKind { get; }

    /// <summary>Whether a match mode is one of these battles.</summary>
    public static bool IsAmongMates(string mode) => Find(mode) is not null;

    private static ClanBattle? Find(string mode) => Features.All.MatchKinds.Find(kind => kind.Name == mode) as ClanBattle;

    /// <summary>The initial details of the invitation.</summary>
    protected abstract JObject Describe(Call call);

    public override bool CanOthersJoin(GameServer server, List<Seat> met, DateTime since) =>
        ClanMember.Find(server, met[0].Account!.Value) is { } member && ClanMember.FindAll(server, member.Clan)
            .Exists(mate => mate is { IsAi: false, IsFull: true } && mate.Seen > since && !met.Exists(seat => seat.Account == mate.Account));

    /// <summary>
    /// Clan mates only hear of the invitation after up to 30 seconds, and then choose their armies. Whoever has joined waits less for
    /// further players.
    /// </summary>
    public override TimeSpan GetMaxWait(List<Seat> met) =>
        met.Count == 1 ? TimeSpan.FromMinutes(3) : met.Max(seat => seat.Since) - met[0].Since + TimeSpan.FromMinutes(1);

    public override long GroupOf(Seat seat) => seat.Wish.Long(Battle);

    /// <summary>Checks that the invitation is open; id 0 creates a new one.</summary>
    public override void Check(Call call, JObject wish)
    {
        var member = ClanMember.Playing(call);
        var id = call.Long("clanDuelId");
        if (id == 0)
        {
            foreach (var old in call.Db.All("select message from clan_battle where author = ?1 and state = ?2", row => row.GetInt64(0), member.Account, Open))
                Withdraw(call.Server, old);
            RemoveWithdrawn(call, member);
            id = Invite(call.Server, member, Describe(call), call.Now);
        }
        else if (!call.Db.Exists(
            """
            select 1 from clan_battle join clan_message on id = message
            where message = ?1 and clan = ?2 and state = ?3 and mode = ?4 and clan_battle.author <> ?5
            """,
            id, member.Clan, Open, Name, member.Account))
            throw new Refusal("not_found");
        wish[Battle] = id;
        wish[Army] = ReadFirst(Armies.Read(call));
    }

    /// <summary>The creatures of an army, as a preview for others.</summary>
    protected static JArray ReadFirst(JObject army) =>
        (army.Array("army") ?? []).Select(unit => unit.Value("id")).Take(ShownOfArmy).ToJArray();

    protected long Invite(GameServer server, ClanMember author, JObject details, DateTime time)
    {
        var id = ClanMessages.Post(server, author.Clan, MessageKind, author, "", details, time);
        server.Db.Run("insert into clan_battle (message, author, made, mode) values (?1, ?2, ?3, ?4)", id, author.Account, time, Name);
        return id;
    }

    protected static JObject ReadInvitation(GameServer server, long id) =>
        server.Db.First("select details from clan_message where id = ?1", row => row.GetJson(0), id) ?? new JObject();

    /// <summary>The author of an open invitation; 0 if it is closed.</summary>
    protected static long FindAuthor(GameServer server, long id) =>
        server.Db.Number("select author from clan_battle where message = ?1 and state = ?2", id, Open);

    /// <summary>Starts the battle, unless its author has just left: then <see cref="Tick"/> tells the others.</summary>
    public sealed override void Begin(GameServer server, List<Seat> people)
    {
        var author = FindAuthor(server, people[0].Wish.Long(Battle));
        if (people.Exists(seat => seat.Account == author) || Account.Find(server, author) is { AiIndex: not null })
            Fill(server, people);
    }

    /// <summary>Starts the battle with the players who have joined, and fills free seats with AI players.</summary>
    protected abstract void Fill(GameServer server, List<Seat> people);

    protected void Begin(GameServer server, Match match, List<Seat> seats)
    {
        var people = seats.FindAll(seat => seat.IsPerson);
        var id = people[0].Wish.Long(Battle);
        var author = FindAuthor(server, id);
        var own = match.Teams[Math.Max(0, seats.FindIndex(seat => seat.Account == author))];
        JArray Names(bool beside) => seats.Where((seat, place) => match.Teams[place] == own == beside)
            .Select(seat => seat.Record.Value("name")).ToJArray();
        var ally = Names(true);
        var enemy = Names(false);
        // The author reports the result, or the first player if an AI member has invited.
        var teller = people.Exists(seat => seat.Account == author) ? author : people[0].Account;
        server.Db.Run("update clan_battle set state = ?2, ally = ?3, enemy = ?4, author = ?5 where message = ?1", id, Fought, ally, enemy, teller);
        Change(server, id, DescribeBegin(ally), server.Now);
        // Nobody fights twice at a time: an earlier battle without a result was interrupted, for instance because the server stopped.
        foreach (var person in people)
            foreach (var broken in server.Db.All(
                "select message from clan_battle where author = ?1 and state = ?2 and message <> ?3",
                row => row.GetInt64(0), person.Account, Fought, id))
                Withdraw(server, broken);
        server.Live.Begin(match, [.. seats]);
    }

    /// <summary>
    /// An AI member of the same clan with an army as strong as the others', or any AI player if the clan has none.
    /// </summary>
    protected static Seat FindMate(GameServer server, List<Seat> people, int number)
    {
        var call = Matching.CallOf(server, people[0]);
        var power = people.Average(seat => seat.Wish.Double("power"));
        var clan = ClanMember.Find(server, call.Account.Id)?.Clan ?? 0;
        var mates = ClanMember.FindAll(server, clan).FindAll(member => member is { IsAi: true, IsFull: true });
        if (number >= mates.Count)
            return LiveRooms.MakeAiSeat(Opponents.MakeAiPlayer(call, isLive: true, power, number));
        call.Random("clanMate", people[0].Wish.Long(Battle)).Shuffle(mates);
        return SeatMate(call, mates[number].Account, power);
    }

    protected static Seat SeatMate(Call call, long aiPlayer, double power)
    {
        var mate = Account.Find(call.Server, aiPlayer)!;
        var record = AiArmy.Make(call, mate, call.Account.Level);
        // His army fits the others' level, but he is the same hero as in the list of members.
        record["faction"] = AiArmy.Make(call, mate).Value("faction");
        AiArmy.Scale(call, record, power);
        AiArmy.RemoveSpells(record);
        return LiveRooms.MakeAiSeat(record);
    }

    /// <summary>
    /// The newest invitation of a clan mate who still waits for players, and whom the player can join; null without one. Those of
    /// people come before those of AI members.
    /// </summary>
    public static (DateTime Time, ClanMessageKind Kind, string Author)? FindLastCall(Call call, ClanMember member) => call.Db.First(
        """
        select clan_battle.made, kind, name from clan_battle join clan_message on clan_message.id = message join account on account.id = clan_battle.author
        where clan = ?1 and state = ?2 and clan_battle.author <> ?3 and (mode <> ?4 or ?5)
        order by rival is not null, clan_message.id desc
        """,
        row => ((DateTime, ClanMessageKind, string)?)(row.GetTime(0), (ClanMessageKind)row.GetInt32(1), row.GetString(2)),
        member.Clan, Open, member.Account, Raid.Mode, Raids.IsFree(call, RaidCooldown.Join));

    private static void Change(GameServer server, long id, JObject changes, DateTime? time = null) =>
        ClanMessages.Change(server, id, ReadInvitation(server, id).AppendExtra(changes)!, time);

    private static void Withdraw(GameServer server, long id)
    {
        Change(server, id, new JObject { ["isVisible"] = false });
        server.Db.Run("delete from clan_battle where message = ?1", id);
    }

    /// <summary>Otherwise a player who invites again and again would push all other messages out of the chat.</summary>
    private static void RemoveWithdrawn(Call call, ClanMember author) => call.Db.Run(
        """
        delete from clan_message where id in (
            select id from clan_message where clan = ?1 and author = ?2 and json_extract(details, '$.isVisible') = 0
                and not exists (select 1 from clan_battle where message = clan_message.id)
            order by id desc limit -1 offset ?3)
        """,
        author.Clan, author.Account, MaxWithdrawn);

    /// <summary>How long an AI member's invitation stays open, since no client of his could disconnect.</summary>
    protected virtual TimeSpan GetInvitationTimeoutOfAi(GameServer server) => TimeSpan.Zero;

    /// <summary>Sends those away whose battle has begun without them or was called off.</summary>
    [OnTick]
    private static void Tick(GameServer server)
    {
        Watch(server);
        foreach (var seat in server.Live.Waiting.Where(seat => seat.Wish.ContainsKey(Battle)).ToList())
            if (seat.Wish.Long(Battle) is var id && FindAuthor(server, id) == 0)
                server.Live.Dismiss(seat, isCalledOff: !server.Db.Exists("select 1 from clan_battle where message = ?1", id));
    }

    /// <summary>Removes invitations whose author no longer waits, and updates the list of players in the others.</summary>
    public static void Watch(GameServer server)
    {
        var seats = server.Live.Waiting.ToLookup(seat => seat.Wish.Long(Battle));
        foreach (var (id, author, made, mode, isAi) in server.Db.All(
            """
            select message, author, made, mode, rival is not null from clan_battle join account on account.id = author
            where state = ?1
            """,
            row => (row.GetInt64(0), row.GetInt64(1), row.GetTime(2), row.GetString(3), row.GetBoolean(4)), Open))
            server.RunPart("An invitation", () =>
            {
                var waiting = seats[id].ToList();
                if (waiting.Exists(seat => seat.Account == author))
                    ShowWaitingPlayers(server, id, waiting);
                else if (isAi
                    ? waiting.Count == 0 && made + Find(mode)!.GetInvitationTimeoutOfAi(server) < server.Now
                    : !server.Live.Connecting.Any(seat => seat.Account == author && seat.Wish.Long(Battle) == id))
                    Withdraw(server, id);
            });
    }

    private static void ShowWaitingPlayers(GameServer server, long id, List<Seat> waiting)
    {
        var players = waiting
            .Select(seat => (JValue)new JArray { seat.Record.Value("name"), seat.Wish.Value(Army), seat.Wish.Value(Side) }).ToJArray();
        var body = new JObject { ["pArmy"] = players }.ToJson();
        if (ReadInvitation(server, id).String("body") == body)
            return;
        Change(server, id, new JObject { ["body"] = body });
        foreach (var seat in waiting)
            seat.Line?.Post(new JObject
            {
                ["c"] = "joined",
                ["players"] = waiting.Where(other => other != seat).Select(other => (JValue)Introduce(other)).ToJArray(),
            }.ToJson());
    }

    /// <summary>A player who has joined, for those who wait with him.</summary>
    private static JObject Introduce(Seat seat)
    {
        var player = new JObject { [Side] = seat.Wish.Value(Side) };
        foreach (var key in (string[])["id", "name", "rating", "faction", "currentSkin"])
            player[key] = seat.Record.Value(key);
        return player;
    }

    /// <summary>
    /// Writes the result into the invitation's message. It is the author's, or if he has left the battle, that of the last person who has
    /// stayed.
    /// </summary>
    [OnDuel]
    private static void ShowResult(Call call, DuelResult duel)
    {
        if (Find(duel.Mode) is not { } kind || call.Db.First(
            "select message, ally, enemy, is_told_by_enemy from clan_battle where author = ?1 and state = ?2 and mode = ?3 order by message desc",
            row => (Id: row.GetInt64(0), Ally: row.GetString(1), Enemy: row.GetString(2), IsToldByEnemy: row.GetBoolean(3)),
            call.Account.Id, Fought, duel.Mode) is not { Id: > 0 } battle)
            return;
        if (duel.Remaining is { } other)
        {
            call.Db.Run(
                "update clan_battle set author = ?2, is_told_by_enemy = ?3 where message = ?1",
                battle.Id, other.Account, battle.IsToldByEnemy == other.IsMate);
            return;
        }
        var details = kind.DescribeEnd(
            kind.HasWon(duel) != battle.IsToldByEnemy, (JArray)JValue.FromJson(battle.Ally)!, (JArray)JValue.FromJson(battle.Enemy)!);
        details["isVisible"] = true;
        details["isOver"] = true;
        Change(call.Server, battle.Id, details, call.Now);
        call.Db.Run("delete from clan_battle where message = ?1", battle.Id);
    }

    /// <summary>The message's details during the battle; hidden by default.</summary>
    /// <param name="ally">The names of the author and his allies.</param>
    protected virtual JObject DescribeBegin(JArray ally) => new() { ["isVisible"] = false };

    protected virtual bool HasWon(DuelResult duel) => duel.Won;

    /// <summary>The message's details after the battle.</summary>
    /// <param name="isWon">Whether the player who had invited and his allies have won.</param>
    protected abstract JObject DescribeEnd(bool isWon, JArray ally, JArray enemy);
}
