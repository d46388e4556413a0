/*
 * Drives the squad editor by its cells, members, arrows and close button, then reads the player's
 * presets. Open stores the popup in the editor field, which the tapping helpers and Close use, so
 * it has to come first. Squad turns a preset into text with a dash for each empty slot, so a whole
 * squad can be compared at once. The presets from 0 on are for attack, and a separate one is for
 * defense.
 */
namespace Hexbanner.Tests;

public class SquadEditorTests : SessionTest
{
    private ArmySelectPopup editor = null!;

    public SquadEditorTests() => new GameObject("camera").AddComponent<Camera>();

    private void Open()
    {
        editor = Popup.Spawn(Popup.Prototype<ArmySelectPopup>());
        Assert.True(HeadlessHost.RunUntil(() => editor.isAppeared, 200));
    }

    private static void Own(params string[] names)
    {
        foreach (var name in names)
            player.AddUnits(CreatureMetadata.Find(name), 5);
    }

    /// <summary>
    /// Cells without a creature are skipped, and the frame afterwards lets the editor take in the
    /// tap before the next one.
    /// </summary>
    private void TapCell(string name)
    {
        var cell = editor.GetComponentsInChildren<ArmySelectFactionUnit>().Single(one => one.creature is { } shown && shown.className == name);
        cell.tile.button.DoTap();
        Run(1);
    }

    private void TapMember(string name)
    {
        editor.GetComponentsInChildren<ArmySelectUnit>().Single(one => one.creature is { } shown && shown.className == name).button.DoTap();
        Run(1);
    }

    private void Close()
    {
        editor.closeButton.DoTap();
        RunSeconds(1);
    }

    private static string Squad(int preset) => string.Join(
        ' ', Enumerable.Range(0, Player.SquadSize).Select(slot => player.GetPickedUnit(slot, out _, preset)?.name ?? "-"));

    /// <summary>
    /// A null name leaves its slot empty; no names at all give an empty squad.
    /// </summary>
    private static void Set(int preset, params string?[] names) =>
        player.SetSquad([.. names.Select(CreatureMetadata.Find)], preset);

    [Fact]
    public void EditedSquadsAreKeptAfterARestart()
    {
        Own("Monk", "Footman", "Healer");
        Set(0, "Peasant", "Archer", null, null, null);
        Open();
        // Taking out the Peasant frees the first slot, so the Monk lands there and the Footman in
        // the third. The page turned to last, 1, stays the current preset.
        TapMember("Peasant");
        TapCell("Monk");
        TapCell("Footman");
        editor.rightArrow.DoTap();
        TapCell("Healer");
        Close();
        Assert.Equal(("Monk Archer Footman - -", "Healer - - - -", 1), (Squad(0), Squad(1), player.currentPreset));
        Save(isLocalSave: true);
        Restart();
        Assert.Equal(("Monk Archer Footman - -", "Healer - - - -", 1), (Squad(0), Squad(1), player.currentPreset));
    }

    [Fact]
    public void ASquadHasAtMostFifteenStars()
    {
        // Takes the four highest knights. Three are in the squad already, and the fourth would
        // push the sum over 15, so the alert names the sum of all four and the squad keeps three.
        var stars = CreatureMetadata.FindFilterSortUnlocked(kind => kind.faction == CreatureFaction.Knights).OrderByDescending(kind => kind.level).Take(4).ToArray();
        Own([.. stars.Select(kind => kind.className)]);
        Set(0, stars[0].className, stars[1].className, stars[2].className);
        Open();
        TapCell(stars[3].className);
        PopupTest.CloseAlert(Localization.GetMessageFormat("ArmySelectPopup.SquadForce", stars.Sum(kind => kind.level), 15));
        Assert.Equal(3, editor.GetComponentsInChildren<ArmySelectUnit>().Count(slot => slot.creature != null));
    }

    /// <summary>Below level 30 the last page is the last attack preset.</summary>
    [Theory]
    [InlineData(29, 18)]
    [InlineData(30, 19)]
    public void TheDefensePresetIsTheLastPageFromLevel30On(int level, int last)
    {
        player.level = level;
        // Left unset in the next test, which expects the announcement of the defense preset.
        player.variables["opened_army_popup"] = true;
        Set(0, "Peasant");
        Open();
        // More taps than there are pages, so the arrow must stop at the last one instead of
        // wrapping round.
        for (var i = 0; i < Player.PresetCount + 2; i++)
            editor.rightArrow.DoTap();
        Assert.Equal((last, false, last == 19 ? 1 : 0), (player.currentPreset, editor.rightArrow.IsEnabled, editor.defenseShield.opacity));
    }

    [Fact]
    public void TheDefensePresetIsAnnouncedOnceAndFilledFromTheFirstSquad()
    {
        player.level = 30;
        Set(0, "Peasant", "Archer");
        Open();
        PopupTest.CloseAlert(Localization.GetMessage("ArmySelectPopup.UnlockedDefensePreset"));
        Assert.Equal(Player.DefensePreset, player.currentPreset);
        TapCell("Archer");
        Close();
        // The tapped Archer now comes first, unlike in preset 0. Closing leaves the defense page
        // for preset 0.
        Assert.Equal(("Archer Peasant - - -", 0), (Squad(Player.DefensePreset), player.currentPreset));
        Open();
        RunSeconds(1);
        // The editor alone is open, so the announcement did not come again.
        Assert.Equal(1, PopupBase.popupsCount);
    }

    /// <summary>Also on the page of the defense preset, because it can't attack.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(Player.DefensePreset)]
    public void TheEditorStaysOpenWithoutASquadThatCanAttack(int page)
    {
        player.level = 30;
        player.variables["opened_army_popup"] = true;
        Set(0);
        for (var preset = 0; preset < Player.PresetCount; preset++)
            player.SetSquad(null, preset);
        // The defense preset gets a creature, yet closing is still refused because the attack
        // presets are all empty.
        if (page == Player.DefensePreset)
            Set(page, "Peasant");
        player.currentPreset = page;
        Open();
        Close();
        PopupTest.CloseAlert(Localization.GetMessage("ArmySelectPopup.EmptyPreset"));
        Assert.True(editor != null && editor.isReady);
    }
}
