namespace Hexbanner;

/// <summary>Gold according to the leadership of the AI's army.</summary>
public sealed class ActionChestBandit : ActionChestBase
{
    /// <summary>Gold for each point of leadership.</summary>
    private const float Rate = 0.05f;

    public float minPercent = 0.3f;
    public float maxPercent = 0.5f;

    /// <summary>A stack can stand on a purse or a pit, but a chest has no room there.</summary>
    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation) =>
        target.IsFreeFor(chestPrototype) ? base.MarkTarget(target, retaliation) : ActionTargetCheckInfo.None;

    public override bool GetReward(out int coins)
    {
        coins = 1;
        var scene = BattleScene.current;
        if (scene.configuration is null)
            return true;
        var share = scene.random.Range(minPercent, maxPercent);
        var army = scene.cpuPlayer != null ? scene.cpuPlayer.totalArmy : [];
        coins = Math.Max(1, (int)MathF.Round(share * BattleConfiguration.CalcFullLeadership(army) * Rate));
        return true;
    }
}
