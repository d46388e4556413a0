namespace Hexbanner;

/// <summary>Gold for each creature in the owner's starting stack.</summary>
public sealed class ActionChest : ActionChestBase
{
    /// <summary>Creatures beyond this number share one random draw.</summary>
    private const int MaxDraws = 10;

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
            for (var i = 0; i < Math.Min(owner.startCount, MaxDraws); i++)
                coins += Draw();
            coins += Draw() * Math.Max(0, owner.startCount - MaxDraws);
        }
        else
            coins = Draw();
        return coins > 0 || coinsMax < 0;
    }

    private int Draw() => Math.Min(coinsMax, BattleScene.current.random.Range(coinsMin, coinsMax + 1));
}
