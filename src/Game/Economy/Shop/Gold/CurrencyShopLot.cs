namespace Hexbanner;

/// <summary>A pack of gold in the gold shop.</summary>
/// <param name="price">In diamonds.</param>
/// <param name="numPack">Name of the pack in the action log.</param>
public sealed record CurrencyShopLot(int amount, int bonus, int price, string numPack)
{
    public int totalAmount => amount + bonus;
}
