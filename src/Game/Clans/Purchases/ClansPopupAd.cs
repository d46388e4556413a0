/*
 * Offers a clan advertisement for diamonds or for money. The base class waits for the store and
 * the server's reply to Ask and then calls Fill, which shows one of the two groups of buttons. A
 * purchase for money comes back through AfterPurchase and one for diamonds through whenDelivered;
 * both end in Finish, which closes the popup and tells the opener. The opener has to set the views
 * and the duration before OnConfigure, which prints them.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Sells an advertisement that lets other players find the clan: for diamonds, or for money if the server says so.</summary>
public sealed class ClansPopupAd : ClanSalePopup
{
    private const int SecondsInDay = 86400;

    public QvTextMesh label;

    /// <summary>A button for each product that is sold for money.</summary>
    public QvOpacityController slots;

    public QvOpacityController diamonds;
    public PriceButton diamondsButton;

    /// <summary>How many players will see it, and for how many seconds at most.</summary>
    public int clanAdMaxViews, clanAdOutdate;

    public Action? onPurchase;

    [Template("Popups/ClansPopupAd")]
    private static ClansPopupAd Template() => Kit.Popup<ClansPopupAd>((it, at) =>
    {
        var window = Kit.Window(at, "ClansPopupAd.Title", WindowStyle.Shop, width: 640);
        it.closeButton = window.close;
        var view = Kit.Cell(window.content, 520, 230);
        Kit.Landscape(view, 520, 230).gameObject.AddComponent<ClanAdScene>();
        it.label = Kit.Text(window.content, "", TextLook.Paper, 22, wrapWidth: 540);
        it.slots = Kit.Node(Kit.Row(window.actions));
        it.diamonds = Kit.Node(Kit.Group(window.actions, "diamonds"));
        it.diamondsButton = Kit.PriceButton(it.diamonds.transform, "ClansPopupAd.Buy", ButtonLook.Main);
    });

    protected override RemoteRequest Ask() => Remote.GetClanAdOffer();

    protected override void OnConfigure()
    {
        // Whole days, rounded down: 259,200 seconds give 3, and 100,000 give 1.
        label.text = Localization.GetMessageFormat("ClansPopupInfo.AdBuy", clanAdMaxViews, clanAdOutdate / SecondsInDay);
        base.OnConfigure();
    }

    protected override void Fill(JObject result, List<ClanSale> sales)
    {
        var price = result.Int("diamondsCost");
        // Both conditions must hold; if diamonds are allowed but the price is 0, the buttons for
        // money appear instead.
        var isForDiamonds = player.cache.vars.clanAdAccess == 1 && price > 0;
        slots.opacity = isForDiamonds ? 0 : 1;
        diamonds.opacity = isForDiamonds ? 1 : 0;
        foreach (var sale in sales)
        {
            var button = Kit.Button(slots.transform, "", ButtonLook.Main);
            button.text = sale.price;
            // An offer the store doesn't sell keeps its button, disabled, with the text for an
            // unavailable price.
            button.IsEnabled = sale.productId is not null;
            // Each pass of the loop has its own sale variable, so every button buys the offer it
            // shows.
            button.Tap = _ => Buy(sale);
        }
        var cost = new GameCost(GameCurrency.Diamonds, price);
        diamondsButton.Set(cost);
        diamondsButton.Tap = _ => ExchangeOrder.Place(
            new ClanAdBuyOperation(ExchangeOperation.GetTimestamp(), cost), whenDelivered: Finish,
            question: Localization.GetMessageFormat("ClansPopupAd.BuyDiamonds", price));
    }

    /// <summary>
    /// No iterator, so Finish runs during the call itself and no further steps are left to wait
    /// for.
    /// </summary>
    protected override IEnumerator? AfterPurchase(Offer? offer)
    {
        Finish();
        return null;
    }

    private void Finish()
    {
        // Closed first, because the opener's callback may close the popup underneath as well.
        Close();
        onPurchase?.Invoke();
    }
}

/// <summary>A herald who recruits three passers-by.</summary>
internal sealed class ClanAdScene : Component
{
    private const float Ground = -96;

    protected override void WhenStarted()
    {
        GetComponent<Landscape>()!.Show("meadow");
        var herald = Kit.Figure(transform, 150).At(-150, Ground);
        herald.Show(SkinMetadata.Find("RoguesGentleman")!);
        herald.Cheer();
        string[] curious = ["Peasant", "Cook", "Archer"];
        for (var i = 0; i < curious.Length; i++)
        {
            // The three stand at x = 10, 102 and 194, to the right of the herald at -150, and so
            // look left to face him.
            var one = Kit.Figure(transform, 110).At(10 + 92 * i, Ground);
            one.Show(CreatureMetadata.Find(curious[i])!);
            one.LookLeft();
        }
    }
}
