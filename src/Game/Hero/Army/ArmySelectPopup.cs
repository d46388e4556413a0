/*
 * Keeps three things in step: the edited squads in _creatureSet, the player's stored presets, and
 * what is on show. OnConfigure chooses the page, loads the presets and wires the buttons. Edits go
 * to the squad property, which follows _currentPage, so setting that field switches the squad that
 * the other methods work on. PreparePresetPage reloads its page from the player, so TrySave has to
 * run before it wherever there may be edits.
 */
namespace Hexbanner;

/// <summary>
/// The squad editor, with a page for each squad preset. Changes are written to the player when the page changes or the
/// popup closes.
/// </summary>
public sealed partial class ArmySelectPopup : Popup
{
    private const int MinLevelOfStore = 10;
    private const int MinLevelOfDefense = 30;
    internal const string DefenseAnnounced = "opened_army_popup";

    public QvTextMesh starCountLabel, powerLabel, presetPage, equipPresetLabel;
    public QvButtonBase closeButton, refillButton, storeButton, equipPresetButton;

    /// <summary>Opens an explanation of the current season's bonuses in duels.</summary>
    public QvButtonBase helpButton;
    public QvSpriteButton leftArrow, rightArrow;

    /// <summary>Shown in place of the page number of the defense preset.</summary>
    public QvSprite defenseShield;

    /// <summary>The edited squads, indexed by preset and slot.</summary>
    private readonly CreatureMetadata?[][] _creatureSet =
        [.. Enumerable.Range(0, Player.PresetCount).Select(_ => new CreatureMetadata?[Player.SquadSize])];

    /// <summary>
    /// Indexed by slot like _units. RefreshMorale fills it, and the slots' hints read it later.
    /// </summary>
    private readonly int[] _morale = new int[Player.SquadSize];
    private ArmySelectUnit[] _units;
    private int _currentPage;

    private static Player player => Player.current;

    private static bool hasDefense => player.level >= MinLevelOfDefense;

    /// <summary>
    /// The defense preset comes after the attack presets, so ending one page earlier keeps it out
    /// of reach below level 30.
    /// </summary>
    private static int lastPage => hasDefense ? Player.DefensePreset : Player.DefensePreset - 1;

    /// <summary>The squad of the current page.</summary>
    private CreatureMetadata?[] squad => _creatureSet[_currentPage];

    protected override void OnPreConfigure()
    {
        base.OnPreConfigure();
        var store = player.cache.creatureDiamondsStore;
        // Missing store data counts as open: a level 10 hero without it sees the button, while a
        // level 9 hero doesn't.
        var isOpen = player.level >= MinLevelOfStore && (store is null || store.Bool("enabled"));
        storeButton.IsEnabled = isOpen;
        storeNode.opacity = isOpen ? 1 : 0;
    }

    protected override void OnConfigure()
    {
        // Set before ConfigureTabs, because filling a tab hands the current squad to the cells.
        // The squads are still empty then, and PreparePresetPage sets the cells again after
        // loading.
        _currentPage = player.currentPreset;
        ConfigureTabs();
        AnnounceDefense();
        PreparePages();
        PreparePresetPage();
        foreach (var unit in _units)
            unit.selected = OnSelectUnit;
        leftArrow.Tap = _ => TurnPage(-1);
        rightArrow.Tap = _ => TurnPage(1);
        closeButton.Tap = _ => Leave(null);
        refillButton.Tap = _ => OnRefillTap();
        storeButton.Tap = _ => Leave(() => Spawn(Prototype<StorePopup>()));
        equipPresetButton.Tap = _ => OpenEquipment();
        helpButton.Tap = _ => Spawn(Prototype<ReferencePopup>());
    }

    private void AnnounceDefense()
    {
        if (!hasDefense || player.variables.Bool(DefenseAnnounced))
            return;
        player.variables[DefenseAnnounced] = true;
        // Runs between choosing the page and preparing it, so the popup opens on the defense page
        // this one time.
        player.currentPreset = _currentPage = Player.DefensePreset;
        AlertPopup.Create(Localization.GetMessage("ArmySelectPopup.UnlockedDefensePreset"));
    }

    private void PreparePages()
    {
        // Loads the pages not on show as well, because TrySave fills the defense squad from the
        // first one and Leave searches them for a squad that isn't empty.
        for (var preset = 0; preset < Player.PresetCount; preset++)
            LoadPage(preset);
    }

    private void LoadPage(int preset)
    {
        for (var slot = 0; slot < Player.SquadSize; slot++)
            _creatureSet[preset][slot] = CreatureMetadata.Find(player.GetPickedUnit(slot, out _, preset)?.name);
    }

    private void PreparePresetPage()
    {
        leftArrow.IsEnabled = _currentPage > 0;
        rightArrow.IsEnabled = _currentPage < lastPage;
        var isDefense = _currentPage == Player.DefensePreset;
        defenseShield.opacity = isDefense ? 1 : 0;
        presetPage.text = Localization.GetMessageFormat("ArmySelectPopup.Squad", _currentPage + 1);
        presetPage.opacity = isDefense ? 0 : 1;
        // Has to precede the label and RefreshUnits, as it sets the equipment preset that the
        // label and the creature counts depend on.
        ChoosePreset(_currentPage);
        equipPresetLabel.text = Localization.GetMessageFormat("SwapEquipPopup.SetTitle", player.currentEquipPreset + 1);
        LoadPage(_currentPage);
        RefreshUnits();
    }

    private static void ChoosePreset(int preset) =>
        (player.currentPreset, player.currentEquipPreset) = (preset, player.GetPresetEquip(preset));

    private void RefreshUnits()
    {
        // The order matters: slots get their creatures first, RefreshMorale then works out their
        // counts, and the power sums leadership times count. A stack of 15 with leadership 20 adds
        // 300.
        for (var slot = 0; slot < _units.Length; slot++)
            _units[slot].Set(squad[slot]);
        RefreshMorale();
        starCountLabel.text = $"{CountStars(squad)}/{Player.MaxSquadLevel}";
        powerLabel.text = Tables.FormatAmount(_units.Sum(unit => unit.creature != null ? unit.creature.leadership * unit.count : 0));
        RefreshFactionUnits();
    }

    private void RefreshMorale()
    {
        CreatureMetadata.CalculateMorale(player.faction, squad, static (slot, units) => units[slot], _morale);
        for (var slot = 0; slot < _units.Length; slot++)
            _units[slot].SetMorale(_morale[slot], player.currentEquipPreset);
    }

    private static int CountStars(CreatureMetadata?[] squad) => squad.Sum(creature => creature != null ? creature.level : 0);

    private void TurnPage(int step)
    {
        if (!canEdit)
            return;
        // Comes before the page changes, while squad still means the page being left. Without
        // force, an unchanged squad isn't written.
        TrySave(false);
        _currentPage = Math.Clamp(_currentPage + step, 0, lastPage);
        PreparePresetPage();
    }

    private void OpenEquipment()
    {
        if (!SwapEquipPopup.CheckAllowed())
            return;
        var popup = Spawn(Prototype<SwapEquipPopup>());
        popup.preset = player.currentPreset;
        popup.presetEquip = player.GetPresetEquip(player.currentPreset);
        // Saves first, since PreparePresetPage would overwrite unsaved edits. It then picks up the
        // preset's equipment, which affects the counts.
        popup.onClose = () =>
        {
            TrySave(false);
            PreparePresetPage();
        };
    }
}
