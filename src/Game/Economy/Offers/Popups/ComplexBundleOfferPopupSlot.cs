/*
 * Shows one part of the offer as a card and carries out its purchase. Add builds the card and
 * Configure fills in what stays the same; Refresh works out the note, discount, price and button
 * anew whenever a count, a price or a purchase changes. A part for money needs two answers, the
 * product through ConfigureBuyCashButton and the count through SetAmount, and can't be bought
 * before the price has come. A tap on a part for game currency leads through Ask and Pay to Take,
 * whose routine applies the offer and reports back to the popup.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>One good of a <see cref="ComplexBundleOfferPopup"/> with its price.</summary>
public sealed class ComplexBundleOfferPopupSlot : Component
{
    private const float Width = 216;
    private const float Height = 318;
    private const float IconSize = 118, MarkSize = 48;

    /// <summary>
    /// The popup sets its opacity to show only the cards of the current page.
    /// </summary>
    public QvOpacityController node;
    public QvSprite image, underExtra;
    public ClipController clip;
    public CornerBadge countLabel, percentLabel;
    public QvTextMesh title, note;
    public PriceButton buyButton;
    public ComplexItemOffer offer;

    private ComplexBundleOfferPopup complexBundlePopup;
    private bool _isMultiple;

    /// <summary>The store's product; null if it isn't for sale.</summary>
    private IapProduct? _product;

    /// <summary>
    /// Tells a price that hasn't come yet from a product that isn't for sale, since _product is
    /// null in both cases.
    /// </summary>
    private bool _isPriceLoaded;

    private static Player player => Player.current;

    private ComplexBundleType good => offer.type;

    public bool isForMoney => offer.typePrice == TypePriceItem.Purchase;
    public bool soldOut => offer.isSoldOut;
    public bool bought => offer.amountBuy > 0;

    /// <summary>The creature for sale, if the player has some already.</summary>
    private CreatureMetadata? creature => good is CreatureGood { isAvailableBuy: true } ? CreatureMetadata.Find(good.id) : null;

    private bool isWaitingForPrice => isForMoney && !_isPriceLoaded;

    /// <summary>A discount on something that has no usual price.</summary>
    private bool isWithoutPrice => !isForMoney && !good.openOnly && offer.GetGameCost() is null;

    /// <summary>It costs money, and the server hasn't told how often it was bought.</summary>
    public bool isBlocked { get; private set; }

    /// <summary>
    /// The order matters: the parts of the card are built first, the callback hands them to the
    /// component, and only then can Configure use them.
    /// </summary>
    public static ComplexBundleOfferPopupSlot Add(Transform parent, ComplexBundleOfferPopup popup, ComplexItemOffer offer, bool isMultiple)
    {
        var at = Kit.Cell(parent, Width, Height);
        var node = Kit.Node(at);
        Kit.Stretched(at, GetGround(offer), 0, 0, Width, Height, "Shop");
        Kit.RarityFrame(at, offer.type.frameRarity, 0, 74, IconSize);
        var image = Kit.Sprite(at, "", 0, 74);
        var mark = Kit.Sprite(at, "", -48, 32);
        var stage = Kit.Group(at, "figure", 0, 12);
        var clip = Kit.Clip(stage, 0, 0, 0.6f);
        var title = Kit.Label(at, "", 0, -20, TextLook.PaperBold, 21, wrapWidth: Width - 24);
        var note = Kit.Label(at, "", 0, -64, TextLook.PaperNote, 19);
        FitText.Add(note, Width - 24);
        var count = Kit.Badge(at, 46, 28, ground: "plate_count");
        // Positions count from the middle of the card. The discount is at (-64, 131), near the
        // upper left corner, and the button at height -117, near the lower edge.
        var percent = Kit.Badge(at, 44 - Width / 2, Height / 2 - 28);
        var button = Kit.PriceButton(at, "").At(0, 42 - Height / 2);
        button.fixedWidth = Width - 20;
        var slot = at.gameObject.AddComponent<ComplexBundleOfferPopupSlot>(it =>
        {
            it.node = node;
            it.image = image;
            it.underExtra = mark;
            it.clip = clip;
            it.title = title;
            it.note = note;
            it.countLabel = count;
            it.percentLabel = percent;
            it.buyButton = button;
            it.offer = offer;
            it.complexBundlePopup = popup;
            it._isMultiple = isMultiple;
        });
        if (offer.type.hasHint)
            offer.type.AddHint(Kit.PictureButton(at, "button_hint", Width / 2 - 30, Height / 2 - 30, 52));
        slot.Configure();
        return slot;
    }

    /// <summary>The colour of the card shows the currency.</summary>
    private static string GetGround(ComplexItemOffer offer) => offer.typePrice == TypePriceItem.Purchase ? "card_royal"
        : offer.GetGameCost() is not { value: > 0 } price ? "card_gold"
        : price.currency == GameCurrency.Diamonds ? "card_normal"
        : "card_free";

    private void Configure()
    {
        good.SetIcon(image, clip);
        // An icon within a rarity frame is made smaller by FramedShare, as the frame itself takes
        // up IconSize.
        image.Fit(good.frameRarity is null ? IconSize : IconSize * Kit.FramedShare);
        good.SetUnderExtra(underExtra);
        underExtra.Fit(MarkSize);
        title.text = good.title;
        countLabel.text = good.countText ?? "";
        buyButton.Tap = _ => OnTap();
        buyButton.Explain(ExplainPrice);
        // The text is read when the hint is asked for, so a card without a discount gives no hint
        // even though the area is there.
        Kit.HintArea(percentLabel.transform, 0, 0, 70, 40).Explain(() => percentLabel.text == ""
            ? null
            : new Hint(percentLabel.text, Localization.GetMessage("ComplexBundleOfferPopupSlot.Percent")));
        StackRoom.Explain(note, () => creature);
        this.Listen(player.offers.onPurchaseCounted, Refresh);
        Refresh();
    }

    public void Refresh()
    {
        // The routine started by Take outlives the popup and calls Refresh at its end, when the
        // card may already be destroyed.
        if (this == null)
            return;
        note.text = GetNote();
        // Sold out and unavailable goods count as 0 percent, and anything below 1 leaves the badge
        // blank. A discount of 30 reads −30% or −%30, depending on the language.
        var percent = good.isAvailableBuy && !soldOut ? offer.GetPercentOff() : 0;
        percentLabel.text = percent < 1 ? "" : Localization.isRightPercentLanguage ? $"−{percent}%" : $"−%{percent}";
        // Null when the button has to show words instead of an amount in game currency. A price of
        // 0 is kept here, but is shown in words as well.
        var price = isForMoney || !good.isAvailableBuy || soldOut || good.openOnly ? null : offer.GetGameCost();
        buyButton.Set(price ?? default);
        buyButton.text = price is { value: > 0 } ? "" : GetState();
        buyButton.look = good is { isAvailableBuy: true, openOnly: false } ? ButtonLook.Go : ButtonLook.Info;
        // Once a choice is made, hasChosen disables the buttons of all the cards, not only the
        // bought one. An unavailable good can keep its button, which then leads to
        // OnUnavailableBuy.
        buyButton.IsEnabled = !soldOut && !isBlocked && !isWaitingForPrice && !isWithoutPrice && !complexBundlePopup.hasChosen
            && (good.isAvailableBuy || good.enabledUnavailableButton);
    }

    /// <summary>
    /// The first state that applies wins, so the order matters: a sold out good says so even if it
    /// is also unavailable.
    /// </summary>
    private string GetState()
    {
        if (soldOut)
            return Localization.GetMessage("Shop2UnitRefillSlot.ContentUnlockedSoldOut2");
        if (!good.isAvailableBuy)
            return good.unavailableText;
        if (good.openOnly)
            return Localization.GetMessage("ComplexBundleOfferPopupSlot.Look");
        // Refresh asks for a state only if there is no price above 0, so a good for game currency
        // that gets here with a price is free.
        if (!isForMoney && !isWithoutPrice)
            return Localization.GetMessage("SpellsLibraryPopup.FreeScrollContentCost2");
        if (isWaitingForPrice)
            return Localization.GetMessage("BundleOfferPopup.Price");
        // A good without a price ends here too: it has no product, as only cards for money are
        // given one.
        return isBlocked || _product is null ? Localization.GetMessage("BundleOfferPopup.Unavailable") : _product.Value.FormattedPriceText;
    }

    /// <summary>The number of slices that the player has of a spell; or how many of the good are left, and of a creature also the player's.</summary>
    private string GetNote()
    {
        // For a spell that the player has, compares his slices with the entry for the level after
        // his own.
        if (good is ComplexBundleSpell)
            return player.GetAvailableSpellNew(good.id) is { } spell
                ? Localization.GetMessageFormat(
                    "ComplexBundleOfferPopupSlot.Slices", spell.sliceCount, Spell.Find(good.id)!.levels.AtLevel(spell.level + 1))
                : Localization.GetMessage("ComplexBundleOfferPopupSlot.NewSpell");
        var left = offer.maxAmount - offer.amountBuy;
        // With a maximum of 5 and 2 bought, 3 are left. The last one and the goods of a choice
        // show no number.
        var stock = _isMultiple && left > 1 && good.isAvailableBuy ? Localization.GetMessageFormat("ComplexBundleOfferPopupSlot.Left", left) : "";
        return creature is not { } kind ? stock : stock == "" ? StackRoom.Count(kind) : $"{stock} · {StackRoom.Count(kind)}";
    }

    /// <summary>Tells why the price rises; null when it doesn't.</summary>
    private Hint? ExplainPrice() =>
        soldOut || !good.isAvailableBuy || offer.maxAmount < 2 ? null
        : offer.increment is { } more ? new Hint(good.title, Localization.GetMessageFormat("ComplexBundleOfferPopupSlot.Dearer", more))
        : !isForMoney && creature is not null
            ? new Hint(Localization.GetMessage("Shop2UnitRefillSlot.Price"), Localization.GetMessage("CreaturesShopPopup.PriceText"))
        : null;

    /// <param name="product">Null if it isn't for sale.</param>
    public void ConfigureBuyCashButton(IapProduct? product)
    {
        _product = product;
        // Set even when the product is null, so that the button stops waiting and says that the
        // good is unavailable.
        _isPriceLoaded = true;
        Refresh();
    }

    /// <param name="amount">How often it was bought; negative when the server hasn't told.</param>
    public void SetAmount(int amount)
    {
        // An unknown count only blocks the card; the count stored in the offer stays as it was.
        isBlocked = amount < 0;
        // The server's count is capped at the maximum: 5 bought with a maximum of 3 is stored as
        // 3. The game is saved only if the stored number changes.
        if (!isBlocked && Math.Min(amount, offer.maxAmount) is var count && count != offer.amountBuy)
        {
            offer.amountBuy = count;
            player.Save(false);
        }
        Refresh();
    }

    private void OnTap()
    {
        // Availability is checked first, because an unavailable good must not start a purchase,
        // whatever it costs. Goods that are only opened skip the question about the price.
        if (!good.isAvailableBuy)
            good.OnUnavailableBuy(complexBundlePopup);
        else if (isForMoney)
            complexBundlePopup.BuySlot(_product?.Id, offer);
        else if (good.openOnly)
            Take();
        else if (offer.GetGameCost() is { } price)
            Ask(price);
    }

    private void Ask(GameCost price) => PromptPopup.Ask(
        price.value == 0
            ? Localization.GetMessageFormat("ComplexBundleOfferPopupSlot.BuyFree", good.title)
            : Localization.GetMessageFormat("ComplexBundleOfferPopupSlot.BuyFor", good.title, price),
        Pay);

    private void Pay()
    {
        // The price is read again after the player has agreed, so the check uses the current one.
        // If he can't pay, Take is handed to ShowNotEnough as the way to go on.
        if (offer.GetGameCost() is { } price && !player.Check(price))
            price.ShowNotEnough(good.id, Take);
        else
            Take();
    }

    /// <summary>Buys the good in a routine that continues when the popup is closed.</summary>
    private void Take() => player.hostBehaviour.StartCoroutine(ApplyOffer());

    private IEnumerator ApplyOffer()
    {
        // Read before Apply, because a purchase can raise the price of the next one, and the log
        // needs the price of this one.
        var price = offer.GetGameCost();
        var done = new ValueRef<bool>();
        yield return offer.Apply(done);
        // The flag starts as false, so a purchase that Apply doesn't report as done is neither
        // logged nor cheered. The game is saved in both cases.
        if (done.Value)
            LogPurchase(price);
        player.Save(false);
        Refresh();
        // The popup may have been closed while Apply was running. The purchase is already saved by
        // then; only the steps that need the popup are left out.
        if (complexBundlePopup == null)
            yield break;
        if (done.Value)
            complexBundlePopup.merchant.Cheer();
        complexBundlePopup.CheckEndOffer();
    }

    private void LogPurchase(GameCost? price)
    {
        var log = new JObject
        {
            ["id"] = offer.id,
            ["type"] = good.Log,
            ["number"] = offer.amountBuy,
            ["isFree"] = price is { value: 0 },
        };
        // The cost is logged only for goods that spend it here, and a good without a price adds
        // none.
        if (good.spendCost)
            price?.AddToLog(log, subtract: true);
        player.LogAction("offer.complexItem", log);
    }
}
