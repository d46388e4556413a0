namespace Hexbanner;

/// <summary>Something won during the battle, and paid out if the player wins.</summary>
public sealed class BattleReward
{
    public int gold;
    public ItemResource itemResource;
}
