/*
 * Runs one payment option of the enchant popup, from its display to the order. Configure takes
 * over the server's terms; from then on EachFrame counts the cooldown down and switches between
 * SetReady, with the price of the enchantment, and SetTimeout, with the price of ending the wait.
 * HandleTap reads the cooldown again and chooses between enchanting, buying missing currency,
 * ending the cooldown and an alert. Both kinds of order make the parent popup reopen afterwards,
 * and a refusal goes to ExplainRefusal, which may offer to end a cooldown in turn.
 */
namespace Hexbanner;

/// <summary>One way to enchant an item, with price, chance, and the cooldown after a failure.</summary>
public sealed class HeroItemsEnchantPopupButton : Component
{
    private const float Width = 370, Height = 168;

    public PriceButton button;
    public QvTextMesh chanceLabel;

    /// <summary>Shown when the server doesn't offer this option.</summary>
    public QvTextMesh disabledLabel;

    public Countdown timerGroup;
    public QvOpacityController timerOpacityController;

    /// <summary>The price is converted from diamonds to grindstones, if the server variables say so.</summary>
    public bool takesGrindStones;

    /// <summary>
    /// The option's name on the server. It also selects the item's own cooldown in GetCooldown and
    /// goes into both operations.
    /// </summary>
    public string slot { get; private set; } = "";

    private ItemEnchantPopup _parent;
    private PlayerItemData _item;
    private GameCost cost;
    private float chance;
    /// <summary>
    /// False before Configure and after SetDisabled. Refresh and EachFrame do nothing then, as
    /// there may be no item to read a cooldown from.
    /// </summary>
    private bool _isConfigured;
    /// <summary>
    /// The state shown at present. EachFrame compares it with the cooldown to notice when the
    /// display has to change.
    /// </summary>
    private bool _timeoutMode;
    private bool _considerGlobalTime;
    private int _pricePerMinute;
    /// <summary>
    /// Seconds left according to the server's reply, counted down locally by EachFrame.
    /// </summary>
    private float _currentServerCooldown;

    private static Player player => Player.current;

    internal static HeroItemsEnchantPopupButton Add(Transform parent, ButtonLook look)
    {
        var card = Kit.Cell(parent, Width, Height);
        Kit.Inset(card, 0, 0, Width, Height);
        var chance = Kit.Label(card, "", 0, 44, TextLook.PaperBold, 25);
        FitText.Add(chance, Width - 30);
        var disabled = Kit.Label(
            card, Localization.GetMessage("HeroItemsEnchantPopupButton.Disabled"), 0, 0, TextLook.PaperNote, 23, wrapWidth: Width - 40);
        disabled.startOpacity = 0;
        var timer = Kit.Group(card, "timer", 0, 8);
        var timerNode = Kit.Node(timer);
        var time = Kit.Countdown(timer, TextLook.PaperBold, 22);
        var button = Kit.PriceButton(card, "HeroItemsPopup.Enchant", look).At(0, -38);
        button.smallestWidth = 300;
        return card.gameObject.AddComponent<HeroItemsEnchantPopupButton>(it =>
        {
            it.button = button;
            it.chanceLabel = chance;
            it.disabledLabel = disabled;
            it.timerGroup = time;
            it.timerOpacityController = timerNode;
        });
    }

    /// <param name="name">Name of the option on the server: "diamonds" or "gold".</param>
    /// <param name="option">Price, chance and cooldown from the server's reply.</param>
    public void Configure(ItemEnchantPopup parent, string name, PlayerItemData itemData, JObject option, GameCost cost)
    {
        _parent = parent;
        _item = itemData;
        slot = name;
        this.cost = cost;
        chance = option.Float("chance");
        _considerGlobalTime = option.Bool("considerGlobalTime");
        _pricePerMinute = option.Int("pricePerMinute");
        _currentServerCooldown = option.Float("currentCooldown");
        // Needs the item and the cost from above, and has to come before Refresh, which shows the
        // resulting price.
        ResolveGrindStone();
        _isConfigured = true;
        button.Tap = _ => HandleTap();
        // Reads the field when the hint is wanted, not the parameter, which still holds the price
        // before conversion. A price without a resource has no hint.
        button.Explain(() => this.cost.resource is { } stone
            ? Tables.ItemResources[Tables.FindItemResourceIndex(stone)].GetHint().With(
                Localization.GetMessageFormat("HeroItemsEnchantPopupButton.Stock", this.cost.GetCurrentValue()))
            : null);
        Refresh();
    }

    private void ResolveGrindStone()
    {
        var vars = player.cache.vars;
        // The price stays in diamonds unless the button takes grindstones, the server variables
        // allow them and one exists for the item's slot.
        if (!takesGrindStones || !vars.useGrindStones
            || Tables.FindGrindStone(CraftingRecipeItemBase.ItemSlotMap[_item.item.slot]) is not { } stone)
            return;
        var worth = vars.grindStoneExtraCost;
        // A stone stands for that many diamonds: at a worth of 10, a price of 50 becomes 5 stones.
        // A worth of 0 can't be divided by and gives a price of 0, for which SetReady disables the
        // button.
        cost = new(stone, worth > 0 ? cost.value / worth : 0);
    }

    public void Refresh()
    {
        if (!_isConfigured)
            return;
        if (GetCooldown() > 0)
            SetTimeout();
        else
            SetReady();
    }

    /// <summary>Remaining cooldown in seconds.</summary>
    public float GetCooldown()
    {
        // The longest wait counts. If the server's reply has 200 seconds left and the item's own
        // cooldown 150, the result is 200; the cooldown shared by items joins in only if the
        // option says so.
        var left = Math.Max(0, _currentServerCooldown);
        if (_item.GetEnchant(slot, out var enchant))
            left = Math.Max(left, enchant.timeLeft);
        if (_considerGlobalTime && player.GetItemsEnchantCooldown(out var shared, out _))
            left = Math.Max(left, shared);
        return left;
    }

    /// <summary>
    /// Leaves the price alone: EachFrame sets it as soon as it differs from the one on the button.
    /// </summary>
    public void SetTimeout()
    {
        _timeoutMode = true;
        // Without a price per minute the wait can't be bought off, so the button is disabled and
        // the chance turns grey until the cooldown is over.
        button.IsEnabled = _pricePerMinute > 0;
        button.text = Localization.GetMessage("HeroItemsEnchantPopupButton.Hurry");
        ShowState(_pricePerMinute > 0 ? GetChanceColor() : new Color(0.5f, 0.5f, 0.5f));
        timerGroup.Follow(() => GetCooldown());
    }

    public void SetReady()
    {
        _timeoutMode = false;
        // Operations with a price of 0 are refused.
        button.IsEnabled = cost.value > 0;
        button.text = Localization.GetMessage("HeroItemsPopup.Enchant");
        button.Set(cost);
        // The colour warns of a price that the player can't pay, but the button stays enabled,
        // since a tap then offers to buy what is missing.
        button.cost.label.color = player.Check(cost) ? CommonUI.current.uiLightColor : CommonUI.current.negativeLightColor;
        ShowState(GetChanceColor());
    }

    public void SetDisabled()
    {
        // Keeps EachFrame and Refresh from showing a price or a timer again until the next
        // Configure.
        _isConfigured = false;
        button.gameObject.SetActive(false);
        chanceLabel.text = "";
        timerOpacityController.opacity = 0;
        disabledLabel.opacity = 1;
    }

    private void ShowState(Color color)
    {
        chanceLabel.text = MakeChanceText(chance, color);
        timerOpacityController.opacity = _timeoutMode ? 1 : 0;
        disabledLabel.opacity = 0;
    }

    private Color GetChanceColor() => chance < 1 ? CommonUI.current.darkOrangeColor : CommonUI.current.positiveColor;

    /// <summary>The chance as a word and in percent.</summary>
    public static string MakeChanceText(float chance, Color color)
    {
        var percent = (int)MathF.Round(chance * 100);
        var number = Localization.isRightPercentLanguage ? $"{percent}%" : $"%{percent}";
        // A certain success shows just the number, while a chance of 0.8 gets a word before its
        // 80%. The comparison uses the unrounded chance, so 0.996 reads 100% but keeps the word.
        var text = chance == 1 ? number : $"{Utilities.ChanceToString(chance)}, {number}";
        return $"{Localization.GetMessage("HeroItemsEnchantPopupButton.Chance1")} {Utilities.Paint(color, text)}";
    }

    protected override void EachFrame()
    {
        if (!_isConfigured)
            return;
        // Unscaled time goes on while the game is paused or slowed.
        _currentServerCooldown = Math.Max(0, _currentServerCooldown - Time.unscaledDelta);
        var left = GetCooldown();
        // Compares whether there is a wait with the state shown, so Refresh runs only when the
        // cooldown starts or ends.
        if (left > 0 != _timeoutMode)
            Refresh();
        // The price falls minute by minute: at 1 diamond per minute, 200 seconds cost (200 + 59) /
        // 60 = 4, and 180 seconds cost 3. The button is updated only when the number changes.
        var price = new GameCost(GameCurrency.Diamonds, GetSkipPrice(left, _pricePerMinute));
        if (_timeoutMode && !price.Equals(button.price))
            button.Set(price);
    }

    /// <summary>Price in diamonds to end a cooldown. Started minutes count as whole ones.</summary>
    public static int GetSkipPrice(float seconds, int pricePerMinute) =>
        Math.Max(1, ((int)MathF.Ceiling(seconds) + 59) / 60) * pricePerMinute;

    private void HandleTap()
    {
        var left = GetCooldown();
        // Made before the choice below, because the check for an order under way needs it.
        var operation = new EnchantItemOperation(ExchangeOperation.GetTimestamp(), _item.name, _item.level, slot, cost);
        // An order already under way is continued even if a cooldown or the balance would now
        // prevent a new one.
        if (ExchangeOrder.IsUnderWay(operation) || (left <= 0 && player.Check(cost)))
            Enchant(operation);
        else if (left <= 0)
            BuyMissingCurrency();
        else if (_pricePerMinute < 1)
            AlertPopup.Create(Localization.GetMessage("HeroItemsEnchantPopupButton.Unavailable"));
        else
            SkipCooldown(left, _pricePerMinute, isShown: true);
    }

    /// <summary>
    /// Asks for confirmation only when the price is in grindstones, and tells how many the player
    /// has. The popup reopens after the result popup is gone.
    /// </summary>
    private void Enchant(EnchantItemOperation operation) => ExchangeOrder.Place(
        operation, _parent, () => _parent.StartCoroutine(_parent.ReopenAfterResult()), ExplainRefusal,
        question: cost.resource is not null
            ? Localization.GetMessageFormat("HeroItemsEnchantPopupButton.UseGrindstone", cost, cost.GetCurrentValue())
            : null);

    /// <summary>The enchantment continues after that, and the question with it, which tells how much the player has.</summary>
    private void BuyMissingCurrency() => cost.ShowNotEnough("Enchant", () =>
    {
        // The popup can be gone by the time the purchase is done. Going through HandleTap again
        // checks the cooldown and the balance anew.
        if (this != null && _parent.isReady)
            HandleTap();
    });

    /// <summary>Offers to end a cooldown that only the server knows.</summary>
    private void ExplainRefusal(ExchangeOrder refused)
    {
        var (code, extra) = (refused.error!.code, refused.error.extra);
        // The wait can be bought off only if the server sends both its length and its price per
        // minute. SkipCooldown comes back here when refused, so newer figures lead to a new
        // question.
        if (code == "cooldown" && extra.Float("cooldown") > 0 && extra.Int("pricePerMinute") > 0)
            SkipCooldown(extra.Float("cooldown"), extra.Int("pricePerMinute"), isShown: false);
        else if (refused.isReturned)
            refused.ShowError();
        else
            ItemEnchantPopup.ShowOperationError(code, extra);
    }

    /// <param name="isShown">The button shows the waiting time already; otherwise the question tells it.</param>
    private void SkipCooldown(float seconds, int pricePerMinute, bool isShown)
    {
        // Calculated from the arguments, since after a refusal the server's figures can differ
        // from those of the button.
        var price = GetSkipPrice(seconds, pricePerMinute);
        ExchangeOrder.Place(
            new EnchantItemCooldownOperation(ExchangeOperation.GetTimestamp(), _item.name, _item.level, slot, seconds, price),
            _parent, _parent.Reopen, ExplainRefusal,
            question: isShown
                ? Localization.GetMessageFormat("HeroItemsEnchantPopupButton.SpeedUp", price)
                : Localization.GetMessageFormat(
                    "HeroItemsEnchantPopupButton.WillAvailableSpeed", Utilities.MakeTime((int)MathF.Ceiling(seconds)), price));
    }
}
