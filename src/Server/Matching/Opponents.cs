namespace Hexbanner.Server;

/// <summary>Opponents for players who find nobody: recorded armies of other players, and AI players.</summary>
internal static class Opponents
{
    /// <summary>The record that holds the last army of players who have no defence squad yet.</summary>
    public const string StoredArmy = "duelArmy";

    private const int NearbyAiPlayers = 12;
    private const int MaxLossesInRow = 10;

    /// <summary>The allowed strength of another player's army, relative to the player's own.</summary>
    private const double FairWeaker = 0.7, FairStronger = 1.1;

    /// <summary>Random numbers that stay the same until the player's next duel, so that searching again changes nothing.</summary>
    public static SeededRandom DrawFor(Call call, string purpose) => call.Random(
        purpose, call.Account.Id, call.Db.Number("select count(*) from duel where account = ?1 and settled is not null", call.Account.Id));

    /// <summary>The strength of an army.</summary>
    public static double PowerOf(Call call, JObject army) => (army.Array("army") ?? []).Sum(unit =>
        call.Server.Catalogue.Creatures.GetValueOrDefault(unit.String("id") ?? "") is { } creature
            ? Math.Max(0, unit.Int("count")) * creature.Leadership * creature.Coolness
            : 0);

    public static JObject MakeRecorded(Call call, double power) =>
        FindPerson(call, power) ?? MakeAiPlayer(call, isLive: false, power);

    private static JObject? FindPerson(Call call, double power)
    {
        var spread = call.Server.Rules["rivals"].Object("match").Int("levelSpread");
        var fair = call.Db.All(
            "select id from account where rival is null and id <> ?1 and level between ?2 and ?3 order by seen desc limit 50",
            row => row.GetInt64(0), call.Account.Id, call.Account.Level - spread, call.Account.Level + spread)
            .Select(id => call.For(Account.Find(call.Server, id)!))
            .Select(other => (other, army: other.Account.Belongings.DefenseArmy ?? other.Read(StoredArmy)))
            .Where(found => found.army is { } army && PowerOf(call, army) / Math.Max(1, power) is >= FairWeaker and <= FairStronger)
            .ToList();
        if (fair.Count == 0)
            return null;
        var (person, left) = DrawFor(call, "person").Pick(fair);
        return Matching.MakeRecord(person, left!);
    }

    /// <summary>A seat in a live battle for an AI player.</summary>
    public static Seat SeatAiPlayer(GameServer server, Seat player, double power, int number = 0) =>
        LiveRooms.MakeAiSeat(MakeAiPlayer(Matching.CallOf(server, player), isLive: true, power, number));

    /// <summary>Creates an AI player with a rating near the player's, and an army as strong as the player's league demands.</summary>
    /// <param name="isLive">For a live battle, in which AI players cast no spells.</param>
    /// <param name="power">The strength of the player's army.</param>
    /// <param name="number">Distinguishes several AI players of one battle.</param>
    public static JObject MakeAiPlayer(Call call, bool isLive, double power, int number = 0)
    {
        var random = DrawFor(call, (isLive ? "liveRival" : "rival") + number);
        var rules = call.Server.Rules["rivals"].Object("match");
        var own = call.Account;
        var aiPlayer = FindAiPlayer(call, random, number);
        var spread = rules.Int("levelSpread");
        var record = AiArmy.Make(call, aiPlayer, Math.Max(1, own.Level + random.Between(-spread, spread)));
        if (EventState.Current(call).Wanted is { Length: > 0 } wanted
            && random.Chance(EventState.AllRules(call.Server).Double("wantedInRivalArmies")))
            AiArmy.Include(call, record, random.Pick(wanted), random);
        var strength = rules.Array("strengthByLeague")![Leagues.IndexOf(call.Server, own.Rating)].Double()
            * (1 - rules.Double("easierPerLossInRow") * CountLossesInRow(call))
            * (1 + rules.Double("strengthSpread") * (2 * random.Share() - 1))
            * (isLive ? rules.Double("strengthWithoutSpells") : 1);
        var ofOwn = rules.Double("ofOwnArmy");
        AiArmy.Scale(call, record, strength * (ofOwn * power + (1 - ofOwn) * PowerOfFullArmy(call)));
        if (isLive)
            AiArmy.RemoveSpells(record);
        return record;
    }

    /// <summary>Picks an AI player. Different numbers have different candidates.</summary>
    private static Account FindAiPlayer(Call call, SeededRandom random, int number)
    {
        var own = call.Account.Rating;
        var near = Enumerable.Range(1, call.Server.Rules["rivals"].Object("ladder").Int("size"))
            .OrderBy(place => Math.Abs(AiPlayers.RatingOf(call.Server, place) - own)).Skip(number * NearbyAiPlayers).Take(NearbyAiPlayers).ToList();
        return Account.Find(call.Server, call.Db.Number("select id from account where rival = ?1", random.Pick(near)))!;
    }

    /// <summary>The player's last defeats in a row. Raids don't count.</summary>
    private static int CountLossesInRow(Call call) => call.Db.All(
        "select won from duel where account = ?1 and enemy <> 0 and settled is not null order by id desc limit ?2", row => row.GetInt64(0),
        call.Account.Id, MaxLossesInRow).TakeWhile(won => won == 0).Count();

    /// <summary>The strength of five full stacks.</summary>
    private static double PowerOfFullArmy(Call call)
    {
        const double Elite = 1.2;
        var leadership = call.Account.Belongings.Leadership;
        return 5 * Elite * (leadership.Length > 1 ? leadership[1..].Average() : Growth.StackLeadership(call.Account.Level));
    }
}
