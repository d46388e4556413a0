/*
 * Builds the popup's nodes in code and supplies the explanations of its controls. Template calls
 * the Add methods, which store the slots, tabs, cells, labels and buttons in fields that
 * OnConfigure and the refresh methods work with later. The explanations are passed as functions,
 * so they read the squad, morale and tab at the time they are called. Two examples prepare a
 * sample player and then spawn the popup.
 */
namespace Hexbanner;

public sealed partial class ArmySelectPopup
{
    private const float Width = 960;
    private const float Height = 690;

    private const float StageY = 208;
    private const float StageStep = 148;

    /// <summary>Moves the slots to the right, because the squad's totals are shown at the left.</summary>
    private const float StageShift = 36;
    private const float TabsY = 80;
    private const float CellsY = -86;
    private const float FooterY = -282;

    private const int CellColumns = 7;
    private const int CellRows = 2;

    public QvOpacityController storeNode;

    /// <summary>Only show a tooltip while the mouse is over them.</summary>
    public QvButton starArea, powerArea;

    [Template("Popups/ArmySelectPopup")]
    private static ArmySelectPopup Template() => Kit.Popup<ArmySelectPopup>((it, at) =>
    {
        it.closeButton = Kit.Window(at, Localization.GetMessage("ArmySelectPopup.Title"), Width, Height);
        it.AddStage(Kit.Group(at, "stage", 0, StageY));
        it.AddFactions(at);
        it.AddPages(Kit.Group(at, "pages", -318, FooterY));
        it.AddActions(at);
        // Has to come last, because it walks the tabs, slots and cells and uses the buttons
        // created by the calls above.
        it.AddHints(at);
    });

    private void AddHints(Transform at)
    {
        var hints = ButtonHints.Add(at);
        hints.Explain(starArea, () => Describe("Stars"));
        hints.Explain(powerArea, () => Describe("Power"));
        hints.Explain(helpButton, () => new Hint(Localization.GetMessage("ReferencePopup.Title"), Localization.GetMessage("ArmySelectPopup.SeasonText")));
        hints.Explain(equipPresetButton, () => Describe("Equipment"));
        foreach (var tab in _tabs)
            hints.Explain(tab.button, () => tab.hint);
        // The null check also protects ExplainMorale, which relies on the slot having a creature
        // when morale is negative.
        foreach (var unit in _units)
            hints.Explain(unit.button, () => unit.creature == null ? null
                : new Hint(unit.creature.title, Localization.GetMessage("ArmySelectPopup.UnitText")).With(ExplainMorale(unit)));
        // A cell has two hints: its tile tells why a tap would be refused, and its help button
        // describes the creature itself.
        foreach (var cell in _factionUnits)
        {
            hints.Explain(cell.tile.button, () => ExplainRefusal(cell.creature));
            hints.Explain(cell.helpButton, () => cell.creature is { } shown ? shown.hint : null);
        }
    }

    private static Hint Describe(string key) => new(
        Localization.GetMessage("ArmySelectPopup." + key), Localization.GetMessage($"ArmySelectPopup.{key}Text"));

    /// <summary>
    /// Morale is stored by slot index, the same order as _units, so the unit's position finds its
    /// value.
    /// </summary>
    private string ExplainMorale(ArmySelectUnit unit) =>
        unit.ExplainMorale(_morale[Array.IndexOf(_units, unit)], squad, player.faction, player.currentEquipPreset);

    /// <summary>Tells why a tap doesn't add a creature: the player has none, it is already in the squad, or the squad has no free slot.</summary>
    private Hint? ExplainRefusal(CreatureMetadata? creature)
    {
        if (creature == null)
            return null;
        // Ownership is checked first, since the other two reasons matter only for creatures the
        // player has. An upcoming creature gets no hint here.
        if (player.GetAvaliableUnit(creature.className) is null)
            return player.UpComingCreature(creature.className) ? null : UnmetCreature.Explain(creature);
        // Checked before the free slots, so a creature already in a full squad is explained as
        // picked and not as lacking room.
        if (squad.Contains(creature))
            return Explain("ArmySelectPopup.Picked");
        return squad.Contains(null) ? null : Explain("ArmySelectPopup.Full");

        Hint Explain(string key) => new(creature.title, Localization.GetMessage(key));
    }

    /// <summary>
    /// Lists the keys that Describe puts together at run time: three names, each with and without
    /// "Text", such as ArmySelectPopup.Stars and ArmySelectPopup.StarsText. A new name passed to
    /// Describe belongs here too.
    /// </summary>
    [TextKeys]
    private static IEnumerable<string> TextKeys() =>
        from key in (string[])["Stars", "Power", "Equipment"] from part in (string[])["", "Text"] select $"ArmySelectPopup.{key}{part}";

    /// <summary>Creates the squad's slots in display order: slot 0 in the middle, the next ones at its sides.</summary>
    private void AddStage(Transform at)
    {
        Kit.Sprite(at, "stage_squad", 0, 0, 0, "Hero");
        _units = new ArmySelectUnit[Player.SquadSize];
        for (var place = 0; place < _units.Length; place++)
        {
            // Integer division puts the middle place of an odd count at StageShift. With five
            // slots, place 0 lies at 36 - 2 * 148 = -260, place 2 at 36 and place 4 at 332.
            var x = StageShift + (place - _units.Length / 2) * StageStep;
            Kit.Inset(at, x, -34, 108, 20);
            // Places run from left to right, while the array is indexed by slot. The table row for
            // this squad size translates one to the other and must name each slot once, or an
            // entry of _units would stay null.
            _units[Tables.UnitPlacement[Player.SquadSize - 1][place]] = ArmySelectUnit.Add(Kit.Group(at, "slot", x));
        }
        (starCountLabel, starArea) = AddValue(at, "star_full", 72);
        (powerLabel, powerArea) = AddValue(at, "icon_battle", 30);
        helpButton = Kit.PictureButton(at, "button_hint", 420, 60, 50);
    }

    private static (QvTextMesh label, QvButton area) AddValue(Transform at, string icon, float y)
    {
        Kit.Sprite(at, icon, -424, y, 34);
        var area = Kit.TapArea(at, -384, y, 120, 40);
        area.TapSound = null;
        return (Kit.Label(at, "", -402, y, TextLook.Button, 22, TextAnchor.MiddleLeft), area);
    }

    private void AddFactions(Transform at)
    {
        var tabs = Kit.Group(at, "tabs", 0, TabsY);
        // One less than the factions, matching ConfigureTabs, which skips the first sorted one.
        // Change both together.
        _tabs = new ArmySelectFactionTab[Tables.Factions.Length - 1];
        // Centers the row around 0. Four tabs get the factors -1.5, -0.5, 0.5 and 1.5, which is
        // why the division is by 2f and not by an integer.
        for (var i = 0; i < _tabs.Length; i++)
            _tabs[i] = ArmySelectFactionTab.Add(tabs, (i - (_tabs.Length - 1) / 2f) * (ArmySelectFactionTab.Width + 6));
        Kit.Sheet(at, 0, CellsY, Width - 48, CellRows * ArmySelectFactionUnit.Height + 16);
        _factionUnits = new ArmySelectFactionUnit[CellColumns * CellRows];
        // Fills the grid row by row from the top left. Cell 0 gets column factor -3 and row factor
        // 0.5; cell 8 is column 1 of the second row, with factors -2 and -0.5.
        for (var i = 0; i < _factionUnits.Length; i++)
            _factionUnits[i] = ArmySelectFactionUnit.Add(
                at, (i % CellColumns - (CellColumns - 1) / 2f) * ArmySelectFactionUnit.Width,
                CellsY + ((CellRows - 1) / 2f - i / CellColumns) * ArmySelectFactionUnit.Height);
    }

    private void AddPages(Transform at)
    {
        leftArrow = Kit.PictureButton(at, "page_left", -112, 0, 64);
        rightArrow = Kit.PictureButton(at, "page_right", 112, 0, 64);
        Kit.Stretched(at, "pill", 0, 0, 148, 44);
        // The number and the shield share one spot. PreparePresetPage shows one of them by setting
        // the other's opacity to 0.
        presetPage = Kit.Label(at, "", 0, 0, TextLook.Button, 23);
        defenseShield = Kit.Sprite(at, "defender", 0, 0, 56);
    }

    private void AddActions(Transform at)
    {
        // The 1 is only a first text, as PreparePresetPage writes the number of the chosen
        // equipment set.
        var outfit = Kit.Button(
            at, Localization.GetMessageFormat("SwapEquipPopup.SetTitle", 1), -84, FooterY, 154, 60, ButtonLook.Plain, "shield", textSize: 22);
        (equipPresetButton, equipPresetLabel) = (outfit, outfit.label);
        // The button gets a group of its own so that OnPreConfigure can hide it through the
        // opacity of storeNode.
        var store = Kit.Group(at, "store", 112, FooterY);
        storeNode = Kit.Node(store);
        storeButton = Kit.Button(store, Localization.GetMessage("ArmySelectPopup.Store"), 0, 0, 210, 60, ButtonLook.Info);
        refillButton = Kit.Button(at, Localization.GetMessage("ArmySelectPopup.Market"), 338, FooterY, 210, 64, ButtonLook.Main);
    }

    [Example("army")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        Spawn(Prototype<ArmySelectPopup>());
    }

    /// <summary>A player who owns all factions and creatures.</summary>
    [Example("army-full")]
    private static void ShowAll()
    {
        ExampleGround.Show();
        var player = Player.current;
        SampleGame.Open(player, level: 60);
        // Marks the defense preset as announced. Otherwise level 60 would make AnnounceDefense
        // show its alert and open the defense page instead of the squad set below.
        player.variables[DefenseAnnounced] = true;
        player.cache.creatureDiamondsStore = new JObject { ["enabled"] = true };
        foreach (var faction in CreatureMetadata.AvailableFactions)
            player.AddFaction(faction, forceAvailable: true);
        // Gives stacks of roughly equal total leadership. The division drops the remainder: a
        // leadership of 50 gives 24 creatures, and 70 gives 17.
        foreach (var creature in CreatureMetadata.FindFilterSortAvailable())
            player.AddUnits(creature, 1200 / creature.leadership);
        player.ChangeFaction(CreatureFaction.Undead);
        player.SetSquad([.. new[] { "DragonBone", "Undertaker", "Skeleton", "Zombie", "Bat" }.Select(CreatureMetadata.Find)], 0);
        Spawn(Prototype<ArmySelectPopup>());
    }
}
