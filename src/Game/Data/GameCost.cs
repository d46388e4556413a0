namespace Hexbanner;

public enum GameCurrency { Gold, Diamonds, Spheres, WarriorStone, DefenderStone, MageStone, ArcherStone }

/// <summary>A price or an amount of one currency.</summary>
public partial struct GameCost(GameCurrency currency, int value)
{
    public GameCurrency currency = currency;
    public int value = value;
}
