/*
 * Builds the gold shop's window and cards in code. The template copies the current gold packs into
 * the popup and adds one slot for each, in the same order; ConfigureSlots later pairs the two
 * lists by position and fills in the texts.
 */
namespace Hexbanner;

public sealed partial class CurrencyShopPopup
{
    [Template("Popups/GoldShopPopup")]
    private static CurrencyShopPopup Template() => Kit.Popup<CurrencyShopPopup>((it, at) =>
    {
        var window = Kit.Window(at, "CurrencyShopPopup.Title", WindowStyle.Shop, 980);
        it.closeButton = window.close;
        var cards = Kit.Row(window.content, gap: 10);
        it.shopLots.AddRange(ShopStock.current.goldPacks);
        // Counts from 1 because the number also selects the heap picture.
        for (var i = 1; i <= it.shopLots.Count; i++)
            it.shopSlots.Add(GoldShopSlot.Add(cards, i));
        Kit.DiamondsBar(Kit.Cell(window.content, 160, 44), 0, 0);
    });

    [Example("gold-shop")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        Player.current.AddDiamonds(340, "", "");
        SpawnGoldShop();
    }
}

public sealed partial class GoldShopSlot
{
    /// <param name="heap">From 1, a few coins, to 5, a chest full of them.</param>
    internal static GoldShopSlot Add(Transform parent, int heap)
    {
        const float Width = 180;
        const float Height = 330;
        // The icon grows with the heap, from 98 for heap 1 to 146 for heap 5.
        var card = ShopCard.Add(parent, "card_gold", "gold_" + heap, Width, Height, size: 86 + 12 * heap);
        card.icon.At(0, -2);
        card.button.Set(new GameCost(GameCurrency.Diamonds, 1));
        var amount = Kit.Label(
            card.transform, "", 0, Height / 2 - 14, TextLook.PaperBold, 22, TextAnchor.UpperCenter, wrapWidth: Width - 12);
        // WhenCreated attaches the tap only if buyButton is set by then, so the fields are
        // assigned in this callback and not on the returned component.
        return card.gameObject.AddComponent<GoldShopSlot>(
            it =>
            {
                it.goldLabel = amount;
                it.priceLabel = card.button.cost.label;
                it.buyButton = card.button;
            });
    }
}
