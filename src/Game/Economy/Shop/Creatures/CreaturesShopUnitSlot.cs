/*
 * Sells one kind of creature for gold, one per tap. Configure binds the slot to an offer, and
 * Refresh then chooses what the button says: sold out, not met yet, no room left, or the price.
 * OnTap checks the same conditions in the same order, so a tap does what the button shows. GotUnit
 * runs only after the gold was spent; it lowers the stock entry that the shop event shares, tells
 * the event and the popup, and adds the creature to the player.
 */
namespace Hexbanner;

/// <summary>One kind of creature in the shop of a place on the map.</summary>
public sealed class CreaturesShopUnitSlot : Component
{
    /// <summary>Tint of creatures that the player hasn't found yet.</summary>
    private static readonly Color silhouette = Color.Hex("#3A2A4E");

    public FigureView figure;
    public QvTextMesh titleLabel;

    /// <summary>Number of creatures left in the shop.</summary>
    public QvTextMesh availableAmountLabel;

    /// <summary>"owned/maximum"; the maximum follows from the hero's leadership.</summary>
    public QvTextMesh currentCountLabel;

    /// <summary>Opens the creature's information popup.</summary>
    public QvButton hint;

    public PriceButton button;

    /// <summary>
    /// Null when the offer is null or Find has no creature for its name. Refresh then disables the
    /// slot, and code that runs without this check must not read the throwing properties below.
    /// </summary>
    private CreatureMetadata? _creature;
    private InfoCreature? _icreature;
    private ShopEventBase _shopEvent;

    public Action? OnChangeStateShop { get; set; }

    private static Player player => Player.current;

    private CreatureMetadata creature => _creature ?? throw new InvalidOperationException("An empty slot has no creature.");
    private InfoCreature stock => _icreature ?? throw new InvalidOperationException("An empty slot has no stock.");

    /// <summary>
    /// A creature that the player has no entry for counts as 0.
    /// </summary>
    private int owned => player.GetAvaliableUnit(creature.className)?.amount ?? 0;
    private int most => creature.GetMaxCreatures(player.mainEquipPreset);

    /// <summary>The shop only sells creatures that the player already owns.</summary>
    private bool isKnown => owned > 0 && creature.CheckUnlockedForPlayer();

    /// <summary>
    /// Depends on how many were there at the start and how many are left, so it can change with
    /// each sale.
    /// </summary>
    private int price => creature.GetCurrentCost(stock.startAmount, stock.amount);

    private bool canBuy => _creature is not null && _icreature is { amount: > 0 } && isKnown && owned < most;

    /// <summary>
    /// A creature that can be bought gets the price text, and an unmet one the text about its
    /// source. An empty slot, a sold-out known creature and a full stack get no hint.
    /// </summary>
    private Hint? ExplainButton() =>
        canBuy ? new Hint(Localization.GetMessage("Shop2UnitRefillSlot.Price"), Localization.GetMessage("CreaturesShopPopup.PriceText"))
        : _creature is not null && !isKnown ? UnmetCreature.Explain(_creature)
        : null;

    public void Configure(InfoCreature? offer, ShopEventBase shop)
    {
        _icreature = offer;
        _shopEvent = shop;
        _creature = CreatureMetadata.Find(offer?.creatureName);
        button.Tap = _ => OnTap();
        button.Explain(ExplainButton);
        hint.Tap = _ => CommonUI.current.MakeUnitInfoPopup(creature);
        hint.Explain(() => _creature?.hint);
        StackRoom.Explain(currentCountLabel, () => _creature);
        if (_creature is not null)
            figure.Show(_creature);
        // Units can also change outside this slot, and with them the count, the tint and the
        // button.
        this.Listen(player.onUnitsCountChanged, (_, _) => Refresh());
        Refresh();
    }

    public void Refresh()
    {
        if (_creature is null || _icreature is null)
        {
            // The tap handler reads creature, which throws in an empty slot, so the area has to be
            // off.
            hint.IsEnabled = false;
            ShowButton("", false, 0);
            return;
        }
        titleLabel.text = _creature.title;
        availableAmountLabel.text = Localization.GetMessageFormat("ComplexBundleOfferPopupSlot.Left", _icreature.amount);
        currentCountLabel.text = StackRoom.Count(_creature);
        var clip = figure.player.clip!;
        // Only the colour changes; the clip's present alpha is carried over so that a refresh
        // doesn't alter its opacity.
        clip.tint = (isKnown ? Color.white : silhouette).WithAlpha(clip.tint.a);
        // The order decides which reason is shown: with 0 left and the player's stack full, the
        // button says sold out. The buttons for unmet and full stay enabled because tapping them
        // opens the market or the leadership popup.
        if (_icreature.amount <= 0)
            ShowButton(Localization.GetMessage("CreaturesShopPopup.SoldOut"), false, 0);
        else if (!isKnown)
            ShowButton(UnmetCreature.GetSource(_creature), true, 0);
        else if (owned >= most)
            ShowButton(Localization.GetMessage("StoreUnitSlot.ContentUnlockedMaximum4"), true, 0);
        else
            ShowButton("", true, price);
    }

    private void ShowButton(string text, bool isEnabled, int gold)
    {
        button.text = text;
        button.Set(new GameCost(GameCurrency.Gold, gold));
        // An empty text means that the creature can be bought, so the button gets the look for
        // buying; a text gives it the look for information.
        button.look = text == "" ? ButtonLook.Go : ButtonLook.Info;
        button.IsEnabled = isEnabled;
    }

    private void OnTap()
    {
        if (_creature is null || _icreature is not { amount: > 0 })
            return;
        if (!isKnown)
        {
            Popup.Spawn(Popup.Prototype<Shop2Popup>());
            return;
        }
        if (owned >= most)
        {
            NotEnoughLeadershipPopup.Spawn(creature.profession);
            return;
        }
        // Kept in a local so that the payment, the missing amount, the log and the later callback
        // all use one number, even if price changes meanwhile.
        var cost = price;
        // With a cost of 300 and 120 gold, the popup is asked for the missing 180. Its callback
        // has to spend the full cost again, and the creature is handed over only if that succeeds.
        if (player.SpendGold(cost))
            GotUnit(cost);
        else
            CurrencyShopPopup.ShowNotEnoughGold(cost - player.gold, _creature.className, () =>
            {
                if (player.SpendGold(cost))
                    GotUnit(cost);
            });
    }

    private void GotUnit(int cost)
    {
        // Must come before the two notifications, so that the event and the popup's info text see
        // the reduced stock.
        stock.amount--;
        _shopEvent.RefreshState();
        OnChangeStateShop?.Invoke();
        player.AddUnits(creature, 1, Player.CreatureSource.Shop);
        player.LogAction("buy.unitmap", new JObject
        {
            ["unit"] = new JObject { ["id"] = creature.className, ["count"] = 1 },
            ["gold"] = -cost,
        });
        // Comes after the stock and the units have changed, so that the save contains the whole
        // purchase.
        player.Save(false);
        Refresh();
    }
}
