namespace Hexbanner.Server;

/// <summary>Clan products that are sold for money: advertisements, and diamonds for a clan mate.</summary>
internal sealed class ClanSales : Sale
{
    private const int Diamonds = (int)ParcelItemType.Diamonds, ClanAd = (int)ParcelItemType.ClanAd;

    /// <summary>
    /// Clan mates can't give more to a player who got so many parcels since yesterday, or hasn't opened them. Each is a message that he has
    /// to read.
    /// </summary>
    private const int MaxParcels = 100;

    /// <summary>The record of the last gift that wasn't announced in the chat yet.</summary>
    private const string Record = "clanGift";

    public override (string Product, JObject Goods)? Find(Call call, int offer, Account receiver)
    {
        var rules = Clan.Rules(call.Server);
        if (FindOffer(rules.Object("ad").Array("offerData")!, offer) is { } ad)
            return ClanAds.MayAdvertise(call)
                ? (ad.String("product")!, new JObject { ["type"] = ClanAd })
                : throw new Refusal("not_available");
        if (FindOffer(rules.Array("giftOffers")!, offer) is not { } gift)
            return null;
        if (receiver.Id == call.Account.Id || ClanMember.Find(call.Server, call.Account.Id)?.Clan is not { } clan
            || ClanMember.Find(call.Server, receiver.Id) is not { IsFull: true, IsAi: false } member || member.Clan != clan)
            throw new Refusal("not_available");
        if (Parcels.CountRecent(call, receiver, call.Now.AddDays(-1)) >= MaxParcels)
            throw new Refusal("limit_reached");
        return (gift.String("product")!, new JObject { ["type"] = Diamonds, ["amount"] = AmountOf(gift) });
    }

    private static JObject? FindOffer(JArray offers, int id) => offers.OfType<JObject>().FirstOrDefault(offer => offer.Int("id") == id);

    private static int AmountOf(JObject gift) => gift.Object("data").Int("amount") + gift.Object("data").Int("bonus");

    [OnPayment]
    private static void StoreGift(Call call, Payment payment)
    {
        if (FindOffer(Clan.Rules(call.Server).Array("giftOffers")!, payment.Offer) is { } gift)
            call.Write(Record, new JObject { ["to"] = payment.Receiver.Name, ["amount"] = AmountOf(gift) });
    }

    /// <summary>Announces the gift in the chat. Giver and recipient come from the payment, not from the request.</summary>
    [Action("postClanMessageGift")]
    private static JObject? DescribeSale(Call call)
    {
        var member = ClanMember.Playing(call);
        if (call.Read(Record) is not { Count: > 0 } gift)
            throw new Refusal("not_found");
        call.Write(Record, new JObject());
        ClanNews.TellGift(call.Server, member.Clan, member.Name, gift.String("to")!, gift.Int("amount"));
        return null;
    }
}
