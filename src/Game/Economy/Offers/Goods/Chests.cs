/*
 * Defines the chests, scrolls and books that an offer can sell, each created by its GoodType name
 * through ComplexBundleType.GetType. LoadData has to accept the data first, because it picks the
 * variant on which title, icon, usual price and order depend. For the kinds that the server draws,
 * Apply passes the price and the result flag to an exchange routine of the current player. The
 * resource chest draws its rewards in Give instead and keeps them for the log. WriteData stores
 * the keys that LoadData reads, so the two must change together.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>A chest whose contents the server draws. Its exchange operation takes the price.</summary>
public abstract class ServerChestGood : ComplexBundleType
{
    /// <summary>
    /// The price travels with the order, so an offer that also took it would charge the player
    /// twice.
    /// </summary>
    public override bool spendCost => false;

    /// <summary>
    /// Returns the routine that carries out the exchange. That routine has to set the result,
    /// because Apply only passes the flag on and doesn't touch it.
    /// </summary>
    protected abstract IEnumerator Order(Player player, GameCost price, ValueRef<bool> result, int offerId);

    public sealed override IEnumerator Apply(GameCost? price, ValueRef<bool> result, int offerId)
    {
        // The order runs on the player's host, so it goes on when the screen that called Apply
        // closes, while Apply itself waits for its end. A missing price is sent as 0 gold.
        yield return Run(Order(Player.current, price ?? new(GameCurrency.Gold, 0), result, offerId));
    }
}

/// <summary>A chest of the market, or a better one that only offers sell.</summary>
[GoodType("chest")]
public sealed class ComplexBundleChest : ServerChestGood
{
    /// <summary>
    /// LoadData refuses an id outside this list. A new chest needs an entry here and its own arm in
    /// the switches below, or it is shown and ordered as the default.
    /// </summary>
    public static readonly string[] chestTypes =
        [ChestPremium.Id, ChestPremium.Id_legend, ChestPremium.Id_special, ChestPremiumSmall.Id, ChestNormal.Id];

    private string _chestId = "";

    /// <summary>The numbers of rare and elite creatures that a special chest holds in addition.</summary>
    private int _extraRareAmount, _extraEliteAmount;

    public override string id => _chestId;

    public override string title => _chestId switch
    {
        ChestPremium.Id_legend => Localization.GetMessage("ComplexBundleChest.LegendDesc"),
        ChestPremium.Id_special => Localization.GetMessage("ComplexBundleChest.SpecialDesc"),
        ChestPremium.Id => Localization.GetMessage("ComplexBundleChest.LegendaryDesc"),
        ChestPremiumSmall.Id => Localization.GetMessage("ComplexBundleChest.EliteDesc"),
        nameof(ChestType.WarriorChest) => Localization.GetMessage("AccumulativeChestOfferPopup.Title"),
        _ => Localization.GetMessage("ComplexBundleChest.NormalDesc"),
    };

    private string DescribeSpecial()
    {
        var guest = Localization.GetMessage("ComplexBundleChest.SpecialHint");
        // One extra creature of either kind is enough for the suffix: 2 rare and 0 elite add it,
        // while 0 and 0 leave just the hint and the full stop.
        var company = _extraRareAmount + _extraEliteAmount > 0 ? $", {Localization.GetMessage("BundleOfferPopupSlot.SpecialExtraSuffix")}" : "";
        return $"{guest}{company}.";
    }

    /// <summary>The sprite of a chest in the bundle "Shop".</summary>
    public static string GetIconSprite(string chestId) => chestId switch
    {
        ChestPremium.Id => "chest4",
        ChestPremium.Id_legend => "chest_legendary",
        ChestPremium.Id_special => "chest_special",
        ChestPremiumSmall.Id => "chest3",
        ChestNormal.Id => "chest2",
        nameof(ChestType.WarriorChest) => "chest_warrior",
        _ => "chest",
    };

    /// <summary>
    /// The fields are overwritten even when the id is refused, so a good that returned false
    /// shouldn't be used.
    /// </summary>
    public override bool LoadData(int offerId, int parentOfferId, JObject? itemData)
    {
        _chestId = itemData.String("id") ?? "";
        _extraRareAmount = itemData.Int("rareCreatureAmount");
        _extraEliteAmount = itemData.Int("eliteCreatureAmount");
        return chestTypes.Contains(_chestId);
    }

    public override void WriteData(JObject itemData)
    {
        itemData["id"] = _chestId;
        itemData["rareCreatureAmount"] = _extraRareAmount;
        itemData["eliteCreatureAmount"] = _extraEliteAmount;
    }

    public override void SetIcon(QvSprite sprite, ClipController clip) =>
        sprite.ChangeBundle(QvSpriteBundle.Load("Shop"), GetIconSprite(_chestId));

    /// <summary>
    /// The chest decides the currency and the argument is ignored, so a caller has to look at the
    /// currency of the result. Legend and special chests have no usual price and give null.
    /// </summary>
    public override GameCost? GetPreferredCost(GameCurrency currency) => _chestId switch
    {
        ChestPremium.Id => new(GameCurrency.Diamonds, Player.current.chestPremium.cost),
        ChestPremiumSmall.Id => new(GameCurrency.Diamonds, Player.current.chestPremiumSmall.cost),
        ChestNormal.Id => Player.current.chestNormal.cost,
        _ => null,
    };

    protected override string description => _chestId switch
    {
        ChestPremium.Id_special => DescribeSpecial(),
        ChestPremium.Id_legend => Localization.GetMessage("ComplexBundleChest.LegendHint"),
        ChestPremium.Id => Localization.GetMessage("ComplexBundleChest.LegendaryHint"),
        ChestPremiumSmall.Id => Localization.GetMessage("ComplexBundleChest.EliteHint"),
        ChestNormal.Id => Localization.GetMessage("ComplexBundleChest.NormalHint"),
        _ => "",
    };

    /// <summary>
    /// LoadData lets five ids through and four have an arm of their own, so the default stands for
    /// ChestNormal.
    /// </summary>
    protected override IEnumerator Order(Player player, GameCost price, ValueRef<bool> result, int offerId) => _chestId switch
    {
        ChestPremium.Id => player.chestPremium.ConsumeExtraCost(price, result, offerId),
        ChestPremium.Id_legend => player.chestPremium.ConsumeWithLegendExtraCost(price, result, offerId),
        ChestPremium.Id_special => player.chestPremium.ConsumeSpecialExtraCost(price, result, offerId),
        ChestPremiumSmall.Id => player.chestPremiumSmall.ConsumeExtraCost(price, result, offerId),
        _ => player.chestNormal.ConsumeExtraCost(price, result, offerId),
    };
}

/// <summary>A chest with a number of random rewards.</summary>
[GoodType("chestRandom")]
public sealed class ComplexBundleChestRandom : ServerChestGood
{
    /// <summary>
    /// The key is the id in the offer's data; the value is the number of rewards, which picks the
    /// title and is ordered from the server.
    /// </summary>
    private KeyValuePair<string, int> _type;

    public override string id => _type.Key;
    public override string title => ChestRandom.GetTitle(_type.Value);

    public override bool LoadData(int offerId, int parentOfferId, JObject? itemData)
    {
        // When nothing matches, FirstOrDefault returns a pair with a null key and the number 0, so
        // the null key is what tells that the id is unknown.
        _type = ChestRandom.ChestTypes.FirstOrDefault(size => size.Key == itemData.String("id"));
        return _type.Key is not null;
    }

    public override void WriteData(JObject itemData) => itemData["id"] = id;

    public override void SetIcon(QvSprite sprite, ClipController clip) =>
        sprite.ChangeBundle(ChestRandom.GetSpriteBundle(), ChestRandom.GetIconSprite(id));

    protected override string description => Localization.GetMessageFormat("ComplexBundleChestRandom.RandomReward", _type.Value);

    /// <summary>
    /// Replaces the plain alert of the base class with a popup that also shows the chest's picture.
    /// </summary>
    protected override void ShowHint() =>
        CommonUI.current.MakeInfoPopup(title, description, ChestRandom.GetSpriteBundle(), ChestRandom.GetIconSprite(id));

    protected override IEnumerator Order(Player player, GameCost price, ValueRef<bool> result, int offerId) =>
        player.chestRandom.GetChest(_type.Value, price, result, offerId);
}

/// <summary>A scroll or a book with spells.</summary>
[GoodType("scroll")]
public sealed class ComplexBundleScroll : ServerChestGood
{
    public const string Free = "scroll_free", Normal = "scroll_normal", Premium = "scroll_premium";

    private string _scrollId = "";

    public override string id => _scrollId;

    public override string title => Utilities.Capitalize(_scrollId switch
    {
        Premium => Player.current.scrollPremium.GetAdjective(),
        Free => Player.current.scrollFree.GetAdjective(),
        _ => Player.current.scrollNormal.GetAdjective(),
    });

    public override int dynamicValue => Player.current.allCountSlice;

    /// <summary>The sprite of a scroll in the bundle "Spells".</summary>
    public static string GetIconSprite(string scrollId) => scrollId switch
    {
        Premium => "book_triple",
        Normal => "book",
        _ => "scroll",
    };

    /// <summary>
    /// Checks only that there is an id, not that it is one of the three constants, so the switches
    /// of this class need their default arms.
    /// </summary>
    public override bool LoadData(int offerId, int parentOfferId, JObject? itemData)
    {
        _scrollId = itemData.String("id") ?? "";
        return _scrollId != "";
    }

    public override void WriteData(JObject itemData) => itemData["id"] = _scrollId;

    public override void SetIcon(QvSprite sprite, ClipController clip) =>
        sprite.ChangeBundle(QvSpriteBundle.Load("Spells"), GetIconSprite(_scrollId));

    /// <summary>
    /// The number of spells comes from the parcel table; an id that the table lacks counts as 1.
    /// </summary>
    protected override string description =>
        Localization.GetMessageFormat("ComplexBundleScroll.SpellRandomSet", Parcel.ScrollTypes.GetValueOrDefault(_scrollId, 1));

    /// <summary>
    /// Like the chests, a scroll has its own fixed currency whatever is asked for. The free one has
    /// no usual price.
    /// </summary>
    public override GameCost? GetPreferredCost(GameCurrency currency) => _scrollId switch
    {
        Normal => new(GameCurrency.Gold, Player.current.scrollNormal.cost),
        Premium => new(GameCurrency.Diamonds, Player.current.scrollPremium.cost),
        _ => null,
    };

    protected override IEnumerator Order(Player player, GameCost price, ValueRef<bool> result, int offerId) => _scrollId switch
    {
        Premium => player.scrollPremium.ConsumeForOffer(price, result, offerId),
        Normal => player.scrollNormal.ConsumeForOffer(price, result, offerId),
        _ => player.scrollFree.ConsumeForOffer(price, result, offerId),
    };
}

/// <summary>A chest of crafting materials, which the client draws by itself.</summary>
[GoodType("chestResources")]
public sealed class ComplexBundleChestResources : LocalGood
{
    /// <summary>
    /// Starts with the first chest of the table, so that id, title and icon work even before
    /// LoadData.
    /// </summary>
    private Tables.ChestResourcesType _chest = Tables.ChestResourcesTypes[0];
    /// <summary>
    /// Null until Give has run, which is how Log knows whether there are rewards to list.
    /// </summary>
    private List<ChestResult>? _chestResult;

    public override string id => _chest.id;
    public override string title => _chest.GetTitle();

    public override bool LoadData(int offerId, int parentOfferId, JObject? itemData)
    {
        var found = Array.Find(Tables.ChestResourcesTypes, size => size.id == itemData.String("id"));
        // An unknown id leaves the chest as it was, and the method returns false.
        _chest = found ?? _chest;
        return found is not null;
    }

    public override void WriteData(JObject itemData) => itemData["id"] = id;

    public override void SetIcon(QvSprite sprite, ClipController clip) =>
        sprite.ChangeBundle(_chest.GetSpriteBundle(), _chest.GetIconSprite());

    protected override string description => Localization.GetMessageFormat("BundleOfferPopupSlot.RandomResources", _chest.countSlots);

    protected override void ShowHint() =>
        CommonUI.current.MakeInfoPopup(title, description, _chest.GetSpriteBundle(), _chest.GetIconSprite());

    /// <summary>
    /// Keeps the drawn rewards before showing them, since Log reads them later. An empty draw opens
    /// no popup and returns false, which LocalGood.Apply reports as nothing given.
    /// </summary>
    protected override bool Give(Player player)
    {
        _chestResult = Tables.GenerateChestResources(player, _chest, true);
        if (_chestResult.Count > 0)
            CommonUI.current.MakeResourceChestPopup(_chestResult, _chest);
        return _chestResult.Count > 0;
    }

    public override JObject Log
    {
        get
        {
            // The base property creates a new object on each read, so the rewards are added to
            // this copy alone. Read the log after Give, or it holds only the id and the amount.
            var log = base.Log;
            if (_chestResult is not null)
                Chest.FillLog(log, _chestResult);
            return log;
        }
    }
}
