using System.Collections;

namespace Hexbanner;

/// <summary>Sells diamonds as a gift for a clan mate. The chat tells the clan about it, unless the buyer unticks that.</summary>
public sealed class ClansPopupGift : ClanSalePopup
{
    private const int Columns = 3;
    private const float GridWidth = 620;

    public QvTextMesh title;
    public QvButton informButton;
    public QvSprite informButtonTick;
    public Transform grid;

    /// <summary>One for each pack on sale.</summary>
    public readonly List<ClansPopupGiftDiamondSlot> slots = [];

    /// <summary>The clan mate who gets the diamonds.</summary>
    public int playerId;

    public string playerName = "";
    public int clanId;

    private bool _inform = true;

    /// <summary>The diamonds of the pack that is being bought.</summary>
    private int _amount;

    [Template("Popups/ClansPopupGift")]
    private static ClansPopupGift Template() => Kit.Popup<ClansPopupGift>((it, at) =>
    {
        var window = Kit.Window(at, "", WindowStyle.Shop, width: 720);
        it.closeButton = window.close;
        it.title = window.title;
        it.grid = Kit.Grid(window.content, Columns, gap: 14);
        var check = Kit.Cell(window.content, GridWidth, 52);
        (it.informButton, it.informButtonTick) = Kit.CheckBox(
            check, Localization.GetMessage("ClansPopupGift.NotifyClan"), -GridWidth / 2, 0, GridWidth, isOn: true);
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
        foreach (var sale in sales)
        {
            var slot = ClansPopupGiftDiamondSlot.Add(grid, slots.Count);
            slot.Show(sale, Give);
            slots.Add(slot);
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
            return PostToChat();
        Close();
        return null;
    }

    /// <summary>Posts the gift in the clan chat. The gift has already been delivered, so an error is ignored.</summary>
    private IEnumerator PostToChat()
    {
        using var request = Remote.PostClanMessageGift(player.cache.name ?? "", playerName, _amount, clanId);
        yield return request;
        Close();
    }
}

/// <summary>A card with a pack of diamonds and its price.</summary>
public sealed class ClansPopupGiftDiamondSlot : Component
{
    private const float Width = 196;
    private const float Height = 246;

    /// <summary>The sprites "new_crystal_1" to "new_crystal_6" show more and more diamonds.</summary>
    private const int Sprites = 6, SpriteStep = 2;

    public QvTextMesh goldLabel, bonusLabel;
    public TextButton buyButton;

    /// <param name="index">The larger packs come later.</param>
    public static ClansPopupGiftDiamondSlot Add(Transform grid, int index) =>
        Kit.Cell(grid, Width, Height).gameObject.AddComponent<ClansPopupGiftDiamondSlot>(it =>
        {
            var at = it.transform;
            Kit.Stretched(at, "card_normal", 0, 0, Width, Height, "Shop");
            Kit.Sprite(at, $"new_crystal_{Math.Min(1 + SpriteStep * index, Sprites)}", 0, -8, 96, "Shop");
            it.goldLabel = Kit.Label(at, "", 0, Height / 2 - 30, TextLook.Title, 32);
            it.bonusLabel = Kit.Label(at, "", 0, Height / 2 - 60, TextLook.Button, 18);
            it.buyButton = Kit.Button(at, "", 0, 44 - Height / 2, Width - 20, 56, ButtonLook.Go);
        });

    public void Show(ClanSale sale, Action<ClanSale> buy)
    {
        goldLabel.text = Tables.FormatAmount(sale.amount + sale.bonus);
        bonusLabel.text = sale.bonus > 0 ? Localization.GetMessageFormat("ClansPopupGift.Bonus", sale.bonus) : "";
        buyButton.text = sale.price;
        buyButton.IsEnabled = sale.productId is not null;
        buyButton.Tap = _ => buy(sale);
    }
}
