namespace Hexbanner.Server;

/// <summary>A purchase that was just paid.</summary>
/// <param name="Product">The product's id, such as "diamonds_1".</param>
/// <param name="Offer">The id of the offer that was reserved for it; 0 for none.</param>
/// <param name="Receiver">The player who gets the goods: the buyer, or whoever he gives them to.</param>
public sealed record Payment(string Product, int Offer, Account Receiver);

/// <summary>
/// Delivers the goods of purchases for money. An offer is reserved ("armed") before the player goes to the store; the next
/// purchase of its product then delivers the offer's goods, once. Without an offer, a product brings its diamonds.
/// </summary>
public static class Payments
{
    /// <summary>Reservations that were neither paid nor cancelled. Only the latest are kept.</summary>
    private const int MaxArmed = 20;

    /// <summary>Reserves these goods for the buyer's next purchase of the product.</summary>
    /// <param name="product">The product's id, such as "bundle_camp".</param>
    /// <param name="random">Identifies the attempt, for <see cref="Disarm"/>.</param>
    /// <param name="receiver">Null for the buyer himself.</param>
    /// <param name="goods">The keys of a parcel, as for <see cref="Parcels.Send"/>.</param>
    public static void Arm(Call call, string product, int offer, long random, Account? receiver, JObject goods)
    {
        if (Products.Find(call, product) is null)
            throw new Refusal("not_available");
        if (!Parcels.CanSend(call, receiver ?? call.Account))
            throw new Refusal("limit_reached");
        call.Db.Run(
            "insert into armed_product (account, product, offer, random, receiver, goods) values (?1, ?2, ?3, ?4, ?5, ?6)",
            call.Account.Id, product, offer, random, (receiver ?? call.Account).Id, goods);
        call.Db.Run(
            """
            delete from armed_product
            where account = ?1 and id not in (select id from armed_product where account = ?1 order by id desc limit ?2)
            """,
            call.Account.Id, MaxArmed);
    }

    /// <summary>Cancels a reservation, because the player has bought nothing.</summary>
    public static void Disarm(Call call, int offer, long random) => call.Db.Run(
        "delete from armed_product where account = ?1 and offer = ?2 and random = ?3", call.Account.Id, offer, random);

    /// <summary>How often the player has paid for an offer.</summary>
    public static int CountBought(Call call, int offer) =>
        (int)call.Db.Number("select count(*) from payment where account = ?1 and offer = ?2", call.Account.Id, offer);

    /// <summary>Delivers a purchase.</summary>
    /// <returns>The id of the order, which is also in the buyer's parcel; null when the product brings nothing.</returns>
    internal static string? Deliver(Call call, Product product, string token)
    {
        var armed = call.Db.First(
            "select id, offer, receiver, goods from armed_product where account = ?1 and product = ?2 order by id desc limit 1",
            row => (Id: row.GetInt64(0), Offer: row.GetInt32(1), Receiver: row.GetInt64(2), Goods: row.GetJson(3)),
            call.Account.Id, product.Id);
        if (armed.Goods is null && product.Diamonds == 0)
            return null;
        call.Db.Run("delete from armed_product where id = ?1", armed.Id);
        call.Db.Run(
            "insert into payment (token, account, product, offer, diamonds, price, paid) values (?1, ?2, ?3, ?4, ?5, ?6, ?7)",
            token, call.Account.Id, product.Id, armed.Offer, product.Diamonds, product.Price, call.Now);
        var order = MakeOrderId(call.Db.LastId);
        // The buyer gets it himself if the other one is gone, or has got too many gifts since the reservation.
        var receiver = armed.Goods is not null && Account.Find(call.Server, armed.Receiver) is { } other && Parcels.CanSend(call, other)
            ? other
            : call.Account;
        var goods = armed.Goods ?? DiamondPack.Fill(call, product);
        var isGift = receiver.Id != call.Account.Id;
        goods["source"] = isGift ? "gift" : "purchase";
        if (isGift)
            goods["senderName"] = call.Account.Name;
        var extra = goods.Object("extra") ?? new JObject();
        extra["orderId"] = order;
        extra["offerId"] = armed.Offer;
        goods["extra"] = extra;
        Parcels.Send(call, receiver, goods);
        // An empty parcel confirms the order to the buyer.
        if (isGift)
            Parcels.Send(call, call.Account, new JObject
            {
                ["type"] = (int)ParcelItemType.ClanGift,
                ["source"] = "purchase",
                ["extra"] = new JObject { ["orderId"] = order },
            });
        var payment = new Payment(product.Id, armed.Offer, receiver);
        foreach (var listener in Features.All.OnPayment)
            listener(call, payment);
        return order;
    }

    internal static string MakeOrderId(long payment) => $"order-{payment}";

    [Status]
    private static void Add(Call call, JObject status)
    {
        var (count, diamonds, least, most, total) = call.Db.First(
            "select count(*), total(diamonds), coalesce(min(price), 0), coalesce(max(price), 0), total(price) from payment where account = ?1",
            row => (row.GetInt32(0), (int)row.GetDouble(1), row.GetInt32(2), row.GetInt32(3), (int)row.GetDouble(4)), call.Account.Id);
        status["purchases"] = count;
        status["purchasedDiamonds"] = diamonds;
        status["paymentMin"] = least;
        status["paymentMax"] = most;
        status["paymentTotal"] = total;
    }
}
