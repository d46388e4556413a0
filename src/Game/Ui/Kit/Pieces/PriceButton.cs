namespace Hexbanner;

/// <summary>A button with a price beside its text.</summary>
public sealed class PriceButton : TextButton
{
    public CostGroup cost;
    public QvOpacityController costNode;

    public GameCost price { get; private set; }

    /// <summary>A price of 0 is hidden.</summary>
    public void Set(GameCost price)
    {
        this.price = price;
        cost.Set(price);
        costNode.opacity = price.value == 0 ? 0 : 1;
    }
}
