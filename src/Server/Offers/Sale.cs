namespace Hexbanner.Server;

/// <summary>
/// Something that is sold for money beside the offers of the calendar, such as the premium pass or a gift for a clan mate. The
/// classes derived from this one are found by themselves.
/// </summary>
public abstract class Sale
{
    /// <summary>
    /// What an offer sells, as a parcel; null when the number isn't one of this kind. Throws a <see cref="Refusal"/> with
    /// "not_available" or "already_accepted" when it can't be bought now.
    /// </summary>
    /// <param name="receiver">Who gets it; the buyer himself, if he doesn't give it away.</param>
    public abstract (string Product, JObject Goods)? Find(Call call, int offer, Account receiver);
}
