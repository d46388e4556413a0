namespace Hexbanner.Server;

/// <summary>Goods for players. They are listed until the client reports them as received with a save.</summary>
public static class Parcels
{
    /// <summary>
    /// The gifts of others that reach a player in a day, or still wait for him: each is a window that he has to close. One household can't send
    /// all of them, so there is always room for a friend's.
    /// </summary>
    private const int MaxGifts = 100, MaxGiftsOfHousehold = 10;

    /// <summary>The latest parcels that a game is told about. As soon as it has received them, it gets the earlier ones.</summary>
    private const int MaxListed = 200;

    /// <summary>Sends goods to a player. The contents of chests are drawn now. Refused if <see cref="CanSend"/> is false.</summary>
    /// <param name="goods">The keys of a parcel except its id, such as "type", "itemId" and "amount".</param>
    /// <param name="reason">Told to the player.</param>
    public static void Send(Call call, Account receiver, JObject goods, ParcelReason reason = ParcelReason.None)
    {
        if (!CanSend(call, receiver))
            throw new Refusal("limit_reached");
        var complete = (JObject)JValue.FromJson(goods.ToJson())!;
        if (reason != ParcelReason.None)
            complete["reason"] = reason.ToString();
        ChestGoods.Fill(call.For(receiver), complete);
        // Blessing points belong to the account; the client only shows them.
        foreach (var good in (complete.Array("extraItems") ?? []).Prepend(complete).Where(good => good.Int("type") == (int)ParcelItemType.BlessPoints))
            Blessing.AddPoints(call, receiver, good.Int("amount"));
        call.Db.Run(
            "insert into parcel (account, body, sent, household) values (?1, ?2, ?3, ?4)",
            receiver.Id, complete, call.Now, receiver.Id == call.Account.Id ? null : call.Address);
    }

    /// <summary>Whether the calling player can send something to this one now. For himself there is no limit.</summary>
    internal static bool CanSend(Call call, Account receiver)
    {
        if (receiver.Id == call.Account.Id)
            return true;
        var (all, ofHousehold) = call.Db.First(
            """
            select count(*), count(*) filter (where household = ?3) from parcel
            where account = ?1 and household is not null and (taken is null or sent > ?2)
            """,
            row => (row.GetInt32(0), row.GetInt32(1)), receiver.Id, call.Now.AddDays(-1), call.Address);
        return all < MaxGifts && ofHousehold < MaxGiftsOfHousehold;
    }

    [Action("getParcels")]
    private static JObject List(Call call)
    {
        // The city shows the rating, which the status of this reply contains.
        if (call.Flag("openingCity"))
            Defenses.CatchUp(call);
        return new()
        {
            ["items"] = call.Db.All(
                "select id, body from parcel where account = ?1 and taken is null order by id desc limit ?2",
                row => (JValue)new JObject { ["id"] = row.GetInt64(0) }.AppendExtra(row.GetJson(1))!, call.Account.Id, MaxListed)
                .AsEnumerable().Reverse().ToJArray(),
        };
    }

    /// <summary>Marks parcels as received. Ids of other players' parcels are ignored.</summary>
    internal static void MarkReceived(Call call, JArray? ids)
    {
        if (ids is { Count: > 0 })
            call.Db.Run("update parcel set taken = ?2 where account = ?1 and taken is null and id in (select value from json_each(?3))",
                call.Account.Id, call.Now, ids);
    }
}
