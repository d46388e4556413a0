/*
 * Runs the heaven forge, which sells a random item from a weighted list for diamonds. OnConfigure
 * starts Load, which takes the terms given by the opener or requests them, checks them in
 * ReadTerms, creates the slots and only then ends the loading state. From then on, each consumed
 * forge attempt reaches Refresh through a player event and updates price, refund and guarantee.
 * The order of the items matters: the last one is presented as the guaranteed top reward.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The heaven forge: sells random top equipment of one type. After some attempts the best item is guaranteed.</summary>
public sealed partial class HeavenForgePopup : Popup
{
    private const float SlotSpacing = 240;

    public QvTextMesh _titleLabel;
    public QvTextMesh _infoLabel;
    public QvTextMesh _duplicateLabel;
    public QvTextMesh _duplicateAmountLabel;
    public QvTextMesh _resetLabel;
    public QvSprite _stoneType;
    public QvButton _stoneArea;

    /// <summary>Attempts so far, and after how many the top item is guaranteed.</summary>
    public QvTextMesh _guaranteeLabel;
    public ProgressBar guaranteeBar;

    public Transform _slotsTransform;
    public Shop2ChestResultSlot _slotPrototype;
    public QvButtonBase _closeButton;
    public PriceButton _applyButton;

    // Set by who opens the popup.

    /// <summary>Type of equipment: a <see cref="CraftingRecipeType"/> from 1 to 4.</summary>
    public int recipeType;

    /// <summary>In percent.</summary>
    public int discount;

    /// <summary>Id of the offer through which the forge was opened; -1 for none.</summary>
    public int offerId;

    /// <summary>Reply of the server with items and guarantee. Set by examples; otherwise requested.</summary>
    public JObject? terms;

    /// <summary>
    /// Only items with a positive weight, in the order of the reply. Refresh takes the last one as
    /// the top reward and fails on an empty list.
    /// </summary>
    private readonly List<(ChestResultItem result, int weight)> _items = [];
    private int _attempts;
    private int _guarantee;
    private float _refundPercent;
    private int _cost;
    private bool _isLoaded;

    private static Player player => Player.current;
    private CraftingRecipeType kind => (CraftingRecipeType)recipeType;

    /// <summary>
    /// Stays true until Load has finished; the failure paths close the popup instead of clearing
    /// it.
    /// </summary>
    protected override bool CheckLoading() => !_isLoaded;

    protected override void OnConfigure()
    {
        _closeButton.Tap = CloseHandler;
        _applyButton.Tap = _ => OnApplyTap();
        StartCoroutine(Load());
    }

    private IEnumerator Load()
    {
        // Terms set by the opener skip the request, but go through the same check below.
        if (terms is null)
        {
            using var request = Remote.GetHeavenForge(recipeType);
            yield return LoadingPopup.WaitFor(request, Localization.GetMessage("Common.Loading"), 0.5f);
            if (request.status != RemoteRequestStatus.OK)
            {
                if (request.error?.code == "invalid_version")
                    CommonUI.current.MakeInvalidVersionPopup(Localization.GetMessage("CommonUI.UpdateApp"), null);
                else
                    AlertPopup.Create(Localization.GetMessage("HeavenForgePopup.Unavailable"));
                Close();
                yield break;
            }
            terms = request.result.Object("data");
        }
        if (ReadTerms() is { } error)
        {
            Log.Warning($"The heaven forge: {error}");
            Close(Localization.GetMessage("HeroItemsEnchantPopupButton.OperationError"));
            yield break;
        }
        ShowItems();
        // Has to follow ReadTerms, because it needs the refund share, the guarantee and at least
        // one item.
        Refresh(_attempts);
        // The event's value goes straight to Refresh as the new number of attempts. Listening
        // starts only now, so that Refresh can't run before the items are read.
        this.Listen(player.onForgeConsume, Refresh);
        _isLoaded = true;
    }

    /// <summary>Reads the server's reply. Returns a description of the error, or null.</summary>
    private string? ReadTerms()
    {
        if (terms is null)
            return "onMakeRequest";
        // A default of -1 marks a missing field, which the check at the end rejects, while 0
        // attempts stay valid.
        _attempts = terms.Int("attempts", -1);
        _guarantee = terms.Int("guarantee", -1);
        _refundPercent = terms.Float("refundPercent", -1);
        foreach (var (name, weight) in terms.Object("items") ?? [])
            if (weight.Int() > 0)
            {
                var item = new ChestResultItem(kind, name);
                // One unknown item rejects the whole reply, because leaving it out would shift the
                // chances shown for the others.
                if (!item.found)
                    return "badChestResultItem";
                _items.Add((item, weight.Int()));
            }
        // The cost only has to be present and not negative; the price shown comes from GetPrice.
        var isWhole = _attempts >= 0 && terms.Int("cost", -1) >= 0 && _guarantee >= 0 && _refundPercent >= 0 && _items.Count > 0;
        return isWhole ? null : "badDataResponse";
    }

    private void ShowItems()
    {
        var percents = GetPercents([.. _items.Select(item => item.weight)]);
        for (var i = 0; i < _items.Count; i++)
        {
            var slot = Instantiate(_slotPrototype, _slotsTransform);
            slot.opacityController.opacityController = opacityController;
            // Centres the row on the group: three items stand at -240, 0 and 240, two at -120 and
            // 120.
            slot.transform.localPosition = new Vector3(SlotSpacing * (i - (_items.Count - 1) / 2f), 0, 0);
            slot.ConfigureAsForgeItem(_items[i].result, percents[i], i == _items.Count - 1);
        }
    }

    /// <summary>Chances in whole percent. The remainder of rounding goes to the first one.</summary>
    public static int[] GetPercents(int[] weights)
    {
        // The weights must not be empty or add up to 0, because of the division and the access to
        // the first entry. ReadTerms ensures both for this popup.
        var sum = weights.Sum();
        // Integer division rounds down, so the sum can fall short of 100: weights 1, 1, 1 give 33
        // each, and the next line raises the first to 34.
        var percents = Array.ConvertAll(weights, weight => weight * 100 / sum);
        percents[0] += 100 - percents.Sum();
        return percents;
    }

    /// <summary>Shows the price and the guarantee for a number of attempts.</summary>
    public void Refresh(int attempts)
    {
        // Kept in a field because OnApplyTap charges this amount, so the order matches the price
        // on the button.
        _cost = GetPrice(attempts, discount);
        _titleLabel.text = Localization.GetMessage("HeavenForgePopup.Title");
        _infoLabel.text = Localization.GetMessage("HeavenForgePopup.GetTopReward");
        _duplicateLabel.text = Localization.GetMessage("HeavenForgePopup.GetTopReplace");
        // The refund depends on the current price, so it changes with the attempts too.
        _duplicateAmountLabel.text = Tables.FormatAmount(HeavenForgeCraftOperation.GetRefund(_cost, _refundPercent));
        if (Tables.FindGrindStone(kind) is { } stone)
        {
            var resource = Tables.ItemResources[Tables.FindItemResourceIndex(new GameCost(stone, 1).resource)];
            _stoneType.Play(resource.Icon);
            Explain(_stoneArea, () => resource.GetHint());
        }
        _guaranteeLabel.text = Localization.GetMessageFormat(
            "HeavenForgePopup.ToTopReward", _items[^1].result.item!.GetTitle(null, -1), attempts, _guarantee);
        guaranteeBar.Set(attempts, _guarantee);
        // Compares with the price after one more attempt. With a base of 300, a step of 40 and no
        // discount, 2 attempts cost 380 and 3 cost 420, so the text announces 40 more. Without a
        // rise, it explains the reset instead.
        _resetLabel.text = GetPrice(attempts + 1, discount) - _cost is > 0 and var more
            ? Localization.GetMessageFormat("HeavenForgePopup.Dearer", more)
            : Localization.GetMessage("HeavenForgePopup.ResetAttempts");
        _applyButton.Set(new GameCost(GameCurrency.Diamonds, _cost));
    }

    public static int GetPrice(int attempts, int discount)
    {
        var vars = player.cache.vars;
        var price = vars.forgeCostBase + attempts * vars.forgeCostStep;
        // The discount is rounded before it is subtracted, and halves go to the even number: 50%
        // of 325 is 162.5, rounded to 162, which leaves 163.
        return discount > 0 ? price - (int)MathF.Round(discount / 100f * price) : price;
    }

    private void OnApplyTap()
    {
        var price = new GameCost(GameCurrency.Diamonds, _cost);
        // The question is passed only when the player can pay; otherwise the order is placed
        // without one.
        ExchangeOrder.Place(
            new HeavenForgeCraftOperation(ExchangeOperation.GetTimestamp(), price, kind, offerId), this,
            question: player.Check(price) ? Localization.GetMessageFormat("HeavenForgePopup.WantToCreate", price) : null);
    }
}
