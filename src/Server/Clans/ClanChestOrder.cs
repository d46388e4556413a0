/*
 * Opens the chests of past clan events and works out what is in them. An order passes through
 * Check, which refuses it if it isn't allowed, and then Confirm. SendUnopened hands out older
 * chests without an order. Both ways meet in Take, whose record keeps a chest from being given
 * twice. FindLevel derives the level from clan_score, and MakeSlots turns it into the slots from
 * which the contents are drawn.
 */
namespace Hexbanner.Server;

/// <summary>
/// Opens a member's chest after a clan event. Its level depends on the clan's score, and for the best contributors also on their
/// own.
/// </summary>
[Operation(10)]
internal sealed class ClanChestOrder : Operation
{
    private const string Taken = "clanChest";

    public override void Check(Call call, JObject order)
    {
        var id = order.Long("serverId");
        // Only finished events since the member's first one pass: with FirstEvent 7 and current
        // event 10, these are 7 to 9. FindLevel comes last, so that it only has to look up ids
        // within this range.
        if (ClanMember.Find(call.Server, call.Account.Id) is not { IsFull: true } member || id < member.FirstEvent
            || id >= ClanEvents.Current(call.Server).Id || FindLevel(call, member, id) == 0)
            throw new Refusal("not_available");
        if (call.Read(Taken, id) is not null)
            throw new Refusal("already_done");
    }

    public override JObject Confirm(Call call, JObject order) =>
        new() { ["chestResult"] = Take(call, ClanMember.Find(call.Server, call.Account.Id)!, order.Long("serverId")) };

    /// <summary>Sends a member the chests that he hasn't opened as a parcel.</summary>
    /// <param name="before">The first event whose chest isn't sent.</param>
    public static void SendUnopened(Call call, ClanMember member, long before)
    {
        // Finds only events for which the member has a score row in his present clan, and leaves
        // out those already recorded as taken.
        var events = call.Db.All(
            """
            select event from clan_score where clan = ?1 and account = ?2 and event >= ?3 and event < ?4
                and not exists (select 1 from record where record.account = ?2 and name = ?5 and period = event)
            order by event
            """, row => row.GetInt64(0), member.Clan, member.Account, member.FirstEvent, before, Taken);
        var left = events.SelectMany(id => Take(call, member, id)).ToJArray();
        if (left.Count > 0)
            Parcels.Send(call, call.Account, ChestGoods.Pack(call, left), ParcelReason.ClanChest);
    }

    /// <summary>Marks the chest as taken, and returns its contents.</summary>
    private static JArray Take(Call call, ClanMember member, long id)
    {
        var level = FindLevel(call, member, id);
        // The record is written for level 0 too, so that SendUnopened doesn't find the event
        // again.
        call.Write(Taken, new JObject { ["level"] = level }, id);
        var random = call.Random("clanChest", call.Account.Id, id);
        return level == 0 ? [] : new Rewards(call, random).Draw(MakeSlots(Clan.Rules(call.Server).Object("chest")!, level));
    }

    /// <summary>Members can open the chest of an event once more if they did so before its end.</summary>
    [OnClockRepair]
    private static void Reopen(GameServer server) => server.Db.Run(
        "delete from record where name = ?1 and period >= ?2", Taken, ClanEvents.Current(server).Id);

    /// <summary>The chest's level, from 1; 0 without a chest.</summary>
    private static int FindLevel(Call call, ClanMember member, long id)
    {
        var period = ClanEvents.Find(call.Server, id);
        var score = ClanEvents.ScoreOf(call.Server, member.Clan, period);
        // Counts the thresholds that the clan has reached: of 100, 300 and 600, a score of 350
        // reaches 2.
        var reached = ClanEvents.RulesOf(call.Server, period).Object("data").Array("chestTable")!.Count(needed => needed.Int() <= score);
        // Contributors are ranked by the same measure as the clan's score. Among equals, the
        // latest contribution comes first.
        var order = ClanEvents.CountsStars(ClanEvents.TypeOf(call.Server, period))
            ? "select account from clan_score where clan = ?1 and event = ?2 and stars > 0 order by stars desc, last desc"
            : "select account from clan_score where clan = ?1 and event = ?2 and value > 0 order by value desc, last desc";
        var helpers = call.Db.All(order, row => row.GetInt64(0), member.Clan, id);
        // Counts from 0, and is -1 for a member who contributed nothing. He gets no chest,
        // whatever the clan reached.
        var place = helpers.IndexOf(member.Account);
        if (reached == 0 || place < 0)
            return 0;
        var rules = Clan.Rules(call.Server);
        // With enough contributors, a clan level of 2 becomes 5 for the first place, 4 or 3 for
        // the next groups, and stays 2 for the others.
        var extra = helpers.Count < rules.Int("topPlayersCount") ? 0
            : place == 0 ? 3
            : place < rules.Int("rewardedPlayersCount") ? 2
            : place < rules.Int("lowRewardedPlayersCount") ? 1 : 0;
        return reached + extra;
    }

    private static JArray MakeSlots(JObject rules, int level)
    {
        var weights = rules.Array("weightSlots")!;
        // Levels beyond the table use its last row: with 5 rows, level 7 gives row 4. The level
        // must be at least 1, which Take ensures, as 0 would give row -1.
        var row = Math.Min(level, weights.Count) - 1;
        var numbers = rules.Array("numSlots")![row].Array()!;
        var amounts = rules.Array("amountUnit")![row].Array()!;
        var slots = new JArray { new JObject { ["type"] = "diamonds", ["diamonds"] = rules.Array("diamonds")![row] } };
        Add(numbers[0].Int(), () => new JObject
        {
            ["type"] = "unit",
            ["rareness"] = weights[row],
            ["share"] = amounts[0].Int() / 100.0,
            ["new"] = rules.Value("new"),
        });
        Add(numbers[1].Int(), () => new JObject { ["type"] = "itemResource", ["from"] = rules.Array("stones"), ["count"] = amounts[1] });
        Add(numbers[2].Int(), () => new JObject
        {
            ["type"] = "scroll",
            ["count"] = new JArray { amounts[2], amounts[2] },
            ["new"] = rules.Value("new"),
        });
        return slots;

        void Add(int count, Func<JObject> make)
        {
            for (var i = 0; i < count; i++)
                slots.Add(make());
        }
    }
}
