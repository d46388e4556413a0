/*
 * Displays one shop item and carries out its purchase for gold. Configure binds the item, and
 * Refresh derives the texts, the cost and the button state from it. A tap spends the gold, reduces
 * the stock, logs, starts the delivery and saves; Finish then waits for the delivery and refreshes
 * the whole popup, since other slots depend on the same gold. If a tutorial arrow is set, Finish
 * also closes it and leaves only the close button active.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>A slot of a <see cref="ShopPopup"/>, with an item or empty.</summary>
public sealed class ShopPopupItemSlot : Component
{
    public QvOpacityController opacityController;
    public ThingTile image;
    public QvTextMesh unitText;
    public PriceButton buyButton;
    public QvOpacityController buyOpacity;

    public ShopPopup popup;
    public ShopItem? item;

    /// <summary>
    /// Set by Refresh and charged by OnBuyTap, so the player pays the price that was last shown.
    /// </summary>
    private int _cost;
    private BattleTutorialMessageArrow? _msg;

    /// <summary>
    /// Empty for an item without a stock label and for one that is sold out.
    /// </summary>
    private string stock => item is { hasAmountLabel: true, amount: > 0 and var left }
        ? Localization.GetMessageFormat("ComplexBundleOfferPopupSlot.Left", left)
        : "";

    public void Configure(ShopPopup popup, ShopItem? item)
    {
        this.popup = popup;
        this.item = item;
        buyButton.Tap = _ => OnBuyTap();
        Refresh();
    }

    public void Refresh()
    {
        buyOpacity.opacity = item is null ? 0 : 1;
        if (item is null)
        {
            image.Clear();
            unitText.text = Localization.GetMessage("ShopPopup.NoUnit");
            buyButton.IsEnabled = false;
            return;
        }
        item.Show(image);
        image.Tap = item.hint is null ? null : item.ShowHint;
        image.button.Explain(() => this.item?.hint);
        unitText.text = $"{stock}\n{item.GetComment()}".Trim();
        _cost = item.GetCost();
        // Sold out takes precedence over full when both apply. Either one replaces the price with
        // a text and disables the button.
        var (isSoldOut, isFull) = (item.amount < 1, !item.CanBeBought());
        buyButton.text = isSoldOut ? Localization.GetMessage("CreaturesShopPopup.SoldOut")
            : isFull ? Localization.GetMessage("StoreUnitSlot.ContentUnlockedMaximum4")
            : _cost < 1 ? Localization.GetMessage("Shop.FreeSmall")
            : "";
        buyButton.Set(isSoldOut || isFull ? default : new GameCost(GameCurrency.Gold, _cost));
        buyButton.IsEnabled = !isSoldOut && !isFull && Player.current.gold >= _cost;
    }

    /// <summary>Points a tutorial arrow at the buy button. It stays until the purchase is made.</summary>
    public void ShowTutorialMessage(BattleTutorialMessageArrow arrow)
    {
        const float Nearer = 5;
        var place = buyButton.transform.position;
        (_msg = arrow).transform.position = place with { Z = place.Z - Nearer };
    }

    public void StopInput() => buyButton.ShouldReceiveInput = image.button.ShouldReceiveInput = false;

    private void OnBuyTap()
    {
        if (item is null)
            return;
        // When the gold can't be spent, nothing has changed yet; the refresh brings the buttons up
        // to date.
        if (!Player.current.SpendGold(_cost))
        {
            popup.Refresh();
            return;
        }
        // Read before the stock decreases, so that Finish can compare and animate the old text.
        var before = stock;
        item.DecreaseAmount(1);
        Player.current.LogAction("shop.buy", new JObject { ["gold"] = -_cost, ["item"] = item.GetLog() });
        var delivery = item.Buy();
        // Saves without waiting for the delivery routine, which may run over several frames.
        Player.current.Save(false);
        StartCoroutine(Finish(delivery, before));
    }

    private IEnumerator Finish(IEnumerator? delivery, string before)
    {
        if (delivery is not null)
            yield return delivery;
        popup.Refresh();
        // Items without a stock label have an empty text before and after, so they skip the
        // animation.
        if (stock != before)
            ShopPopupItemSlotAmountAnimation.Play(unitText, before);
        if (_msg == null)
            yield break;
        _msg.Close();
        _msg = null;
        popup.SetTutorialClose();
    }
}
