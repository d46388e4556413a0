namespace Hexbanner.Server;

/// <summary>
/// Something that is sold for money outside the calendar, such as the premium pass or a gift for a clan mate. Derived classes are
/// found by reflection.
/// </summary>
public abstract class Sale
{
    /// <summary>Whether it is bought for another player. Everything else can only be bought for oneself.</summary>
    public virtual bool IsGift => false;

    /// <summary>
    /// Returns the product and the goods of an offer; null if the id belongs to another kind. Throws a <see cref="Refusal"/> with
    /// "not_available" or "already_accepted" when it can't be bought now.
    /// </summary>
    /// <param name="receiver">The player who gets the goods, usually the buyer.</param>
    public abstract (string Product, JObject Goods)? Find(Call call, int offer, Account receiver);
}
