/*
 * Shows diamond packs and blessing offers behind a spinner, then fades them in. OnConfigure wires
 * the buttons and starts the loading in the base class only if payments are possible.
 * OnShowcaseLoaded checks the packs, requests the blessing offers and creates the slots, and
 * OnShowcaseAppear does the fade. Any failed check goes through Refuse, whose isRefused flag keeps
 * the fade from running. The blessing labels are refreshed separately, on player events and after
 * the offers arrive.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The diamond shop: sells diamonds for money, and blessings. All "not enough diamonds" prompts lead here.</summary>
public sealed partial class DiamondShopPopup : IapSupportPopup
{
    private const float FadeSeconds = 0.5f;
    private const int MaxBlessings = 2;
    private const string PackPrefix = "diamonds";

    public QvButtonBase closeButton;
    public DiamondShopSlot slotPrototype;
    public DiamondShopBlessingSlot slotBlessPrototype;
    public BlessBonusesPopup bonusesPrototype;

    /// <summary>Layouts in which the slots are created.</summary>
    public Transform slots, blessingSlots;

    /// <summary>
    /// Together they only cap the number of packs: 4 * 4 = 16. Further packs are dropped.
    /// </summary>
    public int columns = 4;
    public int rows = 4;

    /// <summary>Spinner that is shown until the prices are loaded.</summary>
    public QvSprite? waiting;

    public QvOpacityController content;
    public QvTextMesh lowDescription;
    public QvTextMesh topDescription;
    public QvButtonBase bonusesButton;
    public QvSprite blessIcon;

    /// <summary>Opens a popup with the remaining time of the blessing.</summary>
    public QvButtonBase timeButton;

    /// <summary>No products are available, so the shop closes.</summary>
    private bool isRefused;

    private static Player player => Player.current;

    /// <summary>Tells the player that he lacks diamonds, and offers to open the shop.</summary>
    public static void ShowNotEnough()
    {
        // Without payments the shop would refuse to open, so the player gets a plain alert instead
        // of an offer to go there.
        if (IapManager.CanMakePayments)
            PromptPopup.Ask(Localization.GetMessage("DiamondShopPopup.NotEnoughDiamonds2"), () => SpawnDiamondShop());
        else
            Alert("DiamondShopPopup.NotEnoughDiamonds");
    }

    public static DiamondShopPopup SpawnDiamondShop() => Spawn(Prototype<DiamondShopPopup>());

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        bonusesButton.Tap = _ => Spawn(bonusesPrototype);
        timeButton.Tap = _ => Spawn(Prototype<BlessingPopup>());
        Explain(timeButton, () => new Hint(Localization.GetMessage("BlessingPopup.Title"), BlessingPopup.Describe()));
        // Keeps the content invisible until OnShowcaseAppear raises the opacity.
        content.opacity = 0;
        this.Listen(player.blessing.onChangeState, RefreshBlessLabel);
        this.Listen(player.onBlessPointsChanged, _ => RefreshBlessLabel());
        RefreshBlessLabel();
        if (IapManager.CanMakePayments)
            base.OnConfigure();
        else
            Refuse("BundleOfferPopup.PurchaseDisable2");
    }

    protected override IEnumerator OnShowcaseLoaded(IapShowcase showcase)
    {
        // The packs keep the order of the showcase. Nothing sorts them here, and the position
        // becomes the index by which a slot picks its picture, tag and bonus days, so the showcase
        // has to list the smallest pack first.
        var packs = showcase.Products.Where(product => product.IsAvailable && product.Id.StartsWith(PackPrefix, StringComparison.Ordinal))
            .Take(columns * rows).ToList();
        if (!showcase.IsSuccessful || !showcase.IsAllowed || packs.Count == 0)
        {
            Refuse("DiamondShopPopup.PurchaseDisabled2");
            yield break;
        }
        // Disposed when the routine ends, so the result stays readable across the yield and while
        // the slots are created.
        using var request = Remote.GetBlessingOffer();
        yield return request;
        // A missing or empty list refuses the whole shop, even though packs were found. No slot
        // has been created at this point, so nothing has to be removed.
        if (request.result.Array("offerData") is not { Count: > 0 } blessings)
        {
            Refuse("DiamondShopPopup.PurchaseDisabled2");
            yield break;
        }
        // Only a positive number replaces the cached points; a missing or zero value keeps the old
        // ones. The label reads the cache, so its refresh has to follow.
        if (request.result.Int("blessPoints") is > 0 and var points)
            player.cache.blessPoints = points;
        RefreshBlessLabel();
        foreach (var (index, pack) in packs.Index())
            Instantiate(slotPrototype, slots).Configure(pack, OnBuyTap, index);
        // The cap matches the two entries in the tag arrays of the blessing slot; a third offer
        // would index past their end.
        foreach (var (index, offer) in blessings.Take(MaxBlessings).Index())
            Instantiate(slotBlessPrototype, blessingSlots).Configure(FindProduct(offer.String("product")), OnBuyTap, index, offer);
    }

    protected override IEnumerator OnShowcaseAppear(IapShowcase showcase)
    {
        if (isRefused)
            yield break;
        // The fraction runs from 0 to just below 1, for example 0.5 after 0.25 seconds. The call
        // after the loop sets the exact end value.
        for (var t = 0f; t < FadeSeconds; t += Time.delta)
        {
            Show(t / FadeSeconds);
            yield return null;
        }
        Show(1);
        if (waiting != null)
            Destroy(waiting.gameObject);
    }

    /// <summary>Unlike offer popups, the shop stays open after a purchase.</summary>
    protected override IEnumerator? AfterPurchase(Offer? offer) => null;

    /// <summary>
    /// Crossfades: at 0.3 the content has opacity 0.3 and the spinner 0.7.
    /// </summary>
    private void Show(float part)
    {
        content.opacity = part;
        if (waiting != null)
            waiting.opacity = 1 - part;
    }

    private void OnBuyTap(string id, Offer? offer, string tag) => Buy(id, 0, offer, tag);

    private void Refuse(string key)
    {
        isRefused = true;
        Alert(key);
        Close();
    }

    private void RefreshBlessLabel()
    {
        var isActive = player.blessing.hasBlessing;
        blessIcon.Play(isActive ? "blessing_gold_icon_light" : "blessing_silver_icon_dark");
        // The second argument is empty while the blessing is active, and Trim removes any space
        // that this leaves at the end.
        topDescription.text = Localization.GetMessageFormat(
            "DiamondShopPopup.BlessLevels", Tables.GetBlessLevel(-1),
            isActive ? "" : Localization.GetMessage("DiamondShopPopup.NotActive")).Trim();
        var next = Tables.GetNextBlessLevel();
        // A next level that isn't above the current one means that the last level is reached, so
        // no point target is shown.
        lowDescription.text = next > Tables.GetBlessLevel(-1)
            ? Localization.GetMessageFormat(
                player.level < Task.MinLevel ? "DiamondShopPopup.BlessPointsEarly" : "DiamondShopPopup.BlessPoints",
                player.cache.blessPoints, Tables.GetPointsByBlessLevel(next), next)
            : Localization.GetMessage("DiamondShopPopup.BlessPointsLast");
    }
}
