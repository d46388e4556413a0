/*
 * Shows a survival dungeon as a total of enemy stacks and a range of possible gold, instead of a
 * single enemy and a fixed reward. The battle configuration supplies the rules and the gold
 * limits, while count is set by whoever opens the popup.
 */
namespace Hexbanner;

/// <summary>The start popup of a survival dungeon.</summary>
public sealed partial class DungeonSurvivalBattleStartPopup : BattleStartPopup
{
    /// <summary>The total number of enemy stacks.</summary>
    public int count { get; set; }

    public QvTextMesh countLabel;

    private DungeonSurvivalBattleConfiguration battle => (DungeonSurvivalBattleConfiguration)battleConfig;

    protected override void ConfigureEnemyPanel()
    {
        // Has to run first, as the next line dereferences _enemyPanel.
        base.ConfigureEnemyPanel();
        _enemyPanel!.enemySprite!.opacity = 0;
        countLabel.text = Localization.GetMessageFormat("DungeonSurvivalBattleStartPopup.Total", count);
    }

    protected override void ConfigureRefillText() => refillText.text = battle.DescribeRules();

    protected override void ConfigureRewardLabel()
    {
        rewardLabel!.text = Localization.GetMessageFormat("DungeonSurvivalBattleStartPopup.GoldPercent2",
            Percent(battle.GetPossibleMinGold()), Percent(battle.GetPossibleMaxGold()));

        // Gold as a percentage of the dungeon's gold: 130 of 400 gives 32.5, which MathF.Round
        // takes to the even 32 before CeilTo gets it with 10. The divisor is at least 1, so a
        // dungeon without gold doesn't cause a division by zero.
        int Percent(int gold) => Utilities.CeilTo(
            (int)MathF.Round(gold * 100f / Math.Max(1, battle.GetPossibleDungeonGold())), 10);
    }

    protected override Hint? ExplainReward()
    {
        return new Hint(Localization.GetMessage("BattleStartPopup.Pay"), Localization.GetMessageFormat("DungeonSurvivalBattleStartPopup.Pay",
            Tables.FormatAmount(battle.GetPossibleMinGold()), Tables.FormatAmount(battle.GetPossibleMaxGold())));
    }
}
