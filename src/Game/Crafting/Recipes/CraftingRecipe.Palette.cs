/*
 * Loads the recipes once and answers queries by type from the sorted array. RangeOf finds the
 * block of a type by binary search, which works only while the array stays sorted by type;
 * FillRecipies copies that block and ItemEnumerator walks it in place. FindFilterSort builds the
 * list for a crafting tab from it. A reset of the world drops the array, and the next call of
 * EnsurePalette loads it again.
 */
namespace Hexbanner;

public abstract partial class CraftingRecipe
{
    private static CraftingRecipe[]? palette;

    /// <summary>All recipes, sorted by type and level.</summary>
    public static CraftingRecipe[] EnsurePalette()
    {
        if (palette is not null)
            return palette;
        World.onReset += () => palette = null;
        palette =
        [
            .. Resources.LoadAll<CraftingRecipe>("Recipes").OrderBy(recipe => recipe.type).ThenBy(recipe => recipe.minLevel),
        ];
        // Runs after palette is assigned, so an Initialize that calls EnsurePalette gets the array
        // instead of starting another load.
        foreach (var recipe in palette)
            recipe.Initialize();
        return palette;
    }

    public static void FillRecipies(CraftingRecipeType type, List<CraftingRecipe> list)
    {
        var (start, end) = RangeOf(type);
        list.AddRange(EnsurePalette().AsSpan(start, end - start));
    }

    public static ItemEnumerator EnumerateRecipes(CraftingRecipeType type)
    {
        var (start, end) = RangeOf(type);
        return new ItemEnumerator(start, end);
    }

    private static (int Start, int End) RangeOf(CraftingRecipeType type)
    {
        var start = Utilities.BinarySearchFirst(EnsurePalette(), type, Compare);
        if (start < 0)
            return (0, 0);
        var end = Utilities.BinarySearchFirst(EnsurePalette(), type + 1, Compare);
        // End is exclusive. If the next type has no recipes, the search returns the complement of
        // the insertion point: with types Weapon, Weapon, Armor, the range of Armor starts at 2,
        // the search for Belt gives ~3, and the end becomes 3.
        return (start, end < 0 ? ~end : end);

        static int Compare(CraftingRecipe recipe, CraftingRecipeType type) => recipe.type.CompareTo(type);
    }

    /// <summary>
    /// The recipes for a tab of the crafting screen. The tab for resources also contains all great recipes, between the available
    /// and the locked ones.
    /// </summary>
    public static List<CraftingRecipe> FindFilterSort(
        CraftingRecipeType type, Predicate<CraftingRecipe>? filter = null, Comparison<CraftingRecipe>? sort = null)
    {
        var found = new List<CraftingRecipe>();
        FillRecipies(type, found);
        if (found.Count == 0)
            return found;
        // Great recipes are taken out first, so that they don't appear twice when InsertGreat adds
        // them. Those added there come from every type and bypass the filter and the sort.
        found = Utilities.FilterSort(found.Where(recipe => !recipe.isGreat), filter, sort);
        if (Array.IndexOf(Tables.allowGreatItems, type) >= 0)
            found = InsertGreat(found, sort is not null);
        // Removes a recipe only if the player has an entry for it with weight 0; recipes without
        // an entry stay.
        found.RemoveAll(recipe => Player.current.ForgeItem(recipe.name, out var weight) && weight == 0);
        return found;
    }

    private static List<CraftingRecipe> InsertGreat(List<CraftingRecipe> usual, bool ordered)
    {
        var great = EnsurePalette().Where(recipe => recipe.isGreat);
        if (ordered)
            great = great.OrderBy(recipe => recipe.minLevel).ThenBy(recipe => recipe.greatness);
        var level = Player.current.level;
        // At player level 10, usual recipes of levels 5, 10 and 15 become 5, 10, the great ones,
        // then 15.
        return
        [
            .. usual.Where(recipe => recipe.minLevel <= level), .. great,
            .. usual.Where(recipe => recipe.minLevel > level),
        ];
    }

    /// <summary>Enumerates the recipes of one type.</summary>
    public struct ItemEnumerator(int start, int end)
    {
        /// <summary>
        /// Starts one before the range, so MoveNext must be called before current gives a recipe.
        /// For the empty range (0, 0) the first MoveNext returns false.
        /// </summary>
        private int index = start - 1;

        public readonly CraftingRecipe? current => index >= start && index < end ? EnsurePalette()[index] : null;

        public bool MoveNext() => ++index < end;
    }
}
