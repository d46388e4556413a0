namespace Hexbanner.Workbench;

/// <summary>
/// Decides what a scripted player spends diamonds on: first a blessing, then the premium pass of the season, and only then
/// anything else.
/// </summary>
/// <param name="errands">What he can save for.</param>
internal sealed class Savings(params Errand[] errands)
{
    public const int PriceOfBlessing = 150;

    /// <summary>The shares of all his gold and diamonds that he spends on spell books.</summary>
    private const double GoldForBooks = 0.09, DiamondsForBooks = 0.07;

    /// <summary>The share of all his gold that he spends on amulets.</summary>
    private const double GoldForAmulets = 0.38;

    /// <summary>In per cent.</summary>
    private const int FullSquad = 95;

    /// <summary>A price up to which he doesn't look at the budget.</summary>
    private const int CheapBook = 3000;

    private static Player player => Player.current;

    /// <summary>He has bought the premium pass of this season.</summary>
    public bool hasPass { get; set; }

    public int reservedGold => errands.Sum(errand => errand.reservedGold);

    private int reservedDiamonds => errands.Sum(errand => errand.reservedDiamonds);

    public int spentOnAmulets { get; set; }

    /// <summary>Gold that is kept for the next amulet once the squad is full: at most the price of the best one.</summary>
    public int goldForAmulets => Growth.MeasureSquad() < FullSquad ? 0 : Math.Clamp((int)(GoldForAmulets * player._allEarnedGold) - spentOnAmulets, 0,
        CraftingRecipe.FindFilterSort(CraftingRecipeType.Amulet).OfType<CraftingRecipeItemAmulet>()
            .Where(recipe => recipe.availableLevel <= player.level && recipe.cost.currency == GameCurrency.Gold)
            .Select(recipe => recipe.cost.value).DefaultIfEmpty().Max());

    /// <summary>He has both, and may spend diamonds on anything.</summary>
    public bool isComplete => player.level < player.cache.vars.battlepassMinLevel || (hasPass && player.blessing.hasBlessing);

    /// <summary>The first spell books are bought at once, the others within his budget. Each one makes the next more expensive.</summary>
    public static bool wantsBook => player is { level: >= Player.MinLevelOfSpells, scrollNormal: { isAvailable: true } book }
        && (book.cost <= CheapBook
            || PriceOf(book._chestsOpened + 1, ScrollNormal.CostBase, ScrollNormal.CostIncrement) <= GoldForBooks * player._allEarnedGold);

    /// <summary>The next set of spell books for diamonds is within his budget.</summary>
    public bool wantsBookSet => isComplete && player.scrollPremium is var books && player.diamonds >= books.cost
        && PriceOf(books._chestsOpened + 1, ScrollPremium.CostBase, ScrollPremium.CostIncrement) <= DiamondsForBooks * player._allEarnedDiamond;

    /// <summary>The total price of the first so many pieces.</summary>
    private static int PriceOf(int count, int first, int increment) => count * first + count * (count - 1) / 2 * increment;

    /// <summary>Whether he pays this price for something that he doesn't need.</summary>
    public bool Allows(GameCost cost) => cost.currency switch
    {
        GameCurrency.Diamonds => isComplete && player.diamonds - cost.value >= reservedDiamonds,
        GameCurrency.Gold => player.gold - cost.value >= reservedGold + goldForAmulets + (wantsBook ? player.scrollNormal.cost : 0),
        _ => true,
    };

    /// <summary>Whether he answers yes. While he saves, he refuses every question that mentions diamonds.</summary>
    public bool Allows(PromptPopup question) =>
        isComplete || !question.message.Contains(Localization.GetMessage("Common.Diamond"), StringComparison.OrdinalIgnoreCase);
}
