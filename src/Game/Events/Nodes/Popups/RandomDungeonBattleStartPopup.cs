/*
 * Hides the squad of a random dungeon: the player's panel gets slots that show a question mark and
 * take no input, and the text announces that the squad will be created.
 */
namespace Hexbanner;

/// <summary>The start popup of a random dungeon. It doesn't reveal the generated squad.</summary>
public sealed partial class RandomDungeonBattleStartPopup : BattleStartPopup
{
    public RandomDungeonData data { get; set; } = null!;

    /// <summary>
    /// Replaces the base method without calling it. No creatures are passed to the panel, so
    /// nothing of the squad can show through.
    /// </summary>
    protected override void ConfigurePlayerPanel()
    {
        var panel = MakePanel(playerPanelPrototype, playerPanel);
        panel.Configure(playerUnitPrototype, clickable: false, isEnemy: false, isFury: false);
        panel.HidePages();
        panel.ShowGround(battleConfig.scene);
    }

    protected override void ConfigureRefillText() =>
        refillText.text = Localization.GetMessage("RandomDungeonBattleStartPopup.SquadWillCreated");

    protected override void ConfigureRewardLabel() =>
        ShowGoldPercent("RandomDungeonBattleStartPopup.GoldPercent", data.coeffBonusGold);
}

/// <summary>A squad slot whose creature is hidden.</summary>
public sealed class UnitInFog : BattleStartUnitPlayer
{
    protected override void WhenCreated()
    {
        shadeSprite.startOpacity = 0;
        button.ShouldReceiveInput = false;
    }
}
