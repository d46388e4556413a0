namespace Hexbanner.Server;

/// <summary>Goods for players. They are listed until the client reports them as received with a save.</summary>
public static class Parcels
{
    /// <summary>Sends goods to a player. The contents of chests are drawn now.</summary>
    /// <param name="goods">The keys of a parcel except its id, such as "type", "itemId" and "amount".</param>
    /// <param name="reason">Told to the player.</param>
    public static void Send(Call call, Account receiver, JObject goods, ParcelReason reason = ParcelReason.None)
    {
        var complete = (JObject)JValue.FromJson(goods.ToJson())!;
        if (reason != ParcelReason.None)
            complete["reason"] = reason.ToString();
        ChestGoods.Fill(call.For(receiver), complete);
        // Blessing points belong to the account; the client only shows them.
        foreach (var good in (complete.Array("extraItems") ?? []).Prepend(complete).Where(good => good.Int("type") == (int)ParcelItemType.BlessPoints))
            Blessing.AddPoints(call, receiver, good.Int("amount"));
        call.Db.Run("insert into parcel (account, body, sent) values (?1, ?2, ?3)", receiver.Id, complete, call.Now);
    }

    [Action("getParcels")]
    private static JObject List(Call call) => new()
    {
        ["items"] = call.Db.All(
            "select id, body from parcel where account = ?1 and taken is null order by id",
            row => (JValue)new JObject { ["id"] = row.GetInt64(0) }.AppendExtra(row.GetJson(1))!, call.Account.Id).ToJArray(),
    };

    /// <summary>How many parcels a player got since a time, and how many wait for him from earlier.</summary>
    internal static int CountRecent(Call call, Account receiver, DateTime since) => (int)call.Db.Number(
        "select count(*) from parcel where account = ?1 and (taken is null or sent > ?2)", receiver.Id, since);

    /// <summary>Marks parcels as received. Ids of other players' parcels are ignored.</summary>
    internal static void MarkReceived(Call call, JArray? ids)
    {
        if (ids is { Count: > 0 })
            call.Db.Run("update parcel set taken = ?2 where account = ?1 and taken is null and id in (select value from json_each(?3))",
                call.Account.Id, call.Now, ids);
    }
}
