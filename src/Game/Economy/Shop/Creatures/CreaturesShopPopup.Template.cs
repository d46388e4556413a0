/*
 * Builds the window of the map shop and its slot in code, and stages two examples of it. Template
 * fills the fields that OnConfigure reads, and hands over Slot as the prototype from which the
 * popup makes one copy per offer. Both examples pass their stock to Show, which prepares the
 * player first and then lets a shop event run.
 */
namespace Hexbanner;

public sealed partial class CreaturesShopPopup
{
    [Template("Popups/CreaturesShopPopup")]
    private static CreaturesShopPopup Template() => Kit.Popup<CreaturesShopPopup>((it, at) =>
    {
        var window = Kit.Window(at, "CreaturesShopPopup.Title", WindowStyle.Shop, width: 950);
        it.closeButton = window.close;
        Kit.GoldBar(Kit.Cell(window.content, 180, 44), 0, 0);
        it.refillSlots = Kit.Row(window.content, gap: 14);
        it.refillSlotPrototype = Templates.Of(Slot);
        it.infoLabel = Kit.Text(window.content, "", TextLook.PaperNote, 22, wrapWidth: 820);
    });

    private static CreaturesShopUnitSlot Slot()
    {
        const float Width = 172;
        const float Stage = 216;
        var at = new GameObject("CreaturesShopUnitSlot").transform;
        Kit.Node(at);
        var column = Kit.Column(at, gap: 10);
        var stage = Kit.Cell(column, Width, Stage);
        Kit.Sheet(stage, 0, 0, Width, Stage);
        // Sets the figure 20 above the lower edge of the stage: -216 / 2 + 20 = -88, counted from
        // its centre.
        var figure = Kit.Figure(stage, 153, widest: Width - 20).At(0, -Stage / 2 + 20);
        var hint = Kit.TapArea(stage, 0, 0, Width, Stage);
        var title = Kit.Text(column, "", TextLook.PaperBold, 22, wrapWidth: Width);
        var left = Kit.Text(column, "", TextLook.PaperNote, 20);
        var owned = Kit.Text(column, "", TextLook.PaperNote, 22);
        var button = Kit.PriceButton(column, "");
        return at.gameObject.AddComponent<CreaturesShopUnitSlot>(it =>
        {
            it.figure = figure;
            it.availableAmountLabel = left;
            it.hint = hint;
            it.titleLabel = title;
            it.currentCountLabel = owned;
            it.button = button;
        });
    }

    [Example("creatures-shop")]
    private static void Show() => Show(new()
    {
        ["Footman"] = 18,
        ["Archer"] = 25,
        ["Monk"] = 12,
        ["Healer"] = 0,
        ["Titan"] = 3,
    });

    [Example("creatures-shop-empty")]
    private static void ShowEmpty() => Show(new() { ["Footman"] = 0, ["Archer"] = 0, ["Peasant"] = 0 });

    /// <summary>
    /// Takes creature names with the amounts that the shop starts with.
    /// </summary>
    private static void Show(Dictionary<string, int> stock)
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        // Takes away a third, rounded down, to make room for purchases: 10 becomes 7, and 2 stays
        // 2. No amount above 0 drops to 0, which matters because a slot only sells what the player
        // already owns.
        foreach (var unit in Player.current.unitsAvailable)
            unit.amount -= unit.amount / 3;
        var shop = SampleNode.Add<ShopEvent>();
        shop.creatures =
        [
            new()
            {
                creature = [.. stock.Select(offer => new InfoCreature { creatureName = offer.Key, startAmount = offer.Value })],
            },
        ];
        // The popup closes itself when it has no shopEvent, so the event's own routine is started
        // here instead of spawning the popup directly.
        shop.StartCoroutine(shop.Fire());
    }
}
