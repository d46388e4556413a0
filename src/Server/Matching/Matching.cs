/*
 * Answers a search request and, on each tick, groups the waiting seats into battles. Look picks
 * the mode, reads the army and may prepare a recorded enemy; a draw then decides whether the
 * player is also admitted to the live search. The wish stored at admission links both halves:
 * MatchPlayers selects seats by its "kind", and the mode's Begin reads values such as "power" from
 * it. A party that stays too small begins anyway once its wait is over, and the mode fills the
 * free places.
 */
namespace Hexbanner.Server;

/// <summary>Matches players who search for a battle. AI players replace missing players.</summary>
internal static class Matching
{
    private static readonly string[] armyKeys = ["mana", "army", "faction", "currentSkin", "spells", "equippedItems"];
    private static readonly TimeSpan onlineWindow = TimeSpan.FromMinutes(5);

    [Action("matchDuel")]
    private static JObject Look(Call call)
    {
        var kind = Features.All.MatchKinds.Find(kind => kind.IsAsked(call)) ?? throw new Refusal("not_available");
        Duels.CloseUnreportedRaids(call);
        var army = Armies.Read(call);
        if (call.Flag("saveArmy"))
            call.Write(Opponents.StoredArmy, army);
        var power = Opponents.PowerOf(call, army);
        var wish = new JObject { ["kind"] = kind.Name, ["power"] = power };
        // Can add fields to the wish or refuse, so it runs before an enemy is registered or the
        // player is admitted.
        kind.Check(call, wish);
        var reply = new JObject();
        if (kind.HasRecordedEnemy)
        {
            var enemy = Opponents.MakeRecorded(call, power);
            Duels.RemoveOffered(call, enemy.Long("id"));
            Duels.Register(call.Server, call.Account.Id, enemy.Long("id"), kind.Name, isLive: false);
            reply["enemy"] = enemy;
        }
        if (!Opponents.DrawFor(call, "live").Chance(kind.GetLiveShare(call)))
        {
            reply["wait"] = DrawShortWait(call, kind);
            return reply;
        }
        reply["registration"] = call.Server.Live.Admit(call.Account, MakeRecord(call, army), wish);
        reply["endpoint"] = call.Server.Live.Endpoint;
        reply["timeout"] = call.Server.Rules["match"].Int("timeout");
        reply["reconnectionAvailable"] = true;
        return reply;
    }

    /// <summary>
    /// Picks a point in the mode's range of seconds: with a range of 4 to 10 and a share of 0.5,
    /// the wait is 7.
    /// </summary>
    private static double DrawShortWait(Call call, MatchKind kind)
    {
        var range = kind.GetShortWait(call.Server);
        return range[0].Double() + Opponents.DrawFor(call, "wait").Share() * (range[1].Double() - range[0].Double());
    }

    /// <summary>The player's record for the "session" message, with the army that he has sent.</summary>
    public static JObject MakeRecord(Call call, JObject army)
    {
        var record = Profiles.Make(call, call.Account);
        if (army.ContainsKey("spells"))
            record.Remove("spellsArray");
        // Keys that the army lacks keep the value from the profile.
        foreach (var key in armyKeys)
            if (army.Value(key) is { } value)
                record[key] = value;
        return record;
    }

    /// <summary>A call on behalf of a waiting player.</summary>
    public static Call CallOf(GameServer server, Seat seat) => new(server, new Form(), Account.Find(server, seat.Account!.Value), "");

    /// <summary>Marks the players who have chosen the leadership trim.</summary>
    public static void MarkTrimming(IEnumerable<Seat> people)
    {
        // Must run before the battle begins, because the "session" message contains the records.
        foreach (var seat in people)
            seat.Record["extra"] = new JObject { ["trimLeadership"] = seat.Wish.Bool("trimLeadership") };
    }

    [OnTick]
    private static void MatchPlayers(GameServer server)
    {
        // ToList finishes reading the waiting seats before a match can change them.
        foreach (var kind in Features.All.MatchKinds)
            foreach (var group in server.Live.Waiting.Where(seat => seat.Wish.String("kind") == kind.Name).GroupBy(kind.GroupOf).ToList())
                MatchGroup(server, kind, [.. group.OrderBy(seat => seat.Since)]);
    }

    private static void MatchGroup(GameServer server, MatchKind kind, List<Seat> waiting)
    {
        while (waiting.Count > 0)
        {
            var met = FindParty(kind, waiting);
            // Shortens the list in every round, so the loop ends even if this party has to wait.
            // FindParty needs the seat first.
            waiting.RemoveAt(0);
            var isFine = server.RunPart("A match", () =>
            {
                if (met.Count < kind.Size && server.Now - met[0].Since < GetMaxWait(server, kind, met))
                    return;
                // Comes before Begin, so that nobody in this party is matched again in this run,
                // even if Begin fails.
                waiting.RemoveAll(met.Contains);
                kind.Begin(server, met);
            });
            if (!isFine)
                met.ForEach(seat => server.Live.Dismiss(seat));
        }
    }

    /// <summary>
    /// Takes the longest waiting seat, then others in order, but never two of the same account.
    /// </summary>
    private static List<Seat> FindParty(MatchKind kind, List<Seat> waiting)
    {
        List<Seat> met = [waiting[0]];
        foreach (var other in waiting.Skip(1))
            if (met.Count < kind.Size && met.TrueForAll(one => one.Account != other.Account))
                met.Add(other);
        return met;
    }

    private static TimeSpan GetMaxWait(GameServer server, MatchKind kind, List<Seat> met) =>
        kind.CanOthersJoin(server, met, server.Now - onlineWindow)
            ? kind.GetMaxWait(met)
            : TimeSpan.FromSeconds(DrawShortWait(CallOf(server, met[0]), kind));
}
