/*
 * Chest rewards made of equipment or of amulet pieces. Each class picks its item once, in its
 * constructor, from the recipes or items that exist and, for suitable items, from the player's
 * level and equipment at that moment. FindRecipes gives the equipment classes a list that starts
 * with the highest level, so "first match" there means "best match". The base class then derives
 * hint, log, icon and label from the picked item, and Apply hands it to the player. If nothing
 * fits, the item stays null and isEmpty reports it.
 */
namespace Hexbanner;

/// <summary>A piece of equipment.</summary>
public abstract class ChestResultEquipment(CraftingRecipeType type) : ChestResult
{
    private const int TitleWrap = 13;

    public readonly CraftingRecipeType type = type;

    public Item? item { get; protected init; }

    public override bool isEmpty => item == null;
    public override Hint? hint => item?.GetHint(null);

    public override void Apply() => Player.current.AddItem(item, ItemSource.Chest);

    public override JObject GetLog() => new()
    {
        ["type"] = type.ToString(),
        ["item"] = new JObject { ["id"] = GetItemClassName(), ["amount"] = 1 },
    };

    public override string GetItemClassName() => item == null ? "" : item.className;

    public override void ConfigureSprite(QvSprite sprite, ClipController? clip)
    {
        if (item != null)
            sprite.ChangeBundle(item.iconBundle, item.GetIconSprite(null, -1));
    }

    public override string GetComment() => "+1";

    public override void ConfigureBottomText(QvTextMesh text)
    {
        text.text = item == null ? "" : QvText.WrapEvenly(item.GetTitle(null, -1), TitleWrap);
        text.transform.localScale = new Vector3(0.8f, 0.8f, 1);
    }

    /// <summary>The recipes for items of a kind, sorted by level, highest first.</summary>
    protected static List<CraftingRecipeItemBase> FindRecipes(
        CraftingRecipeType type, Predicate<CraftingRecipeItemBase> filter) =>
    [
        .. CraftingRecipe.FindFilterSort(type).OfType<CraftingRecipeItemBase>()
            .Where(recipe => recipe.item != null && recipe.type == type && filter(recipe))
            .OrderByDescending(recipe => recipe.minLevel),
    ];
}

/// <summary>The item with this class name, or else the best of its kind.</summary>
public sealed class ChestResultItem : ChestResultEquipment
{
    /// <summary>
    /// False when the best item stands in for the wanted one, and also when there was no item at
    /// all.
    /// </summary>
    public readonly bool found;

    public ChestResultItem(CraftingRecipeType type, string? name) : base(type)
    {
        var recipes = FindRecipes(type, _ => true);
        // FindRecipes has dropped recipes without an item, so the item can't be null here.
        var named = recipes.Find(recipe => recipe.item!.className == name);
        found = named != null;
        // The list is sorted by level in descending order, so the fallback is the item with the
        // highest required level, even if the player hasn't reached it.
        item = (named ?? recipes.FirstOrDefault())?.item;
    }
}

/// <summary>An item for a hero some levels below the player's.</summary>
public sealed class ChestResultSuitableItem : ChestResultEquipment
{
    /// <summary>
    /// A null list of banned items bans nothing, because the comparison with true then holds for no
    /// item.
    /// </summary>
    public ChestResultSuitableItem(CraftingRecipeType type, int level, List<string>? bannedItems) : base(type)
    {
        var player = Player.current;
        var recipes = FindRecipes(type, recipe => !recipe.isGreat && recipe.cost.currency != GameCurrency.Diamonds
            && recipe.minLevel <= player.level && bannedItems?.Contains(recipe.item!.className) != true
            && !player.IsTopEquip(recipe.name));
        // With a player of level 30 and a level of 5, this takes the best recipe for level 25 or
        // lower. If there is none, the first one left is the highest from 26 to 30.
        item = (recipes.Find(recipe => recipe.minLevel <= player.level - level) ?? recipes.FirstOrDefault())?.item;
    }
}

/// <summary>Pieces of an amulet, whose grade grows with their number.</summary>
public sealed class ChestResultAmulet : ChestResult
{
    public readonly ItemAmulet? amulet;
    public readonly int amountWood;

    public ChestResultAmulet(string? type, int amountWood)
    {
        var amulets = Item.FindFilterSort(item => item is ItemAmulet);
        // An unknown or null type falls back to the first amulet in the order of FindFilterSort.
        // The cast can't fail, since the filter only lets amulets through.
        amulet = (ItemAmulet?)(amulets.Find(item => item.className == type) ?? amulets.FirstOrDefault());
        // Without an amulet there are no pieces either, so the log can't report an amount for
        // nothing.
        this.amountWood = amulet == null ? 0 : amountWood;
    }

    public override bool isEmpty => amulet == null;
    /// <summary>
    /// The hint and the icon derive the level from the same amountWood, so they show the same
    /// grade.
    /// </summary>
    public override Hint? hint => amulet?.GetHint(null, amulet.GetLevelPlayerItem(null, amountWood));
    /// <summary>
    /// Offered from level 20 on.
    /// </summary>
    public override bool isAvailable => Player.current.level > 19;

    public override void Apply() => Player.current.AddItem(amulet, amountWood, ItemSource.Chest);

    public override JObject GetLog() => new()
    {
        ["type"] = "Amulet",
        ["item"] = new JObject { ["id"] = amulet?.className, ["amountWood"] = amountWood },
    };

    public override void ConfigureSprite(QvSprite sprite, ClipController? clip)
    {
        if (amulet != null)
            sprite.ChangeBundle(amulet.iconBundle, amulet.GetIconSprite(null, amulet.GetLevelPlayerItem(null, amountWood)));
    }

    public override string GetComment() => "+1";

    public override void ConfigureBottomText(QvTextMesh text) => text.text = Localization.GetMessage("ChestResult.Charm");
}
