/*
 * Offers the premium pass under the id that the pass rules give it, and opens it when a payment
 * with that id arrives.
 */
namespace Hexbanner.Server;

/// <summary>Sells the premium pass for money, in seasons in which it isn't sold for diamonds.</summary>
internal sealed class PassSale : Sale
{
    public override (string Product, JObject Goods)? Find(Call call, int offer, Account receiver)
    {
        var rules = call.Server.Rules["pass"].Object("offerData");
        if (rules.Int("id") != offer)
            return null;
        if (PassState.Current(call).IsPremium)
            throw new Refusal("already_accepted");
        return (rules.String("product")!, new JObject { ["type"] = (int)ParcelItemType.Battlepass });
    }

    [OnPayment]
    private static void Open(Call call, Payment payment)
    {
        // The season that is current at the payment is opened, even if Find ran in the one before.
        if (payment.Offer == call.Server.Rules["pass"].Object("offerData").Int("id"))
            PassState.Current(call).BuyPremium();
    }
}
