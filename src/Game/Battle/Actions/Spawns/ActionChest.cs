namespace Hexbanner;

/// <summary>Gold for each creature in the owner's starting stack.</summary>
public sealed class ActionChest : ActionChestBase
{
    /// <summary>Creatures beyond this number share one random draw.</summary>
    private const int MaxRolls = 10;

    public int coinsMin = 1;

    /// <summary>A negative result means an empty chest.</summary>
    public int coinsMax = 1;

    /// <summary>One amount, independent of the number of creatures.</summary>
    public bool coinsCountAbsolute;

    public override bool GetReward(out int coins)
    {
        coins = 0;
        if (owner != null && !coinsCountAbsolute)
        {
            for (var i = 0; i < Math.Min(owner.startCount, MaxRolls); i++)
                coins += RollCoins();
            coins += RollCoins() * Math.Max(0, owner.startCount - MaxRolls);
        }
        else
            coins = RollCoins();
        return coins > 0 || coinsMax < 0;
    }

    private int RollCoins() => Math.Min(coinsMax, BattleScene.current.random.Range(coinsMin, coinsMax + 1));
}
