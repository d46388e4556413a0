/*
 * Sells one squad whose size depends on how many of the creature the player can lead. Fill works
 * out the amount and the price, then either refuses the sale, waits for the shop or offers the
 * squad for diamonds. A diamond purchase runs from Ask, which confirms and takes the payment, to
 * Take, which hands over the units and ends the offer. A money purchase goes through ShowPrice and
 * BuyOffer instead.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Sells a squad of a creature that the player lacks, for money or diamonds.</summary>
public sealed class CreatureOfferPopup : CreatureStagePopup<CreatureOffer>
{
    public QvTextMesh amountText;
    public PriceButton buyButton;

    protected override bool isIapSupportRequired => !isOwned && !string.IsNullOrEmpty(offer.product);

    [Template("Popups/CreatureOfferPopup")]
    private static CreatureOfferPopup Template() => Kit.Popup<CreatureOfferPopup>((it, at) =>
    {
        var window = it.AddWindow(at, height: 330);
        it.amountText = Kit.Text(window.content, "", TextLook.PaperTitle, 28, wrapWidth: 720);
        it.AddTimer(window);
        it.buyButton = Kit.PriceButton(window.actions, "CreatureOfferPopup.Hire", ButtonLook.Main);
    });

    protected override void Fill(CreatureOffer offer)
    {
        var most = offer.creature.GetMaxCreatures(player.mainEquipPreset);
        // The fraction is cut off, but at least one creature is sold: a percent of 0.25 with a
        // most of 10 gives 2, and with a most of 3 gives 1.
        var amount = Math.Max(1, (int)(offer.percent * most));
        var price = new GameCost(GameCurrency.Diamonds, offer.costBase + amount * offer.costPerUnit);
        amountText.text = Localization.GetMessageFormat("CreatureOfferPopup.Set", amount, most);
        if (isOwned)
            Refuse("CreatureOfferPopup.ExistedSquad");
        else if (isIapSupportRequired)
            Refuse("BundleOfferPopup.Price");
        else
        {
            buyButton.Set(price);
            // The amount and price are captured here, so the player pays for and gets what the
            // label showed.
            buyButton.Tap = _ => Ask(offer, amount, price);
        }
    }

    private void Refuse(string reasonKey)
    {
        buyButton.Set(default);
        buyButton.text = Localization.GetMessage(reasonKey);
        buyButton.IsEnabled = false;
    }

    protected override IEnumerator? OnShowcaseLoaded(IapShowcase showcase)
    {
        ShowPrice(buyButton, offer.product, id => BuyOffer(id, offer));
        return null;
    }

    private void Ask(CreatureOffer offer, int amount, GameCost price) =>
        PromptPopup.Ask(Localization.GetMessageFormat("CreatureOfferPopup.BuyUnit", price), () =>
        {
            // The answer comes later than the tap, so the popup may be done by then. A price of
            // zero or less buys nothing.
            if (_isDone || price.value <= 0)
                return;
            if (player.SpendDiamonds(price.value, "Offer", "Common"))
                Take(offer, amount, price);
            else
                DiamondShopPopup.ShowNotEnough();
        });

    /// <summary>
    /// Runs only after the diamonds are spent. OnBuy comes before EndOffer, which is passed
    /// amountBuy and isAccepted as they stand after it.
    /// </summary>
    private void Take(CreatureOffer offer, int amount, GameCost price)
    {
        player.AddFaction(offer.creature.faction, false);
        player.AddUnits(offer.creature, amount, Player.CreatureSource.Offer);
        player.LogAction("offer.creature", new JObject
        {
            ["id"] = offer.id,
            ["unit"] = new JObject { ["id"] = offer.creature.className, ["count"] = amount },
            ["diamonds"] = -price.value,
        });
        offer.OnBuy();
        player.offers.EndOffer(offer.id, offer.amountBuy, offer.isAccepted);
        Report("buy");
        Close();
        RewardPopup.Create(offer.creature, Localization.GetMessage("CreatureOfferPopup.Hired"), $"×{amount}");
    }

    [Example("offer-creature")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        SampleOffers.Give(player, SampleOffers.Creature);
        SampleOffers.Find<CreatureOffer>(player).Present();
    }
}
