namespace Hexbanner;

public sealed partial class SquadPage
{
    private const float UnitStep = 148;

    /// <summary>The width of the stage on which the stacks stand.</summary>
    public const float Width = 914;

    private const float Height = 180;

    /// <summary>Adds the stage and the controls below each other.</summary>
    /// <returns>The page, and the row of its controls, where others can join.</returns>
    public static SquadPage Add(Transform parent)
    {
        var column = Kit.Column(parent, gap: 14);
        var stage = Kit.Cell(column, Width, Height);
        Kit.Sprite(stage, "stage_squad", 0, 0, 0, "Hero");
        var units = new ArmySelectUnit[Player.SquadSize];
        for (var place = 0; place < units.Length; place++)
        {
            var x = (place - units.Length / 2) * UnitStep;
            Kit.Inset(stage, x, -34, 108, 20);
            // A tap on a slot opens the squad editor.
            Kit.TapArea(stage, x, 0, UnitStep, Height - 10).Tap = _ => OpenArmy();
            var unit = ArmySelectUnit.Add(Kit.Group(stage, "slot", x));
            unit.selected = _ => OpenArmy();
            units[Tables.UnitPlacement[Player.SquadSize - 1][place]] = unit;
        }
        var controls = Kit.Row(column, gap: 10);
        var left = Kit.PictureButton(controls, "page_left", 0, 0, 64);
        var pill = Kit.Cell(controls, 148, 44);
        Kit.Stretched(pill, "pill", 0, 0, 148, 44);
        var label = Kit.Label(pill, "", 0, 0, TextLook.Button, 23);
        var right = Kit.PictureButton(controls, "page_right", 0, 0, 64);
        var equip = Kit.Button(
            controls, Localization.GetMessageFormat("SwapEquipPopup.SetTitle", 1), 0, 0, 180, 60, ButtonLook.Plain, "shield", textSize: 23);
        return column.gameObject.AddComponent<SquadPage>(it =>
        {
            it.units = units;
            it.presetPage = label;
            it.leftArrow = left;
            it.rightArrow = right;
            it.equipPresetButton = equip;
            it.equipPresetLabel = equip.label;
        });
    }

    private static void OpenArmy() => Popup.Spawn(Popup.Prototype<ArmySelectPopup>());
}
