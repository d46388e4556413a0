using System.Collections;

namespace Hexbanner;

/// <summary>Diamonds for a clan mate. If the giver wants it, the whole clan hears of them.</summary>
public sealed class ClansPopupGift : ClanSalePopup
{
    private const int MostPacks = 3;

    /// <summary>The pictures of diamonds go from few to many.</summary>
    private const int PictureStep = 2;

    public QvTextMesh title;
    public QvButton informButton;
    public QvSprite informButtonTick;
    public ClanGiftSlot[] slots = [];

    public int playerId;
    public string playerName = "";
    public int clanId;

    private bool _inform = true;
    private int _amount;

    [Template("Popups/ClansPopupGift")]
    private static ClansPopupGift Template() => Kit.Popup<ClansPopupGift>((it, at) =>
    {
        var window = Kit.Window(at, "", WindowDress.Shop, width: 720);
        it.closeButton = window.close;
        it.title = window.title;
        var row = Kit.Row(window.content, gap: 14);
        it.slots = [.. Enumerable.Range(0, MostPacks).Select(i => ClanGiftSlot.Add(row, $"new_crystal_{1 + PictureStep * i}"))];
        var check = Kit.Cell(window.content, 460, 52);
        (it.informButton, it.informButtonTick) = Kit.CheckBox(
            check, Localization.GetMessage("ClansPopupGift.NotifyClan"), -230, 0, 460, isOn: true);
    });

    protected override RemoteRequest Ask() => Remote.GetClanGiftOffer();

    protected override void OnConfigure()
    {
        title.text = Localization.GetMessageFormat("ClansPopupGift.GiftFor", playerName.EscapeMarkup());
        informButton.Tap = _ =>
        {
            _inform = !_inform;
            informButtonTick.opacity = _inform ? 1 : 0;
        };
        base.OnConfigure();
    }

    protected override void Fill(JObject result, List<ClanSale> sales)
    {
        for (var i = 0; i < slots.Length; i++)
        {
            slots[i].node.opacity = i < sales.Count ? 1 : 0;
            if (i < sales.Count)
                slots[i].Show(sales[i], Give);
        }
    }

    private void Give(ClanSale sale)
    {
        _amount = sale.amount + sale.bonus;
        Buy(sale, playerId);
    }

    protected override IEnumerator? AfterPurchase(Offer? offer)
    {
        if (_inform)
            return Tell();
        Close();
        return null;
    }

    /// <summary>The gift is given whatever becomes of the message.</summary>
    private IEnumerator Tell()
    {
        using var request = Remote.PostClanMessageGift(player.cache.name ?? "", playerName, _amount, clanId);
        yield return request;
        Close();
    }
}

/// <summary>A pack of diamonds with its price.</summary>
public sealed class ClanGiftSlot : Component
{
    private const float Width = 196;
    private const float Height = 246;

    public QvOpacityController node;
    public QvTextMesh goldLabel, bonusLabel;
    public TextButton buyButton;

    public static ClanGiftSlot Add(Transform row, string picture) => Kit.Cell(row, Width, Height).gameObject.AddComponent<ClanGiftSlot>(it =>
    {
        var at = it.transform;
        it.node = Kit.Node(at);
        Kit.Stretched(at, "card_normal", 0, 0, Width, Height, "Shop");
        Kit.Picture(at, picture, 0, -8, 96, "Shop");
        it.goldLabel = Kit.Label(at, "", 0, Height / 2 - 30, TextLook.Title, 32);
        it.bonusLabel = Kit.Label(at, "", 0, Height / 2 - 60, TextLook.Button, 18);
        it.buyButton = Kit.Button(at, "", 0, 44 - Height / 2, Width - 20, 56, ButtonLook.Go);
    });

    public void Show(ClanSale sale, Action<ClanSale> buy)
    {
        goldLabel.text = (sale.amount + sale.bonus).ToString();
        bonusLabel.text = sale.bonus > 0 ? Localization.GetMessageFormat("ClansPopupGift.Bonus", sale.bonus) : "";
        buyButton.text = sale.price;
        buyButton.IsEnabled = sale.productId is not null;
        buyButton.Tap = _ => buy(sale);
    }
}
