namespace Hexbanner;

/// <summary>A slot of the market that sells creatures of one kind, one at a time.</summary>
public sealed class Shop2UnitRefillSlot : Component
{
    public ThingTile image;

    /// <summary>Shown when the creature is in one of the player's squads.</summary>
    public QvSprite hasUnitIcon;

    /// <summary>The number for sale. Badges show what a purchase gives, so it isn't on one.</summary>
    public QvTextMesh stockLabel;

    /// <summary>"owned/maximum"; the maximum follows from the hero's leadership.</summary>
    public QvTextMesh currentCountLabel;

    /// <summary>Explains how to unlock the slot.</summary>
    public QvTextMesh lockedLabel;

    public PriceButton button;
    public QvOpacityController buttonNode;

    private UnitRefillSlot _slot;
    private GameCost _cost;

    private static Player player => Player.current;

    public CreatureMetadata creature => _slot.creature!;

    private bool isOpen => player.level >= UnitRefill.MinLevel && _slot.creature is not null;

    private int owned => player.GetAvaliableUnit(creature.className)?.amount ?? 0;

    private int most => creature.GetMaxCreatures(player.mainEquipPreset);

    private bool isFull => !player.cache.vars.unitRefillAllowOverbuy && owned >= most;

    public void Configure(UnitRefillSlot slot)
    {
        _slot = slot;
        // Below this level there are no buttons, so the slots are lower.
        if (player.level < UnitRefill.MinLevel)
            GetComponent<LayoutCell>()!.area = new Rect(-74, -26, 148, 120);
        button.Tap = _ => OnTap();
        StackRoom.Explain(currentCountLabel, () => isOpen ? creature : null);
        button.Explain(() => isOpen && _slot.amount > 0 && !isFull
            ? new Hint(Localization.GetMessage("Shop2UnitRefillSlot.Price"), ExplainPrice())
            : null);
        this.Listen(player.onUnitsCountChanged, (_, _) => Refresh());
        this.Listen(player.unitRefill.onRefresh, _ => Refresh());
        Refresh();
    }

    public void Refresh()
    {
        buttonNode.opacity = isOpen ? 1 : 0;
        stockLabel.text = isOpen && _slot.amount > 0
            ? Localization.GetMessageFormat("ComplexBundleOfferPopupSlot.Left", _slot.amount)
            : "";
        if (!isOpen)
        {
            image.Lock();
            image.Tap = null;
            hasUnitIcon.opacity = 0;
            currentCountLabel.text = "";
            button.IsEnabled = false;
            lockedLabel.text = player.level < UnitRefill.MinLevel
                ? Localization.GetMessageFormat("Shop2ChestNormal.AvailableFrom", UnitRefill.MinLevel)
                : _slot.GetLockedText();
            return;
        }
        image.Show(creature);
        image.Tap = () => CommonUI.current.MakeUnitInfoPopup(creature);
        image.button.Explain(() => creature.hint.With(ResolveHasUnitOpacity(creature) > 0 ? Localization.GetMessage("Shop2UnitRefillSlot.InSquad") : null));
        hasUnitIcon.opacity = ResolveHasUnitOpacity(creature);
        currentCountLabel.text = StackRoom.Count(creature);
        lockedLabel.text = "";
        _cost = GetCost();
        if (_slot.amount == 0)
            ShowButton("Shop2UnitRefillSlot.ContentUnlockedSoldOut2", ButtonLook.Go);
        else if (isFull)
            ShowButton("StoreUnitSlot.ContentUnlockedMaximum4", ButtonLook.Info);
        else
            ShowButton("", ButtonLook.Go);
    }

    /// <param name="key">Text that replaces the price; empty to show the price.</param>
    private void ShowButton(string key, ButtonLook look)
    {
        button.text = key == "" ? "" : Localization.GetMessage(key);
        button.Set(key == "" ? _cost : default);
        button.look = look;
        button.IsEnabled = _slot.amount > 0;
    }

    private static int ResolveHasUnitOpacity(CreatureMetadata creature)
    {
        for (var preset = 0; preset < Player.PresetCount; preset++)
            for (var place = 0; place < Player.SquadSize; place++)
                if (player.GetPickedUnit(place, out _, preset)?.name == creature.className)
                    return 1;
        return 0;
    }

    /// <summary>Every n-th creature costs diamonds instead of gold, including the first one.</summary>
    private GameCost GetCost()
    {
        var (gold, every) = (_slot.GetCurrentCost(), player.cache.vars.everyNthCreature);
        return every >= 1 && owned % every == 0
            ? new(GameCurrency.Diamonds, GetDiamonds(creature, gold))
            : new(GameCurrency.Gold, gold);
    }

    /// <summary>
    /// Converts a gold price to diamonds, up to a limit. Without an exchange rate the limit is the price. Either is multiplied by the
    /// creature's cost factor, so the result can exceed the limit.
    /// </summary>
    public static int GetDiamonds(CreatureMetadata creature, int gold)
    {
        var vars = player.cache.vars;
        var rate = player.level * player.cache.buyingGoldDirectlyStep + player.cache.buyingGoldDirectlyBase;
        var limit = creature.rareness switch
        {
            CreatureRareness.Common => vars.creatureCommonMaxCost,
            CreatureRareness.Rare => vars.creatureRareMaxCost,
            CreatureRareness.Elite => vars.creatureEliteMaxCost,
            _ => vars.creatureLegendMaxCost,
        };
        var worth = rate < 1 ? limit : Math.Min(limit, (int)MathF.Ceiling((float)gold / rate));
        return Math.Max(1, worth * (int)MathF.Round(creature.GetUnitCostFactor()));
    }

    private void OnTap()
    {
        if (!isOpen || _slot.amount <= 0)
            return;
        var wanted = creature;
        if (isFull)
            NotEnoughLeadershipPopup.Spawn(wanted.profession);
        else if (_cost.currency == GameCurrency.Diamonds)
            AskForDiamonds(wanted, _cost.value);
        else if (player.gold < _cost.value)
            CurrencyShopPopup.ShowNotEnoughGold(_cost.value - player.gold, wanted.className, () => Buy(wanted));
        else
            Buy(wanted);
    }

    /// <summary>The slot may hold another creature by the time the missing gold is bought.</summary>
    private void Buy(CreatureMetadata wanted)
    {
        if (_slot.creature == wanted && _slot.Consume())
            player.Save(false);
    }

    private string ExplainPrice() => _cost.currency == GameCurrency.Diamonds
        ? Localization.GetMessageFormat("Shop2UnitRefillSlot.WhyDiamonds", player.cache.vars.everyNthCreature)
        : Localization.GetMessage("Shop2UnitRefillSlot.PriceText");

    /// <summary>
    /// Also explains why the price was in gold a click ago. The slot may hold another creature by the time the player answers.
    /// </summary>
    private void AskForDiamonds(CreatureMetadata wanted, int price) => PromptPopup.Ask(
        Localization.GetMessageFormat("Shop2UnitRefillSlot.WhyDiamonds", player.cache.vars.everyNthCreature) + "\n"
        + Localization.GetMessageFormat("StoreUnitSlot.BuyFrom", wanted.title, price), () =>
        {
            if (_slot.creature == wanted && _slot.ConsumeDiamonds(price))
                player.Save(false);
        });
}
