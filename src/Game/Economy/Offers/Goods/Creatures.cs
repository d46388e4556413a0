namespace Hexbanner;

/// <summary>One creature of a kind that the player has already.</summary>
public abstract class CreatureGood : LocalGood
{
    public static readonly Color shadow = new Color32(70, 62, 84);

    protected CreatureMetadata _metadata;

    public override string id => _metadata.className;
    public override string title => _metadata.title;

    protected PlayerUnitData? owned => Player.current.GetAvaliableUnit(_metadata.className);

    private bool isFull => owned is { } unit && unit.amount >= _metadata.GetMaxCreatures(Player.current.mainEquipPreset);

    public override bool isAvailableBuy => owned is not null && !isFull;

    /// <summary>What the button says that <see cref="ComplexBundleType.OnUnavailableBuy"/> handles.</summary>
    protected abstract string wayToGetOne { get; }

    public override string unavailableText => Localization.GetMessage(isFull ? "ComplexBundleCreature.Full"
        : enabledUnavailableButton ? wayToGetOne : "ComplexBundleCreature.Missing");

    public override int? frameRarity => Kit.RarityOf((int)_metadata.rareness);

    /// <summary>Shows a creature that the player lacks as a dark silhouette.</summary>
    public override void SetIcon(QvSprite sprite, ClipController clip)
    {
        sprite.ChangeBundle(_metadata.iconSpriteBundle, _metadata.iconSprite);
        sprite.color = owned is null ? shadow : Color.white;
    }

    public override GameCost? GetPreferredCost(GameCurrency currency) => currency switch
    {
        GameCurrency.Diamonds => new(currency, _metadata.GetCostDiamond(owned?.amount ?? 0)),
        GameCurrency.Gold => new(currency, _metadata.GetCurrentCost(1, 1)),
        _ => null,
    };

    protected override string description => _metadata.description;

    protected override void ShowHint() => CommonUI.current.MakeUnitInfoPopup(_metadata);

    protected override bool Give(Player player)
    {
        player.AddFaction(_metadata.faction, false);
        player.AddUnits(_metadata, 1, Player.CreatureSource.Offer);
        return true;
    }
}

[GoodType("creature")]
public sealed class ComplexBundleCreature : CreatureGood
{
    /// <summary>Whether the good is also shown to players who lack the creature.</summary>
    private bool _forceShow;

    private int tier => Player.current.SpecialCreatureTier(id);

    protected override string wayToGetOne => "CreatureLotteryPopup.Draw";

    public override bool mustHideVisualSlot => !_forceShow && owned is null;
    public override bool enabledUnavailableButton => owned is null && Player.current.SpecialCreature(id) && tier > 0;

    public override bool LoadData(int offerId, int parentOfferId, JObject? itemData)
    {
        _metadata = CreatureMetadata.Find(itemData.String("id"))!;
        _forceShow = itemData.Bool("forceShow");
        return _metadata != null;
    }

    public override void WriteData(JObject itemData)
    {
        itemData["id"] = id;
        if (_forceShow)
            itemData["forceShow"] = true;
    }

    /// <summary>Opens the lottery for a special creature.</summary>
    public override void OnUnavailableBuy(Popup? popup)
    {
        if (popup != null)
            popup.Close();
        if (tier > 0)
            CreatureLotteryPopup.Open(_metadata, tier, () => { });
    }
}

/// <summary>A creature that is picked for the player, preferably one of his squads' whose stack isn't full.</summary>
[GoodType("creaturePlayer")]
public sealed class ComplexBundleCreaturePlayer : CreatureGood
{
    private const string Kind = "creaturePlayer";

    private JObject _rules;

    protected override string wayToGetOne => "LevelUp.RecruitNewUnit";

    public override bool enabledUnavailableButton => owned is null;

    /// <summary>Finds the creature of an offer. It is picked once, so it stays the same when the player's army changes.</summary>
    /// <param name="rules">What <see cref="Tables.GetPlayerCreatureBundleSlot"/> reads.</param>
    public static CreatureMetadata? Pick(int offerId, JObject? rules, out int amount)
    {
        var offers = Player.current.offers;
        if (offers.FindChoice(offerId, Kind) is { } choice && CreatureMetadata.Find(choice.name) is { } known)
        {
            amount = choice.amount;
            return known;
        }
        var picked = Tables.GetPlayerCreatureBundleSlot(out amount, rules);
        if (picked != null)
            offers.StoreChoice(new(offerId, -1, Kind, picked.className, amount));
        return picked;
    }

    public override bool LoadData(int offerId, int parentOfferId, JObject? itemData)
    {
        if (itemData is null)
            return false;
        _rules = itemData;
        _metadata = Pick(offerId, itemData, out _)!;
        return _metadata != null;
    }

    public override void WriteData(JObject itemData) => itemData.AppendExtra(_rules);

    /// <summary>Opens the market, which sells creatures to every player.</summary>
    public override void OnUnavailableBuy(Popup? popup)
    {
        if (popup != null)
            popup.Close();
        CommonUI.current.MakeShop2Popup();
    }
}
