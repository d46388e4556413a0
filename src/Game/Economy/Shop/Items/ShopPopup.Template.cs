/*
 * Builds the item shop's window and the slot prototype in code. The popup template leaves the slot
 * row empty; OnConfigure clones the prototype into it once per item.
 */
namespace Hexbanner;

public sealed partial class ShopPopup
{
    [Template("Popups/ShopPopup")]
    private static ShopPopup Template() => Kit.Popup<ShopPopup>((it, at) =>
    {
        var window = Kit.Window(at, "ShopPopup.Title", WindowStyle.Shop, 900);
        it.closeButton = window.close;
        Kit.GoldBar(Kit.Cell(window.content, 180, 44), 0, 0);
        it.slots = Kit.Row(window.content, gap: 12);
        it.slotPrototype = Templates.Of(Slot);
        it.armySelectButton = Kit.Button(window.actions, "Shop2Popup.Army", ButtonLook.Info);
    });

    private static ShopPopupItemSlot Slot()
    {
        const float Width = 152;
        const float Height = 210;
        var at = new GameObject("ShopPopupItemSlot").transform;
        var node = at.gameObject.AddComponent<QvOpacityController>();
        LayoutCell.Add(at.gameObject, Width, Height);
        // Positions count from the middle of the cell, whose top edge is at 210 / 2 = 105. The
        // tile sits half its size below that, at 105 - 56 = 49.
        var tile = Kit.Tile(at, 112).At(0, Height / 2 - 56);
        var comment = Kit.Label(at, "", 0, Height / 2 - 130, TextLook.Paper, 22);
        var buy = Kit.Group(at, "buy", 0, 30 - Height / 2);
        // The buy button gets an opacity node of its own, so that an empty slot can hide it while
        // its tile and text stay visible.
        var buyNode = Kit.Node(buy);
        var button = Kit.PriceButton(buy, "");
        button.smallestWidth = Width;
        return at.gameObject.AddComponent<ShopPopupItemSlot>(it =>
        {
            it.opacityController = node;
            it.image = tile;
            it.unitText = comment;
            it.buyButton = button;
            it.buyOpacity = buyNode;
        });
    }

    [Example("item-shop")]
    private static void Show()
    {
        ExampleGround.Show();
        var player = Player.current;
        SampleGame.Open(player);
        player.AddGold(2000);
        // Halves the counts, rounding down, to leave room for purchases; the first unit keeps its
        // count.
        foreach (var unit in player.unitsAvailable.Skip(1))
            unit.amount /= 2;
        player.SetSquad([.. new[] { "Peasant", "Archer", "Monk", null, "Footman" }.Select(CreatureMetadata.Find)], 0);
        // No items are set, so the popup lists the current squad, which therefore has to be chosen
        // before this call.
        Spawn(Prototype<ShopPopup>());
    }
}
