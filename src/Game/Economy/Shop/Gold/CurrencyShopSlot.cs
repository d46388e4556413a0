/*
 * Shows a lot's amount and price and runs its purchase. The base class stores the lot, fills
 * whichever labels exist and forwards taps to OnBuy, which does nothing until a subclass overrides
 * it. GoldShopSlot asks for confirmation, then trades diamonds for gold, logs and saves.
 */
namespace Hexbanner;

/// <summary>A slot that sells a pack of currency.</summary>
public abstract class CurrencyShopSlot : Component
{
    public QvTextMesh? goldLabel;
    public QvTextMesh? priceLabel;
    public QvButtonBase? buyButton;

    /// <summary>
    /// Null until Configure is called. The text methods then show 0, and a tap on a gold slot does
    /// nothing.
    /// </summary>
    public CurrencyShopLot? currentPack { get; private set; }

    public void Configure(CurrencyShopLot pack)
    {
        // Records compare by value, so an equal lot in another instance also leaves the labels as
        // they are.
        if (pack == currentPack)
            return;
        // Stored before the labels are filled, because both text methods read it.
        currentPack = pack;
        if (goldLabel != null)
            goldLabel.text = MakeAmountText();
        if (priceLabel != null)
            priceLabel.text = MakePriceText();
    }

    protected override void WhenCreated()
    {
        if (buyButton != null)
            buyButton.Tap = _ => OnBuy();
    }

    protected virtual void OnBuy() { }

    /// <summary>The amount, followed by the bonus in green.</summary>
    protected virtual string MakeAmountText()
    {
        var amount = Tables.FormatAmount(currentPack?.amount ?? 0);
        return currentPack is { bonus: > 0 and var bonus }
            ? $"{amount} (<color=#008000>+{Tables.FormatAmount(bonus)} {Localization.GetMessage("Common.Bonus")}</color>)"
            : amount;
    }

    protected virtual string MakePriceText() => (currentPack?.price ?? 0).ToString();
}

public sealed partial class GoldShopSlot : CurrencyShopSlot
{
    private static Player player => Player.current;

    /// <summary>Puts the bonus on a line of its own.</summary>
    protected override string MakeAmountText() => base.MakeAmountText().Replace(" (", "\n(");

    protected override void OnBuy()
    {
        if (currentPack is not { } pack)
            return;
        var question = Localization.GetMessageFormat(
            "GoldShopSlot.BuyGold", pack.totalAmount, pack.price);
        // The prompt keeps the lot it was opened with, so the price paid is the one in the
        // question even if the slot is configured anew meanwhile.
        PromptPopup.Ask(question, () => Buy(pack));
    }

    private static void Buy(CurrencyShopLot pack)
    {
        if (!player.SpendDiamonds(pack.price, "Gold", pack.numPack))
        {
            DiamondShopPopup.ShowNotEnough();
            return;
        }
        player.AddGold(pack.totalAmount);
        player.LogAction("buy.gold", new JObject
        {
            ["gold"] = pack.totalAmount,
            ["num_pack"] = pack.numPack,
            ["diamonds"] = -pack.price,
        });
        player.Save(false);
    }
}
