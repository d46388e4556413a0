namespace Hexbanner;

/// <summary>A pack of gold.</summary>
/// <param name="price">In diamonds.</param>
/// <param name="numPack">Its name in logs.</param>
public sealed record CurrencyShopLot(int amount, int bonus, int price, string numPack)
{
    public int totalAmount => amount + bonus;
}
