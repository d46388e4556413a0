/*
 * Turns offer data into pieces of equipment, amulets, crafting materials and a discounted visit to
 * the heaven forge. For each good, LoadData looks up what the JSON names and returns false if the
 * player can't be offered it. The other members use the stored result without checking it, so they
 * may only be called after LoadData has returned true. WriteData writes back the keys that
 * LoadData reads. The first three kinds hand over their content in Give, while the forge replaces
 * Apply, because it only opens a popup.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>A piece of equipment.</summary>
public abstract class ItemGood : LocalGood
{
    /// <summary>
    /// The title, icon, hint and Give read this without a null check, so a subclass has to set it
    /// in LoadData and reject the offer when there is no item.
    /// </summary>
    protected abstract Item item { get; }

    public override string id => item.className;
    public override string title => item.GetTitle(null, 0);

    public override void SetIcon(QvSprite sprite, ClipController clip) => sprite.ChangeBundle(item.iconBundle, item.GetIconSprite(null, 0));

    public override Hint hint => item.GetHint(null, 0);

    protected override void ShowHint() => CommonUI.current.MakeItemInfoPopup(null, item, 0, true);

    /// <summary>
    /// A null from AddItem is passed on as a failed handover.
    /// </summary>
    protected override bool Give(Player player) => player.AddItem(item, 1, ItemSource.BuyLocal) is not null;
}

[GoodType("item")]
public sealed class ComplexBundleItem : ItemGood
{
    private Item _item;
    /// <summary>
    /// Copied from the recipe in LoadData, so the recipe needn't be looked up again for the price.
    /// </summary>
    private GameCost _cost;

    protected override Item item => _item;

    /// <summary>Accepts items that have a recipe and that a hero of the highest level can wear.</summary>
    public override bool LoadData(int offerId, int parentOfferId, JObject? itemData)
    {
        _item = Item.Find(itemData.String("id"))!;
        // The null check comes first because the level check reads the item. A recipe is required
        // because its cost becomes the price of the good.
        if (_item == null || _item.minLevel > Player.current.GetMaxLevel() || CraftingRecipeItemBase.FindRecipe(_item) is not { } recipe)
            return false;
        _cost = recipe.cost;
        return true;
    }

    public override void WriteData(JObject itemData) => itemData["id"] = id;

    /// <summary>
    /// The requested currency is ignored: the price is in whatever currency the recipe uses.
    /// </summary>
    public override GameCost? GetPreferredCost(GameCurrency currency) => _cost;
}

/// <summary>An amulet of a certain grade.</summary>
[GoodType("itemAmulet")]
public sealed class ComplexBundleItemAmulet : LocalGood
{
    private ItemAmulet _amulet;
    /// <summary>
    /// The grade, already limited to the range from 0 to the topAmulet setting.
    /// </summary>
    private int _level;

    public override string id => _amulet.className;
    public override string title => _amulet.GetTitle(null, _level);

    public override bool LoadData(int offerId, int parentOfferId, JObject? itemData)
    {
        // The cast turns an item of any other class into null, so an id that names, say, a weapon
        // is rejected below just like an unknown one.
        _amulet = (Item.Find(itemData.String("id")) as ItemAmulet)!;
        // With topAmulet at 5, level 9 becomes 5 and level -2 becomes 0. The inner Max keeps the
        // upper limit from going below 0, since Math.Clamp throws when the minimum exceeds the
        // maximum.
        _level = Math.Clamp(itemData.Int("level"), 0, Math.Max(0, Player.current.cache.vars.topAmulet));
        return _amulet != null;
    }

    public override void WriteData(JObject itemData)
    {
        itemData["id"] = id;
        // Writes the limited level, which can differ from the one that was loaded.
        itemData["level"] = _level;
    }

    public override void SetIcon(QvSprite sprite, ClipController clip) =>
        sprite.ChangeBundle(_amulet.iconBundle, _amulet.GetIconSprite(null, _level));

    public override Hint hint => _amulet.GetHint(null, _level);

    protected override void ShowHint() => CommonUI.current.MakeItemAccessoryInfoPopup(null, _amulet, _level, false, 0);

    /// <summary>
    /// The grade isn't passed to AddItem. It is expressed as a number of pieces instead, which
    /// GetAmountWoodAmulet works out from the level.
    /// </summary>
    protected override bool Give(Player player) =>
        player.AddItem(_amulet, ItemAmulet.GetAmountWoodAmulet(_level), ItemSource.BuyLocal) is not null;

    public override JObject Log => new() { ["id"] = id, ["level"] = _level, ["amount"] = 1 };
}

/// <summary>One piece of a crafting material.</summary>
[GoodType("resource")]
public sealed class ComplexBundleItemResource : LocalGood
{
    /// <summary>
    /// A position in Tables.ItemResources. It is negative when the id is unknown, and LoadData then
    /// returns false, so the property below never gets to index with it for an accepted good.
    /// </summary>
    private int _resourceIndex;

    private Tables.ItemResourceInfo resource => Tables.ItemResources[_resourceIndex];

    public override string id => resource.Id;
    public override string title => resource.GetTitle();
    public override bool hasHint => false;

    public override bool LoadData(int offerId, int parentOfferId, JObject? itemData)
    {
        _resourceIndex = Tables.FindItemResourceIndex(itemData.String("id"));
        return _resourceIndex >= 0;
    }

    public override void WriteData(JObject itemData) => itemData["id"] = id;

    public override void SetIcon(QvSprite sprite, ClipController clip) =>
        sprite.ChangeBundle(QvSpriteBundle.Load("ItemResources"), resource.Icon);

    /// <summary>
    /// Priced in diamonds whichever currency is asked for.
    /// </summary>
    public override GameCost? GetPreferredCost(GameCurrency currency) => new(GameCurrency.Diamonds, resource.DiamondCost);

    protected override bool Give(Player player)
    {
        player.AddItemResource(id, 1);
        return true;
    }
}

/// <summary>An attempt at the heaven forge at a lower price.</summary>
[GoodType("heavenForge")]
public sealed class ComplexBundleHeavenForge : ComplexBundleType
{
    private CraftingRecipeType _forgeType;
    private int _discount;

    /// <summary>
    /// The name of the enum value, which also completes the localization key in the title: Weapon
    /// gives "CraftPopup.Weapon".
    /// </summary>
    public override string id => _forgeType.ToString();
    public override string title =>
        $"{Localization.GetMessage("HeavenForgePopup.Title")}: {Localization.GetMessage("CraftPopup." + id).ToLowerInvariant()}";
    public override bool hasHint => false;
    public override bool spendCost => false;
    public override bool openOnly => true;
    public override int GetDiscount => _discount;

    public override bool LoadData(int offerId, int parentOfferId, JObject? itemData)
    {
        // A cast from int to an enum accepts any number, so the range check below is what keeps
        // out values that aren't a kind of equipment from Weapon to Boots.
        _forgeType = (CraftingRecipeType)itemData.Int("id");
        _discount = itemData.Int("discount");
        return Player.current.level >= Player.current.cache.vars.heavenForgeMinLevel
            && _forgeType is >= CraftingRecipeType.Weapon and <= CraftingRecipeType.Boots;
    }

    public override void WriteData(JObject itemData)
    {
        // Saves the number and not the id property, which is the name, because LoadData reads an
        // integer.
        itemData["id"] = (int)_forgeType;
        itemData["discount"] = _discount;
    }

    public override void SetIcon(QvSprite sprite, ClipController clip) => sprite.ChangeBundle(QvSpriteBundle.Load("Hero"), "anvil_icon");

    /// <summary>Each kind of equipment makes one profession stronger.</summary>
    public override void SetUnderExtra(QvSprite sprite) => sprite.ChangeBundle(CommonUI.current.commonUIBundle, "icon_leadership_" + _forgeType switch
    {
        CraftingRecipeType.Weapon => "warriors",
        CraftingRecipeType.Armor => "defenders",
        CraftingRecipeType.Belt => "archers",
        _ => "mages",
    });

    /// <summary>Only opens the forge. Whether the player buys something there doesn't count as a purchase of the offer.</summary>
    public override IEnumerator Apply(GameCost? price, ValueRef<bool> result, int offerId)
    {
        // The discount and the offer's id go along to the popup, as nothing is settled here. Since
        // this is an iterator, the popup opens when the routine is first advanced, not when Apply
        // is called.
        CommonUI.current.MakeHeavenForgePopup((int)_forgeType, _discount, offerId);
        result.Value = false;
        yield break;
    }

    public override JObject Log => new() { ["id"] = id, ["discount"] = _discount };
}
