/*
 * Lets the author of a request collect its gifts through an operation in three steps. Check
 * refuses a request that is empty or was already taken, Fill writes the goods into the order, and
 * Confirm marks the request as taken. Each step reads the request again by its "serverId", because
 * clan mates may give more in between. The two subclasses only choose the kind of request and the
 * key of the amount.
 */
namespace Hexbanner.Server;

/// <summary>
/// Collects what clan mates have given to the player's own request, which he can do once. The others can go on giving.
/// </summary>
internal abstract class ClanTaking(bool isCreature, string amountKey) : Operation
{
    public override IReadOnlyList<string> Identity => ["serverId"];

    public override void Check(Call call, JObject order)
    {
        var request = Find(call, order);
        if (request.IsTaken || request.Given == 0)
            throw new Refusal("request_completed");
    }

    public override void Fill(Call call, JObject order)
    {
        var request = Find(call, order);
        order[isCreature ? "creature" : "resourceId"] = request.Thing;
        // This amount is the baseline for Confirm, which sends only what exceeds it.
        order[amountKey] = request.Given;
    }

    public override JObject Confirm(Call call, JObject order)
    {
        var request = Find(call, order);
        // Sets collected to all that was given, so that later rests start from there. If the order
        // was filled with 6 and 8 are there now, the order covers 6 and a parcel brings 2.
        call.Db.Run("update clan_request set taken = ?2, collected = given where message = ?1", request.Id, call.Now);
        // Sends what was given after the operation was reserved.
        ClanRequests.Send(call, request, request.Given - order.Int(amountKey));
        return new JObject { ["extra"] = new JObject { ["donaters"] = ListGivers(call, request) } };
    }

    private static JArray ListGivers(Call call, ClanRequest request) => call.Db.All(
        """
        select account.name, sum(amount) from clan_donation join account on account.id = account
        where request = ?1 group by account.id order by sum(amount) desc, min(clan_donation.id)
        """,
        row => (JValue)new JObject { ["name"] = row.GetString(0), ["donated"] = row.GetInt32(1) }, request.Id).ToJArray();

    /// <summary>
    /// Somebody else's request, or one of the other kind, is refused as if it didn't exist.
    /// </summary>
    private ClanRequest Find(Call call, JObject order) =>
        ClanRequest.Find(call.Server, order.Long("serverId")) is { } request
        && request.Account == call.Account.Id && request.IsCreature == isCreature
            ? request
            : throw new Refusal("not_found");
}

[Operation(2)]
internal sealed class ResourceTaking() : ClanTaking(isCreature: false, "resourceAmount");

[Operation(13)]
internal sealed class CreatureTaking() : ClanTaking(isCreature: true, "amount");
