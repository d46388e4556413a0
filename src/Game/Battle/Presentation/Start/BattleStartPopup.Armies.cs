/*
 * Builds the two army panels of the popup and handles what the player does with his own: turning
 * pages, swapping equipment, choosing an army and opening the shop. Each panel is made by
 * MakePanel, then configured, then filled through a slot delegate of battleConfig. Later changes
 * end in ShowArmy, which fills the player's panel again. The current preset of Player.current is
 * the state that paging, the panel and the equipment popup share.
 */
using System.Collections;

namespace Hexbanner;

public partial class BattleStartPopup
{
    /// <summary>Armies with a stack in one of these slots need the large panel.</summary>
    private static readonly int[] outerSlots = [5, 6];

    /// <summary>Below this level, tapping a slot doesn't open the shop.</summary>
    internal const int LevelOfShop = 3;

    /// <summary>
    /// Paging ends one short of the defence preset, so that squad can't be reached with the arrows.
    /// </summary>
    private const int LastPreset = Player.DefensePreset - 1;

    public BattleStartPanel panel5Prototype;
    public BattleStartPanel panel7Prototype;
    public Transform playerPanel;
    public Transform enemyPanel;
    public BattleStartUnit playerUnitPrototype;
    public BattleStartUnit enemyUnitPrototype;
    public Shop2Popup shopPopupPrototype;

    protected BattleStartPanel? _playerPanel;
    protected BattleStartPanel? _enemyPanel;

    protected virtual BattleStartPanel playerPanelPrototype => panel5Prototype;

    /// <summary>
    /// False while there is no player panel, so a popup without one isn't stopped for having an
    /// empty army.
    /// </summary>
    private bool isArmyEmpty => _playerPanel != null && _playerPanel.totalUnitsCount == 0;

    protected virtual void ConfigureEnemyPanel()
    {
        // One filled outer slot is enough for the large panel; its content doesn't matter here.
        var isLarge = Array.Exists(outerSlots, slot => battleConfig.GetEnemySlot(slot, out _, out _));
        _enemyPanel = MakePanel(isLarge ? panel7Prototype : panel5Prototype, enemyPanel);
        var isFury = clanBattleButton != null && isClanHelpKnown && battleConfig.storyFuryPercent > 0;
        // Configure comes first: it stores the side that ShowGround and Set depend on, and creates
        // the units that Set fills.
        _enemyPanel.Configure(enemyUnitPrototype, false, true, isFury);
        _enemyPanel.ShowGround(battleConfig.scene);
        _enemyPanel.Set(battleConfig.PreviewEnemySlot);
        if (_enemyPanel.enemySprite is { } badge)
            Explain(Kit.HintArea(badge.transform, 0, 0, 60, 60), _enemyPanel.ExplainBadge);
    }

    protected virtual void ConfigurePlayerPanel()
    {
        var player = Player.current;
        if (battleConfig.GetPreset() is >= 0 and var preset)
        {
            // Has to happen before Configure, which shows the page of the current preset. A
            // negative result of GetPreset leaves the player's own choice in place.
            player.currentPreset = preset;
            player.currentEquipPreset = player.GetPresetEquip(preset);
        }
        _playerPanel = MakePanel(playerPanelPrototype, playerPanel);
        _playerPanel.selected = OnPlayerUnitTap;
        _playerPanel.Configure(playerUnitPrototype, player.level >= LevelOfShop, false, false);
        _playerPanel.ShowGround(battleConfig.scene);
        _playerPanel.Set(battleConfig.GetPlayerSlot);
        if (_playerPanel.leftButton != null)
            Connect(_playerPanel.leftButton, _ => TurnPage(-1), "BattleStartPopup.Squads");
        if (_playerPanel.rightButton != null)
            Connect(_playerPanel.rightButton, _ => TurnPage(1), "BattleStartPopup.Squads");
        if (_playerPanel.equipPresetButton != null)
            Connect(_playerPanel.equipPresetButton, OnEquipmentTap, "ArmySelectPopup.Equipment");
        // Below the shop level the area isn't created, so the leader can't be tapped to choose an
        // army.
        if (player.level >= LevelOfShop)
            Connect(Kit.TapArea(_playerPanel.transform, -140, 24, 150, 196), _ => StartCoroutine(ChooseArmy()), "BattleStartPopup.Hero");
        EnablePaging();

        void Connect(QvButtonBase button, Action<QvButtonBase> tap, string key)
        {
            // The longer text of the hint is found under the same key with "Text" appended, so
            // both entries must exist for a new button.
            button.Tap = tap;
            Explain(button, () => new Hint(Localization.GetMessage(key), Localization.GetMessage(key + "Text")));
        }
    }

    protected BattleStartPanel MakePanel(BattleStartPanel prototype, Transform place)
    {
        var panel = Instantiate(prototype);
        Utilities.AttachTo(panel.transform, place);
        panel.opacityController.opacityController = opacityController;
        // Must be set before Configure, which calls it at once for each unit button; set later,
        // those buttons would have no tooltips. The content type below is also read during
        // Configure, for the fury.
        panel.explain = Explain;
        if (battleConfig is CampaignBattleConfiguration { IsAdditionalContent: true })
            panel.contentType = contentType;
        return panel;
    }

    private void TurnPage(int step)
    {
        var player = Player.current;
        // Clamping makes a step beyond either end harmless: from 0, a step of -1 stays at 0. The
        // army is shown before OnChangePreset, so overrides find the panel and the equipment set
        // already updated.
        player.currentPreset = Math.Clamp(player.currentPreset + step, 0, LastPreset);
        ShowArmy();
        OnChangePreset();
    }

    /// <summary>
    /// Called for page turns only; a closed army or equipment popup reports through
    /// OnUnitsPickedChanged instead.
    /// </summary>
    protected virtual void OnChangePreset() { }

    protected virtual void OnUnitsPickedChanged(Player player) => ShowArmy();

    private void ShowArmy()
    {
        if (_playerPanel == null)
            return;
        var player = Player.current;
        // The equipment set belongs to the squad, so it is read again whenever the squad may have
        // changed.
        player.currentEquipPreset = player.GetPresetEquip(player.currentPreset);
        _playerPanel.ShowPage(player.currentPreset);
        _playerPanel.Set(battleConfig.GetPlayerSlot);
        EnablePaging();
    }

    /// <summary>
    /// Needs an existing player panel, which both callers ensure. The left arrow is off at preset 0
    /// and the right one at LastPreset.
    /// </summary>
    private void EnablePaging()
    {
        var preset = Player.current.currentPreset;
        if (_playerPanel!.leftButton != null)
            _playerPanel.leftButton.IsEnabled = preset > 0;
        if (_playerPanel.rightButton != null)
            _playerPanel.rightButton.IsEnabled = preset < LastPreset;
    }

    private void OnEquipmentTap(QvButtonBase button)
    {
        var player = Player.current;
        if (!SwapEquipPopup.CheckAllowed())
            return;
        var popup = Spawn(Prototype<SwapEquipPopup>());
        popup.preset = player.currentPreset;
        popup.presetEquip = player.currentEquipPreset;
        // Closing the popup refreshes the army whether or not anything was swapped, since ShowArmy
        // reads the equipment set anew.
        popup.onClose = () => OnUnitsPickedChanged(player);
    }

    private IEnumerator ChooseArmy()
    {
        yield return Utilities.WaitForPopup(Spawn(armySelectPopupPrototype));
        OnUnitsPickedChanged(Player.current);
    }

    private void OnPlayerUnitTap(BattleStartPanel panel, BattleStartUnit slot)
    {
        if (Player.current.level < LevelOfShop)
            return;
        // A slot that can still be filled leads to the choice of the army, any other to the shop.
        // Gaining a level in that shop closes this popup.
        if (slot is BattleStartUnitPlayer { canBeFilled: true })
            StartCoroutine(ChooseArmy());
        else
            Spawn(shopPopupPrototype).onLevelUp = Close;
    }
}
