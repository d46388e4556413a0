namespace Hexbanner.Server;

/// <summary>Sells offers for money.</summary>
internal static class OfferSales
{
    private const int MaxParts = 10;

    /// <summary>Called before a purchase: the next payment for the product then brings the goods of the offer.</summary>
    [Action("armOffer")]
    private static JObject Arm(Call call)
    {
        var id = call.Int("offer", 1);
        var random = call.LongOrNull("random") ?? 0;
        if (call.Flag("disarm"))
        {
            Payments.Disarm(call, id, random);
            return new() { ["success"] = true };
        }
        var receiver = call.LongOrNull("receiver") is > 0 and var named
            ? Account.Find(call.Server, named) ?? throw new Refusal("not_available")
            : call.Account;
        var (product, goods) = Find(call, id, receiver);
        Payments.Arm(call, product, id, random, receiver, goods);
        return new() { ["success"] = true };
    }

    private static (string Product, JObject Goods) Find(Call call, int id, Account receiver)
    {
        foreach (var sale in Features.All.Sales)
            if (sale.Find(call, id, receiver) is { } found)
                return sale.IsGift != (receiver.Id == call.Account.Id) ? found : throw new Refusal("not_available");
        // Offers of the calendar have goods for the player who sees them, so they can't be given away.
        if (OfferCalendar.Find(call.Server, id) is not { Product: { } product } || receiver.Id != call.Account.Id
            || ShownOffers.Find(call, id) is not { Data: { } data } shown || shown.State == ShownOffer.Rejected)
            throw new Refusal("not_available");
        if (shown.State == ShownOffer.Accepted || Payments.CountBought(call, id) >= shown.MaxAmount)
            throw new Refusal("already_accepted");
        return (product, OfferGoods.Pack(shown.Type, data));
    }

    /// <summary>Returns how often the player has bought the parts of a bundle that cost money.</summary>
    [Action("getComplexItems")]
    private static JObject CountParts(Call call)
    {
        var counts = new JObject();
        foreach (var id in call.Json<JArray>("ids").Take(MaxParts))
            counts[id.Int().ToString()] = ShownOffers.Find(call, id.Int()) is null
                ? throw new Refusal("not_found")
                : Payments.CountBought(call, id.Int());
        return counts;
    }

    [OnPayment]
    private static void End(Call call, Payment payment)
    {
        // Parts of a bundle end together with the bundle.
        if (ShownOffers.Find(call, payment.Offer) is { Type: not "complexItem" } offer)
            ShownOffers.SetState(call, offer.Id, ShownOffer.Accepted);
        else if (payment.Offer == 0)
            SendPresents(call, Products.Find(call, payment.Product)!.Base);
    }

    /// <summary>Sends the presents that are offered for a purchase of so many diamonds.</summary>
    private static void SendPresents(Call call, int diamonds)
    {
        foreach (var offer in ShownOffers.All(call))
        {
            if (offer.Type != "presentBundle" || offer.State != ShownOffer.Active || offer.Ends <= call.Now
                || diamonds < offer.Data.Int("minDiamonds"))
                continue;
            var goods = OfferGoods.Pack(offer.Type, offer.Data!);
            goods["source"] = "gift";
            Parcels.Send(call, call.Account, goods);
            ShownOffers.CountPresent(call, offer.Id);
            if (offer.Given + 1 >= offer.MaxAmount)
                ShownOffers.SetState(call, offer.Id, ShownOffer.Accepted);
        }
    }
}
