/*
 * Builds the window of the heaven forge from top to bottom and provides an example of it. The
 * template only creates and places the parts; the texts left empty here, the slots and the price
 * are filled in once the terms are loaded.
 */
namespace Hexbanner;

public sealed partial class HeavenForgePopup
{
    [Template("Popups/HeavenForgePopup")]
    private static HeavenForgePopup Template() => Kit.Popup<HeavenForgePopup>((it, at) =>
    {
        const float Width = 860;
        var window = Kit.Window(at, "HeavenForgePopup.Title", WindowStyle.Night, Width);
        it._closeButton = window.close;
        it._titleLabel = window.title;
        it._infoLabel = Kit.Text(window.content, "", TextLook.Night, 23, Width - 120);
        // The slots are placed by hand around the middle of this group, so it sits in a cell of
        // fixed size that reserves their space.
        it._slotsTransform = Kit.Group(Kit.Cell(window.content, Width - 100, 270), "slots", 0, 40);
        it._slotPrototype = Shop2ChestResultSlot.Prototype(5);
        it._guaranteeLabel = Kit.Text(window.content, "", TextLook.NightTitle, 23);
        it.guaranteeBar = Kit.Progress(window.content, "gold", 460);
        it._resetLabel = Kit.Text(window.content, "", TextLook.Night, 20, Width - 120);
        var duplicate = Kit.Row(window.content, gap: 8);
        it._duplicateLabel = Kit.Text(duplicate, "", TextLook.Night, 21);
        // Stays visible for a type without a grindstone, because Refresh replaces it only when it
        // finds one.
        it._stoneType = Kit.Icon(duplicate, "grinding_stone_warrior", 44, "ItemResources");
        it._stoneArea = Kit.HintArea(it._stoneType.transform, 0, 0, 60, 60);
        it._duplicateAmountLabel = Kit.Text(duplicate, "", TextLook.NightTitle, 25);
        it._applyButton = Kit.PriceButton(window.actions, "HeavenForgePopup.Forge", ButtonLook.Main);
    });

    [Example("heaven-forge")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(player, level: 45);
        // These values have to agree with the terms below: 300 + 2 attempts × 40 = 380.
        player.cache.vars.raw = new JObject { ["forgeCostBase"] = 300, ["forgeCostStep"] = 40 };
        // Ready terms spare the request to the server. The weights add up to 100, so the
        // percentages shown equal them.
        CommonUI.current.MakeHeavenForgePopup((int)CraftingRecipeType.Weapon, 0, -1).terms = (JObject)JValue.FromJson("""
            {
                "attempts": 2, "cost": 380, "guarantee": 6, "refundPercent": 0.5,
                "items": {"WeaponKingdomGL3": 50, "WeaponKingdomGL3_5": 35, "WeaponKingdomGL4": 15}
            }
            """)!;
    }
}
