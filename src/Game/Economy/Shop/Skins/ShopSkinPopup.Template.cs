/*
 * Lays out the shop for hero skins and the prototype of its slots, and sets up two example scenes.
 * Template fills the fields that OnConfigure uses, and OnConfigure then copies the slot into the
 * grid once for each skin. The scenes set the faction on the spawned popup, because the skins and
 * the note depend on it.
 */
namespace Hexbanner;

public sealed partial class ShopSkinPopup
{
    /// <summary>
    /// Three slots of 264 with two gaps of 14 take 820, which fits the window's 900.
    /// </summary>
    private const int MaxCountToRow = 3;

    [Template("Popups/ShopSkinPopup")]
    private static ShopSkinPopup Template() => Kit.Popup<ShopSkinPopup>((it, at) =>
    {
        var window = Kit.Window(at, "ShopSkinPopup.Title", WindowStyle.Shop, 900);
        it.closeButton = window.close;
        it.note = Kit.Text(window.content, "", TextLook.PaperBold, 24, wrapWidth: 760);
        it.slotsContainer = Kit.Grid(window.content, MaxCountToRow, gap: 14);
        it.skinSlotPrototype = Templates.Of(Slot);
        var money = Kit.Cell(window.content, 360, 44);
        Kit.GoldBar(money, -90, 0);
        Kit.DiamondsBar(money, 90, 0);
    });

    private static ShopSkinSlot Slot()
    {
        const float Width = 264;
        const float Stage = 310;
        var at = new GameObject("ShopSkinSlot").transform;
        var node = at.gameObject.AddComponent<QvOpacityController>();
        // A single column puts the button under the stage, 10 units apart.
        at.gameObject.AddComponent<LayoutGroup>(it => (it.columns, it.gap) = (1, 10));
        var stage = Kit.Cell(at, Width, Stage);
        Kit.Stretched(stage, "stage_violet", 0, 0, Width, Stage);
        var figure = Kit.Figure(stage, 162, widest: Width - 40).At(0, 66 - Stage / 2);
        var effect = Kit.Label(stage, "", 0, 12 - Stage / 2, TextLook.Button, 20, TextAnchor.LowerCenter, Width - 16);
        var button = Kit.PriceButton(at, "");
        button.smallestWidth = Width;
        return at.gameObject.AddComponent<ShopSkinSlot>(it =>
        {
            // OnConfigure links this controller to the popup's own, so it must be set on the
            // prototype.
            it.opacityController = node;
            it.figure = figure;
            it.effectDescription = effect;
            it.applyButton = button;
        });
    }

    [Example("skins")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        Spawn(Prototype<ShopSkinPopup>()).faction = CreatureFaction.Knights;
    }

    /// <summary>After hiring a hero.</summary>
    [Example("skins-hired")]
    private static void ShowHired()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        Player.current.AddFaction(CreatureFaction.Pirates, true);
        // The note gets its text only when this faction differs from the player's current one.
        Spawn(Prototype<ShopSkinPopup>()).faction = CreatureFaction.Pirates;
    }
}
