namespace Hexbanner;

/// <summary>A reward found during the battle, which is paid if the player wins.</summary>
public sealed class BattleReward
{
    public int gold;
    public ItemResource itemResource;
}
