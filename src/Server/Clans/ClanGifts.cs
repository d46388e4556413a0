namespace Hexbanner.Server;

/// <summary>Diamonds that a player buys for a clan mate.</summary>
internal sealed class ClanGifts : Sale
{
    /// <summary>The record of the last gift that wasn't announced in the chat yet.</summary>
    private const string Record = "clanGift";

    public override bool IsGift => true;

    public override (string Product, JObject Goods)? Find(Call call, int offer, Account receiver)
    {
        if (FindOffer(call, offer) is not { } gift)
            return null;
        if (ClanMember.Find(call.Server, call.Account.Id)?.Clan is not { } clan
            || ClanMember.Find(call.Server, receiver.Id) is not { IsFull: true, IsAi: false } member || member.Clan != clan)
            throw new Refusal("not_available");
        return (gift.String("product")!, new JObject { ["type"] = (int)ParcelItemType.Diamonds, ["amount"] = AmountOf(gift) });
    }

    private static JObject? FindOffer(Call call, int id) =>
        Clan.Rules(call.Server).Array("giftOffers")!.OfType<JObject>().FirstOrDefault(offer => offer.Int("id") == id);

    private static int AmountOf(JObject gift) => gift.Object("data").Int("amount") + gift.Object("data").Int("bonus");

    /// <summary>The products with which the player can give diamonds to a clan mate.</summary>
    [Action("getClanGiftOffer")]
    private static JObject List(Call call)
    {
        ClanMember.Playing(call);
        return new JObject { ["offerData"] = Clan.Rules(call.Server).Array("giftOffers") };
    }

    [OnPayment]
    private static void Store(Call call, Payment payment)
    {
        if (payment.Receiver.Id != call.Account.Id && FindOffer(call, payment.Offer) is { } gift)
            call.Write(Record, new JObject { ["to"] = payment.Receiver.Name, ["amount"] = AmountOf(gift) });
    }

    /// <summary>Announces the gift in the chat. Giver and recipient come from the payment, not from the request.</summary>
    [Action("postClanMessageGift")]
    private static JObject? Announce(Call call)
    {
        var member = ClanMember.Playing(call);
        if (call.Read(Record) is not { Count: > 0 } gift)
            throw new Refusal("not_found");
        call.Write(Record, new JObject());
        ClanNews.TellGift(call.Server, member.Clan, member.Name, gift.String("to")!, gift.Int("amount"));
        return null;
    }
}
