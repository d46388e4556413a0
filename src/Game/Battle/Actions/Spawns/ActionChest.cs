namespace Hexbanner;

/// <summary>Gold for each creature of the owner.</summary>
public sealed class ActionChest : ActionChestBase
{
    public int coinsMin = 1;
    public int coinsMax = 1;

    /// <summary>One amount, whatever the number of creatures.</summary>
    public bool coinsCountAbsolute;

    public override bool GetReward(out int coins) => throw new NotImplementedException();
}
