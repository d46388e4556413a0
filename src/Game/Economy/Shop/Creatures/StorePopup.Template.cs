/*
 * Builds the window of the diamond store and its slot in code, and stages an example. Template
 * makes two rows, which OnConfigure fills with copies of the prototype from Slot. The example
 * gives the player diamonds and smaller stacks before it spawns the popup, because the slots read
 * both when they are configured.
 */
namespace Hexbanner;

public sealed partial class StorePopup
{
    [Template("Popups/StorePopup")]
    private static StorePopup Template() => Kit.Popup<StorePopup>((it, at) =>
    {
        var window = Kit.Window(at, "StorePopup.Title", WindowStyle.Shop, 980);
        it.closeButton = window.close;
        (it.slotsUp, it.slotsDown) = (Kit.Row(window.content, gap: 10), Kit.Row(window.content, gap: 10));
        it.slotPrototype = Templates.Of(Slot);
        Kit.DiamondsBar(Kit.Cell(window.actions, 170, 44), 0, 0);
        it.squadButton = Kit.Button(window.actions, "Shop2Popup.Army", ButtonLook.Info);
        it.refillButton = Kit.Button(window.actions, "ArmySelectPopup.Market", ButtonLook.Info);
    });

    private static StoreUnitSlot Slot()
    {
        const float Width = 148;
        const float Height = 216;
        var at = new GameObject("StoreUnitSlot").transform;
        // OnConfigure looks this component up on every copy and sets its controller without a null
        // check, so the slot can't do without it.
        at.gameObject.AddComponent<QvOpacityController>();
        LayoutCell.Add(at.gameObject, Width, Height);
        // The centre lies at 216 / 2 - 48 = 60, so the tile of 96 ends exactly at the upper edge,
        // 108.
        var tile = Kit.Tile(at, 96).At(0, Height / 2 - 48);
        var title = Kit.Label(at, "", 0, Height / 2 - 110, TextLook.PaperBold, 20);
        // Titles differ in length, and the slots stand only 10 apart.
        FitText.Add(title, Width);
        var count = Kit.Label(at, "", 0, Height / 2 - 134, TextLook.PaperNote, 20);
        var button = Kit.PriceButton(at, "").At(0, 30 - Height / 2);
        button.fixedWidth = Width - 8;
        return at.gameObject.AddComponent<StoreUnitSlot>(
            it =>
            {
                it.icon = tile;
                it.titleLabel = title;
                it.countLabel = count;
                it.slotButton = button;
            });
    }

    [Example("store")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        Player.current.AddDiamonds(400, "", "");
        // Leaves the first stack as it is and halves the others, rounding down: 7 becomes 3, which
        // leaves room to buy.
        foreach (var unit in Player.current.unitsAvailable.Skip(1))
            unit.amount /= 2;
        Spawn(Prototype<StorePopup>());
    }
}
