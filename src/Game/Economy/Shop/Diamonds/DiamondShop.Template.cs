/*
 * Builds the diamond shop, its two kinds of slots and the popup with details of a diamond pack,
 * and stages examples of them. The shop's window holds a grid for the packs on the left and a
 * column for the blessing on the right; slots are kept as prototypes to be copied into both. The
 * examples run without a server: they register sample replies, which SignedServiceRequest looks up
 * by action before it opens a connection. SampleProducts makes the reply that lists the packs.
 */
using System.Text;

namespace Hexbanner;

public sealed partial class DiamondShopPopup
{
    /// <summary>
    /// Shared by Template, which reserves the cell, and AddBlessing, which draws the inset and
    /// wraps the text in it; the two must agree.
    /// </summary>
    private const float SideWidth = 340;

    [Template("Popups/DiamondShopPopup")]
    private static DiamondShopPopup Template() => Kit.Popup<DiamondShopPopup>((it, at) =>
    {
        const float Height = 484;
        var window = Kit.Window(at, "DiamondShopPopup.Title", WindowStyle.Shop, 980);
        it.closeButton = window.close;
        it.columns = 3;
        var stall = Kit.Cell(window.content, 930, Height);
        it.waiting = Kit.Spinner(stall, 0, 0, 110);
        // The spinner and the content share the stall as separate nodes, so either can be shown
        // without the other.
        it.content = Kit.Node(Kit.Group(stall, "content"));
        // The two halves and the gap take 570 + 16 + 340 = 926 of the stall's 930.
        var halves = Kit.Row(it.content.transform, gap: 16);
        // Three cards of 182 with two gaps of 10 need 566 of the 570. Two cards of 236 above each
        // other leave 12 of the height, enough for one gap. Change the card's size in
        // DiamondShopSlot.Template together with these numbers.
        it.slots = Kit.Grid(Kit.Cell(halves, 570, Height), it.columns, gap: 10);
        AddBlessing(it, Kit.Cell(halves, SideWidth, Height), Height);
        it.slotPrototype = Templates.Of(DiamondShopSlot.Template);
        it.slotBlessPrototype = Templates.Of(DiamondShopBlessingSlot.Template);
        it.bonusesPrototype = Prototype<BlessBonusesPopup>();
    });

    private static void AddBlessing(DiamondShopPopup it, Transform at, float height)
    {
        Kit.Inset(at, 0, 0, SideWidth, height);
        var column = Kit.Column(at, gap: 14);
        var head = Kit.Row(column, gap: 10);
        var sign = Kit.Cell(head, 84, 84);
        it.blessIcon = Kit.Icon(sign, "blessing_gold_icon_light", 84, "Shop");
        // Covers exactly the icon's 84 by 84, so that a tap on the picture reaches timeButton.
        it.timeButton = Kit.TapArea(sign, 0, 0, 84, 84);
        // Sign, gap and text take 84 + 10 + 210 = 304 of the column's 340.
        it.topDescription = Kit.Text(head, "", TextLook.PaperBold, 23, wrapWidth: 210);
        it.lowDescription = Kit.Text(column, "", TextLook.PaperNote, 20, wrapWidth: SideWidth - 30);
        it.bonusesButton = Kit.Button(column, "DiamondShopPopup.Bonuses", ButtonLook.Info);
        it.blessingSlots = Kit.Column(column, gap: 12);
        var purse = Kit.MoneyPill(Kit.Cell(column, 150, 44), "diamond", 0, 0, 140);
        // The bar is given the pill's text as its amountText, so the number has no label of its
        // own.
        purse.gameObject.AddComponent<PlayerDiamondsBar>(bar => bar.amountText = purse);
    }

    [Example("diamond-shop")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        player.AddDiamonds(340, "", "");
        player.cache.diamondToBlessing = 0.1f;
        // The 230 points in the reply below lie between the levels 200 and 450, so the example
        // shows a blessing that is partly on its way to the next level.
        player.cache.vars.raw = new JObject { ["blessLevels"] = new JArray { 0, 60, 200, 450 } };
        var shop = SpawnDiamondShop();
        // Both replies are registered for this popup, so it has to be spawned first.
        SampleProducts.Give(shop);
        SampleReplies.Give(shop, "getBlessingOffer", (JObject)JValue.FromJson("""
            {"blessPoints": 230, "offerData": [
                {"id": 902, "type": "blessing", "data": {"itemData": {"amount": "7"}, "priceValue": 150}},
                {"id": 903, "type": "blessing", "data": {"itemData": {"amount": "30"}, "priceValue": 500}}]}
            """)!);
    }

    [Example("diamonds-info")]
    private static void ShowInfo()
    {
        ExampleGround.Show();
        var info = Spawn(Prototype<DiamondsInfoPopup>());
        // These fields are set after Spawn has returned, so the popup must not need them any
        // earlier.
        info.diamonds = 375;
        info.blessDays = 3;
        info.blessPoints = 38;
        info.iconSprite = "new_crystal_6";
    }
}

public sealed partial class DiamondShopSlot
{
    internal static DiamondShopSlot Template()
    {
        const float Width = 182;
        const float Height = 236;
        var at = new GameObject("DiamondShopSlot").transform;
        Kit.Node(at);
        // The slot's size follows from its card, so only Width and Height decide how much of the
        // grid it takes.
        at.gameObject.AddComponent<LayoutGroup>();
        var card = Kit.Cell(at, Width, Height);
        Kit.Stretched(card, "card_normal", 0, 0, Width, Height, "Shop");
        var picture = Kit.Sprite(card, "new_crystal_1", 0, 12, 112, "Shop");
        var amount = Kit.Label(card, "", 0, Height / 2 - 28, TextLook.Title, 30);
        var help = Kit.PictureButton(card, "button_hint", Width / 2 - 26, Height / 2 - 28, 56);
        // The centre lies at 44 - 118 = -74; with a height of 56 the button ends at -102, which
        // leaves 16 to the card's lower edge.
        var buy = Kit.Button(card, "", 0, 44 - Height / 2, Width - 20, 56, ButtonLook.Go);
        return at.gameObject.AddComponent<DiamondShopSlot>(it =>
        {
            it.image = picture;
            it.goldLabel = amount;
            // This is the button's own label, so a price written to it appears on the button.
            it.priceLabel = buy.label;
            it.buyButton = buy;
            it.helpButton = help;
            it.infoPopup = Popup.Prototype<DiamondsInfoPopup>();
        });
    }
}

public sealed partial class DiamondsInfoPopup
{
    [Template("Popups/DiamondsInfoPopup")]
    private static DiamondsInfoPopup Template() => Kit.Popup<DiamondsInfoPopup>((it, at) =>
    {
        var window = Kit.Window(at, "DiamondShopPopup.Caption2", WindowStyle.Shop, 560, hasClose: false);
        it._image = Kit.Icon(window.content, "new_crystal_1", 150, "Shop");
        it._diamondsLabel = Kit.Text(window.content, "", TextLook.PaperTitle, 34);
        Kit.Text(window.content, "DiamondsInfoPopup.BonusPurchase", TextLook.PaperNote, 22);
        it._blessPointsLabel = Kit.Text(window.content, "", TextLook.PaperBold, 24);
        // The line about days sits in a node of its own, so it can be switched on and off apart
        // from the other lines.
        it._daysObj = Kit.Node(Kit.Column(window.content));
        it._blessDaysLabel = Kit.Text(it._daysObj.transform, "", TextLook.PaperBold, 24);
        it._okButton = Kit.Button(window.actions, "Common.Ok", ButtonLook.Main);
        // The window has no close button, so cancelling has to press this one.
        it._okButton.TriggerOnCancel = true;
    });
}

public sealed partial class DiamondShopBlessingSlot
{
    internal static DiamondShopBlessingSlot Template()
    {
        var at = new GameObject("DiamondShopBlessingSlot").transform;
        Kit.Node(at);
        // Picture, duration and the narrowest button need 44 + 96 + 150 plus two gaps of 8, which
        // is 306 and fits the side column of 340.
        at.gameObject.AddComponent<LayoutGroup>(it => (it.columns, it.gap) = (LayoutGroup.OneLine, 8));
        var picture = Kit.Icon(Kit.Cell(at, 44, 56), "key_small_gold", 52);
        var duration = Kit.Text(Kit.Cell(at, 96, 56), "", TextLook.PaperBold, 24);
        var button = Kit.PriceButton(at, "");
        // Keeps the buttons of several offers at least equally wide when their prices are short.
        button.smallestWidth = 150;
        return at.gameObject.AddComponent<DiamondShopBlessingSlot>(
            it =>
            {
                it.image = picture;
                it.durationLabel = duration;
                it.buyButton = button;
            });
    }
}

/// <summary>The payment service's answer for examples, with all products of the practice store.</summary>
public static class SampleProducts
{
    /// <param name="popup">The one that shows prices.</param>
    public static void Give(Popup popup)
    {
        var reply = new JObject { ["cache"] = 600, ["billing"] = true, ["uid"] = "sample" };
        // The file has to exist in a content folder and contain a "products" array; otherwise the
        // example stops with an exception.
        var listed = JValue.FromJson(File.ReadAllText(ContentFolders.Find("server/products.json")!, Encoding.UTF8)).Array("products")!;
        reply["items_count"] = listed.Count;
        // Each product becomes a numbered field, counted from 0 to items_count - 1, with its
        // values joined by bars. Id "a", store id "b", base 100 and bonus 20 give "a|b|100|20", so
        // the order of the four parts matters and no id may contain a bar.
        foreach (var (index, product) in listed.Index())
            reply[$"item_{index}"] = $"{product.String("id")}|{product.String("storeId")}|{product.Int("base")}|{product.Int("bonus")}";
        SampleReplies.Give(popup, "prepare", reply);
    }
}
