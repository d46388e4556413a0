/*
 * Handles donations to clan requests, of resources and of creatures, and the paid reset of the
 * resource limit. Check tests the offer against the request and the donor's limits, Fill reduces
 * it to what is left and sets the gold, and Confirm reads the request again before it books the
 * gift through Give. The two subclasses supply gold, points and the donor's limit, while
 * FindFreeTime works out the waiting time from the rows in clan_donation. Release deletes no
 * donations: it records a time, and the resource limit ignores what was given before it.
 */
namespace Hexbanner.Server;

/// <summary>
/// Gives something to a clan mate who has requested it. The donor gets gold, and points for requesting creatures.
/// </summary>
internal abstract class ClanGiving(bool isCreature, string thingKey, string amountKey) : Operation
{
    public static int LimitOf(GameServer server) => RulesOf(server).Int("limitPerRequest");

    protected static JObject RulesOf(GameServer server) => Clan.Rules(server).Object("give")!;

    /// <summary>The pieces that this player has given to a request.</summary>
    public static int CountGiven(Call call, ClanRequest request) => CountGiven(call.Server, call.Account.Id, request.Id);

    public static int CountGiven(GameServer server, long account, long request) =>
        (int)server.Db.Number("select sum(amount) from clan_donation where request = ?1 and account = ?2", request, account);

    public override void Check(Call call, JObject order)
    {
        var request = Find(call, order);
        var amount = order.Int(amountKey);
        if (amount <= 0 || order.String(thingKey) != request.Thing)
            throw new Refusal(Refusal.InvalidInput, detail: amountKey);
        if (!request.IsOpen(call.Now))
            throw new Refusal("request_completed");
        // This limit is per donor and request, apart from the one per time span below. With a
        // limit of 5 and 3 already given, 2 more pass and 3 are refused.
        if (CountGiven(call, request) + amount > LimitOf(call.Server))
            throw new Refusal("max_donated");
        if (FindFreeTime(call, amount) is var free && free > call.Now)
            throw new Refusal("limit_reached", DescribeWait(call, free));
    }

    /// <summary>The client credits the gold at once, so the reservation already has the amount.</summary>
    public override void Fill(Call call, JObject order)
    {
        var request = Find(call, order);
        // The amount must be reduced before the gold is computed from it: 5 offered with 3 left
        // become 3, with gold for 3.
        order[amountKey] = Math.Min(order.Int(amountKey), request.Left);
        order["goldReward"] = GetGold(call, request.Thing, order.Int(amountKey));
    }

    public override JObject Confirm(Call call, JObject order)
    {
        // Read again, so that Left includes donations made since Fill. An amount that no longer
        // fits is refused as a whole, because goldReward was computed for all of it.
        var request = Find(call, order);
        var amount = order.Int(amountKey);
        // Others have given in the meantime.
        if (request.Left < amount)
            throw new Refusal("request_completed");
        Give(call.Server, request, call.Account.Id, amount, call.Now);
        ClanRequests.AddPoints(call, GetPoints(call, request.Thing, amount));
        if (isCreature)
            ClanMessages.Post(call.Server, request.Clan, ClanMessageKind.CreatureGift, null,
                $"{call.Account.Name}#{Account.Find(call.Server, request.Account)!.Name}#{request.Thing}");
        return new JObject { ["success"] = true };
    }

    /// <summary>
    /// Books a gift in three places that must agree: the request's total, the donation row that the
    /// limits are computed from, and the member's own total. It checks no limit, so callers do that
    /// first. The time is a parameter because AI gifts are booked for the moment when they were
    /// due. The request object keeps its old numbers.
    /// </summary>
    public static void Give(GameServer server, ClanRequest request, long giver, int amount, DateTime time)
    {
        server.Db.Run("update clan_request set given = given + ?2 where message = ?1", request.Id, amount);
        server.Db.Run("insert into clan_donation (request, account, is_creature, amount, made) values (?1, ?2, ?3, ?4, ?5)",
            request.Id, giver, request.IsCreature ? 1 : 0, amount, time);
        server.Db.Run("update clan_member set given = given + ?2 where account = ?1", giver, amount);
    }

    protected abstract int GetGold(Call call, string thing, int amount);

    protected abstract int GetPoints(Call call, string thing, int amount);

    /// <summary>The donor's limit: the pieces per time span, and since when they count.</summary>
    protected abstract (int Most, TimeSpan Within, DateTime Since) GetLimit(Call call);

    protected virtual JObject DescribeWait(Call call, DateTime free) => new() { ["currentTime"] = call.Now, ["availableTime"] = free };

    /// <summary>When the player may give this amount: as soon as enough of his donations are older than the time span.</summary>
    protected DateTime FindFreeTime(Call call, int amount)
    {
        var (most, within, since) = GetLimit(call);
        // Donations count from the start of the time span or from the last reset, whichever is
        // later.
        var start = call.Now - within > since ? call.Now - within : since;
        var given = call.Db.All(
            "select amount, made from clan_donation where account = ?1 and is_creature = ?2 and made > ?3 order by made desc",
            row => (Amount: row.GetInt32(0), Made: row.GetTime(1)), call.Account.Id, isCreature ? 1 : 0, start);
        // Goes from the newest donation back and adds up until the limit is exceeded; the donation
        // that exceeds it has to expire first. With a limit of 10 in 4 hours, an offer of 4, and
        // gifts of 3 an hour ago and 5 three hours ago, the sums are 7 and 12, so the player is
        // free in one hour.
        foreach (var (older, made) in given)
            if ((amount += older) > most)
                return made + within;
        return call.Now;
    }

    /// <summary>
    /// A missing request, one of another clan, the player's own and one of the other kind all end
    /// in the same refusal.
    /// </summary>
    private ClanRequest Find(Call call, JObject order)
    {
        var member = ClanMember.Playing(call);
        return ClanRequest.Find(call.Server, order.Long("serverId")) is { } request && request.Clan == member.Clan
            && request.Account != member.Account && request.IsCreature == isCreature ? request : throw new Refusal("not_found");
    }
}

[Operation(1)]
internal sealed class ResourceGiving() : ClanGiving(isCreature: false, "resourceId", "resourceAmount")
{
    /// <summary>The record of paid limit resets: the last one, and their number today.</summary>
    private const string Paid = "clanGiving";

    protected override int GetGold(Call call, string thing, int amount) => amount * CostOf(thing) * RulesOf(call.Server).Int("resourceGoldPerDiamondCost");

    protected override int GetPoints(Call call, string thing, int amount) =>
        amount * CostOf(thing) * RulesOf(call.Server).Int("resourcePointsPerDiamondCost");

    /// <summary>
    /// The time of the last paid reset becomes the start of counting, which is how Release frees
    /// the donor.
    /// </summary>
    protected override (int Most, TimeSpan Within, DateTime Since) GetLimit(Call call) =>
        (RulesOf(call.Server).Int("piecesPerFourHours"), TimeSpan.FromHours(4), call.Read(Paid).Long("time").ToTime());

    protected override JObject DescribeWait(Call call, DateTime free)
    {
        var wait = base.DescribeWait(call, free);
        wait["attempts"] = CountPaid(call);
        return wait;
    }

    private static int CostOf(string thing) => Array.Find(Tables.ItemResources, resource => resource.Id == thing).DiamondCost;

    private static long DayOf(Call call) => Calendar.Find(call.Now, everyDays: 1).Id;

    /// <summary>
    /// A record from another day counts as 0, so nothing has to clear the number at midnight.
    /// </summary>
    private static int CountPaid(Call call) => call.Read(Paid) is { } record && record.Long("day") == DayOf(call) ? record.Int("count") : 0;

    /// <summary>Resets the donor's limit for diamonds.</summary>
    [Operation(19)]
    internal sealed class Release : Operation
    {
        public override void Check(Call call, JObject order)
        {
            if (CountPaid(call) >= call.Server.Rules["vars"].Int("resourceSendLimitOpAmount"))
                throw new Refusal("limit_reached");
        }

        /// <summary>
        /// The waiting time depends on the amount that the player wanted to give. Only the client knows that, so the price is for
        /// the time that is closest to the one it was told.
        /// </summary>
        public override void Fill(Call call, JObject order)
        {
            var giving = new ResourceGiving();
            // Computes the wait for each amount up to the limit and drops those that are free
            // already or within a second. If the client names 3500 and the waits are 1200 and
            // 3600, the price is for 3600.
            var waits = Enumerable.Range(1, giving.GetLimit(call).Most)
                .Select(amount => (int)(giving.FindFreeTime(call, amount) - call.Now).TotalSeconds).Where(wait => wait > 0).ToList();
            if (waits.Count == 0)
                throw new Refusal("not_available");
            var wait = waits.MinBy(wait => Math.Abs(wait - order.Int("cooldown")));
            order["cooldown"] = wait;
            // Started units are paid in full: 5400 seconds are 90 minutes, which cost 3 with a
            // rule of 40.
            order["cost"] = (int)Math.Ceiling(wait / 60.0 / call.Server.Rules["vars"].Double("resourceSendLimitCost"));
        }

        public override JObject Confirm(Call call, JObject order)
        {
            // CountPaid still reads the old record here, as the new one is complete before Write
            // stores it.
            call.Write(Paid, new JObject { ["time"] = call.Now.ToUnixMilliseconds(), ["day"] = DayOf(call), ["count"] = CountPaid(call) + 1 });
            return new JObject { ["success"] = true };
        }
    }
}

[Operation(12)]
internal sealed class CreatureGiving() : ClanGiving(isCreature: true, "creature", "amount")
{
    /// <summary>The client multiplies the gold by the number of hero levels above this one.</summary>
    private const int LevelWithoutBonus = 25;

    /// <summary>
    /// Divides by what the client will multiply by: 5 at level 30, and 1 up to level 26. The cast
    /// drops fractions.
    /// </summary>
    protected override int GetGold(Call call, string thing, int amount) =>
        (int)(amount * PriceOf(call, thing) * RulesOf(call.Server).Double("creatureGoldOfPrice") / Math.Max(1, call.Account.Level - LevelWithoutBonus));

    protected override int GetPoints(Call call, string thing, int amount) =>
        (int)(amount * PriceOf(call, thing) * RulesOf(call.Server).Double("creaturePointsOfPrice"));

    /// <summary>
    /// Creatures have no paid reset, so the start lies far back and only the one-day span counts.
    /// </summary>
    protected override (int Most, TimeSpan Within, DateTime Since) GetLimit(Call call) =>
        (RulesOf(call.Server).Int("creaturesPerDay"), TimeSpan.FromDays(1), DateTime.UnixEpoch);

    private const double PriceStep = 100;

    /// <summary>The price of the next creature in the tavern without discounts, in gold.</summary>
    private static double PriceOf(Call call, string name)
    {
        var creature = call.Server.Catalogue.Creatures[name];
        var vars = call.Server.Rules["vars"];
        var number = call.Account.Belongings.Units.GetValueOrDefault(name) + 1;
        var price = 0.1 * creature.Coolness * vars.Double("leadershipToUnitCostBase") * creature.Leadership * creature.Leadership * number;
        price *= 1 + creature.Coolness * vars.Double("leadershipToUnitCostIncrement") * number * creature.Leadership / 1000;
        return Math.Max(1, Math.Ceiling(price / PriceStep)) * PriceStep;
    }
}
