namespace Hexbanner;

/// <summary>Before a dungeon that chooses the player's squad: he sees it only on the field.</summary>
public sealed partial class RandomDungeonBattleStartPopup : BattleStartPopup
{
    public RandomDungeonData data { get; set; } = null!;

    protected override void ConfigurePlayerPanel() { }

    protected override void ConfigureRefillText() =>
        refillText.text = Localization.GetMessage("RandomDungeonBattleStartPopup.SquadWillCreated");

    protected override void ConfigureRewardLabel() =>
        ShowGoldPercent("RandomDungeonBattleStartPopup.GoldPercent", data.coeffBonusGold);
}
