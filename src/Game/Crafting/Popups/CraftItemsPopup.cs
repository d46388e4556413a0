/*
 * Shows the recipes of the chosen type and rebuilds the list when another tab is picked. Show
 * starts the coroutine Build, which gets and sorts the recipes, drops locked ones, lets
 * LimitToLevel cut the list and passes the rest to Fill. Amulets take a detour through the server,
 * whose answer decides which are offered and at what price. The fields type, _items and _building
 * are shared between these steps, so Show stops the previous build before it starts the next.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The smithy: lists the recipes of one type, with their costs and products.</summary>
public sealed partial class CraftItemsPopup : Popup
{
    /// <summary>Minimum number of equipment recipes: so many are shown even if the player's level is too low.</summary>
    private const int MinEquipmentRows = 3;

    private static readonly CraftingRecipeType[] equipment =
        [CraftingRecipeType.Weapon, CraftingRecipeType.Armor, CraftingRecipeType.Belt, CraftingRecipeType.Boots];

    public QvButtonBase okButton;
    public TabRow tabs;

    /// <summary>Explains the grades of amulets.</summary>
    public QvSpriteButton helpButton;

    public QvOpacityController helpNode;
    public DataList list;
    public FigureView smith;

    /// <summary>Sprite of a typical product of the selected type.</summary>
    public QvSprite showpiece;

    /// <summary>The selected tab. May be set until the popup configures itself.</summary>
    public CraftingRecipeType type = CraftingRecipeType.Weapon;

    /// <summary>
    /// Holds the recipe rows but not the row of materials; a row's itemId is its index here.
    /// </summary>
    private readonly List<CraftItemsPopupItem> _items = [];
    private Routine? _building;

    private static Player player => Player.current;

    /// <summary>
    /// Gives -1 for a type that has no tab.
    /// </summary>
    internal static int PlaceOf(CraftingRecipeType type) => Array.IndexOf(kinds, type);

    protected override void OnPreConfigure()
    {
        base.OnPreConfigure();
        player.onCraftPopupOpen.Fire(player);
    }

    protected override void OnConfigure()
    {
        smith.Show(CreatureMetadata.Find("Smith")!);
        okButton.Tap = CloseHandler;
        helpButton.Tap = _ => Spawn(Prototype<InformationAmuletPopup>());
        Explain(helpButton, () => new Hint(Localization.GetMessage("InformationAmuletPopup.Title"), InformationAmuletPopup.description));
        tabs.chosen = chosen => Show(kinds[chosen]);
        tabs.selected = PlaceOf(type);
        Show(type);
    }

    private void Show(CraftingRecipeType chosen)
    {
        const float IconSize = 132;
        type = chosen;
        var (bundle, icon) = CraftPopup.FindIcon(chosen);
        showpiece.ShowFitted(bundle, icon, IconSize);
        // An old build may still be waiting for the server or adding rows; without the stop it
        // could write into the new tab's list.
        StopCoroutine(_building);
        _building = StartCoroutine(Build());
    }

    private IEnumerator Build()
    {
        List<CraftingRecipe> recipes;
        if (type != CraftingRecipeType.Amulet)
            recipes = CraftingRecipe.FindFilterSort(type, sort: (one, other) =>
                (one.minLevel, one.cost.currency).CompareTo((other.minLevel, other.cost.currency)));
        else
        {
            using var request = Remote.GetRemoteAmuletRecipes();
            yield return LoadingPopup.WaitFor(request, Localization.GetMessage("Common.Loading"), 0.5f);
            if (request.result.Object("data") is not { } terms)
            {
                AlertPopup.TellFailure(request.error);
                // Fills the list with nothing, so that the previous tab's rows don't stay under
                // the new tab.
                yield return Fill([]);
                yield break;
            }
            recipes = FindAmulets(terms);
        }
        // Locked recipes go first, because LimitToLevel takes the next level from the recipes it
        // is given.
        recipes.RemoveAll(recipe => !player.CheckUnlockedForPlayer(recipe));
        recipes = LimitToLevel(recipes);
        if (type == CraftingRecipeType.ItemResource)
            PutGrindStonesLast(recipes);
        yield return Fill(recipes);
    }

    /// <summary>The amulet recipes that the server offers, with its prices.</summary>
    private static List<CraftingRecipe> FindAmulets(JObject terms)
    {
        // The filter also changes the recipes: RemoteUpdate writes the server's terms into them,
        // so the sort by cost has to come afterwards.
        var recipes = CraftingRecipe.FindFilterSort(CraftingRecipeType.Amulet).FindAll(recipe =>
        {
            recipe.RemoteUpdate(terms, out var isOffered);
            return isOffered;
        });
        return [.. recipes.OrderBy(recipe => recipe.cost.currency).ThenBy(recipe => recipe.minLevel).ThenBy(recipe => recipe.cost.value)];
    }

    private static void PutGrindStonesLast(List<CraftingRecipe> recipes)
    {
        var stones = recipes.FindAll(recipe => recipe is CraftingRecipeResourceGrindstone);
        recipes.RemoveAll(stones.Contains);
        // Grindstones get the price that HeavenForgeCraftOperation.GetRefund divides by.
        foreach (var recipe in stones)
            recipe.baseCost.value = player.cache.vars.grindStoneExtraCost;
        recipes.AddRange(stones);
    }

    /// <summary>The recipes for the player's level, and those of the next level that has new ones.</summary>
    private List<CraftingRecipe> LimitToLevel(List<CraftingRecipe> recipes)
    {
        var shown = new List<CraftingRecipe>();
        int? nextLevel = null;
        foreach (var recipe in recipes)
        {
            if (recipe.minLevel > player.level)
            {
                // The first recipe above the player's level sets nextLevel, unless it is beyond
                // GetMaxLevel, which ends the loop. At level 10, recipes for 8, 10, 12, 12 and 15
                // give the first four. A later recipe is still shown if its item has a minLevel
                // below nextLevel.
                if (nextLevel is null && recipe.minLevel <= player.GetMaxLevel())
                    nextLevel = recipe.minLevel;
                else if (recipe.minLevel != nextLevel
                    && !(recipe is CraftingRecipeItemBase { item: { } item } && item.minLevel < nextLevel))
                    break;
            }
            shown.Add(recipe);
        }
        if (!equipment.Contains(type))
            return shown;
        shown.RemoveAll(recipe => recipe.minLevel > player.level && !player.ForgeItem(recipe.name, out _));
        // With fewer than 3 rows left, the first 3 of all unlocked recipes replace them, whatever
        // their level; if just 2 exist, both are shown.
        return shown.Count < MinEquipmentRows && recipes.Count > 0 ? recipes[..Math.Min(MinEquipmentRows, recipes.Count)] : shown;
    }

    /// <summary>The materials that the player owns, without grindstones, which have rows of their own.</summary>
    private static List<Tables.ItemResourceInfo> FindMaterials() =>
        [.. Tables.ItemResources.Where(material => !material.isGrindstone && player.GetItemResource(material.Id) > 0)];

    /// <summary>
    /// Not an iterator itself: this code runs as soon as Fill is called, and the returned
    /// enumerator then adds the rows.
    /// </summary>
    private IEnumerator Fill(List<CraftingRecipe> recipes)
    {
        _items.Clear();
        helpNode.opacity = type == CraftingRecipeType.Amulet ? 1 : 0;
        helpButton.IsEnabled = type == CraftingRecipeType.Amulet;
        var materials = type == CraftingRecipeType.ItemResource ? FindMaterials() : [];
        // The row without a recipe lists the materials.
        List<CraftingRecipe?> rows = materials.Count > 0 ? [null, .. recipes] : [.. recipes];
        return list.FillSlowly(rows, (entry, recipe) =>
        {
            if (recipe is null)
            {
                AddMaterials(entry, materials);
                return;
            }
            var row = CraftItemsPopupItem.Add(entry);
            row.itemsPopup = this;
            // Read before the row is added, so the count equals its coming index. Configure comes
            // after the assignments, so it can use them.
            row.itemId = _items.Count;
            row.Configure(recipe);
            _items.Add(row);
        });
    }
}
