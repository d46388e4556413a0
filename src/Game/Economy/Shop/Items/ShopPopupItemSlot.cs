using System.Collections;

namespace Hexbanner;

/// <summary>One thing in a <see cref="ShopPopup"/>, or an empty place.</summary>
public sealed class ShopPopupItemSlot : Component
{
    public QvOpacityController opacityController;
    public ThingTile image;
    public QvTextMesh unitText;
    public PriceButton buyButton;
    public QvOpacityController buyOpacity;

    public ShopPopup popup;
    public ShopItem? item;

    private int _cost;

    public void Configure(ShopPopup popup, ShopItem? item)
    {
        (this.popup, this.item) = (popup, item);
        buyButton.Tap = _ => OnBuyTap();
        Refresh();
    }

    public void Refresh()
    {
        buyOpacity.opacity = item is null ? 0 : 1;
        if (item is null)
        {
            image.Clear();
            buyButton.IsEnabled = false;
            return;
        }
        item.Show(image);
        image.Tap = item.hint is { } explain ? () => Run(Utilities.WaitForPopup(explain())) : null;
        unitText.text = item.GetComment() ?? "";
        _cost = item.GetCost();
        buyButton.text = item.amount < 1 ? Localization.GetMessage("CreaturesShopPopup.SoldOut")
            : _cost < 1 ? Localization.GetMessage("Shop.FreeSmall")
            : "";
        buyButton.Set(item.amount < 1 ? default : new GameCost(GameCurrency.Gold, _cost));
        buyButton.IsEnabled = item.amount > 0 && item.CanBeBought() && Player.current.gold >= _cost;
    }

    private void OnBuyTap()
    {
        if (popup.lockCount > 0 || item is null)
            return;
        if (!Player.current.SpendGold(_cost))
        {
            popup.Refresh();
            return;
        }
        item.DecreaseAmount(1);
        Player.current.LogAction("shop.buy", new JObject { ["gold"] = -_cost, ["item"] = item.GetLog() });
        var delivery = item.Buy();
        Player.current.Save(false);
        Run(delivery);
    }

    private void Run(IEnumerator? steps)
    {
        if (popup.lockCount == 0)
            popup.StartCoroutine(Lock(steps));
    }

    private IEnumerator Lock(IEnumerator? steps)
    {
        popup.lockCount++;
        if (steps is not null)
            yield return steps;
        popup.lockCount--;
        popup.Refresh();
    }
}
