namespace Hexbanner;

/// <summary>Gold by the strength of the computer's army.</summary>
public sealed class ActionChestBandit : ActionChestBase
{
    public float minPercent = 0.3f;
    public float maxPercent = 0.5f;

    public override bool GetReward(out int coins) => throw new NotImplementedException();
}
