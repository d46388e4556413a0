namespace Hexbanner;

/// <summary>Before a dungeon that sends a new enemy for each that falls.</summary>
public sealed partial class DungeonSurvivalBattleStartPopup : BattleStartPopup
{
    /// <summary>How many enemies there are in all.</summary>
    public int count { get; set; }

    public QvTextMesh countLabel;

    protected override void ConfigureEnemyPanel()
    {
        base.ConfigureEnemyPanel();
        _enemyPanel!.enemySprite!.opacity = 0;
        countLabel.text = Localization.GetMessageFormat("DungeonSurvivalBattleStartPopup.Total", count);
    }

    protected override void ConfigureRewardLabel()
    {
        var battle = (DungeonSurvivalBattleConfiguration)battleConfig;
        rewardLabel!.text = Localization.GetMessageFormat("DungeonSurvivalBattleStartPopup.GoldPercent2",
            Percent(battle.GetPossibleMinGold()), Percent(battle.GetPossibleMaxGold()));

        int Percent(int gold) => Utilities.CeilTo(
            (int)MathF.Round(gold * 100f / Math.Max(1, battle.GetPossibleDungeonGold())), 10);
    }
}
